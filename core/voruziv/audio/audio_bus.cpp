/*
 * Registers the bus as an asset type and hands a play request on, moving both callbacks into the
 * event with it.
 */
#include "core/voruziv/audio/audio_bus.h"

#include "engine/scene/component.h"

namespace Tidewell::VorUziv::Audio {

static const Engine::Registered<AudioBus> registered;

void AudioBus::DispatchPlay(const AudioConfigAssetReference& config, float delay, Completion completion,
                            Started started) {
    eventPlay.Raise(config, delay, std::move(completion), std::move(started));
}

}  // namespace Tidewell::VorUziv::Audio
