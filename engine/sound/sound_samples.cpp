/*
 * Loads a sound file and hands out its samples part by part. Read either decodes everything at
 * once or keeps the file's bytes, and a SoundReader tells the two apart by whether `file` is
 * empty. The samples are shared and constant, while each reader has its own place and decoder.
 */
#include "engine/sound/sound_samples.h"

#include <algorithm>
#include <fstream>
#include <iterator>
#include <stdexcept>

namespace Engine {

std::shared_ptr<const SoundSamples> SoundSamples::Read(const std::string& path, bool isStreamed) {
    std::ifstream stream(path, std::ios::binary);
    if (!stream) throw std::runtime_error("there is no file " + path);
    std::string file(std::istreambuf_iterator<char>(stream), {});

    SoundDecoder decoder(file);
    SoundSamples samples;
    samples.rate = decoder.Rate();
    samples.channels = decoder.Channels();
    samples.frames = decoder.Frames();
    if (samples.frames <= 0) throw std::runtime_error("it holds no sound");
    if (isStreamed) {
        samples.file = std::move(file);
    } else {
        samples.decoded.resize(std::size_t(samples.frames * samples.channels));
        // The decoder may give less than it announced; the shorter count keeps readers off the
        // zeros behind.
        samples.frames = decoder.Read(samples.decoded.data(), samples.frames);
    }
    return std::make_shared<SoundSamples>(std::move(samples));
}

std::shared_ptr<const SoundSamples> SoundSamples::Silence(float seconds) {
    SoundSamples samples;
    samples.rate = 8000;
    samples.channels = 1;
    samples.frames = int(seconds * float(samples.rate));
    samples.decoded.resize(std::size_t(samples.frames));
    return std::make_shared<SoundSamples>(std::move(samples));
}

SoundReader::SoundReader(std::shared_ptr<const SoundSamples> samples) : _samples(std::move(samples)) {
    // `_samples` is declared before `_decoder`, so the file outlives the decoder made from it.
    if (!_samples->file.empty()) _decoder.emplace(_samples->file);
}

std::span<const std::int16_t> SoundReader::Read(int frames) {
    const std::size_t channels = std::size_t(Channels());
    // At frame 900 of 1,000 at most 100 are left.
    frames = std::min(frames, _samples->frames - _frame);
    const std::int16_t* from = nullptr;
    if (_decoder) {
        _slice.resize(std::size_t(frames) * channels);
        const int read = _decoder->Read(_slice.data(), frames);
        if (read < frames) _isDamaged = true;
        frames = read;
        from = _slice.data();
    } else {
        from = _samples->decoded.data() + std::size_t(_frame) * channels;
    }
    // Without the jump to the end, a reader that gets nothing more would never be at its end.
    // Asking for 0 frames ends it too.
    _frame = frames > 0 ? _frame + frames : _samples->frames;  // a damaged file ends here
    return {from, std::size_t(frames) * channels};
}

void SoundReader::Seek(int frame) {
    _frame = std::clamp(frame, 0, _samples->frames);
    if (_decoder) _decoder->Seek(_frame);
}

}  // namespace Engine
