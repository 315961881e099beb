#pragma once
#include <string>
#include <vector>

#include "engine/data/loading.h"
#include "engine/scene/singleton.h"
#include "hub/characters/character_game_asset.h"

// Finds and loads the letter characters and what they love. Each has data of its own under a key that ends with its
// name: "characters/sh", "things/cat".
//
// Whoever is told of a load keeps its handle as long as it uses the assets, and releases it then. The events are for
// all: listen just before you ask, and no longer than until the answer.
class AssetManager : public Engine::SceneSingleton<AssetManager> {
public:
    using Reference = Engine::AssetReference;
    using Characters = std::vector<CharacterGameAsset*>;
    using Stickers = std::vector<FavouriteThingAssetReference>;

    void Describe(Engine::Fields& field) override;

    bool HasCharacter(const std::string& letter) const;
    // Empty references for what doesn't exist.
    Reference GetCharacterAssetReference(const std::string& letter) const;
    Reference GetMagicECharacterAssertReference(const std::string& letter) const;
    Reference GetFavouriteThingAssetReference(const std::string& name) const;  // in any case
    Reference GetTraceActionAssetReference(const std::string& letter) const;
    Reference GetRandomTraceActionAssetReference() const;

    void LoadCharacterAssetSingle(const std::string& letter);
    void LoadMagicECharacterPairAssetSingle(const std::string& letter);
    void LoadCharacterAssetMultiple(const std::vector<std::string>& letters);
    Engine::Event<CharacterGameAsset*, Engine::LoadHandle> Event_CharacterAssetLoaded;
    Engine::Event<const Characters&, Engine::LoadHandle> Event_CharacterAssetsLoaded;
    Engine::Event<Engine::LoadHandle> Event_Error;

    // The stickers of these letters that the child doesn't have yet.
    void FindStickersToUnlock(const std::vector<std::string>& letters);
    void FindStickersToUnlock(const std::string& letter) { FindStickersToUnlock(std::vector{letter}); }
    Engine::Event<const Stickers&> Event_StickerUnlockFound;
    Engine::Event<> Event_StickerUnlockNotFound;

    // Which of these letters loves a thing.
    void GetFavouriteThingCharacter(FavouriteThingAsset* favouriteThing, const std::vector<std::string>& letters);
    Engine::Event<const FavouriteThingAssetReference&> Event_CharacterFound;
    Engine::Event<> Event_CharacterNotFound;

private:
    Reference CharacterIn(const std::string& folder, const std::string& letter, std::string_view question) const;
    std::vector<Reference> CharactersOf(const std::vector<std::string>& letters) const;
    void LoadSingle(const Reference& character);
    void TellFailure(const Engine::LoadHandle& load);
    void TellStickers(Engine::LoadHandle load);
    void TellOwner(FavouriteThingAsset* favouriteThing, Engine::LoadHandle load);

    // Where the data of each kind lies.
    std::string _characterAssets = "characters", _magicECharacterAssets = "characters";
    std::string _favouriteThingAssets = "things", _traceActionsAssets = "tracing";
};
