#pragma once
#include "engine/scene/component.h"
#include "engine/sound/sound_source.h"

namespace Tidewell::Audio {

// What the channels of both audio managers have in common. A channel serves one request at a time: a clip on one
// source, after its delay, with fades, until it ends by itself, by a fade-out or by a stop. Then it is free again.
class ClipPlayer : public Engine::Component {
public:
    void FadeIn(float seconds);   // while nothing plays yet: once it does. Turns a fade-out round.
    void FadeOut(float seconds);  // then the request ends
    virtual void Release() = 0;   // ends it without a word
    void OnDestroyed() override { Release(); }

    bool isAvailable() const { return _stage == Stage::Free; }
    int Request() const { return _request; }  // counts them: who keeps a channel sees when it serves somebody else
    bool isFading() const { return _isFadingIn || _isFadingOut; }
    double time() const { return _source ? _source->Position() : 0; }
    float length() const { return _source ? _source->Length() : 0; }
    Engine::SoundSource* audioSource() const { return _source.Get(); }
    void SetVolume(float volume);

protected:
    void BeginRequest();
    void SetClip(Engine::SoundClip* clip, bool isLooped, float volume);  // volume: the full one, which fades lead to
    void PlayClip(float delay);
    void PauseClip();
    void ResumeClip();
    // Tells those who wait for the end, once for each request. One of them may give this very channel a new one.
    template <class Tell>
    void EndRequest(const Tell& tell);
    void Free();

    bool HasClip() const { return _source && _source->clip; }
    bool HasStarted() const { return _hasStarted; }  // from the beginning of the delay to the end
    bool IsPaused() const { return _isPaused; }

    virtual void OnClipStarted(bool afterDelay) = 0;  // it can be heard from now on
    virtual void OnClipResumed() {}
    virtual void OnClipEnded() = 0;  // also when there is no clip to play

private:
    enum class Stage { Free, Busy, Ending };

    Engine::Task<> PlayLater(float seconds);
    void StartSource(bool afterDelay);
    Engine::Task<> WaitForEnd();
    Engine::Task<> Fade(float from, float to, float seconds, void (ClipPlayer::*then)());
    void FadedIn() { _isFadingIn = false; }
    void FadedOut();

    Engine::Ref<Engine::SoundSource> _source;
    Engine::Task<> _fade, _end;
    Stage _stage = Stage::Free;
    int _request = 0;
    float _fullVolume = 1;
    float _waitingFadeIn = -1;  // seconds; below 0: none waits for the clip to start
    bool _hasStarted = false;
    bool _isPaused = false;
    bool _isFadingIn = false;
    bool _isFadingOut = false;
};

template <class Tell>
void ClipPlayer::EndRequest(const Tell& tell) {
    if (_stage != Stage::Busy) return;
    _stage = Stage::Ending;
    _hasStarted = false;
    const int request = _request;
    tell();
    if (request == _request) Release();
}

}  // namespace Tidewell::Audio
