#include "hub/characters/favourite_thing_asset.h"

#include "engine/scene/component.h"

using namespace Engine;

static const Registered<FavouriteThingAsset> registered;

void FavouriteThingAsset::Describe(Fields& field) {
    field("Name", Name);
    field("WordMagicDisplayString", WordMagicDisplayString);
    field("UsesMagicE", UsesMagicE);
    field("Item", Item);
    field("CustomPivot", CustomPivot);
    field("Sound", Sound);
}

void FavouriteThingAssetReference::Describe(Fields& field) {
    field("letter", letter);
    field("favouriteThing", favouriteThing);
}
