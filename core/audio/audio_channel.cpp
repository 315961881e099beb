#include "core/audio/audio_channel.h"

#include <map>

#include "core/audio/audio_manager.h"
#include "engine/app/at_start.h"
#include "engine/data/content.h"
#include "engine/data/log.h"
#include "engine/time/clock.h"
#include "engine/time/wait.h"

namespace Tidewell::Audio {

using namespace Engine;

static const Registered<AudioChannel> registered;

namespace {

std::map<std::string, int> playCounts;  // which clip of a configuration comes next, by its key
const AtStart reset([] { playCounts.clear(); });

}  // namespace

bool AudioChannel::m_debug = false;

// A request

void AudioChannel::Play(const std::string& key, AudioGroup group, float delay, AudioCompleteDelegate completion) {
    Log("Play Key " + key);
    if (!key.empty() && !Content::Find<AudioConfig>(key)) {
        Reset();
        _key = key;
        Warn(key + " [ERROR] Audio Key does not exsist");
        return Free();
    }
    Begin(key, group, delay, std::move(completion), true);
}

void AudioChannel::Play(const AssetReference& reference, AudioGroup group, float delay,
                        AudioCompleteDelegate completion) {
    Log(reference.Key() + " Play");
    Begin(reference.Key(), group, delay, std::move(completion), true);
}

void AudioChannel::Preload(const std::string& key) { Begin(key, AudioGroup::NONE, 0, {}, false); }
void AudioChannel::Preload(const AssetReference& reference) { Preload(reference.Key()); }

void AudioChannel::Play(AudioGroup group, AudioCompleteDelegate completion) {
    Reset();
    _group = group;
    if (completion) _completion.Add(std::move(completion));
    if (!_key.empty() && _config) PlayNow();
}

void AudioChannel::Begin(const std::string& key, AudioGroup group, float delay, AudioCompleteDelegate completion,
                         bool playsAtOnce) {
    Reset();
    _key = key;
    _group = group;
    _delay = delay;
    _playsAtOnce = playsAtOnce;
    if (completion) _completion.Add(std::move(completion));
    if (!_source) _source = Get<SoundSource>();
    if (!_source) _source = Object().Add<SoundSource>();
    Load();
}

void AudioChannel::Reset() {
    _fade.End();
    ++_request;
    _group = AudioGroup::NONE;
    _delay = 0;
    _fadeInWhenLoaded = -1;
    _playsAtOnce = true;
    _hasStarted = _isFadingIn = _isFadingOut = _isComplete = _isReleased = _isAvailable = false;
}

void AudioChannel::Load() {
    if (_key.empty()) {
        Warn(" [ERROR] Audio Key is Null");
        return Free();
    }
    _load = Engine::Load<AudioConfig>(this, AssetReference(_key));
    if (_load.Status() == LoadStatus::Failed) {
        Warn(Format("{0} [ERROR] Unable to Load: {1} {2}", _key, _load.Status(), _load.Problem()));
        return Release();
    }
    if (_load.IsDone()) {
        Log(_key + " Loading is already complete");
        return OnLoaded(_load);
    }
    Log(_key + " Loading");
    EventLoading.Raise();
    _load.Then(this, &AudioChannel::OnLoaded);
}

void AudioChannel::OnLoaded(LoadHandle load) {
    if (_isReleased || load != _load) return;
    auto* config = load.Get<AudioConfig>();
    if (!config) {
        Warn(Format("{0} [ERROR] Addressable Asset has failed | Status: '{1}' | Result: {2} | Valid: {3}", _key,
                    load.Status(), true, load.IsValid()));
        return Complete(true);
    }
    SetUp(*config);
    Log(Format("{0} Audio Loaded | Auto Play: {1}", _key, _playsAtOnce));
    EventLoaded.Raise();
    if (!_playsAtOnce) return;
    if (_delay > 0)
        Start(PlayDelayed(_delay));
    else
        PlayNow();
}

void AudioChannel::SetUp(AudioConfig& config) {
    _config = config;
    _baseVolume = AudioManager::Instance() ? AudioManager::Instance()->GetVolume(config.Group()) : 1;
    int& count = playCounts[_key];
    _source->clip = config.GetAudioClip(count);
    count = count + 1 < config.TotalClips() ? count + 1 : 0;
    _source->isLooped = config.Loop();
    _source->volume = FullVolume();
}

float AudioChannel::FullVolume() const { return _baseVolume * (_config ? _config->VolumeScale() : 1); }

// Playing

void AudioChannel::PlayNow() {
    if (!_source->clip) return Complete(true);
    StartSource();
    EventPlaying.Raise();
}

Task<> AudioChannel::PlayDelayed(float seconds) {
    if (_source->clip) {
        _hasStarted = true;
        co_await Seconds(seconds);
        StartSource();
    } else {
        Complete(true);
    }
}

void AudioChannel::StartSource() {
    _hasStarted = true;
    _source->Play();
    if (_fadeInWhenLoaded >= 0) FadeIn(std::exchange(_fadeInWhenLoaded, -1.f));
    Start(WaitForEnd());
}

Task<> AudioChannel::WaitForEnd() {
    while (isPlaying()) co_await NextFrame();
    Complete(true);
}

void AudioChannel::Complete(bool invokeCallback) {
    if (_isComplete || _isReleased) return;
    _isComplete = true;
    _hasStarted = false;
    const int request = _request;
    if (invokeCallback) _completion.Raise();
    EventComplete.Raise();
    if (request != _request) return;  // a callback has asked this very channel for something new
    StopRoutines();
    Release();
}

void AudioChannel::Release() {
    if (_isReleased) return;
    Log(_key + " Releasing");
    if (_source) {
        _source->Stop();
        _source->clip = nullptr;
    }
    _config = nullptr;
    EventComplete = EventPlaying = EventLoaded = {};
    std::exchange(_load, {}).Release();
    Free();
}

void AudioChannel::Free() {
    _key.clear();
    _group = AudioGroup::NONE;
    _completion = {};
    _isReleased = true;
    _isAvailable = true;
}

// Fades

void AudioChannel::FadeIn(float seconds) {
    if (_isFadingIn) return;
    if (!_config || !_hasStarted) {
        _fadeInWhenLoaded = seconds;
        return;
    }
    const float from = _isFadingOut ? _source->volume : 0;
    _fade.End();
    _isFadingOut = false;
    _isFadingIn = true;
    _source->volume = from;
    _fade = Start(Fade(from, FullVolume(), seconds, &AudioChannel::FadedIn));
}

void AudioChannel::FadeOut(float seconds) {
    if (_isFadingOut || _isReleased) return;
    _fade.End();
    _isFadingIn = false;
    _isFadingOut = true;
    _fade = Start(Fade(_source->volume, 0, seconds, &AudioChannel::FadedOut));
}

void AudioChannel::FadedOut() {
    _isFadingOut = false;
    Complete(true);
}

Task<> AudioChannel::Fade(float from, float to, float seconds, void (AudioChannel::*then)()) {
    if (!_hasStarted) co_await EndOfFrame();
    for (float passed = 0; passed < seconds;) {
        passed += Clock::Delta();
        _source->volume = Lerp(from, to, Clamp01(passed / seconds));
        co_await NextFrame();
    }
    _source->volume = to;
    (this->*then)();
}

void AudioChannel::Log(std::string_view message) const {
    if (m_debug) Engine::Log::Info(this, "[AudioChanel] {0}", message);
}
void AudioChannel::Warn(std::string_view message) const { Engine::Log::Warning(this, "[AudioChanel] {0}", message); }

}  // namespace Tidewell::Audio
