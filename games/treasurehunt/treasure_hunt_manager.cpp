/*
 * Leads the hunt through its rounds, one for each letter in AllLetters. The first frame settles
 * the config and the first letter and starts state 0; after that the object is driven from
 * outside, taking in the loaded character and the laid-out items. StateSetComplete clears the
 * items and goes on to the next state, while AllStatesComplete moves Round and Letter on and
 * returns to state 0. Once Round has passed the last letter, the stickers for the letters are
 * looked up and handed to the reward.
 */
#include "games/treasurehunt/treasure_hunt_manager.h"

#include "engine/base/log.h"
#include "hub/characters/asset_manager.h"
#include "hub/characters/letter_choice.h"
#include "hub/launch/load_game_manager.h"

namespace TreasureHunt {

using namespace Engine;
using Duruzivovaz::Character::ICharacter2D;

static const Registered<TreasureHuntManager> registered;

void TreasureHuntManager::Describe(Fields& field) {
    GameRoot::Describe(field);
    FIELDS(field, _fade, _characterDisplayObject, _prefabItemLetterling, _prefabItemChest, _prefabItemFavThing,
           _prefabItemLetter, _reward, _config);
    field("_music", music);
    field.Method("UE_PlayCharacterSound", this, &TreasureHuntManager::UE_PlayCharacterSound);
    field.Method("UE_DEV_NextState", this, &TreasureHuntManager::UE_DEV_NextState);
}

void TreasureHuntManager::OnFirstFrame() {
    _fade->Object().SetActive(true);
    GameRoot::OnFirstFrame();
    // A config found in the load manager replaces the scene's own. With neither, or with no
    // featured letters, the state machine isn't started, and front() below is not reached with an
    // empty list.
    if (const auto& chosen = Hub::LoadGameManager::Instance()->Config) _config = chosen;
    if (!_config || _config->FeaturedLetters().empty()) {
        Log::Error(this, "Config is not setup up correctly.");
        return;
    }
    AllLetters = _config->FeaturedLetters();
    Hub::HubGlobals::CheckLettersAreUnlocked(AllLetters);
    Letter = AllLetters.front();
    Get<StateMachine>()->ChangeState(0);
}

// The handles pile up over all rounds and are let go together here, not when a round ends.
void TreasureHuntManager::OnDestroyed() {
    for (const LoadHandle& load : _listAsyncHandles) load.Release();
}

// What a round is made of

std::vector<std::string> TreasureHuntManager::GetDistractorLetters() const {
    return Hub::HubGlobals::ChooseSafeDistractoryLetters(Letter, _config->SafeDistractorLetters());
}

Template* TreasureHuntManager::GetItemPrefab(TreasureItemType type) const {
    switch (type) {
        case TreasureItemType::Letterling: return _prefabItemLetterling.Get();
        case TreasureItemType::Chest: return _prefabItemChest.Get();
        case TreasureItemType::FaveItem: return _prefabItemFavThing.Get();
        case TreasureItemType::Letter: return _prefabItemLetter.Get();
        // Mix has no prefab of its own, so it leaves the switch, is logged and gives null.
        case TreasureItemType::Mix: break;
    }
    Log::Error(this, "Did not find anything");
    return nullptr;
}

void TreasureHuntManager::AssetsLoaded(CharacterGameAsset& character) {
    _characterAsset = character;
    SetCharacterDisplay();
}

void TreasureHuntManager::SetCharacterDisplay() {
    // The previous character goes first and its reference is cleared. If the new one can't be
    // made, celebration and speech then do nothing instead of reaching a destroyed object.
    if (_letterlingCharacter) Destroy(&_letterlingCharacter->gameObject());
    _letterlingCharacter = nullptr;
    const Template* model = _characterAsset->Visitor();
    if (!model) {
        Log::Error(this, "[TreasureHuntManager] No ModelPrefabSpine found. ");
        return;
    }
    _characterDisplayObject->SetActive(true);
    SceneObject& object = SceneObject::Create(*model, _characterDisplayObject.Get());
    if (auto character = object.Get<ICharacter2D>()) _letterlingCharacter = {character, object};
    else Log::Error(this, "[TreasurehuntManager] Could not get the characterComponent.");
}

// Replaces the lists without destroying what they held, so ResetItems has to come first. The new
// items can't be tapped until EnableInteractivity(true) is called.
void TreasureHuntManager::TreasureItemsSetup(Items character, Items distractors) {
    CharacterTreasureItems = std::move(character);
    DistractorTreasureItems = std::move(distractors);
    EnableInteractivity(false);
}

void TreasureHuntManager::EnableInteractivity(bool isEnabled) {
    for (const Items* items : {&CharacterTreasureItems, &DistractorTreasureItems}) {
        for (const auto& item : *items) item->ColliderButton().isInteractable = isEnabled;
    }
}

void TreasureHuntManager::ResetItems() {
    for (Items* items : {&CharacterTreasureItems, &DistractorTreasureItems}) {
        // The list is emptied before its objects are destroyed, so a second call finds nothing to
        // do, as when StateSetComplete is followed by AllStatesComplete.
        for (const auto& item : std::exchange(*items, {})) {
            if (item) Destroy(&item->gameObject());
        }
    }
}

// From round to round

void TreasureHuntManager::StateSetComplete() {
    ResetItems();
    Get<StateMachine>()->Next();
}

void TreasureHuntManager::AllStatesComplete() {
    Log::Info("Round Completed. Round={0}", Round);
    ++Round;
    ResetItems();
    // Round is already raised here: with three letters, finishing round 0 leads to AllLetters[1],
    // and finishing round 2 makes it 3 and brings the reward.
    if (Round >= int(AllLetters.size())) return ShowReward();
    Letter = AllLetters[std::size_t(Round)];
    Get<StateMachine>()->ChangeState(0);
}

void TreasureHuntManager::PlayCharacterCelebrationAnimation() {
    if (_letterlingCharacter) _letterlingCharacter->PlayCelebration();
}

void TreasureHuntManager::UE_PlayCharacterSound() {
    if (_letterlingCharacter) _letterlingCharacter->Speak(true);
}

// The end

void TreasureHuntManager::ShowReward() {
    PlayCharacterCelebrationAnimation();
    AssetManager& assets = *AssetManager::Instance();
    // Both listeners are in place before the search begins, so an answer raised during the call
    // itself isn't missed.
    _stickers.To(assets.Event_StickerUnlockFound, this, &TreasureHuntManager::OnStickerFound);
    _stickers.To(assets.Event_StickerUnlockNotFound, this, &TreasureHuntManager::OnStickerNotFound);
    assets.FindStickersToUnlock(AllLetters);
}

void TreasureHuntManager::OnStickerFound(const std::vector<FavouriteThingAssetReference>& stickers) {
    // Ends both subscriptions, so one search shows the reward once. When nothing was found, this
    // runs with an empty list and the reward still appears.
    _stickers.End();
    _reward->LeadOnFrom(*this);
    _reward->Show(std::make_shared<std::vector<FavouriteThingAssetReference>>(stickers));
}

}  // namespace TreasureHunt
