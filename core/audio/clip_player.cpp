/*
 * Carries one request on a sound source from loading through delay, sound and fades to its end.
 * BeginRequest clears what the last one left, and Serve prepares the clip, plays it and reports
 * the end through OnClipEnded. Fades run as tasks beside Serve, and a finished fade-out reports
 * the same end. Free stops all routines and empties the source.
 */
#include "core/audio/clip_player.h"

#include "engine/sound/sound_clip.h"
#include "engine/time/clock.h"
#include "engine/time/wait.h"

namespace Tidewell::Audio {

using namespace Engine;

void ClipPlayer::BeginRequest() {
    StopRoutines();
    _stage = Stage::Loading;
    // From here on, each KeptSound of an earlier request is empty.
    ++_request;
    _fadesInAtStart.reset();
    _isPaused = false;
    if (!_source) _source = Get<SoundSource>();
    if (!_source) _source = Object().Add<SoundSource>();
    _source->Stop();
    _source->clip = nullptr;
}

Task<> ClipPlayer::Serve(float delay) {
    co_await Prepare();
    co_await PlayClip(delay);
    OnClipEnded();
}

void ClipPlayer::SetClip(SoundClip* clip, bool isLooped) {
    _source->clip = clip;
    _source->isLooped = isLooped;
}

void ClipPlayer::SetFullVolume(float volume) { _source->volume = _fullVolume = volume; }

void ClipPlayer::SetVolume(float volume) {
    if (_source) _source->volume = volume;
}

Task<> ClipPlayer::PlayClip(float delay) {
    if (!_source->clip) co_return;
    _stage = Stage::Waiting;
    if (delay > 0) co_await Seconds(delay);
    while (_isPaused) co_await NextFrame();
    _stage = Stage::Sounding;
    // Comes before Play, so the source is already at volume 0 when the first sound is heard.
    if (_fadesInAtStart) FadeIn(*_fadesInAtStart);
    _source->Play();
    OnClipStarted(delay > 0);
    while (_isPaused || _source->IsPlaying()) co_await NextFrame();
}

void ClipPlayer::Free() {
    _stage = Stage::Free;
    _isPaused = false;
    StopRoutines();
    if (!_source) return;
    _source->Stop();
    _source->clip = nullptr;
}

void ClipPlayer::PauseClip() {
    // The flag keeps PlayClip waiting while the source is silent; without it the pause could pass
    // for the clip's end.
    _isPaused = true;
    _source->Pause();
}

void ClipPlayer::ResumeClip() {
    _isPaused = false;
    _source->Resume();
    OnClipResumed();
}

// Fades

void ClipPlayer::FadeIn(float seconds) {
    if (IsRunning(_fadeIn)) return;
    // Read before the fade-out is ended: one turned round at 0.4 rises from 0.4 instead of
    // dropping to 0.
    const float from = IsRunning(_fadeOut) ? _source->volume : 0;
    _fadeOut.End();
    if (!HasStarted()) {
        _fadesInAtStart = seconds;
        return;
    }
    _source->volume = from;
    if (_isPaused) ResumeClip();
    _fadeIn = Start(Fade(from, _fullVolume, seconds));
}

void ClipPlayer::FadeOut(float seconds) {
    if (IsRunning(_fadeOut) || isAvailable()) return;
    _fadeIn.End();
    if (_isPaused) return OnClipEnded();
    _fadeOut = Start(FadeAway(seconds));
}

Task<> ClipPlayer::FadeAway(float seconds) {
    if (!HasStarted()) co_await EndOfFrame();
    co_await Fade(_source->volume, 0, seconds);
    OnClipEnded();
}

Task<> ClipPlayer::Fade(float from, float to, float seconds) {
    for (float passed = 0; passed < seconds;) {
        passed += Clock::Delta();
        // Going from 0.8 to 0 in 0.5 seconds, a first frame of 0.1 gives 0.64. With 0 seconds the
        // loop is skipped and the volume jumps to its target.
        _source->volume = Lerp(from, to, Clamp01(passed / seconds));
        co_await NextFrame();
    }
    _source->volume = to;
}

}  // namespace Tidewell::Audio
