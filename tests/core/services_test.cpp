#include "core/addressable_config.h"
#include "core/analytics_helper.h"
#include "core/launcher.h"
#include "core/player/player_manager.h"
#include "core/singleton.h"
#include "engine/data/content.h"
#include "tests/test_app.h"

using namespace Engine;

namespace {

class Greeter : public SceneSingleton<Greeter> {
    void OnRegistration() override { Log::Info("Greeter is ready"); }
};

// Subscribes to the launcher when it is created, like whoever waits for the services.
class Waiting : public Component {
public:
    void OnCreated() override { Scenes::FindFirst<Launcher>()->EventComplete.Add(this, &Waiting::OnComplete); }
    void OnComplete() { completeInFrame = Clock::Frame(); }
    long completeInFrame = 0;
};

const Registered<Greeter, Waiting> registered;

TEST(LauncherTest, MakesEachServiceOnceAndTellsAFrameLater) {
    TestApp app;
    app.Put("templates", "player", R"({ "Player.PlayerManager": {} })");
    app.Put("templates", "greeter base", R"({ "Greeter": {} })");
    app.Put("templates", "greeter", R"({ "template": "greeter base", "position": [1, 2] })");
    app.Put("scenes", "boot", R"({ "children": {
        "Early": { "Waiting": {} },
        "Launcher": { "Launcher": { "prefabPlayerManager": "player", "prefabRemoteConfig": "greeter" } },
        "Late": { "Waiting": {} } } })");
    app.Load("boot");
    app.Frame(1);
    ASSERT_TRUE(Player::PlayerManager::IsRegistered() && Greeter::IsRegistered());
    const long first = Clock::Frame();
    app.Frame(3);
    EXPECT_EQ(app.Get<Waiting>("Early").completeInFrame, first + 1);
    EXPECT_EQ(app.Get<Waiting>("Late").completeInFrame, first + 1);

    app.lines.clear();
    app.Load("boot");
    app.Frame(3);
    EXPECT_FALSE(app.HasLogged("Greeter is ready") || app.HasLogged("[Launcher] Creating Remote Config"));
    EXPECT_TRUE(app.Get<Waiting>("Early").completeInFrame);
}

class Modal : public Tidewell::Singleton<Modal> {};
const Registered<Modal> registeredModal;

TEST(SingletonTest, MakesItselfOnceAndNeverAgain) {
    TestApp app;
    EXPECT_FALSE(Modal::HasInstance());
    Modal* modal = Modal::Instance();
    EXPECT_TRUE(modal->Name().starts_with("(singleton) "));
    app.Put("scenes", "next", R"({ "children": { "Second": { "Modal": {} } } })");
    app.Load("next");
    app.Frame(2);
    EXPECT_EQ(Modal::Instance(), modal) << "it outlives scenes, and a second one goes";
    EXPECT_EQ(Scenes::FindObject("Second"), nullptr);
    EXPECT_TRUE(app.HasLogged("Destroying the newer one called 'Second'."));
    DestroyNow(&modal->Object());
    EXPECT_EQ(Modal::Instance(), nullptr);
    EXPECT_TRUE(app.HasLogged("already destroyed on application quit."));
}

// Keeps the events that the app composes, as text.
class Events : public AnalyticsHelper {
public:
    void LogEvent(EVENT_KEYS event, const Parameters& parameters) override {
        text += EnumName(event);
        for (const auto& [key, value] : parameters) {
            text += " " + EnumName(key) + "=";
            if (const auto* number = std::get_if<double>(&value)) text += Format("{0}", *number);
            else if (const auto* flag = std::get_if<bool>(&value)) text += Format("{0}", *flag);
            else text += std::get<std::string>(value);
        }
        text += "\n";
    }
    std::string Take() { return std::exchange(text, {}); }
    std::string text;
};
const Registered<Events> registeredEvents;

TEST(Analytics, ComposesEvents) {
    TestApp app;
    Events& events = SceneObject::Create("Events").Add<Events>();
    auto& player = SceneObject::Create("Player").Add<Player::PlayerManager>();
    using Hub::HubGlobals;
    events.LogMenuButton(HubGlobals::MenuType::Videos);
    events.LogMenuButton(HubGlobals::MenuType::Songs);
    EXPECT_EQ(events.Take(), "TC_MenuButton TC_Id=Videos\nTC_FirstClick TC_Id=Videos\nTC_MenuButton TC_Id=Songs\n");

    player.SetPathwayLevel(2);
    player.PathwaySetIndex(5, 2);
    events.LogPathwayActivity();
    events.LogPathwayLevelCompleted();
    events.LogPageView(HubGlobals::SceneNames::hub_main_menu);
    EXPECT_EQ(events.Take(), "TC_PathwayActivityOpened TC_Level=2 TC_Index=5\nTC_PageView TC_Id=hub_main_menu\n");

    HubGlobals::SetCurrentMenu(HubGlobals::MenuType::Games);
    events.LogGameStarted("Word Magic Two", {"a", "b"});
    EXPECT_EQ(events.Take(), "TC_GameStarted TC_Id=Word_Magic_Two TC_CustomString=a,b TC_MenuType=Games\n");
    for (const auto& [seconds, minutes] : {std::pair(90, "2"), {60, "2"}, {60, "4"}}) {
        app.Sleep(seconds);
        events.LogGameFinished("Word Magic", {}, false);
        EXPECT_EQ(events.Take(), "TC_GameFinished TC_Id=Word_Magic TC_Completed=False TC_CustomString= TC_Time=" +
                                     std::string(minutes) + "\n");
    }
    events.LogParentsSection(AnalyticsHelper::ParentsAction::TermsService);
    events.LogParentsMute(true);
    EXPECT_EQ(events.Take(), "TC_ParentsSection TC_Id=TermsService\nTC_ParentsMute TC_CustomBool=True\n");
}

TEST(AddressableConfigTest, FallsBackToItsDefaults) {
    TestApp app;
    EXPECT_EQ(AddressableConfig::CCDBadge(), "live");
    EXPECT_EQ(AddressableConfig::CCDBucket(), AddressableConfig::Default_CCDBucket);
    EXPECT_FALSE(AddressableConfig::UpdatedAtBuild());
    app.Put("data", "AddressableConfig", R"({ "AddressableConfig": { "m_CCDBucket": "bucket" } })");
    EXPECT_EQ(AddressableConfig::CCDBucket(), "bucket");
    EXPECT_EQ(AddressableConfig::CCDBadge(), "live");
    AddressableConfig::Instance()->Init("other", "beta");
    EXPECT_EQ(AddressableConfig::CCDBucket() + AddressableConfig::CCDBadge(), "otherbeta");
    EXPECT_TRUE(AddressableConfig::UpdatedAtBuild());
}

}  // namespace
