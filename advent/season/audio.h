#pragma once
#include <string>

#include "core/voruziv/audio/audio_config.h"

namespace TC::World::Game::AdventCalendar {

// A sound or spoken line of the advent: the key of its AudioConfig.
using AdventAudioReference = Tidewell::VorUziv::Audio::AudioConfigAssetReference;

struct AdventAudio {
    static bool IsSet(const AdventAudioReference& reference) { return reference.IsValid(); }
    static std::string LogName(const AdventAudioReference& reference) {
        return reference.IsValid() ? reference.Key() : "none";
    }
};

}  // namespace TC::World::Game::AdventCalendar
