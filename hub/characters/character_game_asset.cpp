#include "hub/characters/character_game_asset.h"

#include "engine/scene/component.h"

using namespace Engine;

static const Registered<CharacterGameAsset> registered;

void CharacterGameAsset::Describe(Fields& field) {
    field("Name", Name);
    field("Type", Type);
    field("ModelPrefabSpine", ModelPrefabSpine);
    field("AltModelPrefabSpine", AltModelPrefabSpine);
    field("Character2D", Character2D);
    field("CharacterWordMagic2D", CharacterWordMagic2D);
    field("CharacterLineArt2DAssetReference", CharacterLineArt2DAssetReference);
    field("Sound", Sound);
    field("SoundLS", SoundLS);
    field("BigLetterAsset", BigLetterAsset);
    field("FavouriteThings", FavouriteThings);
}
