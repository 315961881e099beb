#include <gtest/gtest.h>

#include "engine/data/content.h"
#include "engine/net/http.h"
#include "engine/net/network.h"
#include "engine/scene/template.h"
#include "engine/scene/text/json_fields.h"
#include "engine/ui/image.h"
#include "remoteconfig/seasonal/remote_config.h"
#include "remoteconfig/seasonal/remote_config_scene_loader.h"
#include "tests/test_app.h"

namespace Seasonal {
namespace {

using namespace Engine;
using Tidewell::FlagService;
using Tidewell::RemoteConfig;
using enum RemoteHolidayData::HolidayType;

// The client of the flags, the holiday that it sets, and a scene that follows both.
class SeasonalContent : public testing::Test, public Referable {
protected:
    SeasonalContent() {
        app.Put("data", "services/flags", R"({ "FlagService": { "address": "https://flags.test",
            "defaults": { "pumpkins": "true", "snow": "false" } } })");
        Http::Serve("https://flags.test/players", [this](const HttpRequest&) { return players; });
        Http::Serve("https://flags.test/flags", [this](const HttpRequest&) { return flags; });
        app.Put("data", "holiday", R"({ "RemoteHolidayData": {} })");
        app.Put("templates", "client", R"({ "Tidewell.RemoteConfig": { "m_environmentIdProduction": "live",
            "_holidayDataSetup": { "_remoteHolidayData": "holiday", "_holidayKeyPairs": [
                { "holiday": "Halloween", "key": "pumpkins" }, { "holiday": "Xmas", "key": "snow" },
                { "holiday": "Easter", "key": "eggs" }] } } })");
        app.Put("scenes", "garden", R"({ "children": {
            "Decoration": {
                "RemoteHolidayGameObjectEnabler": { "_holidayData": "holiday", "_holidays": [
                    { "holiday": "None", "active": false }, { "holiday": "Xmas", "active": true },
                    { "holiday": "Xmas", "active": false }] },
                "children": { "Star": {}, "Bell": {} } },
            "Extra": { "RemoteConfigSceneLoader": { "m_remoteConfigKey": "snow", "m_addressableScene": "snowman",
                "_backgroundTexture": "sky", "_backgroundImage": "../Background" } },
            "Background": { "Image": {} } } })");
        app.Put("scenes", "snowman", R"({ "children": { "Snowman": {} } })");
        holiday = Content::Find<RemoteHolidayData>("holiday");
    }

    RemoteConfig& Launch() { return *SceneObject::Create(*Content::Find<Template>("client")).Get<RemoteConfig>(); }
    RemoteConfig& LaunchWithFlags() {
        RemoteConfig& client = Launch();
        app.Frame(5);
        EXPECT_TRUE(client.Ready());
        return client;
    }
    void Enter(std::string_view scene) {
        app.Load(scene);
        app.Frame(3);
    }

    TestApp app;
    HttpResponse players{.body = R"({ "values": { "player": "seven" } })"};
    HttpResponse flags{.body = R"({ "values": { "snow": true } })"};
    Ref<RemoteHolidayData> holiday;
};

TEST_F(SeasonalContent, TheLastFlagThatIsOnMakesTheHoliday) {
    RemoteConfig& client = Launch();
    std::vector<bool> answers;
    client.Event_Complete.Add(this, [&](bool isNew) { answers.push_back(isNew); });
    EXPECT_FALSE(client.Ready());
    app.Frame(5);
    EXPECT_TRUE(client.Ready());
    EXPECT_EQ(answers, std::vector{true});
    EXPECT_EQ(holiday->Holiday(), Xmas);
    EXPECT_TRUE(app.HasLogged("[RemoteConfig] Key not found in remote config: eggs"));
    EXPECT_EQ(client.GetString("eggs"), std::nullopt);
}

TEST_F(SeasonalContent, WithoutTheServiceTheFlagsOfAnEarlierRunHoldOrTheAppsOwn) {
    const struct {
        Reachability reach;
        int status;
        RemoteHolidayData::HolidayType holiday;
        const char* source;
    } runs[] = {
        {Reachability::None, 200, Halloween, "using default values."},
        {Reachability::Local, 200, Xmas, "New settings loaded"},
        {Reachability::None, 200, Xmas, "using cached values from a previous session."},
        {Reachability::Local, 503, Xmas, "(the server answers with status 503): those that are known hold"},
    };
    for (const auto& run : runs) {
        Network::SetReach(run.reach);
        flags.status = run.status;
        app.lines.clear();
        RemoteConfig& client = LaunchWithFlags();
        EXPECT_EQ(holiday->Holiday(), run.holiday) << run.source;
        EXPECT_TRUE(app.HasLogged(run.source)) << run.source;
        DestroyNow(&client.Object());
    }
}

TEST_F(SeasonalContent, AHolidayThatIsChosenLaterBeginsWithNone) {
    RemoteHolidayDataSetup setup;
    const Json text = Json::Parse(
        R"({ "_remoteHolidayData": "holiday", "_holidayKeyPairs": [{ "holiday": "Easter", "key": "snow" }] })",
        "setup");
    ASSERT_TRUE(FromJson(text, setup, "setup"));
    Launch();
    setup.Init();
    std::vector<RemoteHolidayData::HolidayType> seen;
    holiday->OnHolidayChanged.Add(this, [&](auto now) { seen.push_back(now); });
    app.Frame(5);
    EXPECT_EQ(seen, (std::vector{Xmas, None, Easter})) << "the client's own choice comes first";
}

TEST_F(SeasonalContent, WhoCantSignInGetsNoFlags) {
    players.status = 403;
    app.ExpectError("the server answers with status 403");
    RemoteConfig& client = Launch();
    app.Frame(5);
    EXPECT_FALSE(client.Ready());
}

TEST_F(SeasonalContent, ScenesShowAndHideWhatTheHolidayAsksFor) {
    LaunchWithFlags();
    Enter("garden");
    EXPECT_TRUE(app["Decoration/Star"].IsActive()) << "the first row for a holiday counts";
    holiday->SetHoliday(Easter);
    EXPECT_TRUE(app["Decoration/Bell"].IsActive()) << "there is no row for it";
    holiday->SetHoliday(None);
    EXPECT_FALSE(app["Decoration/Star"].IsActive());
    EXPECT_FALSE(app["Decoration/Bell"].IsActive());
}

TEST_F(SeasonalContent, AFlagAddsASceneAndABackgroundUntilTheirLoaderGoes) {
    Content::AddKind(Picture::Folder, [](const Json&) { return std::make_unique<Picture>(); });
    Content::Put(Picture::Folder, "sky", Json());
    Enter("garden");
    EXPECT_TRUE(app.HasLogged("[SeasonalRemoteContent] There is no remote configuration: nothing is added"));
    Launch();
    SceneObject& extra = app["Extra"];
    for (const std::size_t scenes : {2, 3}) {  // it loads when the flags come, then again when it is enabled again
        extra.SetActive(false);
        extra.SetActive(true);
        app.Frame(5);
        EXPECT_EQ(Scenes::Loaded().size(), scenes);
    }
    EXPECT_TRUE(app.HasLogged("[SeasonalRemoteContent] Scene Loaded: snowman"));
    EXPECT_EQ(app.Get<Image>("Background").picture->Key(), "sky");

    DestroyNow(&extra);
    app.Frame();
    EXPECT_EQ(Scenes::Loaded().size(), 1u);
}

TEST_F(SeasonalContent, ALoaderThatIsGoneWhenTheFlagsComeAddsNothing) {
    app.Put("templates", "extra",
            R"({ "RemoteConfigSceneLoader": { "m_remoteConfigKey": "snow", "m_addressableScene": "snowman" } })");
    Launch();
    DestroyNow(&SceneObject::Create(*Content::Find<Template>("extra")));
    app.Frame(5);
    EXPECT_EQ(Scenes::Loaded().size(), 1u);
}

}  // namespace
}  // namespace Seasonal
