#pragma once
#include "games/treasurehunt/treasure_item.h"

namespace TreasureHunt {

// How a treasure looks while it waits to be found.
class TreasureItem_DefaultState final : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnCreated() override { _displayObject->SetActive(true); }
    void OnEnabled() override;

private:
    Engine::Ref<Engine::SceneObject> _displayObject;
    Engine::Ref<Engine::Sprite> _glow;
    float _defaultScale = 1, _defaultDuration = 0.2f;
};

// It shows itself: it grows and begins to glow.
class TreasureItem_HighlightState final : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;

private:
    Engine::Ref<Engine::SceneObject> _displayObject;
    Engine::Ref<Engine::Sprite> _glow;
    float _highlightScale = 1.2f, _highlightSpeed = 0.3f;  // seconds
};

// It was tapped: it grows, fades and is gone.
class TreasureItem_SelectedState final : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnCreated() override { _displayObject->SetActive(true); }
    void OnEnabled() override;

private:
    void HideItem() { Object().GetInParents<TreasureItem>()->Object().SetActive(false); }

    Engine::Ref<Engine::SceneObject> _displayObject;
    Engine::Ref<Engine::Sprite> _item, _glow, _shadow, _shadowDouble, _shadowTripple;
    float _animationScale = 1.5f, _animationDuration = 0.4f, _animationDelay = 0;
};

}  // namespace TreasureHunt
