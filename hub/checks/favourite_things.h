#pragma once
#include <vector>

#include "engine/draw/sprite.h"
#include "hub/activity_config.h"
#include "hub/characters/character_game_asset.h"

// For developers: whether the favourite things fit the games and the characters, and how one looks.

// Words of games that are no favourite thing.
class CheckFavesAgainstWordMagic : public Engine::Component {
public:
    void Run();
    void Describe(Engine::Fields& field) override;

private:
    std::vector<Engine::Ref<FavouriteThingAsset>> favouriteThings;
    std::vector<Engine::Ref<Hub::ActivityConfig>> gameConfigs;
};

// Favourite things that no character loves.
class FindUnusedFavThings : public Engine::Component {
public:
    void Run();
    void Describe(Engine::Fields& field) override;

private:
    std::vector<Engine::Ref<CharacterGameAsset>> characters;
    std::vector<Engine::Ref<FavouriteThingAsset>> favouriteThings;
};

// Shows a thing standing on its pivot.
class SetFavThingPivot : public Engine::Component {
public:
    void Load();
    void PositionItem(const FavouriteThingAsset& fav);
    void Describe(Engine::Fields& field) override;

private:
    Engine::Ref<Engine::Sprite> holder;
    Engine::Ref<FavouriteThingAsset> asset;
};

// Four looks of a thing side by side: with and without an outline, in colour and grey.
class TestFavThingShader : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnFirstFrame() override;

private:
    Engine::Ref<Engine::Sprite> sp1, sp2, sp3, sp4;
};
