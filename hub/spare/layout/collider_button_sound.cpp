/*
 * Plays its one sound whenever UE_Play is called, a method that Describe also registers by name.
 */
#include "hub/spare/layout/collider_button_sound.h"

#include "core/audio/audio_manager.h"

using namespace Engine;

static const Registered<ColliderButtonSound> registered;

void ColliderButtonSound::Describe(Fields& field) {
    FIELDS(field, _sfx);
    field.Method("UE_Play", this, &ColliderButtonSound::UE_Play);
}

void ColliderButtonSound::UE_Play() { Tidewell::Audio::AudioManager::Sound(_sfx); }
