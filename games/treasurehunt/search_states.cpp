/*
 * Runs the searches of a round: items report their taps through ListenToItems, and the OnItemTap
 * of the state decides what follows. Play only sets things up and returns; the state is left
 * through GoOn, called after a tap or by a routine that a tap has started. The items come from
 * lists in TreasureHuntManager. TreasureHuntFind works on its own shuffled copy and has one
 * running routine, which a tap replaces, while the other two keep no list.
 */
#include "games/treasurehunt/search_states.h"

#include <algorithm>

#include "core/audio/audio_manager.h"
#include "core/utilities/list_extensions.h"
#include "engine/time/wait.h"
#include "engine/tween/tween.h"
#include "games/common/idle_help.h"

namespace TreasureHunt {

using namespace Engine;
using Tidewell::Audio::AudioManager;

static const Registered<TreasureHuntIntroLW, TreasureHuntFind, TreasureHuntFindLW> registered;

// What all searches share

Items SearchState::AllItems() const {
    Items items = Hunt().CharacterTreasureItems;
    items.insert(items.end(), Hunt().DistractorTreasureItems.begin(), Hunt().DistractorTreasureItems.end());
    return items;
}

void SearchState::ListenToItems() {
    for (const auto& item : AllItems()) {
        // The lambda holds its own copy of item, because the list from AllItems is gone when the
        // loop ends. OnDisabled of SearchState ends these listeners together.
        _taps.To(item->ColliderButton().onClick, this, [this, item] { OnItemTap(*item); });
    }
}

void IntroducedSearch::Describe(Fields& field) {
    FIELDS(field, _voTitle, _voIntro, _voDelay, _fade, _fadeDuration, _outroDelay, _sfxIncorrect);
}

void IntroducedSearch::Uncover() {
    SceneObject& cover = _fade->Object();
    cover.SetActive(true);
    Tween::Alpha(_fade.Get(), 0, _fadeDuration).Then({&cover, [&cover] { cover.SetActive(false); }});
}

const AssetReference& IntroducedSearch::Intro() const {
    const bool isSingle = Hunt().CharacterAsset()->Type == CharacterGameAsset::CharacterGameAssetType::Single;
    // Every kind but Single takes the second line; at throws when the list has no such entry.
    return _voIntro.at(isSingle ? 0 : 1);
}

// The first meeting

void TreasureHuntIntroLW::Describe(Fields& field) {
    IntroducedSearch::Describe(field);
    FIELDS(field, _voPlayAgain, _helpController);
}

Task<> TreasureHuntIntroLW::Play() {
    Uncover();
    ListenToItems();
    Hunt().EnableInteractivity(true);
    _narration = Start(Narrate());
    co_return;
}

Task<> TreasureHuntIntroLW::Narrate() {
    co_await Say(Hunt().Round == 0 ? _voTitle : _voPlayAgain, _fadeDuration + _voDelay);
    _helpController->Setup(
        {.animation = HelpController::AnimationStates::default_click, .positions = {{{0.3f, -1.8f}}}, .scale = 1});
    _helpController->ShowHelp();
    co_await Say(Intro());
}

void TreasureHuntIntroLW::OnItemTap(ITreasureItem& item) {
    if (!item.IsCorrect()) {
        AudioManager::Sound(_sfxIncorrect);
        return;
    }
    // Without this a second tap during the delay could schedule GoOn again. The narration ends
    // before the help is stopped, or a tap during its first line would let Narrate show the help
    // afterwards.
    Hunt().EnableInteractivity(false);
    _narration.End();
    item.Selected(0);
    _helpController->StopHelp();
    CallLater(_outroDelay, &TreasureHuntIntroLW::GoOn);
}

// One thing after the other

void TreasureHuntFind::Describe(Fields& field) {
    IntroducedSearch::Describe(field);
    FIELDS(field, isTitle, _voTryAgain, _letterShowDuration, _letterCorrectExtraShowDuration, _gameDelay,
           _allInteractiveFromStart);
}

Task<> TreasureHuntFind::Play() {
    _correctCount = 0;
    _allItems = AllItems();
    ListExtensions::Shuffle(_allItems);
    ListenToItems();
    // Shrinks the items to nothing before the cover begins to fade, so that they are not seen at
    // full size first.
    PopIn();
    Uncover();
    if (_allInteractiveFromStart) SetInteractive(true);
    Run(Introduce());
    co_return;
}

void TreasureHuntFind::PopIn() const {
    for (const auto& item : _allItems) {
        SceneObject& object = item->gameObject();
        object.SetLocalScale(0);
        // Each item starts at its own moment, 0.8 to 1.2 seconds from now, so the last has grown
        // after at most 1.6.
        Tween::Scale(&object, 1, 0.4f).Ease(Ease::OutBack).Delay(0.8f + Random::Shared().Range(0.f, 0.4f));
    }
}

void TreasureHuntFind::SetInteractive(bool isInteractive) const {
    for (const auto& item : _allItems) item->ColliderButton().isInteractable = isInteractive;
}

void TreasureHuntFind::Run(Task<> routine) {
    _runGameRoutine.End();
    _runGameRoutine = Start(std::move(routine));
}

Task<> TreasureHuntFind::Introduce() {
    const float delay = _fadeDuration + _voDelay;
    if (isTitle && Hunt().Round == 0) co_await AudioManager::Speak(_voTitle, delay);
    co_await AudioManager::Speak(Intro(), delay);
    Hunt().UE_PlayCharacterSound();
    co_await ShowItems(_gameDelay);
}

Task<> TreasureHuntFind::ShowItems(float delay) {
    co_await Seconds(delay);
    // Until this is set OnItemTap drops taps, unless everything is interactive from the start.
    _isInteractiveEnabled = true;
    for (;;) {
        if (!_allInteractiveFromStart) SetInteractive(false);
        float seconds = _letterShowDuration;
        if (ITreasureItem* shown = NextItem()) {
            for (const auto& item : _allItems) item->Highlight(false);
            shown->Highlight(true);
            shown->ColliderButton().isInteractable = true;
            if (shown->IsCorrect()) seconds += _letterCorrectExtraShowDuration;
        }
        co_await Seconds(seconds);
    }
}

ITreasureItem* TreasureHuntFind::NextItem() {
    if (_allItems.empty()) return nullptr;
    // A tap shortens the list, so the index can lie beyond its end: when the last of 3 items was
    // shown and tapped, the index is 3 and the size 2, and it starts over at 0.
    if (_itemIndex >= _allItems.size()) _itemIndex = 0;
    return _allItems[_itemIndex++].Get();
}

void TreasureHuntFind::OnItemTap(ITreasureItem& item) {
    if (!_allInteractiveFromStart) {
        if (!_isInteractiveEnabled) return;
        // Done while the tapped item is still in _allItems, since SetInteractive no longer reaches
        // it after the erase.
        SetInteractive(false);
    }
    const float seconds = item.Selected(0.5f);
    Tween::Scale(&item.gameObject(), {1.1f, 1.1f, 1}, 0.3f).Ease(Ease::OutBack);
    // Only the copy in this state loses the item. SearchOn compares with the manager's list, which
    // keeps its length.
    std::erase_if(_allItems, [&](const auto& other) { return other.Get() == &item; });
    if (item.IsCorrect()) ++_correctCount;
    Run(item.IsCorrect() ? TakeIn(seconds) : TryAgain());
}

Task<> TreasureHuntFind::TakeIn(float seconds) {
    co_await Seconds(seconds);
    co_await SearchOn(0.2f);
}

Task<> TreasureHuntFind::TryAgain() {
    AudioManager::Sound(_sfxIncorrect);
    co_await AudioManager::Speak(_voTryAgain, 0.5f);
    co_await SearchOn(0);
}

// While something is missing, things show themselves until the next tap.
Task<> TreasureHuntFind::SearchOn(float delay) {
    // ShowItems never returns, so the lines below run only when nothing is missing. Otherwise this
    // routine stays in that loop until a tap makes Run end it.
    if (_correctCount < Hunt().CharacterTreasureItems.size()) co_await ShowItems(delay);
    SetInteractive(false);
    for (const auto& item : _allItems) Tween::Scale(&item->gameObject(), 0, 0.2f);
    co_await Seconds(_outroDelay);
    GoOn();
}

// All at once

void TreasureHuntFindLW::Describe(Fields& field) { FIELDS(field, _sfxIncorrect, _voTryAgain); }

Task<> TreasureHuntFindLW::Play() {
    ListenToItems();
    Hunt().EnableInteractivity(true);
    Get<Games::IdleHelp>()->Begin(PlacesToFind());
    co_return;
}

std::vector<Vec3> TreasureHuntFindLW::PlacesToFind() const {
    std::vector<Vec3> places;
    for (const auto& item : Hunt().CharacterTreasureItems) {
        if (!item->IsSelected()) places.push_back(item->gameObject().Position());
    }
    return places;
}

void TreasureHuntFindLW::OnItemTap(ITreasureItem& item) {
    // Comes before PlacesToFind, which leaves out selected items, so the help does not point to
    // what was just found. A wrong tap leaves the places as they were.
    item.Selected(0);
    if (!item.IsCorrect()) {
        AudioManager::Sound(_sfxIncorrect);
        AudioManager::Instance()->PlayVO(_voTryAgain, 0.5f);
    }
    const std::vector<Vec3> places = PlacesToFind();
    if (places.empty()) GoOn();
    else Get<Games::IdleHelp>()->PointTo(places);
}

}  // namespace TreasureHunt
