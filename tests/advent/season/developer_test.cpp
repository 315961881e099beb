/*
 * Loads a calendar scene with the developers' tools in it and works them by tapping. One test
 * looks at a build that forbids debug tools, where the scene must lose them; the other turns
 * developer mode on first and then uses them. Both read the result from the shared game data and
 * from the colours on screen.
 */
#include "advent/season/developer/debug_buttons.h"
#include "advent/season/developer/debug_unlock_all.h"
#include "advent/season/log.h"
#include "advent/season/remote/dev_mode.h"
#include "advent/season/remote/dev_mode_switch.h"
#include "engine/data/content.h"
#include "tests/test_app.h"

namespace TC::World::Game::AdventCalendar {
namespace {

using namespace Engine;

// The calendar with what its developers see of it.
class AdventDevelopers : public testing::Test {
protected:
    // The scene is only text until Load. The short run afterwards lets its components start, and
    // remove themselves where they don't belong, before a test looks.
    void Open() {
        app.Put("scenes", "calendar", R"({ "children": {
            "Camera": { "position": [0, 0, -10], "Camera": {} },
            "Service": { "AdventUnlockService": { "_gameData": "advent/so-advent-game-data",
                "_eventDoHwmServer": "advent/events/ProfileAdventEvent_DoHwmServer" } },
            "Menu": { "Canvas": {}, "children": {
                "Mode": { "Rect": { "at": "top-left", "size": 100 }, "Image": {}, "Button": "UE_OnPressed",
                    "AdventDevModeSwitch": { "_square": "." } },
                "Main menu": { "AdventMadeForDevelopers": "menu/developer_mode" },
                "Reset": { "Rect": { "at": "left", "size": 100 }, "Image": {}, "Button": {},
                    "AdventDebugResetButton": { "_button": ".", "_hitArea": ".", "_visual": "Disc", "_disc": "Disc", "_unlockService": "/Service" },
                    "children": { "Disc": { "Image": {} } } },
                "Padlock": { "Rect": { "at": "right", "size": 100 }, "Image": {}, "Button": {},
                    "AdventDebugUnlockAllButton": { "_button": ".", "_disc": "Disc", "_unlockService": "/Service" },
                    "children": { "Disc": { "Image": {} } } } } } } })");
        app.Load("calendar");
        app.Run(0.3f);
    }
    // The same asset that the scene's service names as its _gameData, so tests see what the
    // service and the buttons have changed.
    AdventGameData& Data() { return *Content::Find<AdventGameData>("advent/so-advent-game-data"); }
    TestApp app{"{}", "content"};
};

TEST_F(AdventDevelopers, AreNotMetInTheStore) {
    // The build decides this, not the test: where debug tools are allowed they are rightly
    // present, and there is nothing to check.
    if (AdventLog::DebugToolsAllowed) GTEST_SKIP();
    Open();
    EXPECT_FALSE(Scenes::FindObject("Menu/Reset") || Scenes::FindObject("Menu/Padlock"));
    EXPECT_TRUE(app["Menu/Main menu"].Children().empty());
    // The switch itself remains in such a build and still turns the mode on.
    app.Tap("Menu/Mode");
    EXPECT_TRUE(AdventDevMode::IsOn());
    EXPECT_EQ(app.Get<Image>("Menu/Mode").color, AdventDevModeRules::SwitchOn);
}

TEST_F(AdventDevelopers, OpenAllWindowsAndBeginAnew) {
    // The mode has to be on before Open, because the scene decides on loading which tools it
    // keeps.
    AdventDevMode::Set(true);
    AdventDevMode::RegisterSwitch();
    Open();
    // Gives Reset something to clear; otherwise the count of 0 at the end would prove nothing.
    Data().Profile()->GE_SaveDayCompleted(1);
    app.Tap("Menu/Padlock");
    EXPECT_EQ(Data().UnlockedDay(), 24);
    const Color open = app.Get<Image>("Menu/Padlock/Disc").color;
    app.Tap("Menu/Padlock");
    EXPECT_EQ(Data().UnlockedDay(), 0);
    EXPECT_NE(app.Get<Image>("Menu/Padlock/Disc").color, open);

    // Opened once more, so that Reset has to take back the 24 days as well as the progress.
    app.Tap("Menu/Padlock");
    app.Tap("Menu/Reset");
    // The padlock wasn't tapped this time, so its disc gets a frame to notice the change.
    app.Frame();
    EXPECT_EQ(Data().UnlockedDay(), 0);
    EXPECT_EQ(Data().Profile()->completedDayCount(), 0);
    EXPECT_NE(app.Get<Image>("Menu/Padlock/Disc").color, open) << "it follows the lever, whoever has moved it";
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
