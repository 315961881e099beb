#pragma once
#include <limits>

#include "engine/scene/component.h"
#include "engine/tween/tween.h"

namespace Duruzivovaz {

// Lines up what stands on its object side by side, by the width of its box colliders, with the middle of the row at the
// middle of the parent. What is inactive or has no box counts for nothing. A row that would be wider than it may moves
// together.
class WordMagicCharacterDistribution : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnFirstFrame() override { Distribute(); }
    void OnDisabled() override { m_tween.Stop(); }

    float spacing() const { return m_spacing; }
    void SetSpacing(float spacing);
    void TweenTo(float targetSpacing, float duration);
    void Distribute();
    void Clear();
    float totalWidth() const { return m_totalWidth; }

private:
    float m_spacing = 1;  // between neighbours
    float _widest = std::numeric_limits<float>::infinity();
    float m_totalWidth = 0;
    Engine::Tween m_tween;
};

}  // namespace Duruzivovaz
