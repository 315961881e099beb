#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/data/loading.h"
#include "engine/draw/picture.h"
#include "engine/scene/data_asset.h"

// Something that a letter character loves: a word, its picture and its sound. A child can earn it as a sticker.
class FavouriteThingAsset : public Engine::DataAsset {
public:
    void Describe(Engine::Fields& field) override;

    std::string Name;                    // the word, in lower case
    std::string WordMagicDisplayString;  // the letters that spell it: "c-a-t", "c-a-k-a_e"
    bool UsesMagicE = false;
    std::vector<std::string> alsoCalled;  // by a child that looks at its picture
    Engine::Ref<Engine::Picture> Item;
    float CustomPivot = 0.5f;      // which part of the picture's height stands where it is put, from its lower edge
    Engine::AssetReference Sound;  // the spoken word
};

// A favourite thing and whose it is: a sticker.
struct FavouriteThingAssetReference {
    void Describe(Engine::Fields& field);

    std::string letter;  // the name of its character
    Engine::Ref<FavouriteThingAsset> favouriteThing;
};

// What a child may win. The game that gathers it and the feast that offers it work on one list, whoever goes first.
using OfferedStickers = std::shared_ptr<std::vector<FavouriteThingAssetReference>>;
