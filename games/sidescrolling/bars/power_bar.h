#pragma once
#include "engine/ui/rect.h"
#include "games/sidescrolling/bars/sliding_bar.h"

namespace SideScrolling {

// The power that the plane has left. It is used up while the plane flies, more slowly when there is little; stars
// refill it.
class SideScrollingUIPowerBar final : public SlidingBar {
public:
    Engine::Event<> Event_EnergyDepleted;

    void Reset();  // full, and nothing uses it up until Begin
    void Begin() { m_active = true; }
    void Stop() { m_active = false; }
    void Boost();
    float energyPercent() const { return m_energy / float(m_maxEnergy) * 100; }

    void Describe(Engine::Fields& field) override;
    void OnUpdate() override;

private:
    void ReduceEnergy();
    void UpdateBar();
    float CalculateBarPosition() const;

    int m_maxEnergy = 1000, m_energyBoost = 100;
    int m_energyReduction = 3, m_lowEnergyReduction = 1;  // in a second; the second one below a quarter
    Engine::Ref<Engine::Rect> m_energyBar;                // slides to the left as it empties
    float m_startX = 0, m_endX = 0;                       // where it is when full, and how far it slides
    bool m_active = false, m_boosting = false;
    float m_energy = 0;
};

}  // namespace SideScrolling
