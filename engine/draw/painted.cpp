#include "engine/draw/painted.h"

#include <algorithm>

namespace Engine {

Painted::Painted(int width, int height) : Painted(Pixels(width, height)) {}

Painted::Painted(Pixels first) : pixels(std::move(first)) {
    _texture.isBottomUp = true;
    _picture.texture = &_texture;
    _picture.size = {float(pixels.width), float(pixels.height)};
    _picture.drawn = {{0, 0}, _picture.size};
    _picture.uv = {{0, 0}, {1, 1}};
    Show();
}

void Painted::Show() { Show(0, pixels.height); }

void Painted::Show(int row, int count) {
    row = std::max(row, 0);
    count = std::min(count, pixels.height - row);
    if (count <= 0 || pixels.width <= 0) return;
    if (!_texture.Exists()) _texture.Make(pixels.width, pixels.height);

    // The graphics memory wants colours that are multiplied by their alpha.
    static std::vector<std::uint8_t> ready;
    ready.resize(std::size_t(count) * pixels.width * 4);
    const std::uint8_t* from = pixels.At(0, row);
    for (std::size_t i = 0; i < ready.size(); i += 4) {
        const unsigned alpha = from[i + 3];
        for (std::size_t part = i; part < i + 3; ++part) ready[part] = std::uint8_t((from[part] * alpha + 127) / 255);
        ready[i + 3] = std::uint8_t(alpha);
    }
    _texture.Write(0, 0, row, pixels.width, count, ready.data());
}

}  // namespace Engine
