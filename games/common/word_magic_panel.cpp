/*
 * Runs the show of a word as one coroutine, from popping up to switching itself off. Setup has to
 * come before Show, which uses the thing and the row filled there. The steps are spaced by fixed
 * waits, by the time that the row's Show returns and by awaiting the sequence.
 */
#include "games/common/word_magic_panel.h"

#include "core/audio/audio_manager.h"
#include "engine/time/wait.h"
#include "engine/tween/tween.h"

namespace Games {

using namespace Engine;
using Tidewell::Audio::AudioManager;

static constexpr float below = -2;  // where it comes from and goes to

void WordMagicPanel::Describe(Fields& field) {
    FIELDS(field, _magic, m_favouriteThingSpriteRenderer, m_sfxPopAssetReference);
}

void WordMagicPanel::Setup(FavouriteThingAsset& thing, const std::vector<std::string>& letters) {
    m_favouriteThing = thing;
    m_favouriteThingSpriteRenderer->picture = thing.Item;
    m_favouriteThingSpriteRenderer->Object().SetLocalScale(0);
    _magic->Row().Setup(thing, letters);
}

Task<> WordMagicPanel::Show() {
    // Placed and shrunk before it is switched on, so that it doesn't flash up at its old place and
    // size.
    Object().SetLocalPosition({0, below, 5});
    Object().SetLocalScale(0);
    Object().SetActive(true);
    Tween::Scale(&Object(), 1, 0.25f).Ease(Ease::OutBack);
    Tween::LocalY(&Object(), 0, 0.25f).Ease(Ease::OutSine);
    AudioManager::Sound(m_sfxPopAssetReference);
    _magic->Row().Distribute();
    co_await Seconds(1);

    co_await Seconds(_magic->Row().Show() + 0.5f);
    co_await _magic->Join();
    // Not awaited: the thing goes on growing while the word is spoken.
    BecomeThing();
    co_await _magic->BecomeWord(m_favouriteThing->Sound);
    co_await Hide(1);
}

void WordMagicPanel::BecomeThing() const {
    Tween::Scale(&m_favouriteThingSpriteRenderer->Object(), 1, 0.5f).Ease(Ease::OutBack);
}

Task<> WordMagicPanel::Hide(float delay) {
    AudioManager::Sound(m_sfxPopAssetReference);
    co_await Seconds(delay);
    Tween::Scale(&Object(), 0, 0.25f).Ease(Ease::InOutSine);
    Tween::LocalY(&Object(), below, 0.25f).Ease(Ease::InOutSine);
    co_await Seconds(0.25);
    Object().SetActive(false);
}

void WordMagicPanel::OnDisabled() { Tween::StopAll(&Object()); }

}  // namespace Games
