/*
 * Takes one request from loading to its end. Play stores the settings and starts the clip loader,
 * whose report leads through OnClipLoaded to Prepare, where the clip and its volume are set; the
 * base class then tells when the clip starts, resumes and ends. Every end goes through Complete,
 * which tells the callbacks, and Release empties the channel for the next request.
 */
#include "core/voruziv/audio/audio_channel.h"

#include "core/voruziv/audio/audio_loaders.h"
#include "core/voruziv/audio/audio_manager.h"
#include "engine/base/log.h"

namespace Tidewell::VorUziv::Audio {

using namespace Engine;

static const Registered<AudioChannel> registered;

void AudioChannel::Play(AudioChannelSettings settings) {
    BeginRequest();
    // Stored first, because key(), SetState and later Prepare read them.
    _settings = std::move(settings);
    // Must precede the key check, or the early Complete below would not reach the caller.
    _completion.Add(_settings->playCompleteCallback);
    SetState("Loading");
    Log(key() + " Play");
    if (!_settings->HasValidKey()) {
        Engine::Log::Warning(this, "[AudioChanel] {0} [ERROR] Audio Key is Null", key());
        return Complete(AudioStatus::COMPLETE);
    }
    // The loader is kept for later requests, so it is subscribed to once; a second subscription
    // would start each clip twice.
    if (!_loader) {
        _loader = Object().Add<AudioChannelClipLoader>();
        _loader->Event_LoadComplete.Add(this, &AudioChannel::OnClipLoaded);
    }
    Log(key() + " Do Loading");
    _loader->Load(*_settings);
}

void AudioChannel::OnClipLoaded() { Start(Serve(_settings->playDelay())); }

Task<> AudioChannel::Prepare() {
    // The loader reports failures through the same event, so this is where they are told from a
    // finished load.
    if (!_loader->hasLoaded()) {
        Engine::Log::Warning(this, "[AudioChanel] {0} [ERROR] Audio Clip has not loaded", key());
        Complete(AudioStatus::COMPLETE);
        co_return;
    }
    SetClip(_loader->audioClip(), _settings->loop());
    // A scale of 0.5 with a group volume of 0.8 gives 0.4; without a manager the scale stands
    // alone.
    SetFullVolume(_settings->volumeScale() * (audioManager ? audioManager->GetVolume(group()) : 1));
    RaiseGuarded(eventLoaded, "When " + key() + " has loaded");
}

void AudioChannel::OnClipStarted(bool afterDelay) {
    SetState("Playing");
    // Moves the configuration's turn on, so its next play takes the next row.
    AudioPlayCounter::IncreaseCount(_settings->configKey());
    if (!afterDelay) RaiseGuarded(eventPlaying, "When " + key() + " begins");
}

void AudioChannel::Pause() {
    if (!isPlaying() || isPaused()) return;
    PauseClip();
    SetState("Paused");
    eventPaused.Raise();
}

void AudioChannel::Resume() {
    // State and event follow in OnClipResumed.
    if (isPlaying() && isPaused()) ResumeClip();
}

void AudioChannel::OnClipResumed() {
    SetState("Playing");
    eventPlaying.Raise();
}

void AudioChannel::Complete(AudioStatus status) {
    EndRequest([this, status] {
        SetState("Complete");
        // Taken out before it is raised, so that a callback which plays anew on this channel adds
        // to an empty list.
        const Event<AudioStatus> completion = std::exchange(_completion, {});
        // Built beforehand, as a callback may release the channel and key() would then be empty.
        const std::string end = "At the end of " + key();
        RaiseGuarded(completion, end, status);
        RaiseGuarded(eventComplete, end);
    });
}

void AudioChannel::Release() {
    if (isAvailable()) return;
    Log(key() + " Releasing");
    Free();
    if (_loader) _loader->Release();
    _settings.reset();
    _completion = {};
    // Listeners belong to one request and must not hear the next.
    eventComplete = eventPlaying = eventPaused = eventLoaded = {};
    SetState("");
}

void AudioChannel::SetState(std::string_view state) {
    Object().Rename(_settings ? Format("Audio Channel | {0} | {1}", _settings->configKey(), state) : "Audio Channel");
}

void AudioChannel::Log(std::string_view message) const {
    if (debug) Engine::Log::Info(this, "[AudioChanel] {0}", message);
}

}  // namespace Tidewell::VorUziv::Audio
