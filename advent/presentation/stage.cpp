/*
 * Gives the components of a scene one place for what they share. Of climbs from a component to the
 * stage above it and throws with the object's path when there is none.
 */
#include "advent/presentation/stage.h"

#include "advent/presentation/camera/camera_control.h"
#include "advent/presentation/touch/drag_handler.h"
#include "advent/presentation/touch/interaction_settings.h"
#include "core/voruziv/audio/audio_manager.h"
#include "engine/scene/scenes.h"
#include "hub/help_controller.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventStage> registered;

AdventStage& AdventStage::Of(const Component& component) {
    if (auto stage = component.Object().GetInParents<AdventStage>()) return *stage;
    throw std::runtime_error(component.Object().Path() + " stands on no AdventStage");
}

void AdventStage::Describe(Fields& field) {
    FIELDS(field, cameraControl, dragHandler, helpHand, audioBus);
    field("settings", _settings);
    field("sound", _sound);
}

void AdventStage::OnCreated() {
    // A sound player that already exists is used instead, so that there aren't two of them.
    if (_sound && !Scenes::FindFirst<Tidewell::VorUziv::Audio::AudioManager>()) SceneObject::Create(*_sound, &Object());
}

const AdventInteractionSettings& AdventStage::Settings() const {
    // One fallback serves all stages and outlives them, so the returned reference stays valid.
    static const AdventInteractionSettings usual;
    return _settings ? *_settings : usual;
}

}  // namespace TC::World::Game::AdventCalendar
