/*
 * Loads the material of a word game in two stages. Creation leads through Init to the activity's
 * words and their things, and ends in FavouriteThingsLoaded. The second stage begins with
 * SetFavouriteThing, which this class doesn't call itself: it takes the thing at the current
 * index, splits its spelling into letter keys, loads their characters and ends in Ready. The
 * lookups by letter read what that second stage has stored, so they answer for the present word
 * only.
 */
#include "hub/characters/asset_loader.h"

#include <algorithm>
#include <array>

#include "engine/base/log.h"
#include "engine/scene/text/json_fields.h"
#include "engine/text/parse.h"
#include "hub/characters/asset_manager.h"
#include "hub/launch/load_game_manager.h"

namespace Duruzivovaz {

using namespace Engine;

void PrefabStrut::Describe(Fields& field) { FIELDS(field, letter, prefab); }

void AssetLoader::Describe(Fields& field) {
    GameRoot::Describe(field);
    FIELDS(field, m_defaultActivityConfig, m_maxWords, m_maxWordLength, m_prefabOverrides);
}

void AssetLoader::Init() {
    Setup();
    Load();
}

void AssetLoader::GetActivity() {
    const auto games = Hub::LoadGameManager::Instance();
    m_activityConfig = games && games->Config ? games->Config : m_defaultActivityConfig;
}

// The words

void AssetLoader::LoadFavouriteThing() {
    // The shuffle comes before the cut below, so that the cut doesn't keep the same words each
    // time.
    m_activityConfig->ShuffleFeaturedWords();
    std::vector<std::string> words = m_activityConfig->FeaturedWords();
    // A word of exactly the greatest length stays: with 5, "train" is kept and "orange" goes. This
    // happens before the cut, so that long words don't take up places.
    std::erase_if(words, [this](const std::string& word) { return int(word.size()) > m_maxWordLength; });
    // The check matters because resize would also lengthen a short list, with empty words.
    if (int(words.size()) > m_maxWords) words.resize(std::size_t(m_maxWords));

    std::vector<AssetReference> things;
    for (const std::string& word : words) {
        const AssetReference thing = AssetManager::Instance()->GetFavouriteThingAssetReference(word);
        // A word without a thing is left out and not replaced, so fewer than m_maxWords may be
        // loaded.
        if (!thing.IsValid()) continue;
        Log::Info("[AssetLoader] Adding Favourite Thing: {0}", word);
        things.push_back(thing);
    }
    Log::Info("[AssetLoader] Load Favourite Things: {0}", ToJson(words).Write(false));
    Log::Info("[AssetLoader] Load Favourite Things: {0}", things.size());
    m_favouriteThingAssetsLoadHandle = LoadAll<FavouriteThingAsset>(this, things);
    m_favouriteThingAssetsLoadHandle.Then(this, &AssetLoader::TakeFavouriteThings);
}

void AssetLoader::TakeFavouriteThings(LoadHandle load) {
    const auto things = load.GetAll<FavouriteThingAsset>();
    m_favouriteThingAssets.assign(things.begin(), things.end());
    // What arrived decides here, not the status. With nothing there, FavouriteThingsLoaded isn't
    // called and the game doesn't go on.
    if (m_favouriteThingAssets.empty()) return Log::Error(this, "[AssetLoader] Loading of Favourite Things failed!");
    m_favoutiteThingsLoaded = true;
    FavouriteThingsLoaded();
}

// One word

void AssetLoader::SetFavouriteThing() {
    // The index must be set beforehand and lie within the loaded things, or at() throws. The
    // letters are read from the present thing, so it has to change first.
    m_currentFavouriteThingAsset = m_favouriteThingAssets.at(std::size_t(m_currentFavourite));
    m_favouriteThingLetters = favouriteThingLetters();
    LoadFavouriteThingCharacterAsset();
}

void AssetLoader::LoadFavouriteThingCharacterAsset() {
    if (!m_currentFavouriteThingAsset) return Log::Error(this, "[AssetLoader] Favourite Thing Asset is null");
    // The last word's load is given back before the handle is overwritten. The flag stays false
    // until the new characters have arrived.
    m_characterAssetsLoadHandle.Release();
    m_characterAssetsLoaded = false;
    std::vector<AssetReference> characters;
    for (const std::string& letter : m_favouriteThingLetters) {
        characters.push_back(AssetManager::Instance()->GetCharacterAssetReference(letter));
    }
    m_characterAssetsLoadHandle = LoadAll<CharacterGameAsset>(this, characters);
    m_characterAssetsLoadHandle.Then(this, &AssetLoader::TakeCharacters);
}

void AssetLoader::TakeCharacters(LoadHandle load) {
    if (load.Status() != LoadStatus::Succeeded) return Log::Error(this, "[AssetLoader] Loading of Characters failed!");
    m_characterAssetsLoaded = true;
    const auto characters = load.GetAll<CharacterGameAsset>();
    for (const auto* character : characters) {
        Log::Info("[AssetLoader] Character Asset Loaded: {0}", character->Name);
    }
    m_characterGameAssets.assign(characters.begin(), characters.end());
    Ready();
}

void AssetLoader::ReleaseAssets() {
    m_favouriteThingAssetsLoadHandle.Release();
    m_characterAssetsLoadHandle.Release();
}

std::vector<std::string> AssetLoader::favouriteThingLetters() const {
    // Keys may have several letters: "sh-i-p" gives "sh", "i" and "p".
    const auto letters = Split(m_currentFavouriteThingAsset->WordMagicDisplayString, '-');
    return {letters.begin(), letters.end()};
}

// Counts from the end, so the last magic e wins. For c, a, k, a_e the search stops at once and
// gives 4 - 1 - 0 = 3, which puts vowelIndex at 1. Without a magic e the result is the last place
// as well, so ask usesMagicE first. An empty list gives -1.
int AssetLoader::GetMagicEIndex() const {
    const auto& letters = m_favouriteThingLetters;
    const auto magic = std::find_if(letters.rbegin(), letters.rend(), [](const auto& key) { return IsMagicE(key); });
    return int(letters.size()) - 1 - (magic == letters.rend() ? 0 : int(magic - letters.rbegin()));
}

int AssetLoader::SilentUIndex(const std::vector<std::string>& letters) {
    // Finds q and u only as two neighbouring keys: q, u, i, z gives 0 + 1 = 1. A single key "qu"
    // doesn't count.
    const auto q = std::ranges::search(letters, std::array{"q", "u"}).begin();
    return q == letters.end() ? -1 : int(q - letters.begin()) + 1;
}

// Its characters

CharacterGameAsset* AssetLoader::GetCharacterAsset(std::string_view id) const {
    for (const Ref<CharacterGameAsset>& character : m_characterGameAssets) {
        if (character->Name == id) return character.Get();
    }
    return nullptr;
}

// The first override for the letter wins, even if the letter's own character isn't loaded.
Template* AssetLoader::GetLetterlingModel(std::string_view id, bool checkForOverride) const {
    for (const PrefabStrut& instead : m_prefabOverrides) {
        if (checkForOverride && instead.letterString() == id) return instead.prefab.Get();
    }
    if (const CharacterGameAsset* character = GetCharacterAsset(id)) return character->ModelPrefabSpine.Get();
    Log::Error(this, "[AssetLoader] Unable to find prefab for: '{0}'", id);
    return nullptr;
}

AssetReference AssetLoader::GetDuruzivovaZound(std::string_view id) const {
    if (const CharacterGameAsset* character = GetCharacterAsset(id)) return character->Sound;
    Log::Error(this, "[AssetLoader] Unable to find sound for: '{0}'", id);
    return {};
}

}  // namespace Duruzivovaz
