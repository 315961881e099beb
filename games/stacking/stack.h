#pragma once
#include <vector>

#include "engine/data/loading.h"
#include "engine/draw/sprite.h"
#include "engine/scene/template.h"
#include "engine/tween/tween.h"
#include "hub/characters/favourite_thing_asset.h"

namespace Engine {
class Animator;
}

namespace Stacking {

// A thing on the stack. It falls with the shape of its picture, and can light up while it is read out.
class StackingStackObject final : public Engine::Component {
public:
    void Setup(FavouriteThingAsset& favouriteThing);
    void Drop(Engine::Vec3 localPosition);
    void Highlight();

    const Engine::AssetReference& vo() const { return m_favouriteThingAsset->Sound; }
    bool isPlural() const { return m_favouriteThingAsset->Name.ends_with('s'); }

    Engine::Event<> Event_Landed;  // on the stack, for the first time

    void Describe(Engine::Fields& field) override;
    void OnMeet(Engine::Collider& other) override;
    void OnPointerClick(Engine::PointerEvent& event) override;  // says what it is, unless somebody speaks

private:
    static constexpr float s_highlightScale = 1.1f;

    Engine::Ref<Engine::Sprite> m_hiddenSprite;  // gives the body its shape, which lighting up doesn't change
    Engine::Ref<Engine::Sprite> m_objectSprite, m_outlineSprite;
    Engine::AssetReference m_sfxHit;
    bool m_hasHit = false;
    Engine::Ref<FavouriteThingAsset> m_favouriteThingAsset;
};

// The stack, whose children are its things in the order in which they fell. It never quite stands still.
class StackingStackController final : public Engine::Component {
public:
    void DropItem(FavouriteThingAsset& favouriteThing);
    Engine::SceneObject& GetChild(int index) const { return *Object().Children()[std::size_t(index)]; }
    const std::vector<Engine::Ref<StackingStackObject>>& objects() const { return m_stackObjects; }

    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;
    void OnDisabled() override { _sway.Stop(); }

private:
    void Landed();

    Engine::Ref<Engine::Template> m_prefabStackingObject;
    Engine::Ref<Engine::SceneObject> m_dropPosition;
    Engine::AssetReference m_sfxDrop;
    std::vector<Engine::Ref<StackingStackObject>> m_stackObjects;
    Engine::Ref<Engine::Animator> _onlooker;  // holds his breath while something falls
    Engine::Tween _sway;
};

}  // namespace Stacking
