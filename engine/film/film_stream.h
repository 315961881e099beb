#pragma once
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace Engine {

// A picture of a film: four bytes for each pixel, from the upper left corner.
struct FilmFrame {
    double time = 0;  // seconds from the beginning
    int width = 0, height = 0;
    std::vector<std::uint8_t> pixels;
};

// A film that a thread of its own reads and decodes, always a little ahead of what is played.
class FilmStream {
public:
    static constexpr int SoundRate = 48000;  // frames a second, in stereo

    explicit FilmStream(std::string address);  // a file, or an address of the net
    ~FilmStream();                             // doesn't wait, whatever the net does
    FilmStream(const FilmStream&) = delete;
    FilmStream& operator=(const FilmStream&) = delete;

    // What the decoder has found out so far.
    bool IsReady() const;  // the beginning is there
    bool HasSound() const;
    bool HasPictures() const;     // false: they are still on their way
    bool LacksSound() const;      // there is none for the next pictures
    bool IsAtEnd() const;         // everything has been taken
    double Length() const;        // seconds; grows with what was read
    std::string Problem() const;  // why it can't go on; empty while all is well

    // The latest picture that is due, if there is a new one. Those before it are dropped.
    std::optional<FilmFrame> TakeFrame(double time);
    std::vector<std::int16_t> TakeSound(int frames);  // up to so many; none: wait, or the end

    // Until it has read as far ahead as it ever does. For clocks that don't run by themselves.
    void WaitForDecoder() const;

private:
    struct Shared;
    std::shared_ptr<Shared> _shared;
};

}  // namespace Engine
