#pragma once
#include <string>

#include "core/audio/audio_config.h"
#include "engine/data/loading.h"
#include "engine/scene/component.h"
#include "engine/sound/sound_source.h"

namespace Tidewell::Audio {

using AudioCompleteDelegate = Engine::Callback<>;

// Plays one request of the AudioManager at a time: loads its configuration, plays one of its clips after the delay, and
// is free again when that ends. Whoever asked may keep the channel to stop or fade the sound, or to follow its time; a
// later request makes it somebody else's, which Request() tells.
class AudioChannel : public Engine::Component {
public:
    // A configuration by its key or by reference. The two differ in what is said when there is no such thing.
    void Play(const std::string& key, AudioGroup group, float delay, AudioCompleteDelegate completion);
    void Play(const Engine::AssetReference& reference, AudioGroup group, float delay, AudioCompleteDelegate completion);
    void Preload(const std::string& key);
    void Preload(const Engine::AssetReference& reference);
    void Play(AudioGroup group, AudioCompleteDelegate completion);  // what has been preloaded

    void Stop() { Complete(false); }
    void FadeIn(float seconds);
    void FadeOut(float seconds);  // then it completes
    void AddCallback(AudioCompleteDelegate callback) { _completion.Add(std::move(callback)); }
    void Complete(bool invokeCallback);
    void Release();
    void OnDestroyed() override { Release(); }

    bool isPlaying() const { return _source && _source->IsPlaying(); }  // not while it loads or waits
    double time() const { return _source ? _source->Position() : 0; }
    float length() const { return _source ? _source->Length() : 0; }
    const std::string& key() const { return _key; }
    bool isFading() const { return _isFadingIn || _isFadingOut; }
    Engine::SoundSource* audioSource() const { return _source.Get(); }
    AudioGroup group() const { return _group; }  // the one that was asked for
    bool isAvailable() const { return _isAvailable; }
    AudioConfig* config() const { return _config.Get(); }
    bool CannotOverride() const { return _config && _config->CannotOverride(); }
    int Request() const { return _request; }  // counts up with every request

    void SetVolume(float volume) { _source->volume = volume; }

    Engine::Event<> EventLoading;
    Engine::Event<> EventLoaded;
    Engine::Event<> EventPlaying;  // not raised after a delay
    Engine::Event<> EventComplete;

    static bool m_debug;  // also writes how each request goes on

private:
    void Begin(const std::string& key, AudioGroup group, float delay, AudioCompleteDelegate completion,
               bool playsAtOnce);
    void Reset();
    void Load();
    void OnLoaded(Engine::LoadHandle load);
    void SetUp(AudioConfig& config);
    void PlayNow();
    Engine::Task<> PlayDelayed(float seconds);
    void StartSource();
    Engine::Task<> WaitForEnd();
    Engine::Task<> Fade(float from, float to, float seconds, void (AudioChannel::*then)());
    void FadedIn() { _isFadingIn = false; }
    void FadedOut();
    float FullVolume() const;
    void Free();
    void Log(std::string_view message) const;
    void Warn(std::string_view message) const;

    Engine::Ref<Engine::SoundSource> _source;
    Engine::Ref<AudioConfig> _config;
    Engine::LoadHandle _load;
    Engine::Event<> _completion;
    Engine::Task<> _fade;
    std::string _key;
    AudioGroup _group = AudioGroup::NONE;
    int _request = 0;
    float _delay = 0;
    float _baseVolume = 1;         // of the configuration's group when it was loaded
    float _fadeInWhenLoaded = -1;  // seconds; below 0: none is waiting
    bool _playsAtOnce = true;
    bool _hasStarted = false;  // also while it waits out its delay
    bool _isFadingIn = false;
    bool _isFadingOut = false;
    bool _isComplete = false;
    bool _isReleased = true;
    bool _isAvailable = true;
};

}  // namespace Tidewell::Audio
