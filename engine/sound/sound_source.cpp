/*
 * Plays the clip of a scene object. Play has the mixer begin a sound and keeps it in `_sound`; the
 * other calls pass on to that sound, and do nothing or answer 0 while there is none.
 */
#include "engine/sound/sound_source.h"

#include "engine/base/log.h"
#include "engine/sound/playing_sound.h"
#include "engine/sound/sound_clip.h"
#include "engine/sound/sound_mixer.h"

namespace Engine {
namespace {

const Registered<SoundSource> registered;

}  // namespace

void SoundSource::Describe(Fields& field) { FIELDS(field, clip, volume, pitch, isLooped, playsWhenCreated); }

void SoundSource::OnCreated() {
    if (playsWhenCreated) Play();
}

void SoundSource::OnDisabled() { Stop(); }

void SoundSource::Play() {
    // Comes before the checks, so the old sound ends even when no new one can begin.
    Stop();
    if (!clip) return;
    if (!Object().IsActive() || !IsSwitchedOn()) {
        Log::Warning(this, "{0} is switched off: it doesn't play {1}", Object().Path(), clip->Key());
        return;
    }
    _sound = SoundMixer::Begin(*this, *clip);
}

void SoundSource::Stop() {
    if (_sound) _sound->End();
    _sound = {};
}

void SoundSource::Pause() {
    if (_sound) _sound->SetPaused(true);
}

void SoundSource::Resume() {
    if (_sound) _sound->SetPaused(false);
}

bool SoundSource::IsPlaying() const { return _sound && !_sound->IsPaused(); }

double SoundSource::Position() const { return _sound ? _sound->Position() : 0; }

void SoundSource::SetPosition(double seconds) {
    // Without a sound the position is lost; the next Play doesn't know of it.
    if (_sound) _sound->SetPosition(seconds);
}

float SoundSource::Length() const { return clip ? clip->seconds : 0; }

}  // namespace Engine
