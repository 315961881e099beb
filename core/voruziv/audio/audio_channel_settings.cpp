/*
 * Fills a request from its loaded configuration, copying the chosen row so that the request does
 * not depend on the asset staying loaded.
 */
#include "core/voruziv/audio/audio_channel_settings.h"

namespace Tidewell::VorUziv::Audio {

void AudioChannelSettings::UpdateUsingAudioConfig(const AudioConfig& config) {
    static_cast<AudioManner&>(*this) = config;
    _configKey = config.Name();
    const AudioConfigAudioReference* row = config.GetAudioReference();
    _audioReference = row ? std::optional(*row) : std::nullopt;
}

}  // namespace Tidewell::VorUziv::Audio
