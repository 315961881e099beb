/*
 * Checks three things that live longer than one scene: the services a launcher creates from
 * prefabs, a singleton that makes itself on first use, and a configuration that falls back to
 * defaults. The scenes and templates are JSON texts put into the test app, which then loads them
 * and runs frame by frame. Components report through a frame number or a log line, so the tests
 * can tell when something happened and whether it happened again.
 */
#include "core/addressable_config.h"
#include "core/launcher.h"
#include "core/player/player_manager.h"
#include "core/spare/singleton.h"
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
    // The Greeter component comes from the base template alone, so the launcher's service also
    // shows that inheritance works.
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
    // "Early" stands before the launcher in the scene and "Late" after it, yet both must be told
    // in the same frame, the one after the services were registered.
    EXPECT_EQ(app.Get<Waiting>("Early").completeInFrame, first + 1);
    EXPECT_EQ(app.Get<Waiting>("Late").completeInFrame, first + 1);

    // Without this the messages of the first load would still be found. The services already exist
    // now, so none is made again, but the new scene's listeners are told all the same.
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
    // HasInstance only asks, whereas Instance creates the object on its first call.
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
    // Once the instance has been destroyed, Instance gives null and makes no replacement, so
    // callers have to expect null.
    EXPECT_EQ(Modal::Instance(), nullptr);
    EXPECT_TRUE(app.HasLogged("already destroyed on application quit."));
}

TEST(AddressableConfigTest, FallsBackToItsDefaults) {
    TestApp app;
    EXPECT_EQ(AddressableConfig::CCDBadge(), "live");
    EXPECT_EQ(AddressableConfig::CCDBucket(), AddressableConfig::Default_CCDBucket);
    EXPECT_FALSE(AddressableConfig::UpdatedAtBuild());
    app.Put("data", "AddressableConfig", R"({ "AddressableConfig": { "m_CCDBucket": "bucket" } })");
    // Data that arrives after the defaults were read still counts. The badge is missing from it
    // and keeps its default, "live".
    EXPECT_EQ(AddressableConfig::CCDBucket(), "bucket");
    EXPECT_EQ(AddressableConfig::CCDBadge(), "live");
    AddressableConfig::Instance()->Init("other", "beta");
    EXPECT_EQ(AddressableConfig::CCDBucket() + AddressableConfig::CCDBadge(), "otherbeta");
    EXPECT_TRUE(AddressableConfig::UpdatedAtBuild());
}

}  // namespace
