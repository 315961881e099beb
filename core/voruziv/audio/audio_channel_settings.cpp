#include "core/voruziv/audio/audio_channel_settings.h"

namespace Tidewell::VorUziv::Audio {

void AudioChannelSettings::UpdateUsingAudioConfig(const AudioConfig& config) {
    _configKey = config.Name();
    _volumeScale = config.volumeScale();
    _group = config.group();
    _loop = config.loop();
    _cannotOverride = config.cannotOverride();
    _canOverlap = config.canOverlap();
    const AudioConfigAudioReference* row = config.GetAudioReference();
    _audioReference = row ? std::optional(*row) : std::nullopt;
}

}  // namespace Tidewell::VorUziv::Audio
