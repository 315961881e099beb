/*
 * Feeds a sound to one OpenAL source through a ring of 16 buffers. Add puts a part behind those
 * already queued and DropHeard takes played ones off the front, so `_first` and `_count` have to
 * mirror the source's own queue. Frame walks the same ring to find the place that is heard. Add
 * needs a free slot, which HasRoom tells.
 */
#include "engine/sound/sound_queue.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

#include <algorithm>
#include <utility>

namespace Engine {

std::unique_ptr<SoundQueue> SoundQueue::Open() {
    // Clears an older error, which would otherwise look as if no source were left.
    alGetError();
    ALuint source = 0;
    alGenSources(1, &source);
    if (alGetError() != AL_NO_ERROR) return nullptr;
    std::unique_ptr<SoundQueue> queue(new SoundQueue);
    queue->_source = source;
    for (Slice& slice : queue->_slices) alGenBuffers(1, &slice.buffer);
    return queue;
}

SoundQueue::~SoundQueue() {
    // The source goes first: OpenAL refuses to delete a buffer that is still queued on one.
    alDeleteSources(1, &_source);
    for (const Slice& slice : _slices) alDeleteBuffers(1, &slice.buffer);
}

// Everything goes out in stereo: the output would play one channel more softly than two.
void SoundQueue::Add(std::span<const std::int16_t> samples, int channels, int rate, std::int64_t frame) {
    const std::size_t frames = samples.size() / std::size_t(channels);
    _stereo.resize(2 * frames);
    for (std::size_t i = 0; i < _stereo.size(); ++i) _stereo[i] = samples[channels == 2 ? i : i / 2];

    // In the middle the wave may start far from zero and click, so it rises from silence. At
    // 48,000 Hz that takes 480 values, which are 240 frames.
    const bool beginsInTheMiddle = !_hasBegun && frame > 0;
    if (beginsInTheMiddle) {
        const std::size_t softly = std::min(_stereo.size(), std::size_t(rate / 100));  // 5 ms
        for (std::size_t i = 0; i < softly; ++i) _stereo[i] = std::int16_t(_stereo[i] * int(i) / int(softly));
    }
    _hasBegun = true;

    // With `_first` 14 and `_count` 3 the free slot is 17 % 16 = 1.
    Slice& slice = _slices[std::size_t(_first + _count) % _slices.size()];
    slice.frame = frame;
    slice.frames = int(frames);
    alBufferData(slice.buffer, AL_FORMAT_STEREO16, _stereo.data(), ALsizei(_stereo.size() * sizeof _stereo[0]), rate);
    alSourceQueueBuffers(_source, 1, &slice.buffer);
    _rate = rate;
    ++_count;
}

void SoundQueue::DropHeard() {
    ALint heard = 0;
    // A stopped source counts all its buffers as processed, so one that ran dry empties the ring
    // here.
    alGetSourcei(_source, AL_BUFFERS_PROCESSED, &heard);
    for (; heard > 0; --heard) {
        ALuint buffer = 0;
        alSourceUnqueueBuffers(_source, 1, &buffer);
        _first = (_first + 1) % int(_slices.size());
        --_count;
    }
}

void SoundQueue::Play() { alSourcePlay(_source); }
void SoundQueue::Pause() { alSourcePause(_source); }

bool SoundQueue::HasRunDry() const {
    ALint state = 0;
    alGetSourcei(_source, AL_SOURCE_STATE, &state);
    return state == AL_STOPPED;
}

double SoundQueue::Frame() const {
    static const auto ask = reinterpret_cast<LPALGETSOURCEI64VSOFT>(alGetProcAddress("alGetSourcei64vSOFT"));
    ALint64SOFT mixed[2] = {};  // how far it has been mixed, in 2^-32 frames, and for how many ns that isn't heard yet
    ask(_source, AL_SAMPLE_OFFSET_LATENCY_SOFT, mixed);
    // Counts from the oldest buffer still queued. A latency of 20 ms at 48,000 Hz and pitch 1
    // takes 960 frames off, so the place may lie before that buffer.
    double frame = double(mixed[0]) / 4294967296.0 - double(mixed[1]) * 1e-9 * _rate * _pitch;
    for (int i = 0; i < _count; ++i) {
        const Slice& slice = _slices[std::size_t(_first + i) % _slices.size()];
        if (frame < slice.frames || i == _count - 1) return std::max(0.0, double(slice.frame) + frame);
        frame -= slice.frames;
    }
    return 0;
}

void SoundQueue::SetVolume(float volume) {
    if (std::exchange(_volume, volume) != volume) alSourcef(_source, AL_GAIN, std::max(volume, 0.f));
}

void SoundQueue::SetPitch(float pitch) {
    if (std::exchange(_pitch, pitch) != pitch) alSourcef(_source, AL_PITCH, std::max(pitch, 0.01f));
}

}  // namespace Engine
