#pragma once
#include "engine/draw/particles.h"
#include "games/sidescrolling/flight/player.h"

namespace SideScrolling {

// How the plane shows its flight: its nose follows the way up or down, the propeller and the puffs behind it the speed,
// it shakes when it has bumped into something, and behind the finish it loops the loop.
class SideScrollingPlane final : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;
    void OnUpdate() override;

private:
    void Shake();
    void Loop();

    Engine::Ref<SideScrollingPlayer> _player;
    Engine::Ref<Engine::SceneObject> _propeller;
    Engine::Ref<Engine::Particles> _puffs;
    float _nose = 0, _loop = 0, _turn = 0;  // degrees
};

}  // namespace SideScrolling
