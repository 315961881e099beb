/*
 * Carries a request through the whole path: the caller's reference, delay and callbacks are set at
 * the start, and UpdateUsingAudioConfig adds manner, name and row once the configuration is
 * loaded. Until then the key is empty and HasValidKey is false.
 */
#pragma once
#include <optional>
#include <string>

#include "core/voruziv/audio/audio_bus.h"

namespace Tidewell::VorUziv::Audio {

// One request for a sound: what was asked for, and what its configuration then decided.
class AudioChannelSettings : public AudioManner {
public:
    AudioChannelSettings() = default;
    AudioChannelSettings(AudioConfigAssetReference config, float delay, AudioBus::Completion completion,
                         AudioBus::Started started)
        : playCompleteCallback(std::move(completion)),
          playStartCallback(std::move(started)),
          _audioConfigAssetReference(std::move(config)),
          _playDelay(delay) {}

    // Chooses the row once, so audioKey and assetReference belong to the same clip even when rows
    // are random.
    void UpdateUsingAudioConfig(const AudioConfig& config);
    // Adds to the caller's delay: 0.5 asked for and 1 more make 1.5 seconds.
    void IncreaseDelay(float seconds) { _playDelay += seconds; }

    bool HasValidKey() const { return _audioReference.has_value(); }
    std::string audioKey() const { return _audioReference ? _audioReference->key : ""; }
    AudioClipAssetReference assetReference() const {
        return _audioReference ? _audioReference->assetReference : AudioClipAssetReference();
    }
    const AudioConfigAssetReference& audioConfigAssetReference() const { return _audioConfigAssetReference; }
    // The configuration's name, under which plays are counted; audioKey names the clip.
    const std::string& configKey() const { return _configKey; }
    float playDelay() const { return _playDelay; }

    AudioBus::Completion playCompleteCallback;
    AudioBus::Started playStartCallback;

private:
    AudioConfigAssetReference _audioConfigAssetReference;
    std::optional<AudioConfigAudioReference> _audioReference;  // the row that the configuration chose
    std::string _configKey;
    float _playDelay = 0;
};

}  // namespace Tidewell::VorUziv::Audio
