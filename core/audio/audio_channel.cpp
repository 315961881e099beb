#include "core/audio/audio_channel.h"

#include <map>

#include "core/audio/audio_manager.h"
#include "engine/app/at_start.h"
#include "engine/data/content.h"
#include "engine/data/log.h"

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
    Begin(key, group, delay, std::move(completion));
    LoadByKey();
}

void AudioChannel::Play(const AssetReference& reference, AudioGroup group, float delay,
                        AudioCompleteDelegate completion) {
    Log(reference.Key() + " Play");
    Begin(reference.Key(), group, delay, std::move(completion));
    Load();
}

void AudioChannel::Preload(const std::string& key) {
    Begin(key, AudioGroup::NONE, 0, {});
    _playsAtOnce = false;
    LoadByKey();
}

void AudioChannel::Preload(const AssetReference& reference) {
    Begin(reference.Key(), AudioGroup::NONE, 0, {});
    _playsAtOnce = false;
    Load();
}

void AudioChannel::Play(AudioGroup group, AudioCompleteDelegate completion) {
    Begin(_key, group, 0, std::move(completion));
    if (_config) PlayClip(0);
}

void AudioChannel::Begin(const std::string& key, AudioGroup group, float delay, AudioCompleteDelegate completion) {
    BeginRequest();
    _key = key;
    _group = group;
    _delay = delay;
    _playsAtOnce = true;
    if (completion) _completion.Add(std::move(completion));
}

void AudioChannel::LoadByKey() {
    if (_key.empty() || Content::Find<AudioConfig>(_key)) return Load();
    Warn(_key + " [ERROR] Audio Key does not exsist");
    Release();
}

void AudioChannel::Load() {
    if (_key.empty()) {
        Warn(" [ERROR] Audio Key is Null");
        return Release();
    }
    Log(_key + " Do Loading");
    _load.Release();  // of a request that this one follows at once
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
    auto* config = load.Get<AudioConfig>();
    if (!config) {
        Warn(Format("{0} [ERROR] Addressable Asset has failed | Status: '{1}' | Result: {2} | Valid: {3}", _key,
                    load.Status(), true, load.IsValid()));
        return Complete(true);
    }
    SetUp(*config);
    Log(Format("{0} Audio Loaded | Auto Play: {1}", _key, _playsAtOnce));
    EventLoaded.Raise();
    if (_playsAtOnce) PlayClip(_delay);
}

void AudioChannel::SetUp(AudioConfig& config) {
    _config = config;
    const float groupVolume = AudioManager::Instance() ? AudioManager::Instance()->GetVolume(config.Group()) : 1;
    int& count = playCounts[_key];
    SetClip(config.GetAudioClip(count), config.Loop(), groupVolume * config.VolumeScale());
    count = count + 1 < config.TotalClips() ? count + 1 : 0;
}

void AudioChannel::OnClipStarted(bool afterDelay) {
    if (!afterDelay) EventPlaying.Raise();
}

void AudioChannel::Complete(bool invokeCallback) {
    EndRequest([this, invokeCallback] {
        const Event<> completion = std::exchange(_completion, {});
        if (invokeCallback) completion.Raise();
        EventComplete.Raise();
    });
}

void AudioChannel::Release() {
    if (isAvailable()) return;
    Log(_key + " Releasing");
    if (_load.IsValid() && !_load.IsDone()) {
        Log(_key + " Addressabke Asset has been released before it was played");
    }
    Free();
    std::exchange(_load, {}).Release();
    _config = nullptr;
    _completion = EventComplete = EventPlaying = EventLoaded = {};
    _key.clear();
    _group = AudioGroup::NONE;
}

void AudioChannel::Log(std::string_view message) const {
    if (m_debug) Engine::Log::Info(this, "[AudioChanel] {0}", message);
}
void AudioChannel::Warn(std::string_view message) const { Engine::Log::Warning(this, "[AudioChanel] {0}", message); }

}  // namespace Tidewell::Audio
