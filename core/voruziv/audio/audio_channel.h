/*
 * Declares a channel that adds to the clip player what a request brings: settings, callbacks, a
 * loader and events. The settings are there only while the channel has a request, and the getters
 * answer with neutral values without them, so a pool can ask a free channel too.
 */
#pragma once
#include <string>

#include "core/audio/clip_player.h"
#include "core/voruziv/audio/audio_channel_settings.h"

namespace Tidewell::VorUziv::Audio {

class AudioChannelClipLoader;
class AudioManager;

// Plays one request of the library's AudioManager at a time. Its object's name tells what it does.
class AudioChannel : public Tidewell::Audio::ClipPlayer {
public:
    void Play(AudioChannelSettings settings);
    // Callbacks see STOPPED here and COMPLETE when the clip ends by itself.
    void Stop() { Complete(AudioStatus::STOPPED); }
    void Pause();
    void Resume();
    // Joins the request's own callback; Complete and Release empty the list, so add it after Play.
    void AddCallback(AudioBus::Completion callback) { _completion.Add(std::move(callback)); }
    void Complete(AudioStatus status);
    void Release() override;

    std::string key() const { return _settings ? _settings->audioKey() : ""; }
    bool isPlaying() const { return HasStarted(); }  // from the start of its delay; also while paused
    bool isPaused() const { return IsPaused(); }
    const std::optional<AudioChannelSettings>& settings() const { return _settings; }
    AudioGroup group() const { return _settings ? _settings->group() : AudioGroup::NONE; }
    bool cannotOverride() const { return _settings && _settings->cannotOverride(); }

    Engine::Event<> eventLoaded;
    Engine::Event<> eventPlaying;  // not raised after a delay
    Engine::Event<> eventPaused;
    Engine::Event<> eventComplete;

    bool debug = false;
    // Set before Play, since Prepare asks it for the group's volume; may be null.
    Engine::Ref<AudioManager> audioManager;

private:
    void OnClipLoaded();
    Engine::Task<> Prepare() override;
    void OnClipStarted(bool afterDelay) override;
    void OnClipResumed() override;
    void OnClipEnded() override { Complete(AudioStatus::COMPLETE); }
    void SetState(std::string_view state);
    void Log(std::string_view message) const;

    // Empty before the first Play and after Release.
    std::optional<AudioChannelSettings> _settings;
    Engine::Event<AudioStatus> _completion;
    // Made by the first Play with a valid key, then reused.
    Engine::Ref<AudioChannelClipLoader> _loader;
};

}  // namespace Tidewell::VorUziv::Audio
