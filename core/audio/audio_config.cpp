/*
 * Holds the clips behind one sound; GetAudioClip picks one of them by turn or at random.
 */
#include "core/audio/audio_config.h"

#include "engine/base/log.h"
#include "engine/math/random.h"
#include "engine/scene/component.h"

namespace Tidewell::Audio {

static const Engine::Registered<AudioConfig> registered;

void AudioConfig::Describe(Engine::Fields& field) {
    FIELDS(field, audioClips, group, volumeScale, loop, cannotOverride, random);
}

void AudioConfig::OnEnabled() {
    std::erase_if(audioClips, [](const auto& clip) { return !clip; });
}

Engine::SoundClip* AudioConfig::GetAudioClip(int count) const {
    // Has to come first: with no clips the remainder below would divide by zero.
    if (audioClips.empty()) {
        Engine::Log::Info(this, "[AudioConfig] No audio clips: {0}", Name());
        return nullptr;
    }
    // In turn, the count wraps: with 3 clips, count 4 gives 4 % 3 = 1, the second clip.
    const int index = random ? Engine::Random::Shared().Range(0, TotalClips()) : count % TotalClips();
    return audioClips[std::size_t(index)].Get();
}

}  // namespace Tidewell::Audio
