#pragma once
#include <string>

#include "core/audio/audio_config.h"
#include "core/audio/clip_player.h"
#include "engine/data/loading.h"

namespace Tidewell::Audio {

using AudioCompleteDelegate = Engine::Callback<>;

// Plays one request of the AudioManager at a time: loads its configuration and plays one of its clips. Whoever asked
// may keep it as a KeptSound, to stop or fade the sound or to follow its time.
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
    void Release() override;

    bool isPlaying() const { return HasStarted() && audioSource()->IsPlaying(); }  // not while it loads or waits
    const std::string& key() const { return _key; }
    AudioGroup group() const { return _group; }  // the one that was asked for
    AudioConfig* config() const { return _config.Get(); }
    bool CannotOverride() const { return _config && _config->CannotOverride(); }

    Engine::Event<> EventLoading;
    Engine::Event<> EventLoaded;
    Engine::Event<> EventPlaying;  // not raised after a delay
    Engine::Event<> EventComplete;

    static constexpr bool m_debug = false;  // true: also writes how each request goes on

private:
    // Both say what is wrong, and free the channel, when they return false.
    bool Ask(const std::string& key, AudioGroup group, AudioCompleteDelegate completion);
    bool IsKnown();
    bool Refuse(const std::string& problem);
    void ChooseClip();
    Engine::Task<> Prepare() override;
    void OnClipStarted(bool afterDelay) override;
    void OnClipEnded() override { Complete(true); }
    void Log(std::string_view message) const;
    void Warn(std::string_view message) const;

    Engine::Ref<AudioConfig> _config;
    Engine::LoadHandle _load;
    Engine::Event<> _completion;
    std::string _key;
    AudioGroup _group = AudioGroup::NONE;
};

}  // namespace Tidewell::Audio
