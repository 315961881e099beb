/*
 * Says its line when enabled and stops that line by its key when disabled, if there is still an
 * audio manager.
 */
#include "hub/scenery/narration.h"

#include "core/audio/audio_manager.h"

namespace Hub {

using Tidewell::Audio::AudioManager;

static const Engine::Registered<Narration> registered;

void Narration::OnEnabled() { AudioManager::Say(_line); }

void Narration::OnDisabled() {
    if (auto audio = AudioManager::Instance()) audio->Stop(_line.Key());
}

}  // namespace Hub
