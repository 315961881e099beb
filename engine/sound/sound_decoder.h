#pragma once
#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

namespace Engine {

// Turns the bytes of a sound file into samples, from front to back. A frame is one sample of each channel.
class SoundDecoder {
public:
    // Throws std::runtime_error when this is no sound. The bytes must outlive the decoder.
    explicit SoundDecoder(std::string_view file);
    ~SoundDecoder();

    int Rate() const;      // frames a second
    int Channels() const;  // 1 or 2
    int Frames() const;    // in the whole file

    int Read(std::int16_t* samples, int frames);  // fewer than asked for only at the end
    void Seek(int frame);

private:
    struct Impl;
    std::unique_ptr<Impl> _impl;
    std::vector<float> _exact;
};

}  // namespace Engine
