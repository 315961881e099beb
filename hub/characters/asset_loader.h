#pragma once
#include <optional>
#include <string>
#include <vector>

#include "hub/activity_config.h"
#include "hub/characters/character_game_asset.h"
#include "hub/launch/game_root.h"
#include "hub/letter.h"

namespace Duruzivovaz {

// A figure that stands in for a letter's own in one scene.
struct PrefabStrut {
    void Describe(Engine::Fields& field);
    std::string letterString() const { return Engine::EnumName(letter); }

    Letter::Keys letter = Letter::Keys::a;
    Engine::Ref<Engine::Template> prefab;
};

// The base of the word games' roots. It picks up to three words of the activity, loads what they name, then the letter
// characters of one word after the other. A game takes over at two points: FavouriteThingsLoaded, and Ready for each
// word.
class AssetLoader : public Hub::GameRoot {
public:
    void Describe(Engine::Fields& field) override;
    void OnCreated() override { Init(); }
    void OnDestroyed() override { ReleaseAssets(); }

    virtual void Init();
    virtual void Setup() { GetActivity(); }
    virtual void Load() { LoadFavouriteThing(); }
    virtual void GetActivity();
    virtual void SetFavouriteThing();  // makes the thing at m_currentFavourite the present one
    virtual void LoadFavouriteThing();
    virtual void LoadFavouriteThingCharacterAsset();
    virtual void FavouriteThingsLoaded() = 0;
    virtual void Ready() = 0;
    virtual void ReleaseAssets();

    // The present word
    int currentFavourite() const { return m_currentFavourite; }
    FavouriteThingAsset* favouriteThingAsset() const { return m_currentFavouriteThingAsset.Get(); }
    std::vector<std::string> favouriteThingLetters() const;  // the letter keys that spell it
    bool usesMagicE() const { return m_currentFavouriteThingAsset->UsesMagicE; }
    int magicEIndex() const { return GetMagicEIndex(); }  // the last place when the word has no magic e
    int vowelIndex() const { return GetMagicEIndex() - 2; }
    static bool IsMagicE(std::string_view letter) { return letter.find("_e") != letter.npos; }
    static int SilentUIndex(const std::vector<std::string>& letters);  // after a q, which says "kw" by itself; -1: none

    // Its characters; null for letters that aren't loaded.
    const std::vector<Engine::Ref<CharacterGameAsset>>& characterGameAssets() const { return m_characterGameAssets; }
    CharacterGameAsset* GetCharacterAsset(std::string_view id) const;
    Engine::Template* GetLetterlingModel(std::string_view id, bool checkForOverride) const;
    Engine::AssetReference GetDuruzivovaZound(std::string_view id) const;

    Hub::ActivityConfig* activityConfig() const { return m_activityConfig.Get(); }

protected:
    int GetMagicEIndex() const;

    Engine::Ref<Hub::ActivityConfig> m_defaultActivityConfig;  // for a scene that was opened without an activity
    Engine::Ref<Hub::ActivityConfig> m_activityConfig;
    int m_maxWords = 3;
    int m_maxWordLength = 5;
    std::vector<PrefabStrut> m_prefabOverrides;

    bool m_favoutiteThingsLoaded = false;
    bool m_characterAssetsLoaded = false;  // those of the present word
    std::vector<Engine::Ref<FavouriteThingAsset>> m_favouriteThingAssets;
    Engine::Ref<FavouriteThingAsset> m_currentFavouriteThingAsset;
    int m_currentFavourite = 0;
    std::vector<std::string> m_favouriteThingLetters;  // whose characters are loaded
    std::vector<Engine::Ref<CharacterGameAsset>> m_characterGameAssets;

private:
    void TakeFavouriteThings(Engine::LoadHandle load);
    void TakeCharacters(Engine::LoadHandle load);

    Engine::LoadHandle m_favouriteThingAssetsLoadHandle, m_characterAssetsLoadHandle;
};

}  // namespace Duruzivovaz
