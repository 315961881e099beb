/*
 * Keeps the energy of a flight and shows it by the position of the fill. Reset must come first, as
 * the energy starts at 0; Begin then lets each update use some up and move the fill. Boost raises
 * the energy over half a second, during which nothing is used up. At zero the bar turns itself off
 * and raises its event.
 */
#include "games/sidescrolling/bars/power_bar.h"

#include <algorithm>

#include "engine/time/clock.h"
#include "engine/tween/tween.h"

namespace SideScrolling {

using namespace Engine;

static const Registered<SideScrollingUIPowerBar> registered;

void SideScrollingUIPowerBar::Describe(Fields& field) {
    SlidingBar::Describe(field);
    FIELDS(field, m_maxEnergy, m_energyBoost, m_energyReduction, m_lowEnergyReduction, m_energyBar, m_startX, m_endX);
}

void SideScrollingUIPowerBar::Reset() {
    m_active = m_boosting = false;
    // A boost still running would go on writing its own values over the full energy set below.
    Tween::StopAll(this);
    m_energy = float(m_maxEnergy);
    Tween::Anchored(m_energyBar.Get(), {CalculateBarPosition(), 0}, 1).Ease(Ease::InOutSine);
}

void SideScrollingUIPowerBar::Boost() {
    m_boosting = true;
    const float energy = std::clamp(m_energy + float(m_energyBoost), 0.f, float(m_maxEnergy));
    Tween::Value(this, m_energy, energy, 0.5f, [this](float value) { m_energy = value; }).Then(this, [this] {
        m_boosting = false;
    });
}

void SideScrollingUIPowerBar::OnUpdate() {
    if (!m_active) return;
    if (!m_boosting) ReduceEnergy();
    UpdateBar();
}

void SideScrollingUIPowerBar::ReduceEnergy() {
    // With the initial values, 1000 falls by 3 a second down to 250, which takes 250 seconds, and
    // the rest by 1 a second for another 250.
    const bool isLow = m_energy < 0.25f * float(m_maxEnergy);
    m_energy -= Clock::Delta() * float(isLow ? m_lowEnergyReduction : m_energyReduction);
}

void SideScrollingUIPowerBar::UpdateBar() {
    if (m_energy <= 0) {
        m_energy = 0;
        // Cleared before the event, so that a listener which calls Begin is not overruled
        // afterwards.
        m_active = false;
        Event_EnergyDepleted.Raise();
    }
    Tween::StopAll(m_energyBar.Get());
    SceneObject& fill = m_energyBar->Object();
    // The way is measured in anchored coordinates but added to the local position, so the two need
    // not share an origin.
    const float way = CalculateBarPosition() - m_energyBar->Anchored().x;
    fill.SetLocalPosition(fill.LocalPosition() + Vec3{way, 0, 0});
}

float SideScrollingUIPowerBar::CalculateBarPosition() const {
    // m_endX must not be greater than m_startX, or the clamp has no valid range. With 0 and -400,
    // an energy of 250 out of 1000 gives -300.
    return std::clamp(m_startX + m_endX * (1 - m_energy / float(m_maxEnergy)), m_endX, m_startX);
}

}  // namespace SideScrolling
