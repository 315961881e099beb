#pragma once
#include <array>
#include <cstdint>
#include <memory>
#include <span>
#include <vector>

namespace Engine {

// One of the few sources of the sound output, with the next part of a sound before it: enough to play on while a frame
// takes long.
class SoundQueue {
public:
    static std::unique_ptr<SoundQueue> Open();  // null when all sources are taken
    ~SoundQueue();

    bool HasRoom() const { return _count < int(_slices.size()); }
    // `frame` tells where in the sound this part begins.
    void Add(std::span<const std::int16_t> samples, int channels, int rate, std::int64_t frame);
    void DropHeard();

    void Play();
    void Pause();  // keeps its place
    bool HasRunDry() const;
    double Frame() const;  // what comes out of the loudspeaker now

    float Volume() const { return _volume; }
    void SetVolume(float volume);  // glides, so that nothing clicks
    void SetPitch(float pitch);

private:
    struct Slice {
        unsigned buffer = 0;
        std::int64_t frame = 0;
        int frames = 0;
    };

    SoundQueue() = default;

    unsigned _source = 0;
    std::array<Slice, 16> _slices;  // a ring
    int _first = 0, _count = 0;
    int _rate = 1;
    float _volume = 1, _pitch = 1;
    bool _hasBegun = false;
    std::vector<std::int16_t> _stereo;
};

}  // namespace Engine
