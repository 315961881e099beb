#pragma once
#include "engine/scene/component.h"

namespace TC::World::Game::AdventCalendar {

// The way back from the advent to the app.
class AdventExitButton : public Engine::Component {
public:
    void UE_TriggerSceneLoad();
    void Describe(Engine::Fields& field) override;

private:
    bool _isBusy = false;
};

}  // namespace TC::World::Game::AdventCalendar
