#pragma once
#include <string>

#include "core/audio/audio_config.h"
#include "core/audio/clip_player.h"
#include "engine/data/loading.h"

namespace Tidewell::Audio {

using AudioCompleteDelegate = Engine::Callback<>;

// Plays one request of the AudioManager at a time: loads its configuration, plays one of its clips after the delay, and
// is free again when that ends. Whoever asked may keep the channel to stop or fade the sound, or to follow its time; a
// later request makes it somebody else's, which Request() tells.
class AudioChannel : public ClipPlayer {
public:
    // A configuration by its key or by reference. The two differ in what is said when there is no such thing.
    void Play(const std::string& key, AudioGroup group, float delay, AudioCompleteDelegate completion);
    void Play(const Engine::AssetReference& reference, AudioGroup group, float delay, AudioCompleteDelegate completion);
    void Preload(const std::string& key);
    void Preload(const Engine::AssetReference& reference);
    void Play(AudioGroup group, AudioCompleteDelegate completion);  // what has been preloaded

    void Stop() { Complete(false); }
    void AddCallback(AudioCompleteDelegate callback) { _completion.Add(std::move(callback)); }
    void Complete(bool invokeCallback);
    void Release();
    void OnDestroyed() override { Release(); }

    // Not while it loads or waits, and no longer inside its completion.
    bool isPlaying() const { return !_isComplete && audioSource() && audioSource()->IsPlaying(); }
    const std::string& key() const { return _key; }
    AudioGroup group() const { return _group; }  // the one that was asked for
    bool isAvailable() const { return _isAvailable; }
    AudioConfig* config() const { return _config.Get(); }
    bool CannotOverride() const { return _config && _config->CannotOverride(); }
    int Request() const { return _request; }  // counts up with every request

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
    void OnClipStarted(bool afterDelay) override;
    void OnClipEnded() override { Complete(true); }
    void Free();
    void Log(std::string_view message) const;
    void Warn(std::string_view message) const;

    Engine::Ref<AudioConfig> _config;
    Engine::LoadHandle _load;
    Engine::Event<> _completion;
    std::string _key;
    AudioGroup _group = AudioGroup::NONE;
    int _request = 0;
    float _delay = 0;
    bool _playsAtOnce = true;
    bool _isComplete = false;
    bool _isReleased = true;
    bool _isAvailable = true;
};

}  // namespace Tidewell::Audio
