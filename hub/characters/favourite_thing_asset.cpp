/*
 * Describes a favourite thing and the reference that pairs it with a letter; only the asset is
 * registered, the reference being a plain struct.
 */
#include "hub/characters/favourite_thing_asset.h"

#include "engine/scene/component.h"

using namespace Engine;

static const Registered<FavouriteThingAsset> registered;

void FavouriteThingAsset::Describe(Fields& field) {
    FIELDS(field, Name, WordMagicDisplayString, UsesMagicE, alsoCalled, Item, CustomPivot, Sound);
}

void FavouriteThingAssetReference::Describe(Fields& field) { FIELDS(field, letter, favouriteThing); }
