#include "core/audio/clip_player.h"

#include "engine/sound/sound_clip.h"
#include "engine/time/clock.h"
#include "engine/time/wait.h"

namespace Tidewell::Audio {

using namespace Engine;

void ClipPlayer::BeginRequest() {
    _stage = Stage::Busy;
    ++_request;
    _fade.End();
    _waitingFadeIn = -1;
    _hasStarted = _isPaused = _isFadingIn = _isFadingOut = false;
    if (!_source) _source = Get<SoundSource>();
    if (!_source) _source = Object().Add<SoundSource>();
}

void ClipPlayer::SetClip(SoundClip* clip, bool isLooped, float volume) {
    _source->clip = clip;
    _source->isLooped = isLooped;
    _source->volume = _fullVolume = volume;
}

void ClipPlayer::SetVolume(float volume) {
    if (_source) _source->volume = volume;
}

void ClipPlayer::PlayClip(float delay) {
    if (!HasClip()) return OnClipEnded();
    _hasStarted = true;
    if (delay > 0) Start(PlayLater(delay));
    else StartSource(false);
}

Task<> ClipPlayer::PlayLater(float seconds) {
    co_await Seconds(seconds);
    StartSource(true);
}

void ClipPlayer::StartSource(bool afterDelay) {
    if (_waitingFadeIn >= 0) FadeIn(std::exchange(_waitingFadeIn, -1.f));
    _source->Play();
    OnClipStarted(afterDelay);
    _end = Start(WaitForEnd());
}

Task<> ClipPlayer::WaitForEnd() {
    while (_source->IsPlaying()) co_await NextFrame();
    OnClipEnded();
}

void ClipPlayer::Free() {
    _stage = Stage::Free;
    _hasStarted = _isPaused = false;
    StopRoutines();
    if (!_source) return;
    _source->Stop();
    _source->clip = nullptr;
}

void ClipPlayer::PauseClip() {
    _isPaused = true;
    _end.End();
    _source->Pause();
}

void ClipPlayer::ResumeClip() {
    _isPaused = false;
    _source->Resume();
    OnClipResumed();
    _end = Start(WaitForEnd());
}

// Fades

void ClipPlayer::FadeIn(float seconds) {
    if (_isFadingIn) return;
    if (!_hasStarted) {
        _waitingFadeIn = seconds;
        return;
    }
    const float from = _isFadingOut ? _source->volume : 0;
    _fade.End();
    _isFadingOut = false;
    _isFadingIn = true;
    _source->volume = from;
    if (_isPaused) ResumeClip();
    _fade = Start(Fade(from, _fullVolume, seconds, &ClipPlayer::FadedIn));
}

void ClipPlayer::FadeOut(float seconds) {
    if (_isFadingOut || isAvailable()) return;
    _fade.End();
    _isFadingIn = false;
    if (_isPaused) return OnClipEnded();
    _isFadingOut = true;
    _fade = Start(Fade(_source->volume, 0, seconds, &ClipPlayer::FadedOut));
}

void ClipPlayer::FadedOut() {
    _isFadingOut = false;
    OnClipEnded();
}

Task<> ClipPlayer::Fade(float from, float to, float seconds, void (ClipPlayer::*then)()) {
    if (!_hasStarted) co_await EndOfFrame();
    for (float passed = 0; passed < seconds;) {
        passed += Clock::Delta();
        _source->volume = Lerp(from, to, Clamp01(passed / seconds));
        co_await NextFrame();
    }
    _source->volume = to;
    (this->*then)();
}

}  // namespace Tidewell::Audio
