#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/time/task.h"

namespace Hub {

// Where the child is in the hub, and what an activity that has ended tells the pathway: what every screen, game and
// reward reads and writes. Only the parents' unlock-all switch is saved.
class HubGlobals {
public:
    // The name of a member is the name of its scene.
    enum class SceneNames {
        hub_boot,
        hub_main_menu,
        hub_parents,
        hub_filter_menu,
        hub_pathway_menu,
        StickerBookActivity,
        PaintingActivity,
    };
    enum class MenuType { Pathway, Videos, Stories, Songs, Games, Stickerbook, Painting, Special, NewContent };
    enum class ActivityType { Video, Story, Song, Game };

    static constexpr auto UNLOCKED_ALL_KEY = "UnlockedAll";
    static void Init();  // reads the switch
    static bool IS_UNLOCKED_ALL();
    static void SetUnlockedAll(bool isUnlocked);  // saved at once

    // The menu that the present activity was started from.
    static MenuType CurrentMenu();
    static void SetCurrentMenu(MenuType menu);

    // From an activity to the pathway: go on to the next one; the last one was played to its end; it gave a sticker.
    static bool ProceedToNextActivity();
    static void ForceProceedToNextActivity();
    static bool IsActivityComplete();
    static void ActivityCompleted();
    static bool IsStickerUnlocked();
    static void SetStickerUnlocked(bool isUnlocked);
    static void ResetActivityCompleted();  // all three

    // The ways between scenes. False when there is no such scene: the child stays where it is, with everything as it
    // was.
    static bool BackToMenu(bool proceed);
    static bool LoadPathwayMenu(int level);       // from 0
    static bool CanOpen(std::string_view scene);  // for ways that don't lead through LoadingScreen::ChangeTo
    static std::string PathwayScene(int level);
    static std::string GetSceneSuffix() { return "_LW"; }
    static Engine::Task<> LoadMeetTheDuruzivovazGame(std::string name);

    static bool CheckInternetConnection();
    static bool IsLocalUK();

    static void CheckLettersAreUnlocked(const std::vector<std::string>& letters);
    // The candidates of a comma-separated list that a child can't take for the letter.
    static std::vector<std::string> ChooseSafeDistractoryLetters(const std::string& letter,
                                                                 const std::string& safeDistractorLetters);
    static std::vector<std::string> ChooseSafeFavouriteThings(const std::string& letter,
                                                              const std::string& safeDistractorLetters);
};

}  // namespace Hub
