#pragma once
#include <atomic>
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace Engine {

struct FilmFrame;

// Reads a film from front to back: what comes next is a picture, or a piece of its sound.
class FilmReader {
public:
    // Throws std::runtime_error when it is no film, or can't be reached. `isWanted` turning false ends any wait.
    FilmReader(const std::string& address, const std::atomic<bool>& isWanted);
    ~FilmReader();

    bool HasSound() const;

    // Whether there was more. What was read stands in one of the two; the sound is stereo.
    bool Read(FilmFrame& picture, std::vector<std::int16_t>& sound);

private:
    struct Impl;
    std::unique_ptr<Impl> _impl;
};

}  // namespace Engine
