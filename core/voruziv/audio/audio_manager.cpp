#include "core/voruziv/audio/audio_manager.h"

#include <algorithm>

#include "core/voruziv/audio/audio_loaders.h"
#include "core/voruziv/locale/localization_helpers.h"
#include "engine/data/log.h"
#include "engine/data/preferences.h"

namespace Tidewell::VorUziv::Audio {

using namespace Engine;

static const Registered<AudioManager> registered;

void AudioManager::Describe(Fields& field) {
    field("_audioBus", _audioBus);
    field("_debug", _debug);
    field("_musicVolume", _musicVolume);
    field("_sfxVolume", _sfxVolume);
    field("_voVolume", _voVolume);
}

void AudioManager::OnCreated() {
    AudioLocalizationHelper::Init();
    _musicOn = Preferences::Get("AudioMusicOn", AUDIO_ON) == AUDIO_ON;
    _sfxOn = Preferences::Get("AudioSfxOn", AUDIO_ON) == AUDIO_ON;
    _voOn = Preferences::Get("AudioVoOn", AUDIO_ON) == AUDIO_ON;
}

void AudioManager::OnEnabled() {
    if (!_audioBus) return;
    _audioBus->eventPlay.Add(this, &AudioManager::HandlePlay);
    _audioBus->eventStop.Add(this, &AudioManager::HandleStop);
    _audioBus->eventStopAll.Add(this, &AudioManager::HandleStopAll);
    _audioBus->eventFadeOutGroup.Add(this, &AudioManager::HandleFadeOutGroup);
    _audioBus->eventFadeOutAll.Add(this, &AudioManager::HandleFadeOutAll);
    _audioBus->eventSetMuteState.Add(this, &AudioManager::HandleSetMuteState);
    _audioBus->eventGetMuteState.Add(this, &AudioManager::HandleGetMuteState);
}

void AudioManager::OnDisabled() {
    if (!_audioBus) return;
    _audioBus->eventPlay.Remove(this, &AudioManager::HandlePlay);
    _audioBus->eventStop.Remove(this, &AudioManager::HandleStop);
    _audioBus->eventStopAll.Remove(this, &AudioManager::HandleStopAll);
    _audioBus->eventFadeOutGroup.Remove(this, &AudioManager::HandleFadeOutGroup);
    _audioBus->eventFadeOutAll.Remove(this, &AudioManager::HandleFadeOutAll);
    _audioBus->eventSetMuteState.Remove(this, &AudioManager::HandleSetMuteState);
    _audioBus->eventGetMuteState.Remove(this, &AudioManager::HandleGetMuteState);
}

// From a request to a channel

void AudioManager::HandlePlay(AudioConfigAssetReference config, float delay, AudioBus::Completion completion,
                              AudioBus::Started started) {
    if (!config.IsValid()) {
        Log("Handle Play - Audio Config is Null");
        return completion(AudioStatus::INVALID);
    }
    auto& loader = SceneObject::Create("Config Loader", &Object()).Add<AudioConfigLoader>();
    loader.request = ++_globalRequestSequence;
    loader.Event_LoadComplete.Add(this, &AudioManager::HandleConfigLoaded);
    loader.Event_LoadFailed.Add(this, &AudioManager::HandleConfigFailed);
    loader.Load(AudioChannelSettings(std::move(config), delay, std::move(completion), std::move(started)));
}

void AudioManager::HandleConfigFailed(AudioConfigLoader* loader) {
    const auto completion = loader->settings().playCompleteCallback;
    Destroy(&loader->Object());
    completion(AudioStatus::INVALID);
}

void AudioManager::HandleConfigLoaded(AudioConfigLoader* loader) {
    const AudioChannelSettings settings = loader->settings();
    Destroy(&loader->Object());
    if (!settings.HasValidKey()) return settings.playCompleteCallback(AudioStatus::INVALID);
    if (AudioChannel* channel = PlayByGroup(settings, loader->request)) settings.playStartCallback(channel);
}

AudioChannel* AudioManager::PlayByGroup(const AudioChannelSettings& settings, int request) {
    const AudioGroup group = settings.group();
    if (group == AudioGroup::MUSIC) return PlayMusic(settings);
    if (group != AudioGroup::VO && group != AudioGroup::VO_CHARACTER) return Play(settings);

    // A line whose configuration came late must not talk over one that was asked for after it.
    int& latest = _latestPlayed[group];
    if (request <= latest) {
        Log(Format("{0} request {1} superseded by {2}, discarding", group, request, latest));
        settings.playCompleteCallback(AudioStatus::RETURNED);
        return nullptr;
    }
    latest = request;
    return PlayVoice(settings, group);
}

AudioChannel* AudioManager::Play(const AudioChannelSettings& settings) {
    if (!settings.HasValidKey()) {
        settings.playCompleteCallback(AudioStatus::INVALID);
        return nullptr;
    }
    AudioChannel& channel = GetAvailableChannel();
    channel.Play(settings);
    return &channel;
}

AudioChannel* AudioManager::PlayMusic(AudioChannelSettings settings) {
    if (IsPlayingAsset(settings.audioKey())) {
        AudioChannel* playing = GetChannel(settings);
        if (playing->isFading()) playing->FadeIn(0.5f);
        return playing;
    }
    if (IsPlayingGroup(AudioGroup::MUSIC)) {
        FadeOutAll(AudioGroup::MUSIC, 1);
        settings.IncreaseDelay(0.5f);
    }
    return Play(settings);
}

AudioChannel* AudioManager::PlayVoice(const AudioChannelSettings& settings, AudioGroup group) {
    AudioChannel* speaking = nullptr;
    if (IsPlaying(group, &speaking)) {
        if (speaking->cannotOverride()) {
            settings.playCompleteCallback(AudioStatus::RETURNED);
            return speaking;
        }
        if (!settings.canOverlap()) StopAll(group);
    }
    return Play(settings);
}

AudioChannel& AudioManager::GetAvailableChannel() {
    for (const Ref<AudioChannel>& channel : m_channels) {
        if (channel->isAvailable()) return *channel;
    }
    SceneObject& object = SceneObject::Create(Format("Audio Channel {0}", m_channels.size()), &Object());
    AudioChannel& channel = object.Add<AudioChannel>();
    channel.audioManager = this;
    channel.debug = _debug;
    m_channels.emplace_back(channel);
    return channel;
}

// Questions

AudioChannel* AudioManager::WithKey(const std::string& key) const {
    const auto found =
        std::find_if(m_channels.begin(), m_channels.end(), [&](const auto& c) { return c->key() == key; });
    return found == m_channels.end() ? nullptr : found->Get();
}

bool AudioManager::IsPlayingAsset(const std::string& key) const {
    const AudioChannel* channel = key.empty() ? nullptr : WithKey(key);
    return channel && channel->isPlaying();
}

bool AudioManager::IsPlayingGroup(AudioGroup group) const {
    const auto first =
        std::find_if(m_channels.begin(), m_channels.end(), [&](const auto& c) { return c->group() == group; });
    return first != m_channels.end() && (*first)->isPlaying();
}

bool AudioManager::IsPlaying(AudioGroup group, AudioChannel** channel) const {
    const auto playing = std::find_if(m_channels.begin(), m_channels.end(),
                                      [&](const auto& c) { return c->group() == group && c->isPlaying(); });
    if (channel) *channel = playing == m_channels.end() ? nullptr : playing->Get();
    return playing != m_channels.end();
}

// Stopping and fading

void AudioManager::Stop(const std::string& key) {
    AudioChannel* channel = key.empty() ? nullptr : WithKey(key);
    if (channel) channel->Stop();
}

void AudioManager::StopAll(AudioGroup group) {
    for (const auto& channel : std::vector(m_channels)) {
        if (channel->group() == group) channel->Stop();
    }
}

void AudioManager::StopAll() {
    Log("Stop All");
    for (const auto& channel : std::vector(m_channels)) channel->Stop();
}

void AudioManager::FadeOutAll(AudioGroup group, float duration) {
    Log(Format("Fade Out Group: {0} | {1}", group, duration));
    for (const auto& channel : std::vector(m_channels)) {
        if (channel->group() == group) channel->FadeOut(duration);
    }
}

void AudioManager::FadeOutAll(float duration) {
    Log(Format("Fade Out All: {0}", duration));
    for (const auto& channel : std::vector(m_channels)) {
        if (channel->group() != AudioGroup::SFX) channel->FadeOut(duration);
    }
}

// Switches

float AudioManager::GetVolume(AudioGroup group) const {
    if (group == AudioGroup::SFX) return SFXVolume();
    return group == AudioGroup::MUSIC ? MusicVolume() : _voVolume;
}

void AudioManager::HandleSetMuteState(AudioGroup group, bool mute) {
    if (group == AudioGroup::MUSIC) SetMusic(!mute);
    if (group == AudioGroup::SFX) SetSFX(!mute);
    if (group == AudioGroup::VO) SetVO(!mute);
}

void AudioManager::HandleGetMuteState(AudioGroup group, AudioBus::Answer answer) {
    if (group == AudioGroup::MUSIC) answer(_musicOn);
    if (group == AudioGroup::SFX) answer(_sfxOn);
    if (group == AudioGroup::VO) answer(_voOn);
}

void AudioManager::SetMusic(bool on) {
    _musicOn = on;
    Preferences::Set("AudioMusicOn", on ? AUDIO_ON : AUDIO_OFF);
    ToggleVolume(AudioGroup::MUSIC, MusicVolume());
}

void AudioManager::SetSFX(bool on) {
    _sfxOn = on;
    Preferences::Set("AudioSfxOn", on ? AUDIO_ON : AUDIO_OFF);
    ToggleVolume(AudioGroup::SFX, SFXVolume());
}

void AudioManager::SetVO(bool on) {
    _voOn = on;
    Preferences::Set("AudioVoOn", on ? AUDIO_ON : AUDIO_OFF);
    ToggleVolume(AudioGroup::VO, VoVolume());
    ToggleVolume(AudioGroup::VO_CHARACTER, VoVolume());
}

void AudioManager::ToggleVolume(AudioGroup group, float volume) {
    for (const auto& channel : m_channels) {
        if (channel->group() == group) channel->SetVolume(channel->settings()->volumeScale() * volume);
    }
    if (_audioBus) _audioBus->DispatchVolumeChange(group, volume);
}

void AudioManager::Log(std::string_view message) const {
    if (_debug) Engine::Log::Info(this, "[AudioManager] {0}", message);
}

}  // namespace Tidewell::VorUziv::Audio
