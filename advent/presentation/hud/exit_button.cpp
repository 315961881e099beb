/*
 * Leaves the scene in one of two ways when UE_TriggerSceneLoad is called: an app scene name comes
 * first, and only without one is the scene reference raised through the load event. Both ways
 * silence voices and effects before they ask for the next scene. While _isBusy is set, further
 * presses only log a warning.
 */
#include "advent/presentation/hud/exit_button.h"

#include "advent/presentation/stage.h"
#include "advent/season/entry/app_navigation.h"
#include "advent/season/state_base.h"
#include "engine/base/log.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventExitButton> registered;

void AdventExitButton::Describe(Fields& field) {
    FIELDS(field, _appSceneName, _sceneAssetReference, _eventSceneLoad);
    field.Method("UE_TriggerSceneLoad", this, &AdventExitButton::UE_TriggerSceneLoad);
}

void AdventExitButton::UE_TriggerSceneLoad() {
    if (_isBusy) {
        Log::Warning(this, "{0} {1}: already loading a scene", PREFIX, Name());
    } else if (!_appSceneName.empty()) {
        StopVoicesAndEffects();
        // The result decides whether the button stays locked: after false it can be pressed again.
        _isBusy = AdventAppNavigation::ReturnToApp(_appSceneName);
    } else if (AdventExitRules::CanLoad(true, _sceneAssetReference.IsValid(), bool(_eventSceneLoad))) {
        // Set before Raise, so that a press from within the event's handlers is already refused.
        _isBusy = true;
        StopVoicesAndEffects();
        _eventSceneLoad->Raise(_sceneAssetReference, {});
    } else {
        Log::Warning(this, "{0} {1}: no valid scene or load event set", PREFIX, Name());
    }
}

void AdventExitButton::StopVoicesAndEffects() {
    using Tidewell::VorUziv::AudioGroup;
    const auto& bus = AdventStage::Of(*this).audioBus;
    if (!bus) return;
    for (const AudioGroup group : {AudioGroup::VO, AudioGroup::VO_CHARACTER, AudioGroup::SFX}) {
        bus->DispatchStopAll(group);
    }
}

}  // namespace TC::World::Game::AdventCalendar
