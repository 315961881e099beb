/*
 * Passes what a maker callback produces to a queue of the mixer. The constructor enters the object
 * in the mixer's list of bare pointers and the destructor takes it out. While there is an output,
 * Update opens the queue, fills it and starts or pauses it; otherwise MoveOn takes the same
 * samples and drops them, so _fed advances either way.
 */
#include "engine/sound/live_sound.h"

#include <cmath>

#include "engine/sound/sound_mixer.h"
#include "engine/sound/sound_queue.h"

namespace Engine {
namespace {

constexpr int partsPerSecond = 30;

}  // namespace

LiveSound::LiveSound(std::string name, int rate, Maker maker)
    : _name(std::move(name)), _rate(rate), _maker(std::move(maker)) {
    SoundMixer::Add(*this);
}

LiveSound::~LiveSound() {
    SoundMixer::Remove(*this);
    Rest();
}

double LiveSound::Position() const {
    const bool isInside = _queue && !_queue->HasRunDry();
    return (isInside ? _queue->Frame() : double(_fed)) / _rate;
}

bool LiveSound::IsHeard() const { return _isMoving && !(_queue && _queue->HasRunDry()); }

void LiveSound::Update() {
    if (!_queue) _queue = SoundMixer::OpenQueue(_name);
    if (!_queue) return;
    _queue->SetVolume(volume);
    _queue->DropHeard();
    const std::int64_t before = _fed;
    Feed();

    const bool shallMove = isPlaying && !SoundMixer::IsPaused();
    // Asked after Feed: a queue that ran dry and has just got new frames needs another Play,
    // although _isMoving may still be true.
    const bool hadWaited = _queue->HasRunDry() && _fed > before;
    if (_isMoving && !shallMove) _queue->Pause();
    if (shallMove && (!_isMoving || hadWaited)) _queue->Play();
    _isMoving = shallMove;
}

void LiveSound::MoveOn(double seconds) {
    const bool shallMove = isPlaying && !SoundMixer::IsPaused();
    // Samples are stereo pairs: 1/60 s at 48000 Hz asks for 800 frames, which are 1600 numbers.
    const std::size_t passed = shallMove ? _maker(int(std::lround(seconds * _rate))).size() / 2 : 0;
    _fed += std::int64_t(passed);
    _isMoving = passed > 0;
}

void LiveSound::Rest() {
    if (_queue) SoundMixer::FadeAway(std::move(_queue));
    _isMoving = false;
}

void LiveSound::Feed() {
    while (_queue->HasRoom()) {
        const std::vector<std::int16_t> part = _maker(_rate / partsPerSecond);
        if (part.empty()) return;
        _queue->Add(part, 2, _rate, _fed);
        _fed += std::int64_t(part.size() / 2);
    }
}

}  // namespace Engine
