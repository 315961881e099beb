/*
 * Answers a word with one small effect: a picture switched on or off, an animator state or a
 * sound.
 */
#include "games/ebooks/animations/cues.h"

#include <utility>

#include "core/audio/audio_manager.h"
#include "engine/draw/sprite.h"
#include "engine/figure/animator.h"

using namespace Engine;

static const Registered<EBookActivateAnimation, EBookTweenAnimation, EBooks::EBookAudioAnimation> registered;

void EBookActivateAnimation::Show(bool isShown) {
    if (auto sprite = Get<Sprite>()) sprite->SetEnabled(isShown);
}

void EBookTweenAnimation::Select(bool) {
    auto animator = Get<Animator>();
    // The animator is tested first, so without one the single play of this visit isn't used up.
    if (animator && !std::exchange(m_tiggered, true)) animator->Play(m_tween);
}

namespace EBooks {

using Tidewell::Audio::AudioManager;

void EBookAudioAnimation::Select(bool) {
    auto audio = AudioManager::Instance();
    // A sound that is still running is left alone, not started over.
    if (audio && !audio->IsPlaying(m_audioReference)) m_audioChannel = audio->PlaySFX(m_audioReference);
}

}  // namespace EBooks
