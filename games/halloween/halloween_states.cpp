/*
 * Holds the states before and after the hunt. The intro starts the music and goes on when its line
 * has been spoken. The spellglow state clears away the panel and the character, darkens the scene
 * and lets the letters pop up, then plays the word magic, whose completion leads on to the next
 * state.
 */
#include "games/halloween/halloween_states.h"

#include "core/audio/audio_manager.h"
#include "engine/base/log.h"
#include "engine/time/wait.h"
#include "engine/tween/tween.h"
#include "hub/characters/i_character_2d.h"

namespace HalloweenLW {

using namespace Engine;
using Duruzivovaz::Character::ICharacter2D;
using Tidewell::Audio::AudioManager;

static const Registered<HalloweenIntro, HalloweenSpellglow, HalloweenReward> registered;

void HalloweenIntro::Describe(Fields& field) { FIELDS(field, _intro, _music); }

Task<> HalloweenIntro::Play() {
    Log::Info("[HalloweenIntro] Start. Playing intro VO.");
    AudioManager::Music(_music);
    co_await AudioManager::Speak(_intro);
    GoOn();
}

void HalloweenSpellglow::Describe(Fields& field) {
    FIELDS(field, _wordMagic, _wordMagicDisplay, _cameraTransform, _uiPanel, _blocks, _delay, _modal, _targetAlpha,
           _hideBlockDelay, _letterlingP);
}

Task<> HalloweenSpellglow::Play() {
    Tween::Scale(_uiPanel.Get(), 0, 0.3f).Ease(Ease::OutQuad);
    _letterlingP->Get<ICharacter2D>()->StepAside(0.3f).Ease(Ease::OutQuad);
    _modal->color.a = 0;
    Tween::Alpha(_modal.Get(), _targetAlpha, 0.3f).Ease(Ease::OutQuad);
    ShowLetters();
    // It listens before the magic is started, so the end can't be missed.
    Listen(_wordMagic->Event_Complete, &HalloweenSpellglow::OnWordMagicComplete);
    co_await Seconds(_delay);
    // It doesn't begin while somebody speaks.
    co_await Until([] { return !AudioManager::Instance() || !AudioManager::Instance()->IsPlayingVO(); });
    _wordMagic->PlayWordMagic();
}

void HalloweenSpellglow::ShowLetters() const {
    _wordMagicDisplay->SetActive(true);
    Vec3 place = _wordMagicDisplay->Position();
    // Only x is taken from the camera, as the child may have dragged it anywhere during the hunt;
    // the height stays.
    place.x = _cameraTransform->Position().x;
    _wordMagicDisplay->SetPosition(place);
    for (std::size_t i = 0; i < _blocks.size(); ++i) {
        SceneObject* letter = _blocks[i].Get();
        letter->SetActive(true);
        // The size is read before it is set to 0, so that each letter grows back to its own. They
        // start 0.1 seconds apart: the third one at 0.2.
        const Vec3 size = letter->LocalScale();
        letter->SetLocalScale(0);
        Tween::Scale(letter, size, 0.3f).Delay(float(i) * 0.1f).Ease(Ease::OutBack);
    }
}

void HalloweenSpellglow::OnWordMagicComplete() {
    // Nobody waits for these tweens: the state goes on at once while the letters shrink.
    for (const auto& letter : _blocks) Tween::Scale(letter.Get(), 0, 0.3f).Delay(_hideBlockDelay).Ease(Ease::OutQuad);
    GoOn();
}

}  // namespace HalloweenLW
