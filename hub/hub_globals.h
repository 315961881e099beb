#pragma once

// Where the child is in the hub, and what an activity that has ended tells the pathway: what every screen, game and
// reward reads and writes. Saved are the parents' unlock-all switch, and that the child has earned the next place.
//
// There is more by this name where it belongs: the ways between scenes in launch/ways.h, the choice of letters in
// characters/letter_choice.h, and what the device knows in device.h.
namespace Hub::HubGlobals {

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

inline constexpr auto UNLOCKED_ALL_KEY = "UnlockedAll";
void Init();  // reads the switch
bool IS_UNLOCKED_ALL();
void SetUnlockedAll(bool isUnlocked);  // saved at once

// The menu that the present activity was started from.
MenuType CurrentMenu();
void SetCurrentMenu(MenuType menu);

// From an activity to the pathway: go on to the next one; the last one was played to its end; it gave a sticker. What
// was started from elsewhere says none of it.
bool ProceedToNextActivity();  // saved until the pathway has done so, wherever the child goes first
void ForceProceedToNextActivity();
bool IsActivityComplete();
void ActivityCompleted();
bool IsStickerUnlocked();
void SetStickerUnlocked(bool isUnlocked);
void ResetActivityCompleted();  // all three

}  // namespace Hub::HubGlobals
