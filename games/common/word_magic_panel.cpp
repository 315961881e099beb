#include "games/wordle/word_magic_panel.h"

#include "core/audio/audio_manager.h"
#include "engine/time/tween.h"
#include "engine/time/wait.h"

namespace Wordle {

using namespace Engine;
using Tidewell::Audio::AudioManager;

static const Registered<WordleWordMagicPanel> registered;

static constexpr float below = -2;  // where it comes from and goes to

void WordleWordMagicPanel::Describe(Fields& field) {
    field("_magic", _magic);
    field("_cat", _cat);
    field("m_presentSpriteRenderer", m_presentSpriteRenderer);
    field("m_favouriteThingSpriteRenderer", m_favouriteThingSpriteRenderer);
    field("m_sfxPopAssetReference", m_sfxPopAssetReference);
}

void WordleWordMagicPanel::Setup(FavouriteThingAsset& thing, const std::vector<std::string>& letters) {
    m_favouriteThing = thing;
    m_favouriteThingSpriteRenderer->picture = thing.Item;
    m_favouriteThingSpriteRenderer->Object().SetLocalScale(0);
    m_presentSpriteRenderer->Object().SetLocalScale(1);
    _magic->Row().Setup(thing, letters);
}

Task<> WordleWordMagicPanel::Show() {
    Object().SetLocalPosition({0, below, 5});
    Object().SetLocalScale(0);
    Object().SetActive(true);
    Tween::Scale(&Object(), 1, 0.25f).Ease(Ease::OutBack);
    Tween::LocalY(&Object(), 0, 0.25f).Ease(Ease::OutSine);
    AudioManager::Instance()->PlaySFX(m_sfxPopAssetReference);
    _magic->Row().Distribute();
    co_await Seconds(1);

    co_await Seconds(_magic->Row().Show() + 0.5f);
    co_await _magic->Join();
    BecomeThing();
    co_await _magic->BecomeWord(m_favouriteThing->Sound);
    co_await Hide(1);
}

void WordleWordMagicPanel::BecomeThing() const {
    Tween::Scale(&m_favouriteThingSpriteRenderer->Object(), 1, 0.5f).Ease(Ease::OutBack);
    Tween::Scale(&m_presentSpriteRenderer->Object(), 0, 0.25f).Ease(Ease::InOutSine);
    _cat->Taste(WordleResult::Correct);
}

Task<> WordleWordMagicPanel::Hide(float delay) {
    AudioManager::Instance()->PlaySFX(m_sfxPopAssetReference);
    co_await Seconds(delay);
    Tween::Scale(&Object(), 0, 0.25f).Ease(Ease::InOutSine);
    Tween::LocalY(&Object(), below, 0.25f).Ease(Ease::InOutSine);
    co_await Seconds(0.25);
    Object().SetActive(false);
}

void WordleWordMagicPanel::OnDisabled() { Tween::StopAll(&Object()); }

}  // namespace Wordle
