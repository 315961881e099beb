#pragma once
#include <vector>

#include "engine/data/loading.h"
#include "hub/characters/character_2d.h"
#include "hub/characters/lip_sync/lip_sync_config.h"

namespace Hub {

// A letter character that keeps the child company. It looks at the finger; tapped, it jumps for joy and says something.
class Friend : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;
    void OnUpdate() override;
    void OnPointerDown(Engine::PointerEvent& event) override;

private:
    Engine::Task<> Arrive();

    std::vector<Engine::ReferenceTo<Tidewell::LipSync::LipSyncConfig>> _lines;  // in turn
    std::size_t _next = 0;
    float _arrivesAfter = 0;  // seconds; until then it isn't there
    Engine::Ref<Duruzivovaz::Character::Character2D> _character;
    double _looksUntil = 0;
};

}  // namespace Hub
