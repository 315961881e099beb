/*
 * Leads from the game to the main menu, to the sticker book or back into the game. The three click
 * handlers differ in the scene they name and share LeaveFor, which asks for the change and then
 * stops what is still running.
 */
#include "games/halloween/halloween_buttons.h"

#include "core/audio/audio_manager.h"
#include "core/loading/loading_screen.h"
#include "engine/scene/state_machine.h"
#include "hub/hub_globals.h"

using namespace Engine;
namespace HubGlobals = Hub::HubGlobals;
using Tidewell::Audio::AudioManager;

static const Registered<HalloweenButtons> registered;

void HalloweenButtons::Describe(Fields& field) {
    FIELDS(field, _targetScene);
    field.Method("UE_OnHomeClick", this, &HalloweenButtons::UE_OnHomeClick);
    field.Method("UE_OnReplayClick", this, &HalloweenButtons::UE_OnReplayClick);
    field.Method("UE_OnStickerbokClick", this, &HalloweenButtons::UE_OnStickerbokClick);
}

void HalloweenButtons::UE_OnHomeClick() { LeaveFor(EnumName(HubGlobals::SceneNames::hub_main_menu)); }
void HalloweenButtons::UE_OnStickerbokClick() { LeaveFor(EnumName(HubGlobals::SceneNames::StickerBookActivity)); }

void HalloweenButtons::UE_OnReplayClick() {
    HubGlobals::SetCurrentMenu(HubGlobals::MenuType::Special);
    LeaveFor(_targetScene.Key());
}

void HalloweenButtons::LeaveFor(std::string_view scene) const {
    // If the change is refused, the states and the sound go on as before, so the child isn't left
    // in a silent, halted game.
    if (!LoadingScreen::ChangeTo(scene)) return;
    if (auto states = Get<StateMachine>()) states->Exit();
    AudioManager::Silence();
}
