#pragma once
#include <optional>

#include "engine/scene/component.h"
#include "engine/sound/sound_source.h"

namespace Tidewell::Audio {

// What the channels of both audio managers have in common. A channel serves one request at a time: a clip on one
// source, after its delay, with fades, until it ends by itself, by a fade-out or by a stop. Then it is free again.
//
// A request is one routine. Whatever ends the request ends the routine where it stands, so nothing of it reaches the
// next one.
class ClipPlayer : public Engine::Component {
public:
    void FadeIn(float seconds);   // while it loads: once the clip starts. Turns a fade-out round.
    void FadeOut(float seconds);  // then the request ends
    virtual void Release() = 0;   // ends it without a word
    void OnDestroyed() override { Release(); }

    bool isAvailable() const { return _stage == Stage::Free; }
    bool IsAwaited() const { return _stage == Stage::Loading || _stage == Stage::Waiting; }  // not to be heard yet
    int Request() const { return _request; }  // counts them: who keeps a channel sees when it serves somebody else
    bool isFading() const { return IsRunning(_fadeIn) || IsRunning(_fadeOut); }
    double time() const { return _source ? _source->Position() : 0; }
    float length() const { return _source ? _source->Length() : 0; }
    Engine::SoundSource* audioSource() const { return _source.Get(); }
    void SetVolume(float volume);

protected:
    void BeginRequest();
    Engine::Task<> Serve(float delay);  // the request from here to its end
    void SetClip(Engine::SoundClip* clip, bool isLooped);
    void SetFullVolume(float volume);  // which fades lead to
    void PauseClip();
    void ResumeClip();
    // Tells those who wait for the end, once for each request. One of them may give this very channel a new one.
    template <class Tell>
    void EndRequest(const Tell& tell);
    void Free();

    bool HasStarted() const { return _stage == Stage::Waiting || _stage == Stage::Sounding; }
    bool IsPaused() const { return _isPaused; }

    virtual Engine::Task<> Prepare() = 0;  // sets the clip
    virtual void OnClipStarted(bool afterDelay) = 0;
    virtual void OnClipResumed() {}
    virtual void OnClipEnded() = 0;  // also when there is no clip to play

private:
    enum class Stage { Free, Loading, Waiting, Sounding, Ending };

    static bool IsRunning(const Engine::Task<>& fade) { return fade && !fade.IsOver(); }
    Engine::Task<> PlayClip(float delay);
    Engine::Task<> Fade(float from, float to, float seconds);
    Engine::Task<> FadeAway(float seconds);

    Engine::Ref<Engine::SoundSource> _source;
    Engine::Task<> _fadeIn, _fadeOut;
    std::optional<float> _fadesInAtStart;  // seconds
    Stage _stage = Stage::Free;
    int _request = 0;
    float _fullVolume = 1;
    bool _isPaused = false;
};

// A sound that somebody keeps, to end it or to follow its time. Its channel serves others once it is over: then this is
// empty.
//     m_engineLoopChannel = AudioManager::Instance()->PlaySFX(m_engineLoop);
//     m_engineLoopChannel.FadeOut(0.5f);
template <class Channel>
class KeptSound {
public:
    KeptSound() = default;
    KeptSound(Channel* channel) : _channel(channel), _request(channel ? channel->Request() : 0) {}

    Channel* Get() const {
        return _channel && _channel->Request() == _request && !_channel->isAvailable() ? _channel.Get() : nullptr;
    }
    explicit operator bool() const { return Get(); }
    Channel* operator->() const {
        if (Channel* channel = Get()) return channel;
        throw Engine::EmptyReference();
    }

    void Stop() const {
        if (Channel* channel = Get()) channel->Stop();
    }
    void FadeOut(float seconds) const {
        if (Channel* channel = Get()) channel->FadeOut(seconds);
    }

private:
    Engine::Ref<Channel> _channel;
    int _request = 0;
};

template <class Tell>
void ClipPlayer::EndRequest(const Tell& tell) {
    if (_stage == Stage::Free || _stage == Stage::Ending) return;
    _stage = Stage::Ending;
    const int request = _request;
    tell();
    if (request == _request) Release();
}

}  // namespace Tidewell::Audio
