/*
 * Holds small tools for checking favourite things. Two compare lists by name and write what they
 * find to the log without changing an asset; the other two set up sprites in a scene to be judged
 * by eye. All but the last are started through a method that they offer in Describe.
 */
#include "hub/checks/favourite_things.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/text/letters.h"

using namespace Engine;

static const Registered<CheckFavesAgainstWordMagic, FindUnusedFavThings, SetFavThingPivot, TestFavThingShader>
    registered;

void CheckFavesAgainstWordMagic::Describe(Fields& field) {
    FIELDS(field, favouriteThings, gameConfigs);
    field.Method("Run", this, &CheckFavesAgainstWordMagic::Run);
}

void CheckFavesAgainstWordMagic::Run() {
    for (const Ref<Hub::ActivityConfig>& config : gameConfigs) {
        for (const std::string& word : config->FeaturedWords()) {
            const auto isWord = [&](const Ref<FavouriteThingAsset>& thing) { return IsSameWord(thing->Name, word); };
            if (std::ranges::any_of(favouriteThings, isWord)) continue;
            // A word that several configs feature is reported for each of them.
            Log::Info("Missing >>> {0}. Config={1}", word, config->DataAsset::Name());
        }
    }
    Log::Info("Complete");
}

void FindUnusedFavThings::Describe(Fields& field) {
    FIELDS(field, characters, favouriteThings);
    field.Method("Run", this, &FindUnusedFavThings::Run);
}

void FindUnusedFavThings::Run() {
    // Works on a copy, so the field keeps its list and a second run starts from the same things.
    auto unused = favouriteThings;
    for (const Ref<CharacterGameAsset>& character : characters) {
        for (const Ref<FavouriteThingAsset>& loved : character->FavouriteThings) {
            // Compares names and not assets, so things that share a name are struck off together.
            if (loved) std::erase_if(unused, [&](const auto& thing) { return thing->Name == loved->Name; });
            else Log::Info("fav is null. character={0}", character->Name);
        }
    }
    Log::Info("remaining count ={0}", unused.size());
    for (const Ref<FavouriteThingAsset>& thing : unused) Log::Info("Not Used: {0}", thing->Name);
}

void SetFavThingPivot::Describe(Fields& field) {
    FIELDS(field, holder, asset);
    field.Method("Load", this, &SetFavThingPivot::Load);
}

void SetFavThingPivot::Load() {
    // Comes first, because PositionItem measures the holder with its new picture.
    holder->picture = asset->Item;
    PositionItem(*asset);
}

void SetFavThingPivot::PositionItem(const FavouriteThingAsset& fav) {
    const float half = holder->LocalBounds().Size().y / 2;
    const Vec3 place = holder->Object().Position();
    // A height of 2 and a pivot of 0.25 give 1 - 2 * 0.25 = 0.5; a pivot of 0.5 gives 0.
    holder->Object().SetPosition({place.x, half - 2 * half * fav.CustomPivot, place.z});
}

void TestFavThingShader::Describe(Fields& field) { FIELDS(field, sp1, sp2, sp3, sp4); }

void TestFavThingShader::OnFirstFrame() {
    // Two pairs to compare: with and without an outline, then with full and with no saturation.
    sp1->look.outline = 6;
    sp2->look.outline = 0;
    sp3->look.saturation = 1;
    sp4->look.saturation = 0;
}
