#pragma once
#include "advent/house/house_state.h"

namespace TC::World::Game::AdventCalendar {

class AdventSceneSticker;

// The whole house belongs to the child: it looks about, and puts everybody where it likes. Each move is saved at once.
class AdventHouse_FreeRoam : public AdventHouse_StateBase {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void HandlePlaced(AdventSceneSticker& sticker, Engine::Vec2 world, Engine::Vec2 normalized);
    void ApplyTapTargets();
    void OnScreenSizeChanged() override;
    void CancelHeld();

    AdventAudioReference _sfxPlace;
    Engine::Ref<Engine::Template> _touchSparklePrefab;
};

}  // namespace TC::World::Game::AdventCalendar
