#pragma once
#include <cstdint>
#include <string>
#include <vector>

namespace Engine {

class Picture;

// Colours in ordinary memory, where code can read and write them: four bytes each (red, green, blue, alpha; alpha isn't
// multiplied in), row by row from the lower left corner.
struct Pixels {
    int width = 0, height = 0;
    std::vector<std::uint8_t> bytes;

    Pixels() = default;
    Pixels(int width, int height) : width(width), height(height), bytes(std::size_t(width) * height * 4) {}

    std::uint8_t* At(int x, int y) { return &bytes[(std::size_t(y) * width + x) * 4]; }
    const std::uint8_t* At(int x, int y) const { return &bytes[(std::size_t(y) * width + x) * 4]; }

    // Those of a picture, in its full size. It must be loaded: else there is a warning, and nothing but transparency.
    static Pixels Of(const Picture& picture);

    // Both throw std::runtime_error, which names the file.
    static Pixels LoadPng(const std::string& file);
    void SavePng(const std::string& file) const;
};

}  // namespace Engine
