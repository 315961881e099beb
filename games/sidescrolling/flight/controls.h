#pragma once
#include <optional>
#include <vector>

#include "engine/data/loading.h"
#include "engine/draw/sorting_group.h"
#include "games/sidescrolling/flight/player.h"

// Two ways to steer: a game has one of them beside its player.
namespace SideScrolling {

// While a finger is down the plane climbs, else it sinks. Small fingers tap: that lifts it a good way, too.
class SideScrollingPlayerControlTapFly final : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override { FIELDS(field, m_flyForce); }
    void OnFixedStep() override;
    void OnUpdate() override;

private:
    float m_flyForce = 100;
    bool _wasPressed = false;
    float _lift = 0;  // seconds that a tap still lifts it
};

// A tap in the upper half of the screen leads to the next lane of the list, one in the lower half to the one before.
class SideScrollingPlayerControlTapMove final : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnUpdate() override;

private:
    std::optional<float> PressedHeight() const;
    void Move(float height);
    void DoMove();
    void ResetMove() { m_isMoving = false; }

    std::vector<Engine::Ref<Engine::SceneObject>> m_positions;  // of the lanes: their depth counts
    std::vector<int> m_depths;                                  // the order in which each lane is drawn
    Engine::AssetReference m_sfxLaneChange;
    int m_positionIndex = 1;
    bool m_isMoving = false;
};

}  // namespace SideScrolling
