/*
 * Turns requests from the bus into sounds on pooled channels. HandlePlay numbers a request and
 * gives it a loader object of its own; once the configuration is there, HandleConfigLoaded sends
 * the request on by its group, as effect, music or voice. The numbers, not the order in which
 * loads finish, decide which music or voice line is the newest. Invalid and superseded requests
 * hear so through their completion callback. The switches are read from the preferences at
 * creation and, when changed, are stored and applied to the channels at once.
 */
#include "core/voruziv/audio/audio_manager.h"

#include "core/audio/audio_manager.h"
#include "core/voruziv/audio/audio_loaders.h"
#include "core/voruziv/locale/localization_helpers.h"
#include "engine/base/log.h"
#include "engine/device/preferences.h"

namespace Tidewell::VorUziv::Audio {

using namespace Engine;

static const Registered<AudioManager> registered;

void AudioManager::Describe(Fields& field) { FIELDS(field, _audioBus, _debug, _musicVolume, _sfxVolume, _voVolume); }

void AudioManager::OnCreated() {
    AudioLocalizationHelper::Init();
    // Without a stored value the switch is on.
    _musicOn = Preferences::Get("AudioMusicOn", AUDIO_ON) == AUDIO_ON;
    _sfxOn = Preferences::Get("AudioSfxOn", AUDIO_ON) == AUDIO_ON;
    _voOn = Preferences::Get("AudioVoOn", AUDIO_ON) == AUDIO_ON;
}

void AudioManager::OnEnabled() {
    // Without a bus the manager still works for those who call its methods directly.
    if (!_audioBus) return;
    Listen(_audioBus->eventPlay, &AudioManager::HandlePlay);
    Listen(_audioBus->eventStop, &AudioManager::HandleStop);
    Listen(_audioBus->eventStopAll, &AudioManager::HandleStopAll);
    Listen(_audioBus->eventFadeOutGroup, &AudioManager::HandleFadeOutGroup);
    Listen(_audioBus->eventFadeOutAll, &AudioManager::HandleFadeOutAll);
    Listen(_audioBus->eventSetMuteState, &AudioManager::HandleSetMuteState);
    Listen(_audioBus->eventGetMuteState, &AudioManager::HandleGetMuteState);
}

// From a request to a channel

void AudioManager::HandlePlay(AudioConfigAssetReference config, float delay, AudioBus::Completion completion,
                              AudioBus::Started started) {
    if (!config.IsValid()) {
        Log("Handle Play - Audio Config is Null");
        return completion(AudioStatus::INVALID);
    }
    // One object for each request, so several configurations can load side by side.
    auto& loader = SceneObject::Create("Config Loader", &Object()).Add<AudioConfigLoader>();
    // Numbered before loading, while the order of the requests is still known.
    loader.request = ++_globalRequestSequence;
    // Both listeners come before Load, which may report before it returns.
    loader.Event_LoadComplete.Add(this, &AudioManager::HandleConfigLoaded);
    loader.Event_LoadFailed.Add(this, &AudioManager::HandleConfigFailed);
    loader.Load(AudioChannelSettings(std::move(config), delay, std::move(completion), std::move(started)));
}

void AudioManager::HandleConfigFailed(AudioConfigLoader* loader) {
    // Copied out, since the loader and its settings go with the object; the callback runs last and
    // may ask for another sound.
    const auto completion = loader->settings().playCompleteCallback;
    Destroy(&loader->Object());
    completion(AudioStatus::INVALID);
}

void AudioManager::HandleConfigLoaded(AudioConfigLoader* loader) {
    const AudioChannelSettings settings = loader->settings();
    Destroy(&loader->Object());
    // The configuration has loaded but has no row to play.
    if (!settings.HasValidKey()) return settings.playCompleteCallback(AudioStatus::INVALID);
    // The channel may also be one that was playing already and stands against the request.
    if (AudioChannel* channel = PlayByGroup(settings, loader->request)) settings.playStartCallback(channel);
}

AudioChannel* AudioManager::PlayByGroup(const AudioChannelSettings& settings, int request) {
    const AudioGroup group = settings.group();
    // Effects may sound together, so none supersedes another.
    if (group == AudioGroup::SFX || group == AudioGroup::NONE) return Play(settings);

    // A sound whose configuration came late must not replace one that was asked for after it.
    int& latest = _latestPlayed[group];
    // The map starts a group at 0 and requests count from 1, so a group's first one passes. If
    // music requests 4 and 5 are made and 5 loads first, latest is 5 and 4 is then returned to its
    // caller.
    if (request <= latest) {
        Log(Format("{0} request {1} superseded by {2}, discarding", group, request, latest));
        settings.playCompleteCallback(AudioStatus::RETURNED);
        return nullptr;
    }
    latest = request;
    return group == AudioGroup::MUSIC ? PlayMusic(settings) : PlayVoice(settings, group);
}

AudioChannel* AudioManager::Play(const AudioChannelSettings& settings) {
    if (!settings.HasValidKey()) {
        settings.playCompleteCallback(AudioStatus::INVALID);
        return nullptr;
    }
    AudioChannel& channel = m_channels.GetAvailable(Object());
    // Set before Play, because a clip that is loaded at once may need the manager's volume during
    // that call.
    channel.audioManager = this;
    channel.debug = _debug;
    channel.Play(settings);
    return &channel;
}

AudioChannel* AudioManager::PlayMusic(AudioChannelSettings settings) {
    // A channel that KeepMusic returns for this key takes the place of a new one.
    if (AudioChannel* playing = m_channels.KeepMusic(settings.audioKey())) return playing;
    // The new piece waits for the seconds that GiveWay returns, on top of its own delay; the
    // settings are taken by value so that this can be added.
    settings.IncreaseDelay(m_channels.GiveWay());
    return Play(settings);
}

AudioChannel* AudioManager::PlayVoice(const AudioChannelSettings& settings, AudioGroup group) {
    AudioChannel* speaking = nullptr;
    if (IsPlaying(group, &speaking)) {
        // The playing line wins: the newcomer's completion gets RETURNED, and the caller receives
        // the channel that is speaking.
        if (speaking->cannotOverride()) {
            settings.playCompleteCallback(AudioStatus::RETURNED);
            return speaking;
        }
        // Must come before Play, or the new line would be stopped with the old one.
        if (!settings.canOverlap()) StopAll(group);
    }
    AudioChannel* channel = Play(settings);
    const auto app = Tidewell::Audio::AudioManager::Instance();
    // Only for VO; a line of VO_CHARACTER leaves the app's own audio manager alone.
    if (app && channel && group == AudioGroup::VO) app->GiveWayTo(*channel);
    return channel;
}

bool AudioManager::IsPlaying(AudioGroup group, AudioChannel** channel) const {
    // Looks for a channel that meets both conditions, so an idle one of the group does not hide a
    // playing one.
    AudioChannel* playing = m_channels.First([&](const auto& c) { return c.group() == group && c.isPlaying(); });
    // Also written when nothing plays, so the caller's pointer is then null.
    if (channel) *channel = playing;
    return playing;
}

// Stopping and fading

void AudioManager::Stop(const std::string& key) {
    // A key that no channel has is ignored.
    if (AudioChannel* channel = m_channels.WithKey(key)) channel->Stop();
}

void AudioManager::StopAll() {
    Log("Stop All");
    m_channels.ForEach([](AudioChannel& channel) { channel.Stop(); });
}

void AudioManager::FadeOutAll(AudioGroup group, float duration) {
    Log(Format("Fade Out Group: {0} | {1}", group, duration));
    m_channels.FadeOutAll(group, duration);
}

void AudioManager::FadeOutAll(float duration) {
    Log(Format("Fade Out All: {0}", duration));
    m_channels.FadeOutAll(duration);
}

// Switches

float AudioManager::GetVolume(AudioGroup group) const {
    if (group == AudioGroup::SFX) return SFXVolume();
    return group == AudioGroup::MUSIC ? MusicVolume() : _voVolume;
}

void AudioManager::HandleSetMuteState(AudioGroup group, bool mute) {
    // The bus speaks of mute and the setters of on, hence the negation. VO switches both voices;
    // other groups change nothing.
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
    // Set before MusicVolume() is read below, which gives 0 when the switch is off.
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
    // Both voices share one switch and one stored value, but channels are matched by their exact
    // group.
    ToggleVolume(AudioGroup::VO_CHARACTER, VoVolume());
}

void AudioManager::ToggleVolume(AudioGroup group, float volume) {
    m_channels.ForEach([&](AudioChannel& channel) {
        // Each channel keeps its own scale: 0.5 at a group volume of 0.8 gives 0.4. A channel
        // without settings reports NONE, which no caller passes, so the settings are there when
        // the group matches.
        if (channel.group() == group) channel.SetVolume(channel.settings()->volumeScale() * volume);
    });
    // Tells listeners outside the pool, who get the group's volume without any channel's scale.
    if (_audioBus) _audioBus->DispatchVolumeChange(group, volume);
}

void AudioManager::Log(std::string_view message) const {
    if (_debug) Engine::Log::Info(this, "[AudioManager] {0}", message);
}

}  // namespace Tidewell::VorUziv::Audio
