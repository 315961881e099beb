#pragma once
#include <cstdint>
#include <memory>
#include <span>
#include <string>

namespace Engine {
struct Pixels;
}

namespace FilmMaker {

// Writes a film as MP4, small and easy to decode.
class FilmWriter {
public:
    static constexpr int FramesPerSecond = 25;
    static constexpr int SoundRate = 48000;

    // Throws std::runtime_error when the file can't be written.
    FilmWriter(const std::string& file, int width, int height);
    ~FilmWriter();

    void Add(const Engine::Pixels& picture, int frames = 1);  // for how many frames it is seen
    void Add(std::span<const float> sound);                   // stereo, from -1 to 1
    void Finish();                                            // without it the file is no film

private:
    struct Impl;
    std::unique_ptr<Impl> _impl;
};

}  // namespace FilmMaker
