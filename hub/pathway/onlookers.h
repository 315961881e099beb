#pragma once
#include "engine/scene/template.h"
#include "hub/pathway/level_zone.h"

namespace Hub {

// The letter characters that stand by the path in their order, each between two places. When they are more than that,
// every other one stands on the far side.
class Onlookers : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override { Listen(_zone->Event_Ready, &Onlookers::Arrive); }

private:
    void Arrive();

    Engine::Ref<LevelZone> _zone;
    std::vector<Engine::Ref<Engine::Template>> _friends;
    float _near = 0, _far = 0;  // how high their feet are: in the world, and above the middle of the path
};

}  // namespace Hub
