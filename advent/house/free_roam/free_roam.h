#pragma once
#include "advent/house/house_state.h"

namespace TC::World::Game::AdventCalendar {

class IAdventHouseMovable;

// The whole house is the child's: it looks about and puts things wherever it likes. Each move is saved at once.
class AdventHouse_FreeRoam : public AdventHouse_StateBase {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;
    void OnDisabled() override;

    int MoveCount() const { return _moveCount; }  // in this visit

private:
    void HandlePlaced(IAdventHouseMovable& thing, Engine::Vec2 world, Engine::Vec2 normalized);
    void CheckIsStored(const IAdventHouseMovable& thing, Engine::Vec2 world, Engine::Vec2 normalized);
    void ApplyTapTargets();
    void OnScreenSizeChanged() override;
    void CancelHeld();
    void PlayDragLine();

    AdventAudioReference _sfxPlace;
    Engine::Ref<Engine::Template> _touchSparklePrefab;
    int _moveCount = 0;
};

}  // namespace TC::World::Game::AdventCalendar
