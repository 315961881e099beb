#pragma once
#include "engine/scene/template.h"
#include "hub/pathway/level_zone.h"

namespace Hub {

class UnlockableCharacter;

// The letter characters that stand by the path in their order, each between two places. When they are more than that,
// every other one stands on the far side. There it hops aside for a preview that would cover it, and back afterwards.
class Onlookers : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override { Listen(_zone->Event_Ready, &Onlookers::Arrive); }
    void OnUpdate() override;

private:
    // On the far side. Its numbers are those of places, as for LevelZone::PlaceOf.
    struct Onlooker {
        Engine::Ref<UnlockableCharacter> letter;
        float home = 0;
        float room = 0;  // how far from the middle of a preview it can be seen whole
    };

    void Arrive();

    Engine::Ref<LevelZone> _zone;
    std::vector<Engine::Ref<Engine::Template>> _friends;
    float _near = 0, _far = 0;  // how high their feet are: in the world, and above the middle of the path
    std::vector<Onlooker> _farSide;
};

}  // namespace Hub
