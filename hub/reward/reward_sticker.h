#pragma once
#include "engine/tween/tween.h"
#include "hub/characters/favourite_thing_asset.h"
#include "hub/outline_image.h"

// A sticker that a child can win: it flies out of a present, waits, and answers one tap.
class RewardSticker : public Engine::Component {
public:
    void Setup(const FavouriteThingAssetReference& reference);
    void Show(float delay, float scale);
    void Select(float delay);              // as Show, for one that is won without a tap
    void Focus();                          // the chosen one comes forward
    void FlyTo(Engine::SceneObject& end);  // within FlightSeconds, and is gone
    void Hide(bool force = false);         // the chosen one only goes when it is forced
    void ForceHide();                      // at once

    static constexpr float FlightSeconds = 0.7f;

    FavouriteThingAsset* favouriteThing() const { return m_favouriteThingReference.favouriteThing.Get(); }
    const std::string& letter() const { return m_favouriteThingReference.letter; }
    const std::string& sticker() const { return favouriteThing()->Name; }

    Engine::Event<RewardSticker&> EventClick;

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnPointerClick(Engine::PointerEvent& event) override;

private:
    void Begin(float delay, float scale);
    void Arrive();
    void Pulse();
    void ScaleTo(float scale, Engine::Ease ease);

    Engine::Ref<OutlineImage> m_image;
    Engine::Ref<Engine::SceneObject> m_inner;   // holds the picture
    Engine::Ref<Engine::SceneObject> _present;  // that it flies out of
    Engine::AssetReference m_sfxClick, m_sfxReveal, m_sfxTwinkle;
    FavouriteThingAssetReference m_favouriteThingReference;
    bool m_active = false;  // answers a tap
    bool m_selected = false;
    Engine::Vec3 m_innerPosition;
    float _scale = 1;  // while it waits
    Engine::Tween _scaling;
};
