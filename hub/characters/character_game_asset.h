#pragma once
#include <string>
#include <vector>

#include "engine/scene/data_asset.h"
#include "engine/scene/template.h"
#include "hub/characters/favourite_thing_asset.h"

// A letter character: how it looks, what it says and what it loves.
class CharacterGameAsset : public Engine::DataAsset {
public:
    enum class CharacterGameAssetType { Single, Blend, Team, MagicE };

    void Describe(Engine::Fields& field) override;

    Engine::Picture* Portrait() const { return (Character2D ? Character2D : CharacterWordMagic2D).Get(); }
    // Who comes when there is no word around it: a magic e brings its vowel along. None for a blend.
    Engine::Template* Visitor() const { return (AltModelPrefabSpine ? AltModelPrefabSpine : ModelPrefabSpine).Get(); }

    std::string Name;  // its letter key: "a", "ch", "a_e"
    CharacterGameAssetType Type = CharacterGameAssetType::Single;
    Engine::Ref<Engine::Template> ModelPrefabSpine;
    Engine::Ref<Engine::Template> AltModelPrefabSpine;  // a magic e together with its vowel
    Engine::Ref<Engine::Picture> Character2D;
    Engine::Ref<Engine::Picture> CharacterWordMagic2D;  // as it stands in a word
    Engine::AssetReference CharacterLineArt2DAssetReference;
    Engine::AssetReference Sound;  // of the letter
    Engine::AssetReference SoundLS;
    Engine::Ref<FavouriteThingAsset> BigLetterAsset;
    std::vector<Engine::Ref<FavouriteThingAsset>> FavouriteThings;
};
