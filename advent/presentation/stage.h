#pragma once
#include "core/voruziv/audio/audio_bus.h"
#include "engine/scene/component.h"
#include "engine/scene/template.h"

class HelpController;

namespace TC::World::Game::AdventCalendar {

class AdventCameraControl;
class AdventDragHandler;
class AdventInteractionSettings;

// What everything in an advent scene shares. It stands on the scene's root, and whatever lies below finds it:
//     AdventStage::Of(*this).Settings().TapCooldownSeconds
class AdventStage : public Engine::Component {
public:
    // Throws outside of a stage.
    static AdventStage& Of(const Engine::Component& component);

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;

    const AdventInteractionSettings& Settings() const;  // the usual ones when the scene names none
    Engine::Found<Tidewell::VorUziv::Audio::AudioBus> AudioBus() const { return {audioBus.Get(), "audioBus"}; }

    Engine::Ref<AdventCameraControl> cameraControl;
    Engine::Ref<AdventDragHandler> dragHandler;
    Engine::Ref<HelpController> helpHand;
    Engine::Ref<Tidewell::VorUziv::Audio::AudioBus> audioBus;

private:
    Engine::Ref<AdventInteractionSettings> _settings;
    Engine::Ref<Engine::Template> _sound;  // plays what is asked of the bus, where nobody else does
};

}  // namespace TC::World::Game::AdventCalendar
