#pragma once
#include "engine/math/ease.h"
#include "engine/scene/component.h"

namespace SideScrolling {

// A bar that waits above the edge of the screen and slides into view.
class SlidingBar : public Engine::Component {
public:
    void Show(float delay = 0) { SlideTo(m_showPosition, delay, Engine::Ease::OutBack); }
    void Hide(float delay = 0) { SlideTo(m_hidePosition, delay, Engine::Ease::InBack); }

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;

private:
    void SlideTo(float y, float delay, Engine::Ease ease);

    float m_showPosition = -80, m_hidePosition = 80;  // from the edge
};

}  // namespace SideScrolling
