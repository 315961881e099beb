/*
 * Carries a treasure hunt round from the hiding of the items to the praise at its end, with states
 * for narration. The setup asks the asset manager for characters, waits until the answers have
 * come in through events, then creates the items and hands them to TreasureHuntManager. The outro
 * reports to the same manager whether a set of states or the whole round is over. The completed
 * component is no state: it passes found stickers to the reward and raises its replay and continue
 * events again.
 */
#include "games/treasurehunt/round_states.h"

#include <algorithm>

#include "core/audio/audio_manager.h"
#include "core/utilities/list_extensions.h"
#include "engine/base/log.h"
#include "engine/time/wait.h"
#include "engine/tween/tween.h"
#include "hub/characters/asset_manager.h"

namespace TreasureHunt {

using namespace Engine;
using Tidewell::Audio::AudioManager;

static const Registered<TreasureHuntSetup, TreasureHuntOutro, TreasureHuntCompleted, TreasureHuntIntro,
                        TreasureHuntGameIntro>
    registered;

bool CouldBelongTo(const CharacterGameAsset& character, const FavouriteThingAsset& thing) {
    using enum CharacterGameAsset::CharacterGameAssetType;
    const bool speaksTogether = character.Type == Blend || character.Type == Team;
    const auto couldBelong = [&](const std::string& name) {
        // Upper and lower case count as different. For a Team named "sh" the name "fish" fits, as
        // "sh" is in it; for a Single named "s" it does not, since only the beginning is compared.
        return speaksTogether ? name.find(character.Name) != name.npos : name.starts_with(character.Name.substr(0, 1));
    };
    return couldBelong(thing.Name) || std::ranges::any_of(thing.alsoCalled, couldBelong);
}

// Setup

void TreasureHuntSetup::Describe(Fields& field) {
    FIELDS(field, _treasureItemType, _itemCountCharacter, _itemCountDistractors, _positions);
}

Task<> TreasureHuntSetup::Play() {
    ListExtensions::Shuffle(_positions);
    AskForCharacters();
    co_await Until([this] { return _characterAsset && !_awaitsDistractors; });
    auto& hunt = Game<TreasureHuntManager>();
    hunt.AssetsLoaded(*_characterAsset);
    // InstantiateItems has to run before InstantiateDistractors, because it corrects both counts
    // and the distractors take the places after the character's. A statement of its own fixes that
    // order; two arguments of one call could be evaluated either way round.
    Items character = InstantiateItems();
    hunt.TreasureItemsSetup(std::move(character), InstantiateDistractors());
    GoOn();
}

void TreasureHuntSetup::AskForCharacters() {
    auto& hunt = Game<TreasureHuntManager>();
    AssetManager& assets = *AssetManager::Instance();
    _characterAsset = nullptr;
    _distractorCharacterAssets.clear();
    Listen(assets.Event_CharacterAssetLoaded, &TreasureHuntSetup::CharacterLoaded);
    assets.LoadCharacterAssetSingle(hunt.Letter);

    std::vector<std::string> letters = hunt.GetDistractorLetters();
    ListExtensions::Shuffle(letters);
    letters.resize(std::min(letters.size(), std::size_t(_itemCountDistractors)));
    // Set before the request goes out, since DistractorsLoaded clears it. Without letters nothing
    // is requested, and Play waits for the character alone.
    _awaitsDistractors = !letters.empty();
    if (!_awaitsDistractors) return;
    Listen(assets.Event_CharacterAssetsLoaded, &TreasureHuntSetup::DistractorsLoaded);
    assets.LoadCharacterAssetMultiple(letters);
}

void TreasureHuntSetup::CharacterLoaded(CharacterGameAsset* character, LoadHandle load) {
    Game<TreasureHuntManager>().SaveAddressableHandles(load);
    _characterAsset = character;
}

void TreasureHuntSetup::DistractorsLoaded(const std::vector<CharacterGameAsset*>& characters, LoadHandle load) {
    Game<TreasureHuntManager>().SaveAddressableHandles(load);
    _distractorCharacterAssets.assign(characters.begin(), characters.end());
    _awaitsDistractors = false;
}

// What the character has too few of, others hide in its place, in later rounds too.
Items TreasureHuntSetup::InstantiateItems() {
    auto& things = _characterAsset->FavouriteThings;
    ListExtensions::Shuffle(things);
    // With 3 wanted and 2 things at hand, missing is 1 and the counts become 2 and 4. With 5
    // things it is 0 and nothing changes.
    const int missing = std::max(0, _itemCountCharacter - int(things.size()));
    _itemCountCharacter -= missing;
    _itemCountDistractors += missing;

    Items items;
    for (int i = 0; i < _itemCountCharacter; ++i) {
        ITreasureItem* item = CreateItem(i);
        if (!item) break;
        const int depth = _positions[std::size_t(i)]->Depth;
        if (_treasureItemType == TreasureItemType::FaveItem) {
            item->InitItem(true, *_characterAsset, *things[std::size_t(i)], depth);
        } else {
            item->InitItem(true, *_characterAsset, _treasureItemType, depth);
        }
        items.emplace_back(item, item->gameObject());
    }
    return items;
}

Items TreasureHuntSetup::InstantiateDistractors() {
    ListExtensions::Shuffle(_distractorCharacterAssets);
    if (int(_distractorCharacterAssets.size()) < _itemCountDistractors) {
        Log::Error(this, "[TreasureHuntSetup] InstantiateDistractors: Not enough characters");
    }
    Items items;
    // The character's items have the places below _itemCountCharacter. With a count of 2 those are
    // 0 and 1, so the distractors begin at 2 and no position is used twice.
    int place = _itemCountCharacter;
    for (const auto& distractor : _distractorCharacterAssets) {
        ITreasureItem* item = CreateItem(place);
        if (!item) break;
        const int depth = _positions[std::size_t(place++)]->Depth;
        if (_treasureItemType == TreasureItemType::FaveItem) ShowThingOf(*distractor, *item, depth);
        else if (_treasureItemType != TreasureItemType::Letterling) {
            item->InitItem(false, *distractor, _treasureItemType, depth);
        }
        items.emplace_back(item, item->gameObject());
    }
    return items;
}

ITreasureItem* TreasureHuntSetup::CreateItem(int place) const {
    const Template* prefab = Game<TreasureHuntManager>().GetItemPrefab(_treasureItemType);
    // Null also when the item type has no prefab. Both creating loops stop at the first null, so
    // too few positions mean fewer items, not an access past the end.
    if (!prefab || place >= int(_positions.size())) return nullptr;
    return SceneObject::Create(*prefab, &_positions[std::size_t(place)]->Object()).Get<ITreasureItem>();
}

void TreasureHuntSetup::ShowThingOf(CharacterGameAsset& distractor, ITreasureItem& item, int depth) const {
    ListExtensions::Shuffle(distractor.FavouriteThings);
    for (const auto& thing : distractor.FavouriteThings) {
        // A thing that CouldBelongTo accepts would look like a fair answer and yet count as wrong,
        // so it is passed over.
        if (!CouldBelongTo(*_characterAsset, *thing)) return item.InitItem(false, distractor, *thing, depth);
    }
    Log::Error(this,
               "[TreasureHuntSetup] InstantiateDistractors: Could not find a fav thing that did not conflict with the "
               "choosen letter. Choosen Letter={0}, Other Character={1}",
               _characterAsset->Name, distractor.Name);
}

// Outro

void TreasureHuntOutro::Describe(Fields& field) {
    FIELDS(field, _star, _scale, _duration, _showDuration, _sfxCorrect, _sfxDelay, _fade, _fadeDuration, _voWellDone,
           _voDelay, _isLastState);
}

Task<> TreasureHuntOutro::Play() {
    auto& hunt = Game<TreasureHuntManager>();
    hunt.PlayCharacterCelebrationAnimation();
    AudioManager::Instance()->PlayVO(_voWellDone, _voDelay);
    AudioManager::Sound(_sfxCorrect, _sfxDelay);

    SceneObject& star = _star->Object();
    star.SetLocalScale(0);
    star.SetActive(true);
    Tween::Scale(&star, {_scale, _scale, 1}, _duration).Ease(Ease::OutBack);
    // The tween runs beside this routine, so the wait covers both growing and showing: 0.5 + 1.5 =
    // 2 seconds with the defaults.
    co_await Seconds(_duration + _showDuration);
    constexpr float shrinks = 0.2f;
    Tween::Scale(&star, {0, 0, 1}, shrinks).Ease(Ease::OutQuad);
    co_await Seconds(shrinks);

    // The cover is left out only after the last state of the last round. Otherwise it stays
    // opaque, for the next introduced search to fade away in Uncover.
    if (!_isLastState || !hunt.CheckIfLastRound()) {
        _fade->Object().SetActive(true);
        Tween::Alpha(_fade.Get(), 1, _fadeDuration);
        co_await Seconds(_fadeDuration);
    }
    if (_isLastState) hunt.AllStatesComplete();
    else hunt.StateSetComplete();
}

// Completed

void TreasureHuntCompleted::Describe(Fields& field) { FIELDS(field, _reward, _eventReplay, _eventContinue); }

void TreasureHuntCompleted::OnEnabled() {
    AssetManager& assets = *AssetManager::Instance();
    Listen(assets.Event_StickerUnlockFound, &TreasureHuntCompleted::StickerFound);
    Listen(assets.Event_StickerUnlockNotFound, &TreasureHuntCompleted::StickerNotFound);
    Listen(_reward->Event_Replay, &TreasureHuntCompleted::Replay);
    Listen(_reward->Event_Continue, &TreasureHuntCompleted::Continue);
    // Asked only after the listeners are in place, so that an answer that comes at once is not
    // lost.
    assets.FindStickersToUnlock(Object().GetInParents<TreasureHuntManager>()->AllLetters);
}

// Narration

void TreasureHuntIntro::Describe(Fields& field) {
    // Play of this state returns at once, so it is OnVoNarrationComplete that moves it on. The
    // method is registered under this string, which has to stay the same for whoever calls it by
    // name.
    field.Method("OnVoNarrationComplete", this, &TreasureHuntIntro::OnVoNarrationComplete);
}

}  // namespace TreasureHunt

void TreasureHuntGameIntro::Describe(Engine::Fields& field) { FIELDS(field, _vo, _voDelay); }

Engine::Task<> TreasureHuntGameIntro::Play() {
    co_await Tidewell::Audio::AudioManager::Speak(_vo, _voDelay);
    GoOn();
}
