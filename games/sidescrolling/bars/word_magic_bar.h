#pragma once
#include <string>
#include <vector>

#include "games/common/word_magic_panel.h"
#include "games/common/word_magic_sequence.h"
#include "hub/characters/character_2d_color_override.h"

namespace SideScrolling {

// The thing that a word names, over the row of its letters.
class SideScrollingUIWordMagicFavouriteThing final : public Engine::Component {
public:
    void SetFavouriteThing(Engine::Picture* picture) { m_favouriteThingImage->picture = picture; }
    void Show();
    void Hide(Engine::Vec3 target);  // flies there

    void Describe(Engine::Fields& field) override;
    void OnCreated() override { m_favouriteThingImage->Object().SetLocalScale(0); }

private:
    Engine::Ref<Engine::Sprite> m_favouriteThingImage;
    Engine::Ref<Engine::Particles> m_particleSystem;
};

// A bank of clouds at the lower edge, on which the letters of the word stand: grey until the child has caught them.
class SideScrollingUIWordMagicBar final : public Engine::Component {
public:
    void Setup(FavouriteThingAsset& thing, const std::vector<std::string>& letters);
    void Show();
    void Found(int index);
    Engine::Task<> PlayWordMagic();            // until the word has been heard
    Engine::Task<> Hide(Engine::Vec3 target);  // the thing flies to the target

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;

private:
    void SetupGreyScaleCharacters();
    Engine::Task<> ResizeContainer();

    Engine::Ref<Games::WordMagicSequence> _magic;
    Engine::Ref<SideScrollingUIWordMagicFavouriteThing> m_favouriteThingObject;
    Engine::Ref<Engine::Sprite> m_backgroundSpriteRenderer;
    float m_padding = 1;
    float m_showYPosition = -3.5f, m_hideYPosition = -6;
    Engine::Ref<FavouriteThingAsset> m_favouriteThingAsset;
    bool m_showing = false;
};

// Shows the word before the flight.
class SideScrollingUIWordMagicPanel final : public Games::WordMagicPanel {};

}  // namespace SideScrolling
