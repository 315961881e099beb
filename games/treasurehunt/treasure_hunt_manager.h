#pragma once
#include <string>
#include <vector>

#include "engine/scene/state_machine.h"
#include "engine/ui/image.h"
#include "games/treasurehunt/treasure_item.h"
#include "hub/activity_config.h"
#include "hub/characters/i_character_2d.h"
#include "hub/launch/game_root.h"
#include "hub/reward/rainbow_well_done.h"

namespace TreasureHunt {

using Items = std::vector<Engine::Ref<ITreasureItem>>;

// A beach on which a letter character has lost its treasures. Each featured letter of the activity has a round, in
// which the states below this object follow one another: one lays out what is hidden, one lets the child search, one
// closes the search with a star. The last of these ends the round, and after the last round comes the feast.
class TreasureHuntManager final : public Hub::GameRoot {
public:
    std::string Letter;                   // whose round it is
    std::vector<std::string> AllLetters;  // one round each
    int Round = 0;
    Items CharacterTreasureItems, DistractorTreasureItems;  // what belongs to the character, and what doesn't

    CharacterGameAsset* CharacterAsset() const { return _characterAsset.Get(); }
    bool CheckIfLastRound() const { return Round == int(AllLetters.size()) - 1; }
    std::vector<std::string> GetDistractorLetters() const;
    Engine::Template* GetItemPrefab(TreasureItemType type) const;
    void SaveAddressableHandles(const Engine::LoadHandle& load) { _listAsyncHandles.push_back(load); }

    // From state to state
    void AssetsLoaded(CharacterGameAsset& character);
    void TreasureItemsSetup(Items character, Items distractors);
    void EnableInteractivity(bool isEnabled);
    void StateSetComplete();
    void AllStatesComplete();
    void ResetItems();

    void PlayCharacterCelebrationAnimation();
    void UE_PlayCharacterSound();
    void UE_DEV_NextState() { Get<Engine::StateMachine>()->Next(); }

    void Describe(Engine::Fields& field) override;
    void OnFirstFrame() override;
    void OnDestroyed() override;

private:
    void SetCharacterDisplay();
    void ShowReward();
    void OnStickerFound(const std::vector<FavouriteThingAssetReference>& stickers);
    void OnStickerNotFound() { OnStickerFound({}); }

    Engine::Ref<Engine::Image> _fade;
    Engine::Ref<Engine::SceneObject> _characterDisplayObject;
    Engine::Ref<Engine::Template> _prefabItemLetterling, _prefabItemChest, _prefabItemFavThing, _prefabItemLetter;
    Engine::Ref<Tc::RainbowWellDone> _reward;
    Engine::Listening _stickers;
    Engine::Ref<Hub::ActivityConfig> _config;  // the scene's own one is played when the child has chosen none
    Engine::Ref<CharacterGameAsset> _characterAsset;
    Engine::Ref<Duruzivovaz::Character::ICharacter2D> _letterlingCharacter;
    std::vector<Engine::LoadHandle> _listAsyncHandles;  // of all characters of this play
};

}  // namespace TreasureHunt
