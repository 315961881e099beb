#include "core/voruziv/audio/audio_channel.h"

#include "core/voruziv/audio/audio_loaders.h"
#include "core/voruziv/audio/audio_manager.h"
#include "engine/data/log.h"

namespace Tidewell::VorUziv::Audio {

using namespace Engine;

static const Registered<AudioChannel> registered;

void AudioChannel::Play(AudioChannelSettings settings) {
    ResetPlayer();
    ++_request;
    _isChannelAvailable = _isComplete = _released = false;
    _settings = std::move(settings);
    SetState("Loading");
    Log(key() + " Play");
    if (!_settings->HasValidKey()) {
        Engine::Log::Warning(this, "[AudioChanel] {0} [ERROR] Audio Key is Null", key());
        return Complete(AudioStatus::COMPLETE);
    }
    if (!_loader) {
        _loader = Object().Add<AudioChannelClipLoader>();
        _loader->Event_LoadComplete.Add(this, &AudioChannel::OnClipLoaded);
    }
    _loader->Load(*_settings);
}

void AudioChannel::OnClipLoaded() {
    if (_released) return;
    if (!_loader->hasLoaded()) {
        Engine::Log::Warning(this, "[AudioChanel] {0} [ERROR] Audio Clip has not loaded", key());
        return Complete(AudioStatus::COMPLETE);
    }
    const float groupVolume = audioManager ? audioManager->GetVolume(group()) : 1;
    SetClip(_loader->audioClip(), _settings->loop(), groupVolume * _settings->volumeScale());
    eventLoaded.Raise();
    PlayClip(_settings->playDelay());
}

void AudioChannel::OnClipStarted(bool afterDelay) {
    SetState("Playing");
    AudioPlayCounter::IncreaseCount(_settings->configKey());
    if (!afterDelay) eventPlaying.Raise();
}

void AudioChannel::Pause() {
    if (!isPlaying() || isPaused()) return;
    PauseClip();
    SetState("Paused");
    eventPaused.Raise();
}

void AudioChannel::Resume() {
    if (isPlaying() && isPaused()) ResumeClip();
}

void AudioChannel::OnClipResumed() {
    SetState("Playing");
    eventPlaying.Raise();
}

void AudioChannel::Complete(AudioStatus status) {
    if (_isComplete || _released) return;
    _isComplete = true;
    SetState("Complete");
    const int request = _request;
    const auto callback = _settings->playCompleteCallback;
    callback(status);
    _moreCallbacks.Raise(status);
    eventComplete.Raise();
    if (request == _request) Release();  // else a callback has given this very channel a new request
}

void AudioChannel::Release() {
    if (_released) return;
    Log(key() + " Releasing");
    _released = _isComplete = true;
    StopClip();
    if (_loader) _loader->Release();
    _settings.reset();
    _moreCallbacks = {};
    eventComplete = eventPlaying = eventPaused = eventLoaded = {};
    SetState("");
    _isChannelAvailable = true;
}

void AudioChannel::SetState(std::string_view state) {
    Object().Rename(_settings ? Format("Audio Channel | {0} | {1}", _settings->configKey(), state) : "Audio Channel");
}

void AudioChannel::Log(std::string_view message) const {
    if (debug) Engine::Log::Info(this, "[AudioChanel] {0}", message);
}

}  // namespace Tidewell::VorUziv::Audio
