#include <gtest/gtest.h>

#include "engine/data/content.h"
#include "remoteconfig/cloud/emulated_cloud.h"
#include "remoteconfig/cloud/firebase_named_app_options.h"
#include "remoteconfig/cloud/firebase_named_app_remote_config_backend.h"
#include "remoteconfig/cloud/firebase_remote_config_backend.h"
#include "tests/test_app.h"

namespace TC::World::RemoteConfig {
namespace {

using namespace Engine;
using enum RemoteConfigValueSource;
using Texts = std::vector<std::string>;

// Both cloud backends, and the emulated cloud behind them.
class CloudBackends : public testing::Test {
protected:
    CloudBackends() {
        app.Put("data", "own", R"({ "FirebaseRemoteConfigBackend": {} })");
        app.Put("data", "shared", R"({ "FirebaseNamedAppRemoteConfigBackend": { "_options": "options" } })");
        app.Put("data", "options", R"({ "FirebaseNamedAppOptions": { "_projectId": "family", "_androidApiKey": "key",
            "_apps": [{ "_bundleId": " Org.Letters ", "_androidAppId": "letters" }] } })");
        app.Put("data", "services/cloud", R"({ "EmulatedCloud": { "bundleId": "org.letters", "projects": {
            "default": { "values": { "snow": "true" } }, "family": { "values": { "snow": "false" } } } } })");
        own = Content::Find<RemoteConfigBackend>("own");
        shared = Content::Find<RemoteConfigBackend>("shared");
        cloud = Content::Find<EmulatedCloud>("services/cloud");
    }
    std::string Snow(RemoteConfigBackend& backend, float maxAge = 0) {
        const Task<RemoteConfigSnapshot> load = backend.LoadAsync({}, maxAge, "test").Run();
        for (int i = 0; i < 100 && !load.IsOver(); ++i) app.Run(0.1f);
        const RemoteConfigValue* value = load.Result().TryGet("snow");
        return value ? value->ToString() : load.Result().Description();
    }

    TestApp app;
    Ref<RemoteConfigBackend> own, shared;
    Ref<EmulatedCloud> cloud;
};

TEST_F(CloudBackends, EachReadsItsOwnProject) {
    EXPECT_EQ(own->Cached({}), RemoteConfigSnapshot::Empty) << "nothing is known before the first load";
    EXPECT_EQ(Snow(*own), "'true' (Remote)");
    EXPECT_EQ(Snow(*shared), "'false' (Remote)");
    EXPECT_EQ(own->Cached({}).TryGet("snow")->Raw, "true");
    EXPECT_TRUE(cloud->userProperties.empty()) << "a build for the store has no channel";
}

TEST_F(CloudBackends, AnAnswerThatIsYoungEnoughServesAgain) {
    Snow(*own), Snow(*shared);
    for (auto& [id, project] : cloud->projects) project.values["snow"] = "much";
    EXPECT_EQ(Snow(*own, 60), "'true' (Remote)");
    EXPECT_EQ(Snow(*own, 0), "'much' (Remote)");
    EXPECT_EQ(Snow(*shared, 0), "'false' (Remote)") << "the shared project is asked once an hour at most";
    app.Sleep(3601);
    EXPECT_EQ(Snow(*shared, 0), "'much' (Remote)");
}

TEST_F(CloudBackends, WithoutAnAnswerTheActiveValuesStay) {
    Snow(*own);
    cloud->projects["default"] = {{{"snow", "much"}}, 0, "the server is full"};
    EXPECT_EQ(Snow(*own), "'true' (Remote)");
    EXPECT_TRUE(
        app.HasLogged("[RemoteConfig] Firebase fetch (test, max age 0 min) failed or timed out: "
                      "std::runtime_error: the server is full; the activated values stay"));

    cloud->projects["default"] = {{{"snow", "much"}}, 7.5f, ""};
    EXPECT_EQ(Snow(*own), "'true' (Remote)");
    EXPECT_TRUE(app.HasLogged("no answer within 7 s"));
}

TEST_F(CloudBackends, TheValuesOfAnEarlierRunServeUntilNewOnesCome) {
    Snow(*own);
    AtStart::RunAll();
    cloud->projects["default"] = {{{"snow", "much"}}, 5, ""};
    const Task<RemoteConfigSnapshot> load = own->LoadAsync({}, 0, "boot").Run();
    EXPECT_FALSE(load.IsOver());
    EXPECT_EQ(own->Cached({}).TryGet("snow")->Raw, "true");
    app.Run(5.1f);
    EXPECT_EQ(load.Result().TryGet("snow")->Raw, "much");
}

TEST_F(CloudBackends, AServiceThatIsMissingLeavesTheKeysTheirDefaults) {
    cloud->status = CloudStatus::Missing;
    EXPECT_EQ(Snow(*own), "Firebase (dependencies Missing) (0)");
    EXPECT_EQ(Snow(*shared), "Kin Fold (dependencies Missing) (0)");
    cloud->status = CloudStatus::Available;
    EXPECT_EQ(Snow(*own), "Firebase (dependencies Missing) (0)") << "it is looked for once in a run";
}

TEST_F(CloudBackends, AnAppThatTheSharedProjectDoesntKnowGetsNothing) {
    cloud->bundleId = "org.numbers";
    EXPECT_EQ(Snow(*shared), "Kin Fold (no app for org.numbers) (0)");
    EXPECT_TRUE(
        app.HasLogged("[RemoteConfig] options has no Android row for bundle id \"org.numbers\": no Kinfold app, "
                      "every key reads its default"));
    cloud->bundleId = "org.letters";
    EXPECT_EQ(Snow(*shared), "Kin Fold (no app for org.letters) (0)") << "a failed creation isn't tried again";
}

TEST(CloudOptions, FindTheAppAndNameWhatIsMissing) {
    using Options = FirebaseNamedAppOptions;
    const std::vector<FirebaseNamedAppRow> rows{{"org.a", " a1 ", ""}, {"ORG.A", "a2", "a3"}, {"org.b", "b1", "b2"}};
    const auto android = FirebaseAppPlatform::Android, ios = FirebaseAppPlatform::Ios;
    EXPECT_EQ(Options::Resolve(rows, "key", "", " Org.A", android),
              (FirebaseNamedAppTarget{"org.a", android, "a1", "key"}));
    EXPECT_EQ(Options::Resolve(rows, "key", "key", "org.a", ios), std::nullopt) << "the first row counts";
    EXPECT_EQ(Options::Resolve(rows, "key", " ", "org.b", ios), std::nullopt) << "no key for that platform";
    EXPECT_EQ(Options::Resolve(rows, "key", "key", " ", android), std::nullopt);

    EXPECT_FALSE(Options::IsUsableAppName(" ", "default"));
    EXPECT_FALSE(Options::IsUsableAppName("default", "default"));
    EXPECT_TRUE(Options::IsUsableAppName("Default", "default"));

    TestApp app;
    app.Put("data", "options", R"({ "FirebaseNamedAppOptions": { "_projectId": "p", "_iosApiKey": "key", "_apps": [
        { "_bundleId": "org.A", "_androidAppId": "1", "_iosAppId": "2" }, { "_bundleId": "org.a " } ] } })");
    EXPECT_EQ(Content::Find<Options>("options")->Problems(),
              (Texts{"no sender id", "no Android API key", "bundle id org.a repeats", "row org.a  misses a field"}));
}

TEST(CloudOptions, TheSharedProjectIsAskedNoMoreOftenThanItsInterval) {
    using Backend = FirebaseNamedAppRemoteConfigBackend;
    EXPECT_EQ(Backend::Interval(60, -5, true), 0);
    EXPECT_EQ(Backend::Interval(60, 1, false), 60);
    EXPECT_EQ(Backend::FetchMaxAge(0, 60), 60);
    EXPECT_EQ(Backend::FetchMaxAge(120, 60), 120);
}

}  // namespace
}  // namespace TC::World::RemoteConfig
