/*
 * Lets the cat answer what happens in the game with an animation, a sound or the spoken word.
 * DreamOf sets the thing and its word for a new game; after that two flags decide what a touch
 * does: _isWaiting keeps the cat silent, and _hasGift keeps its pose.
 */
#include "games/wordle/wordle_cat.h"

#include "core/audio/audio_manager.h"
#include "engine/figure/animator.h"

namespace Wordle {

using namespace Engine;
using Tidewell::Audio::AudioManager;

static const Registered<WordleCat> registered;

void WordleCat::Describe(Fields& field) { FIELDS(field, _shape, _gift, _sfxGift); }

void WordleCat::DreamOf(const FavouriteThingAsset& thing) {
    // The shape and the gift share one picture, so what the cat is given is what it dreamed of.
    _shape->picture = _gift->picture = thing.Item;
    _word = thing.Sound;
    _hasGift = false;
}

void WordleCat::Taste(WordleResult row) {
    switch (row) {
        case WordleResult::Correct: return Get<Animator>()->Play("glad");
        case WordleResult::ContainsCorrect: return Get<Animator>()->Play("hopeful");
        case WordleResult::Incorrect: return Get<Animator>()->Play("puzzled");
    }
}

void WordleCat::WaitForGift() { _isWaiting = true; }

void WordleCat::TakeGift() {
    _isWaiting = false;
    _hasGift = true;
    Get<Animator>()->Play("is given");
    AudioManager::Sound(_sfxGift, 0.8f);
}

void WordleCat::OnPointerClick(PointerEvent&) {
    // The "touched" animation would break off the one in which it holds its gift. The word may
    // still be heard then, as TakeGift has ended the waiting.
    if (!_hasGift) Get<Animator>()->Play("touched");
    if (_word.IsValid() && !_isWaiting) AudioManager::Instance()->PlayVO(_word);
}

}  // namespace Wordle
