#pragma once
#include "advent/house/house_state.h"
#include "engine/ui/image.h"

namespace TC::World::Game::AdventCalendar {

class AdventDecoration;
class AdventHouseTreeDecorate;
class AdventHouse_TaskActivity;

// The child plays the day's room. Solved, the day is stored at once, whatever comes next.
class AdventHouse_TaskState : public AdventHouse_StateBase {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void HandleSolved();
    void HandleDone();
    Engine::Task<> StoreNextFrame();
    void Store();
    void OnScreenSizeChanged() override;

    Engine::Ref<AdventHouse_TaskActivity> _play;
    Engine::Ref<AdventHouseTreeDecorate> _tree;
    bool _isSolved = false, _isStored = false;
    float _solvedAt = 0;
};

}  // namespace TC::World::Game::AdventCalendar
