#pragma once
#include "engine/scene/component.h"
#include "engine/sound/sound_source.h"

namespace Tidewell::Audio {

// What the channels of both audio managers have in common: one clip after the other on one source, each after its
// delay, with fades, until it ends by itself, by a fade-out or by a stop.
class ClipPlayer : public Engine::Component {
public:
    void FadeIn(float seconds);   // while nothing plays yet: once it does. Turns a fade-out round.
    void FadeOut(float seconds);  // then it ends

    bool isFading() const { return _isFadingIn || _isFadingOut; }
    double time() const { return _source ? _source->Position() : 0; }
    float length() const { return _source ? _source->Length() : 0; }
    Engine::SoundSource* audioSource() const { return _source.Get(); }
    void SetVolume(float volume);

protected:
    void ResetPlayer();
    void SetClip(Engine::SoundClip* clip, bool isLooped, float volume);  // volume: the full one, which fades lead to
    void PlayClip(float delay);
    void StopClip();
    void PauseClip();
    void ResumeClip();

    bool HasClip() const { return _source && _source->clip; }
    bool HasStarted() const { return _hasStarted; }  // from the beginning of the delay
    bool IsPaused() const { return _isPaused; }

    virtual void OnClipStarted(bool afterDelay) = 0;  // it can be heard from now on
    virtual void OnClipResumed() {}
    virtual void OnClipEnded() = 0;  // also when there is no clip to play

private:
    Engine::Task<> PlayLater(float seconds);
    void StartSource(bool afterDelay);
    Engine::Task<> WaitForEnd();
    Engine::Task<> Fade(float from, float to, float seconds, void (ClipPlayer::*then)());
    void FadedIn() { _isFadingIn = false; }
    void FadedOut();

    Engine::Ref<Engine::SoundSource> _source;
    Engine::Task<> _fade, _end;
    float _fullVolume = 1;
    float _waitingFadeIn = -1;  // seconds; below 0: none waits for the clip to start
    bool _hasStarted = false;
    bool _isPaused = false;
    bool _isFadingIn = false;
    bool _isFadingOut = false;
};

}  // namespace Tidewell::Audio
