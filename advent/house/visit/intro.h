#pragma once
#include "advent/house/house_state.h"

namespace TC::World::Game::AdventCalendar {

// Lets the white clear, comes closer where the room wants it, and tells the child what to do.
class AdventHouse_Intro : public AdventHouse_StateBase {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    Engine::Task<> Play();
    Engine::Task<> WaitForFrame();
    void SetPrompt();
    void HandOver();

    float _fadeOutSeconds = 0.5f;
    bool _handedOver = false;
};

}  // namespace TC::World::Game::AdventCalendar
