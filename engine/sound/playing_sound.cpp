/*
 * Carries one sound of a source forward, through a queue or by the clock alone. Update lets Begin
 * open the queue and then keeps it tuned and filled; Rest gives the queue away but saves
 * _position, from which the next Begin goes on. MoveOn just adds time to _position. Frames in the
 * queue count on from round to round, while positions start again with each round.
 */
#include "engine/sound/playing_sound.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/base/log.h"
#include "engine/sound/sound_clip.h"
#include "engine/sound/sound_mixer.h"
#include "engine/sound/sound_queue.h"
#include "engine/sound/sound_source.h"
#include "engine/time/clock.h"

namespace Engine {
namespace {

constexpr int slicesPerSecond = 30;
constexpr int slicesPerUpdate = 4;  // more than time passes, so that the queue fills up without one long frame

// The output rounds the speed of a sound by less than this part of it.
constexpr double tolerance = 0.0005;

}  // namespace

PlayingSound::PlayingSound(SoundSource& source, SoundClip& clip)
    : _source(source), _clip(clip), _use(clip.GetResident()) {}

PlayingSound::~PlayingSound() { Rest(); }

void PlayingSound::SetPaused(bool isPaused) {
    _isPaused = isPaused;
    if (isPaused) Rest();
}

double PlayingSound::Position() const {
    if (!_queue || _queue->HasRunDry()) return _position;
    // Frame 250 of a looped sound with 100 frames is frame 50 of its third round.
    return std::fmod(_queue->Frame(), _reader->Frames()) / _reader->Rate();
}

void PlayingSound::SetPosition(double seconds) {
    // Comes first, because Rest itself writes _position and would undo the new one.
    Rest();
    _position = std::max(seconds, 0.0);
}

// Music that ended at once would seem torn off.
void PlayingSound::End() {
    if (_queue && _clip && _clip->isStreamed) SoundMixer::FadeAway(std::move(_queue), true);
    Rest();
    _isOver = true;
}

void PlayingSound::Rest() {
    if (!_queue) return;
    _position = Position();
    SoundMixer::FadeAway(std::move(_queue));
}

void PlayingSound::Update() {
    // IsOver must be asked first: it finds out whether the source and the clip still exist.
    if (IsOver() || !_source->IsEnabled()) return End();
    if (_isPaused || SoundMixer::IsPaused()) return Rest();
    if (_queue && _queue->HasRunDry()) {  // a frame has taken longer than all that it was given
        Rest();
        // Rest can't ask a dry queue where it was, so the reader tells: the next queue begins
        // right after the last sample that was fed.
        _position = double(_reader->Frame()) / _reader->Rate();
    }
    if (!_queue) Begin();
    // Begin leaves no queue while the samples are on their way, when no place is free or when the
    // sound has ended.
    if (!_queue) return;

    // Once isLooped is switched off, this stays as it is, and IsOver lets the round that was heard
    // last play to its end.
    if (_source->isLooped) _round = std::int64_t(_queue->Frame()) / _reader->Frames();
    _position = Position();
    Tune();
    _queue->DropHeard();
    Feed();
}

void PlayingSound::MoveOn(double seconds) {
    if (IsOver() || !_source->IsEnabled()) return End();
    if (_isPaused || SoundMixer::IsPaused()) return;
    _position += seconds * _source->pitch;
    if (_position < _clip->seconds) return;
    if (!_source->isLooped || _clip->seconds <= 0) return End();
    _position = std::fmod(_position, _clip->seconds);
}

void PlayingSound::Begin() {
    LoadedSound& loaded = *_clip->GetResident();
    // When stepped, the sound starts in this very update instead of waiting for a worker.
    if (!loaded.IsHere() && SoundMixer::IsStepped()) loaded.FetchNow();
    if (!loaded.IsHere()) return;
    _reader.emplace(loaded.Samples());
    _reader->Seek(int(std::lround(_position * _reader->Rate())));
    // A sound without frames ends even when it is looped; the division by Frames below relies on
    // that.
    if (_reader->IsAtEnd() && (!_source->isLooped || _reader->Frames() == 0)) return End();

    _queue = SoundMixer::OpenQueue(_clip->Key());
    if (!_queue) return;
    _fed = _reader->Frame();
    _round = _fed / _reader->Frames();
    // Begun at 2 s when the clock shows 10, it counts as started at 8. Tune needs this, because
    // the mixer compares the starts of equal sounds.
    _start = Clock::Real() - _position;
    Tune();
    Feed();
    _queue->Play();
}

void PlayingSound::Tune() {
    // A doubled sound runs on at volume 0, so it can be heard as soon as the other one is gone.
    _queue->SetVolume(SoundMixer::IsHeardAlready(*this) ? 0 : _source->volume);
    _queue->SetPitch(_source->pitch);
}

void PlayingSound::Feed() {
    // On a slow computer the next update may be as far as the next picture.
    const int slices = std::max(slicesPerUpdate, int(1.5 * Clock::PictureTime() * slicesPerSecond));
    // Pictures 0.5 s apart give 22 slices; at 1/60 s the minimum of 4 holds.
    for (int i = 0; i < slices && _queue->HasRoom(); ++i) {
        // Only the reader goes back; _fed counts on, which Position and _round depend on.
        if (_reader->IsAtEnd() && _source->isLooped) _reader->Seek(0);
        const std::span<const std::int16_t> samples = _reader->Read(_reader->Rate() / slicesPerSecond);
        if (_reader->IsDamaged() && !std::exchange(_hasWarned, true)) {
            Log::Warning(_clip.Get(), "The sound {0} is damaged after {1:0.#} s: the rest is silent", _clip->Key(),
                         double(_reader->Frame()) / _reader->Rate());
        }
        if (samples.empty()) return;
        _queue->Add(samples, _reader->Channels(), _reader->Rate(), _fed);
        _fed += std::int64_t(samples.size()) / _reader->Channels();
    }
}

bool PlayingSound::IsOver() const {
    if (_isOver || !_source || !_clip) return true;
    if (!_queue || _source->isLooped) return false;
    // A dry queue means the end only if the reader has nothing left; otherwise the refill came too
    // late.
    if (_queue->HasRunDry()) return _reader->IsAtEnd();
    // With 48000 frames the first round is over after frame 47976.
    return _queue->Frame() > (double(_round + 1) - tolerance) * _reader->Frames();
}

}  // namespace Engine
