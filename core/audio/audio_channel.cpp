/*
 * Carries one sound request from its key to its end. Ask() records the request and chooses a clip,
 * then Serve() is started for playing or Prepare() for loading alone. Prepare(), OnClipStarted()
 * and OnClipEnded() are the steps that this class fills in for ClipPlayer. A request ends in
 * Complete(), which tells the listeners, or in Release(), which drops them.
 */
#include "core/audio/audio_channel.h"

#include <map>

#include "core/audio/audio_manager.h"
#include "engine/base/at_start.h"
#include "engine/base/log.h"
#include "engine/data/content.h"

namespace Tidewell::Audio {

using namespace Engine;

static const Registered<AudioChannel> registered;

namespace {

// Shared by all channels, so the same key on two channels goes on in one sequence.
std::map<std::string, int> playCounts;  // which clip of a configuration comes next, by its key
const AtStart reset([] { playCounts.clear(); });

}  // namespace

// A request

void AudioChannel::Play(const std::string& key, AudioGroup group, float delay, AudioCompleteDelegate completion) {
    Log("Play Key " + key);
    // If Ask() refuses, the channel is already freed, and IsKnown() must not refuse it again.
    if (Ask(key, group, std::move(completion)) && IsKnown()) Start(Serve(delay));
}

void AudioChannel::Play(const AssetReference& reference, AudioGroup group, float delay,
                        AudioCompleteDelegate completion) {
    Log(reference.Key() + " Play");
    // No IsKnown() here: a reference without a known configuration still goes on to the loading.
    if (Ask(reference.Key(), group, std::move(completion))) Start(Serve(delay));
}

void AudioChannel::Preload(const std::string& key) {
    if (Ask(key, AudioGroup::NONE, {}) && IsKnown()) Start(Prepare());
}

void AudioChannel::Preload(const AssetReference& reference) {
    if (Ask(reference.Key(), AudioGroup::NONE, {})) Start(Prepare());
}

void AudioChannel::Play(AudioGroup group, AudioCompleteDelegate completion) {
    // On a free channel this becomes a request by key, which Ask() refuses with a warning if the
    // key is empty.
    if (isAvailable()) return Play(_key, group, 0, std::move(completion));
    // Stops the preloading routine but keeps _load, so that Prepare() can go on from it. The clip
    // remains the one chosen at the preload.
    StopRoutines();
    _group = group;
    if (completion) _completion.Add(std::move(completion));
    Start(Serve(0));
}

// The clip is chosen at once, so that its length is known before its samples are there.
bool AudioChannel::Ask(const std::string& key, AudioGroup group, AudioCompleteDelegate completion) {
    BeginRequest();
    std::exchange(_load, {}).Release();  // of a request that this one follows at once
    _key = key;
    _group = group;
    if (completion) _completion.Add(std::move(completion));
    if (key.empty()) return Refuse(" [ERROR] Audio Key is Null");
    _config = Content::Find<AudioConfig>(key);
    if (_config) ChooseClip();
    return true;
}

bool AudioChannel::IsKnown() { return _config || Refuse(" [ERROR] Audio Key does not exsist"); }

// Doesn't call the completion: Release() drops it.
bool AudioChannel::Refuse(const std::string& problem) {
    Warn(_key + problem);
    Release();
    return false;
}

void AudioChannel::ChooseClip() {
    int& count = playCounts[_key];
    SetClip(_config->GetAudioClip(count), _config->Loop());
    // Moves on for the next request, in a circle: of three clips, 0 is followed by 1, and 2 by 0.
    count = count + 1 < _config->TotalClips() ? count + 1 : 0;
}

Task<> AudioChannel::Prepare() {
    if (_load.IsDone()) co_return;  // preloaded
    Log(_key + " Do Loading");
    // A load that a preload has begun is taken over, not begun again.
    if (!_load.IsValid()) _load = Engine::Load<AudioConfig>(this, AssetReference(_key));
    if (_load.Status() == LoadStatus::Failed) {
        Refuse(Format(" [ERROR] Unable to Load: {0} {1}", _load.Status(), _load.Problem()));
        co_return;
    }
    if (!_load.IsDone()) {
        Log(_key + " Loading");
        RaiseGuarded(EventLoading, "While " + _key + " loads");
        co_await _load.WhenDone();
    }
    if (!_load.Get<AudioConfig>()) {
        Warn(Format("{0} [ERROR] Addressable Asset has failed | Status: '{1}' | Result: {2} | Valid: {3}", _key,
                    _load.Status(), true, _load.IsValid()));
        // Unlike Refuse(), this calls the completion, so whoever waits for the end goes on
        // although nothing was heard.
        Complete(true);
        co_return;
    }
    const AudioManager* audio = AudioManager::Instance();
    // Without a manager only the configuration's own scale counts.
    SetFullVolume(audio ? audio->GetVolume(*_config) : _config->VolumeScale());
    Log(_key + " Audio Loaded");
    RaiseGuarded(EventLoaded, "When " + _key + " has loaded");
}

void AudioChannel::OnClipStarted(bool afterDelay) {
    if (!afterDelay) RaiseGuarded(EventPlaying, "When " + _key + " begins");
}

void AudioChannel::Complete(bool invokeCallback) {
    EndRequest([this, invokeCallback] {
        // Taken out before it is raised, so that a callback which asks this channel for another
        // sound adds its completion to a fresh event. The text is built beforehand as well, since
        // a callback may change _key.
        const Event<> completion = std::exchange(_completion, {});
        const std::string end = "At the end of " + _key;
        if (invokeCallback) RaiseGuarded(completion, end);
        // Raised after Stop() too, which leaves out only the completion.
        RaiseGuarded(EventComplete, end);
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
    // These listeners belong to one request and must be added again for the next.
    _completion = EventComplete = EventPlaying = EventLoaded = {};
    _key.clear();
    _group = AudioGroup::NONE;
}

void AudioChannel::Log(std::string_view message) const {
    if (m_debug) Engine::Log::Info(this, "[AudioChanel] {0}", message);
}
void AudioChannel::Warn(std::string_view message) const { Engine::Log::Warning(this, "[AudioChanel] {0}", message); }

}  // namespace Tidewell::Audio
