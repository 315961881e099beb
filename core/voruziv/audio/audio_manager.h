#pragma once
#include <map>

#include "core/audio/channel_pool.h"
#include "core/voruziv/audio/audio_channel.h"

namespace Tidewell::VorUziv::Audio {

class AudioConfigLoader;

// Answers one AudioBus while it is enabled, with a pool of channels. One piece of music at a time, one line of each of
// the two voices at a time; the voice line that was asked for last is the one that speaks. Its switches are stored.
class AudioManager : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnEnabled() override;

    // Each returns the channel that took the request, or the one whose sound stands against it.
    AudioChannel* Play(const AudioChannelSettings& settings);
    AudioChannel* PlaySFX(const AudioChannelSettings& settings) { return Play(settings); }
    AudioChannel* PlayMusic(AudioChannelSettings settings);
    AudioChannel* PlayVO(const AudioChannelSettings& settings) { return PlayVoice(settings, AudioGroup::VO); }
    AudioChannel* PlayVOCharacter(const AudioChannelSettings& settings) {
        return PlayVoice(settings, AudioGroup::VO_CHARACTER);
    }

    void Stop(const Engine::AssetReference& reference) { Stop(reference.Key()); }
    void Stop(const std::string& key);
    void StopAll(AudioGroup group) { m_channels.StopAll(group); }
    void StopAll();
    void FadeOutAll(AudioGroup group, float duration);
    void FadeOutAll(float duration);  // effects play on

    bool IsPlayingAsset(const std::string& key) const { return m_channels.IsPlaying(key); }
    bool IsPlayingGroup(AudioGroup group) const { return m_channels.IsPlaying(group); }  // the first of its channels
    bool IsPlaying(AudioGroup group, AudioChannel** channel = nullptr) const;            // any of them
    AudioChannel* GetChannel(const AudioChannelSettings& settings) const {
        return m_channels.WithKey(settings.audioKey());
    }

    void SetMusic(bool on);
    void SetSFX(bool on);
    void SetVO(bool on);

    float MusicVolume() const { return _musicOn ? _musicVolume : 0; }
    float SFXVolume() const { return _sfxOn ? _sfxVolume : 0; }
    float VoVolume() const { return _voOn ? _voVolume : 0; }
    float GetVolume(AudioGroup group) const;

private:
    static constexpr int AUDIO_ON = 1;
    static constexpr int AUDIO_OFF = 0;

    void HandlePlay(AudioConfigAssetReference config, float delay, AudioBus::Completion completion,
                    AudioBus::Started started);
    void HandleConfigLoaded(AudioConfigLoader* loader);
    void HandleConfigFailed(AudioConfigLoader* loader);
    void HandleSetMuteState(AudioGroup group, bool mute);
    void HandleGetMuteState(AudioGroup group, AudioBus::Answer answer);
    void HandleStop(AudioConfigAssetReference config) { Stop(config); }
    void HandleStopAll(AudioGroup group) { StopAll(group); }
    void HandleFadeOutGroup(AudioGroup group, float duration) { FadeOutAll(group, duration); }
    void HandleFadeOutAll(float duration) { FadeOutAll(duration); }

    AudioChannel* PlayByGroup(const AudioChannelSettings& settings, int request);
    AudioChannel* PlayVoice(const AudioChannelSettings& settings, AudioGroup group);
    void ToggleVolume(AudioGroup group, float volume);
    void Log(std::string_view message) const;

    Engine::Ref<AudioBus> _audioBus;
    bool _debug = false;
    bool _sfxOn = true, _musicOn = true, _voOn = true;
    float _musicVolume = 1, _sfxVolume = 1, _voVolume = 1;
    Tidewell::Audio::ChannelPool<AudioChannel> m_channels;
    int _globalRequestSequence = 0;
    std::map<AudioGroup, int> _latestPlayed;  // the newest request for music and for each voice that a channel took
};

}  // namespace Tidewell::VorUziv::Audio
