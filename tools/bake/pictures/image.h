#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace Bake {

// Pixels with premultiplied colours, as the app draws them. Rows count from the top.
struct Image {
    struct Pixel {
        std::uint8_t red = 0, green = 0, blue = 0, alpha = 0;
    };

    Image() = default;
    Image(int width, int height) : width(width), height(height), pixels(std::size_t(width) * height) {}

    Pixel& At(int x, int y) { return pixels[std::size_t(y) * width + x]; }
    const Pixel& At(int x, int y) const { return pixels[std::size_t(y) * width + x]; }
    Image Part(int x, int y, int width, int height) const;  // beyond an edge that edge goes on
    void Put(const Image& part, int x, int y);

    int width = 0, height = 0;
    std::vector<Pixel> pixels;
};

std::string EncodePng(const Image& image);  // for other programs
std::string EncodeWebp(const Image& image);
Image DecodeWebp(std::string_view bytes);

}  // namespace Bake
