/*
 * Stops the VO, VO_CHARACTER and SFX groups when triggered, then asks the navigation to leave for
 * the app, and ignores further triggers once that has been accepted.
 */
#include "advent/calendar/exit_button.h"

#include "advent/presentation/stage.h"
#include "advent/season/entry/app_navigation.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventExitButton> registered;

void AdventExitButton::Describe(Fields& field) {
    field.Method("UE_TriggerSceneLoad", this, &AdventExitButton::UE_TriggerSceneLoad);
}

void AdventExitButton::UE_TriggerSceneLoad() {
    if (_isBusy) return;
    using Tidewell::VorUziv::AudioGroup;
    for (const AudioGroup group : {AudioGroup::VO, AudioGroup::VO_CHARACTER, AudioGroup::SFX}) {
        AdventStage::Of(*this).audioBus->DispatchStopAll(group);
    }
    // The answer is kept, so a refused return leaves the button usable for another try.
    _isBusy = AdventAppNavigation::ReturnToApp(std::string(AdventAppNavigation::APP_SCENE));
}

}  // namespace TC::World::Game::AdventCalendar
