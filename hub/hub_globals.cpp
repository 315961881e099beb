/*
 * Keeps what the hub's screens tell each other: one record in memory and two values in the save
 * file, the unlock switch and the proceed flag. The proceed flag is read from the file each time,
 * so it outlives a restart, while menu, completion and sticker are lost with the record. The
 * proceed and completion flags are raised only while the current menu is Pathway, so the menu has
 * to be set before an activity ends.
 */
#include "hub/hub_globals.h"

#include "engine/base/at_start.h"
#include "engine/device/save_file.h"

namespace Hub::HubGlobals {

using namespace Engine;

namespace {

constexpr auto PROCEED_KEY = "ProceedToNextActivity";

struct State {
    bool isUnlockedAll = false;
    MenuType currentMenu = MenuType::Pathway;
    bool isActivityComplete = false;
    bool isStickerUnlocked = false;
};
State state;
const AtStart reset([] { state = {}; });

bool IsFromPathway() { return state.currentMenu == MenuType::Pathway; }

}  // namespace

// Until this has run, the switch reads as false, whatever the file holds.
void Init() { state.isUnlockedAll = SaveFile().Read<bool>(UNLOCKED_ALL_KEY); }
bool IS_UNLOCKED_ALL() { return state.isUnlockedAll; }

void SetUnlockedAll(bool isUnlocked) {
    state.isUnlockedAll = isUnlocked;
    SaveFile().Write(UNLOCKED_ALL_KEY, isUnlocked);
}

MenuType CurrentMenu() { return state.currentMenu; }
void SetCurrentMenu(MenuType menu) { state.currentMenu = menu; }

bool ProceedToNextActivity() { return SaveFile().Read<bool>(PROCEED_KEY); }
void ForceProceedToNextActivity() {
    // A flag that is already set isn't written again.
    if (IsFromPathway() && !ProceedToNextActivity()) SaveFile().Write(PROCEED_KEY, true);
}
bool IsActivityComplete() { return state.isActivityComplete; }
// Or-ing keeps a completion already noted when a later call comes from another menu.
void ActivityCompleted() { state.isActivityComplete |= IsFromPathway(); }
bool IsStickerUnlocked() { return state.isStickerUnlocked; }
void SetStickerUnlocked(bool isUnlocked) { state.isStickerUnlocked = isUnlocked; }

void ResetActivityCompleted() {
    SaveFile().Delete(PROCEED_KEY);
    state.isActivityComplete = state.isStickerUnlocked = false;
}

}  // namespace Hub::HubGlobals
