/*
 * Runs both cloud backends against a played cloud, from the question they send to the values they
 * keep. The fixture gives each backend a project with another value for the same key, so a
 * mixed-up answer would show. Tests change the cloud's values or delay its answers, then load
 * again through Snow to see whether the new value, the known one or none comes back. The last two
 * tests call the rules behind the named app directly.
 */
#include <gtest/gtest.h>

#include <algorithm>

#include "engine/data/content.h"
#include "remoteconfig/backends/remote_config_platforms.h"
#include "remoteconfig/cloud/firebase_named_app_options.h"
#include "remoteconfig/cloud/firebase_named_app_remote_config_backend.h"
#include "remoteconfig/cloud/firebase_remote_config_backend.h"
#include "tests/remoteconfig/played_cloud.h"

namespace TC::World::RemoteConfig {
namespace {

using namespace Engine;
using enum RemoteConfigValueSource;
using Texts = std::vector<std::string>;

// Both cloud backends, each with a project of its own.
class CloudBackends : public testing::Test {
protected:
    CloudBackends() {
        // The projects are filled before the first load; tests change them later to tell a new
        // answer from a kept one.
        cloud.projects = {{"own", {{"snow", "true"}}}, {"family", {{"snow", "false"}}}};
        Open();
    }
    // Called a second time by the test of an earlier run, to load the backends anew after the
    // content was closed.
    void Open() {
        app.Put("data", "services/cloud", PlayedCloud::Asset);
        app.Put("data", "own", R"({ "FirebaseRemoteConfigBackend": {} })");
        app.Put("data", "shared", R"({ "FirebaseNamedAppRemoteConfigBackend": { "_options": "options" } })");
        app.Put("data", "options", R"({ "FirebaseNamedAppOptions": { "_projectId": "family", "_androidApiKey": "key",
            "_apps": [{ "_bundleId": " Org.Letters ", "_androidAppId": "letters" }] } })");
        own = Content::Find<RemoteConfigBackend>("own");
        shared = Content::Find<RemoteConfigBackend>("shared");
    }
    std::string Snow(RemoteConfigBackend& backend, float maxAge = 0) {
        const Task<RemoteConfigSnapshot> load = backend.LoadAsync({}, maxAge, "test").Run();
        // Gives the load up to 10 seconds of app time, more than the 7 after which a fetch fails,
        // so a timeout ends within the loop.
        for (int i = 0; i < 100 && !load.IsOver(); ++i) app.Run(0.1f);
        const RemoteConfigValue* value = load.Result().TryGet("snow");
        // Without the key the snapshot's description is returned, so a failed comparison tells
        // why.
        return value ? value->ToString() : load.Result().Description();
    }

    TestApp app;
    PlayedCloud cloud;
    Ref<RemoteConfigBackend> own, shared;
};

TEST_F(CloudBackends, EachReadsItsOwnProject) {
    EXPECT_EQ(own->Cached({}), RemoteConfigSnapshot::Empty) << "nothing is known before the first load";
    EXPECT_EQ(Snow(*own), "'true' (Remote)");
    // The app goes by its bundle id in small letters here, while the shared backend below sends
    // the app id of the matching row, found in spite of that row's blanks and capitals.
    EXPECT_EQ(cloud.question["app"].text + " of " + cloud.question["project"].text, "org.letters of own");
    using Channel = RemoteConfigBuildChannel;
    const auto channel = Channel::For(false, Channel::IsDevelopmentBuild, Channel::IsAdventTestBuild);
    EXPECT_EQ(cloud.question["tcw_build_channel"].text, channel.value_or("")) << "a build for the store has none";
    EXPECT_EQ(Snow(*shared), "'false' (Remote)");
    EXPECT_EQ(cloud.question["app"].text, "letters");
    // The load of the shared project in between has left this backend's values alone.
    EXPECT_EQ(own->Cached({}).TryGet("snow")->Raw, "true");
}

TEST_F(CloudBackends, AnAnswerThatIsYoungEnoughServesAgain) {
    Snow(*own), Snow(*shared);
    // From here on an old value means that the kept answer was used. The age is in minutes, so 60
    // accepts the answer just loaded and 0 asks again.
    cloud.projects["own"]["snow"] = cloud.projects["family"]["snow"] = "much";
    EXPECT_EQ(Snow(*own, 60), "'true' (Remote)");
    EXPECT_EQ(Snow(*own, 0), "'much' (Remote)");
    EXPECT_EQ(Snow(*shared, 0), "'false' (Remote)") << "the shared project is asked once an hour at most";
    // One second more than the hour for which the shared project's answer is kept.
    app.Sleep(3601);
    EXPECT_EQ(Snow(*shared, 0), "'much' (Remote)");
    cloud.projects["family"]["snow"] = "none";
    // Sets the clock far back, so the kept answer is dated later than now. Its age would be
    // negative and pass as young, yet the project is asked again.
    app.SetUtc({});
    EXPECT_EQ(Snow(*shared, 0), "'none' (Remote)") << "an answer from the future is no young one";
}

TEST_F(CloudBackends, WithoutAnAnswerInTimeTheKnownValuesStay) {
    Snow(*own);
    cloud.projects["own"]["snow"] = "much";
    // Half a second over the limit of 7, and still within the 10 that Snow waits.
    cloud.AnswerAfter(7.5f);
    EXPECT_EQ(Snow(*own), "'true' (Remote)");
    EXPECT_TRUE(
        app.HasLogged("[RemoteConfig] Firebase fetch (test, max age 0 min) failed or timed out: "
                      "std::runtime_error: no connection, or no whole answer within 7 s: the server took too long; the "
                      "activated values stay"));
}

TEST_F(CloudBackends, TheValuesOfAnEarlierRunServeUntilNewOnesCome) {
    Snow(*own);
    // The reopened backend is a new start, so the value read below, while the cloud is still
    // silent, must come from what the first load left behind.
    Content::Close();
    Open();
    cloud.projects["own"]["snow"] = "much";
    cloud.AnswerAfter(5);
    const Task<RemoteConfigSnapshot> load = own->LoadAsync({}, 0, "boot").Run();
    EXPECT_FALSE(load.IsOver());
    EXPECT_EQ(own->Cached({}).TryGet("snow")->Raw, "true");
    app.Run(5.1f);
    EXPECT_EQ(load.Result().TryGet("snow")->Raw, "much");
}

TEST_F(CloudBackends, AnAppThatTheSharedProjectDoesntKnowGetsNothing) {
    // These options have no rows at all, so no bundle id can match.
    app.Put("data", "others", R"({ "FirebaseNamedAppOptions": { "_projectId": "family", "_androidApiKey": "key" } })");
    app.Put("data", "stranger", R"({ "FirebaseNamedAppRemoteConfigBackend": { "_options": "others" } })");
    auto& stranger = *Content::Find<RemoteConfigBackend>("stranger");
    // The second load gets the same empty result, but must not add a second warning.
    for (int load = 0; load < 2; ++load) EXPECT_EQ(Snow(stranger), "Kin Fold (no app for org.letters) (0)");
    const auto isWarning = [](const Log::Line& line) { return line.level == Log::Level::Warning; };
    EXPECT_EQ(std::ranges::count_if(app.lines, isWarning), 1) << "it is looked for once in a run";
    EXPECT_TRUE(
        app.HasLogged("[RemoteConfig] others has no Android row for bundle id \"org.letters\": no Kinfold app, every "
                      "key reads its default"));
}

TEST(CloudOptions, FindTheAppAndNameWhatIsMissing) {
    using Options = FirebaseNamedAppOptions;
    const std::vector<FirebaseNamedAppRow> rows{{"org.a", " a1 ", ""}, {"ORG.A", "a2", "a3"}, {"org.b", "b1", "b2"}};
    const auto android = FirebaseAppPlatform::Android, ios = FirebaseAppPlatform::Ios;
    // Blanks and capitals don't matter: \" Org.A\" finds the first row, and its \" a1 \" comes
    // back trimmed.
    EXPECT_EQ(Options::Resolve(rows, "key", "", " Org.A", android),
              (FirebaseNamedAppTarget{"org.a", android, "a1", "key"}));
    // The first row for org.a has no iOS id. The second has one, but isn't looked at.
    EXPECT_EQ(Options::Resolve(rows, "key", "key", "org.a", ios), std::nullopt) << "the first row counts";
    EXPECT_EQ(Options::Resolve(rows, "key", " ", "org.b", ios), std::nullopt) << "no key for that platform";
    EXPECT_EQ(Options::Resolve(rows, "key", "key", " ", android), std::nullopt);

    // A name must not be blank or equal to the default app's; here capitals do make a difference.
    EXPECT_FALSE(Options::IsUsableAppName(" ", "default"));
    EXPECT_FALSE(Options::IsUsableAppName("default", "default"));
    EXPECT_TRUE(Options::IsUsableAppName("Default", "default"));

    TestApp app;
    // Both ids come to org.a once trimmed and in small letters, hence the repeat. The message
    // about the missing field shows the id as written, with its blank at the end.
    app.Put("data", "options", R"({ "FirebaseNamedAppOptions": { "_projectId": "p", "_iosApiKey": "key", "_apps": [
        { "_bundleId": "org.A", "_androidAppId": "1", "_iosAppId": "2" }, { "_bundleId": "org.a " } ] } })");
    EXPECT_EQ(Content::Find<Options>("options")->Problems(),
              (Texts{"no sender id", "no Android API key", "bundle id org.a repeats", "row org.a  misses a field"}));
}

TEST(CloudOptions, TheSharedProjectIsAskedNoMoreOftenThanItsInterval) {
    using Backend = FirebaseNamedAppRemoteConfigBackend;
    // With true the second number counts, and a negative one becomes 0; with false the first one
    // counts.
    EXPECT_EQ(Backend::Interval(60, -5, true), 0);
    EXPECT_EQ(Backend::Interval(60, 1, false), 60);
    // The larger of the two wins: a caller can accept an older answer than the interval asks for,
    // but can't demand a younger one.
    EXPECT_EQ(Backend::FetchMaxAge(0, 60), 60);
    EXPECT_EQ(Backend::FetchMaxAge(120, 60), 120);
}

}  // namespace
}  // namespace TC::World::RemoteConfig
