#include "hub/characters/word_magic_character_distribution.h"

#include <vector>

#include "engine/input/collider.h"

namespace Duruzivovaz {

using namespace Engine;

static const Registered<WordMagicCharacterDistribution> registered;

void WordMagicCharacterDistribution::SetSpacing(float spacing) {
    m_spacing = spacing;
    Distribute();
}

void WordMagicCharacterDistribution::TweenTo(float targetSpacing, float duration) {
    m_tween.Stop();
    m_tween = Tween::Value(this, m_spacing, targetSpacing, duration, [this](float spacing) { SetSpacing(spacing); });
}

void WordMagicCharacterDistribution::Distribute() {
    float x = 0, firstWidth = 0, lastWidth = 0;
    m_totalWidth = 0;
    for (SceneObject* child : Object().Children()) {
        const auto box = child->Get<BoxCollider>();
        if (!child->IsSwitchedOn() || !box) continue;
        const float width = box->Area().Size().x;
        if (m_totalWidth == 0) {
            firstWidth = width;
        } else {
            x += (lastWidth + width) / 2 + m_spacing;
            m_totalWidth += m_spacing;
        }
        child->SetLocalPosition({x, 0});
        m_totalWidth += width;
        lastWidth = width;
    }
    const float left = (firstWidth - m_totalWidth) / 2 * Object().LocalScale().x;
    Object().SetLocalPosition({left, Object().LocalPosition().y});
}

void WordMagicCharacterDistribution::Clear() {
    const std::vector<SceneObject*> children(Object().Children().begin(), Object().Children().end());
    for (SceneObject* child : children) DestroyNow(child);
}

}  // namespace Duruzivovaz
