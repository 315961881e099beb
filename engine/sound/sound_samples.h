#pragma once
#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/sound/sound_decoder.h"

namespace Engine {

// A sound in memory. Short ones are decoded; a long one stays as small as its file, and is decoded while it plays.
struct SoundSamples {
    // Throws std::runtime_error when the file can't be read.
    static std::shared_ptr<const SoundSamples> Read(const std::string& path, bool isStreamed);
    static std::shared_ptr<const SoundSamples> Silence(float seconds);

    std::size_t Bytes() const { return decoded.size() * sizeof decoded[0] + file.size(); }

    int rate = 0, channels = 0, frames = 0;
    std::vector<std::int16_t> decoded;
    std::string file;
};

// A place in a sound from which it is read on.
class SoundReader {
public:
    explicit SoundReader(std::shared_ptr<const SoundSamples> samples);

    int Rate() const { return _samples->rate; }
    int Channels() const { return _samples->channels; }
    int Frames() const { return _samples->frames; }
    int Frame() const { return _frame; }  // the next one
    bool IsAtEnd() const { return _frame >= Frames(); }
    bool IsDamaged() const { return _isDamaged; }  // the file has given less than it says

    // At most so many frames, and none at the end. They stay until the next call.
    std::span<const std::int16_t> Read(int frames);
    void Seek(int frame);

private:
    std::shared_ptr<const SoundSamples> _samples;
    std::optional<SoundDecoder> _decoder;  // of a long one
    std::vector<std::int16_t> _slice;
    int _frame = 0;
    bool _isDamaged = false;
};

}  // namespace Engine
