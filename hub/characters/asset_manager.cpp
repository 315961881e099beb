/*
 * Turns letters and words into references to data and loads the characters behind them. The
 * getters only look into the content and start no load. The Load methods answer through events and
 * hand the load's handle on to the listener. The two searches also load characters, but they raise
 * only their result and release the load themselves.
 */
#include "hub/characters/asset_manager.h"

#include <algorithm>

#include "core/player/player_manager.h"
#include "core/utilities/list_extensions.h"
#include "engine/base/log.h"
#include "engine/text/letters.h"

using namespace Engine;

static const Registered<AssetManager> registered;

namespace {

AssetReference InFolder(const std::string& folder, const std::string& name) {
    std::string key = folder + "/" + name;
    // The key is looked up first, so a reference with a key has data behind it. "characters" and
    // "sh" give "characters/sh"; without data the reference stays empty.
    return Content::Text(DataAsset::Folder, key) ? AssetReference(std::move(key)) : AssetReference();
}

}  // namespace

void AssetManager::Describe(Fields& field) {
    FIELDS(field, _characterAssets, _magicECharacterAssets, _favouriteThingAssets, _traceActionsAssets);
}

// The catalogue

AssetReference AssetManager::CharacterIn(const std::string& folder, const std::string& letter,
                                         std::string_view question) const {
    // The question is the name of the public method that asked and serves only the log. The empty
    // reference is still returned, so callers have to check it.
    const AssetReference character = InFolder(folder, letter);
    if (!character.IsValid()) Log::Error(this, "[AssetManager] {0} returning null. Letter={1}", question, letter);
    return character;
}

bool AssetManager::HasCharacter(const std::string& letter) const {
    return InFolder(_characterAssets, letter).IsValid();
}

AssetReference AssetManager::GetCharacterAssetReference(const std::string& letter) const {
    return CharacterIn(_characterAssets, letter, "GetCharacterAssetReference");
}
AssetReference AssetManager::GetMagicECharacterAssertReference(const std::string& letter) const {
    return CharacterIn(_magicECharacterAssets, letter, "GetMagicECharacterAssertReference");
}
AssetReference AssetManager::GetFavouriteThingAssetReference(const std::string& name) const {
    // The keys are in small letters: "Cat" is sought as "things/cat" and then as
    // "big_letters/cat". If neither exists the result is empty, and nothing is logged.
    const std::string key = Lower(name);
    const AssetReference thing = InFolder(_favouriteThingAssets, key);
    return thing.IsValid() ? thing : InFolder("big_letters", key);  // who has traced a letter has won it, too
}

AssetReference AssetManager::GetTraceActionAssetReference(const std::string& letter) const {
    // A letter without tracing is no error here: the caller gets an empty reference and no
    // message.
    const AssetReference tracing = InFolder(_traceActionsAssets, letter);
    if (tracing.IsValid()) Log::Info("letter={0}", letter);
    return tracing;
}

AssetReference AssetManager::GetRandomTraceActionAssetReference() const {
    std::vector<std::string> keys = Content::KeysIn(DataAsset::Folder);
    // The slash belongs to the comparison, so that a folder whose name merely begins with the same
    // word isn't drawn from. The keys keep their folder and can be used as references as they are.
    std::erase_if(keys, [this](const std::string& key) { return !key.starts_with(_traceActionsAssets + "/"); });
    return AssetReference(ListExtensions::RandomItem(keys));
}

// Loading

void AssetManager::LoadSingle(const AssetReference& character) {
    Load<CharacterGameAsset>(nullptr, character).Then(this, [this](const LoadHandle& load) {
        auto* loaded = load.Get<CharacterGameAsset>();
        // The handle goes along with the asset because this class keeps no copy of it. The
        // listener is the one who can release it.
        if (loaded) Event_CharacterAssetLoaded.Raise(loaded, load);
        else TellFailure(load);
    });
}

void AssetManager::LoadCharacterAssetSingle(const std::string& letter) {
    LoadSingle(GetCharacterAssetReference(letter));
}
void AssetManager::LoadMagicECharacterPairAssetSingle(const std::string& letter) {
    LoadSingle(GetMagicECharacterAssertReference(letter));
}

// Gives one reference per letter, in the same order. Unknown letters leave an empty reference and
// doubled letters stay doubled.
std::vector<AssetReference> AssetManager::CharactersOf(const std::vector<std::string>& letters) const {
    std::vector<AssetReference> characters;
    for (const std::string& letter : letters) characters.push_back(GetCharacterAssetReference(letter));
    return characters;
}

void AssetManager::LoadCharacterAssetMultiple(const std::vector<std::string>& letters) {
    // This only logs. The load goes ahead with the empty list, and its status decides which event
    // follows.
    if (letters.empty()) Log::Error(this, "[AssetManager] LoadCharacterAssetMultiple: letters is empty.");
    LoadAll<CharacterGameAsset>(nullptr, CharactersOf(letters)).Then(this, [this](const LoadHandle& load) {
        if (load.Status() == LoadStatus::Succeeded)
            Event_CharacterAssetsLoaded.Raise(load.GetAll<CharacterGameAsset>(), load);
        else TellFailure(load);
    });
}

// The common end of failed single and multiple loads. The searches don't come through here, so
// Event_Error says nothing about them.
void AssetManager::TellFailure(const LoadHandle& load) {
    Log::Error(this, "[AssetManager] Addressable Asset has failed. Make sure the assets have been built: {0}",
               load.Problem());
    Event_Error.Raise(load);
}

// Searches keep their loads to themselves, so that no search hears the answer to another.

void AssetManager::FindStickersToUnlock(const std::vector<std::string>& letters) {
    LoadAll<CharacterGameAsset>(nullptr, CharactersOf(letters)).Then(this, &AssetManager::TellStickers);
}

void AssetManager::TellStickers(LoadHandle load) {
    const auto player = Player::PlayerManager::Instance();
    // Collects the locked stickers of all the letters into one list, so that one search gives one
    // answer. The thing's name is put in small letters for the player's records, while the
    // character's name is used as it is.
    Stickers locked;
    for (CharacterGameAsset* character : load.GetAll<CharacterGameAsset>()) {
        for (const Ref<FavouriteThingAsset>& thing : character->FavouriteThings) {
            if (!player->IsStickerUnlocked(character->Name, Lower(thing->Name))) {
                locked.push_back({character->Name, thing});
            }
        }
    }
    // One of the two events follows each answer, so a listener who waits for both will hear one. A
    // load that brings no characters counts as not found.
    if (locked.empty()) Event_StickerUnlockNotFound.Raise();
    else Event_StickerUnlockFound.Raise(locked);
    // Comes last, because the things in the list belong to this load and the listeners still read
    // them.
    load.Release();
}

void AssetManager::GetFavouriteThingCharacter(FavouriteThingAsset* favouriteThing,
                                              const std::vector<std::string>& letters) {
    if (!favouriteThing) return Log::Error(this, "[AssetManager] No Favourite Thing is Set!");
    // The thing is held by a plain pointer until the answer comes, so the caller has to keep it
    // alive that long.
    LoadAll<CharacterGameAsset>(nullptr, CharactersOf(letters))
        .Then(this, [this, favouriteThing](const LoadHandle& load) { TellOwner(favouriteThing, load); });
}

void AssetManager::TellOwner(FavouriteThingAsset* favouriteThing, LoadHandle load) {
    const Characters characters = load.GetAll<CharacterGameAsset>();
    // Compares names and not addresses, so another copy of the thing is recognised too. The first
    // character that loves it wins: if both "c" and "k" have it and "c" was asked first, the
    // answer is "c".
    const auto owner = std::ranges::find_if(characters, [&](const CharacterGameAsset* character) {
        return std::ranges::any_of(character->FavouriteThings,
                                   [&](const auto& thing) { return thing->Name == favouriteThing->Name; });
    });
    if (owner == characters.end()) Event_CharacterNotFound.Raise();
    else Event_CharacterFound.Raise({(*owner)->Name, favouriteThing});
    load.Release();
}
