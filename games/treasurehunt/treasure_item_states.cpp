/*
 * Animates a treasure whenever one of its three state components is enabled. Default and highlight
 * work against each other on the same scale and glow, so a change of state can meet a tween that
 * is still running. The selected state fades everything out and finally switches off the whole
 * treasure.
 */
#include "games/treasurehunt/treasure_item_states.h"

namespace TreasureHunt {

using namespace Engine;

static const Registered<TreasureItem_DefaultState, TreasureItem_HighlightState, TreasureItem_SelectedState> registered;

namespace {

void FadeAndHide(Sprite& sprite, Color to, float seconds, float delay = 0) {
    SceneObject& object = sprite.Object();
    Tween::Color(&sprite, to, seconds).Delay(delay).Then({&object, [&object] { object.SetActive(false); }});
}

}  // namespace

// Waiting

void TreasureItem_DefaultState::Describe(Fields& field) {
    FIELDS(field, _displayObject, _glow, _defaultScale, _defaultDuration);
}

void TreasureItem_DefaultState::OnEnabled() {
    // Shrinks only what has grown, so a treasure already at its default size starts no scale
    // tween.
    if (_displayObject->LocalScale().x > _defaultScale) {
        Tween::Scale(_displayObject.Get(), _defaultScale, _defaultDuration);
    }
    if (_glow->color.a >= 1) FadeAndHide(*_glow, _glow->color.WithAlpha(0), 0.1f);
}

// Showing itself

void TreasureItem_HighlightState::Describe(Fields& field) {
    FIELDS(field, _displayObject, _glow, _highlightScale, _highlightSpeed);
}

void TreasureItem_HighlightState::OnEnabled() {
    if (_displayObject->LocalScale().x == _highlightScale) return;
    // A fade left over from the default state would switch the glow off when it ends, so it is
    // stopped before the glow is turned on.
    Tween::StopAll(_glow.Get());
    _glow->Object().SetActive(true);
    _glow->color.a = 0;
    Tween::Alpha(_glow.Get(), 1, _highlightSpeed);
    Tween::Scale(_displayObject.Get(), {_highlightScale, _highlightScale, 1}, _highlightSpeed).Ease(Ease::OutQuad);
}

// Found

void TreasureItem_SelectedState::Describe(Fields& field) {
    FIELDS(field, _displayObject, _item, _glow, _shadow, _shadowDouble, _shadowTripple, _animationScale,
           _animationDuration, _animationDelay);
}

void TreasureItem_SelectedState::OnEnabled() {
    Object().GetInParents<TreasureItem>()->ColliderButton().isInteractable = false;
    Tween::Scale(_displayObject.Get(), {_animationScale, _animationScale, 1}, _animationDuration)
        .Ease(Ease::OutQuad)
        .Delay(_animationDelay);
    for (const auto& sprite : {_item, _glow, _shadow, _shadowDouble, _shadowTripple}) {
        FadeAndHide(*sprite, {1, 1, 1, 0}, _animationDuration, _animationDelay);
    }
    // The fades switch off only their own sprites; this hides the treasure itself once they are
    // due to end, after 0.4 seconds with the default values.
    CallLater(_animationDelay + _animationDuration, &TreasureItem_SelectedState::HideItem);
}

}  // namespace TreasureHunt
