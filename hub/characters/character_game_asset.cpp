/*
 * Registers the asset type and lists the members that its description covers; a new member needs
 * its entry in Describe as well.
 */
#include "hub/characters/character_game_asset.h"

#include "engine/scene/component.h"

using namespace Engine;

static const Registered<CharacterGameAsset> registered;

void CharacterGameAsset::Describe(Fields& field) {
    FIELDS(field, Name, Type, ModelPrefabSpine, AltModelPrefabSpine, Character2D, CharacterWordMagic2D,
           CharacterLineArt2DAssetReference, Sound, SoundLS, BigLetterAsset, FavouriteThings);
}
