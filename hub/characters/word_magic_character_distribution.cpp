/*
 * Lays out the children in two steps: first each one relative to the first, which stays at the
 * object's origin, then the object itself, so that the middle of the row is centred. Each change
 * of spacing lays out the whole row again, which is how a tween closes it up.
 */
#include "hub/characters/word_magic_character_distribution.h"

#include <algorithm>
#include <vector>

#include "engine/physics/collider.h"

namespace Duruzivovaz {

using namespace Engine;

static const Registered<WordMagicCharacterDistribution> registered;

void WordMagicCharacterDistribution::Describe(Fields& field) { FIELDS(field, m_spacing, _widest); }

void WordMagicCharacterDistribution::SetSpacing(float spacing) {
    m_spacing = spacing;
    Distribute();
}

void WordMagicCharacterDistribution::TweenTo(float targetSpacing, float duration) {
    m_tween.Stop();
    m_tween = Tween::Value(this, m_spacing, targetSpacing, duration, [this](float spacing) { SetSpacing(spacing); });
}

void WordMagicCharacterDistribution::Distribute() {
    std::vector<std::pair<SceneObject*, float>> row;  // with their widths
    float widths = 0;
    for (SceneObject* child : Object().Children()) {
        const auto box = child->Get<BoxCollider>();
        if (!child->IsSwitchedOn() || !box) continue;
        row.emplace_back(child, box->Area().Size().x);
        widths += row.back().second;
    }
    // Set before the return, so that an empty row doesn't report the width of the last one.
    m_totalWidth = 0;
    if (row.empty()) return;

    // Widths of 2, 3 and 3 with a spacing of 1 and a limit of 9 leave (9 - 8) / 2 = 0.5 for each
    // gap. A single child has no gap to divide by.
    const float gaps = float(row.size() - 1), spacing = gaps ? std::min(m_spacing, (_widest - widths) / gaps) : 0;
    m_totalWidth = widths + gaps * spacing;
    float left = -row.front().second / 2;
    for (const auto& [child, width] : row) {
        child->SetLocalPosition({left + width / 2, 0});
        left += width + spacing;
    }
    // In that example the row runs from -1 to 8, so it moves by (2 - 9) / 2 = -3.5, times the
    // object's scale, which applies to its children but not to its own position.
    const float first = (row.front().second - m_totalWidth) / 2 * Object().LocalScale().x;
    Object().SetLocalPosition({first, Object().LocalPosition().y});
}

void WordMagicCharacterDistribution::Clear() {
    // A copy, because destroying children can change the list that is being walked.
    const std::vector<SceneObject*> children(Object().Children().begin(), Object().Children().end());
    for (SceneObject* child : children) DestroyNow(child);
}

}  // namespace Duruzivovaz
