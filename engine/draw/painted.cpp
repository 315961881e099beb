/*
 * Keeps pixels in ordinary memory and copies them, whole or in part, into a texture. The picture
 * it gives out points at the texture inside the same object, so it is of use only while that
 * object lives.
 */
#include "engine/draw/painted.h"

#include <algorithm>
#include <cstring>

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

void Painted::Show() { Show(0, 0, pixels.width, pixels.height); }

void Painted::Show(int x, int y, int width, int height) {
    // The far edges are worked out before x and y are moved to 0: x = -10 with a width of 30
    // leaves columns 0 to 19, not 30 columns.
    const int right = std::min(x + width, pixels.width), top = std::min(y + height, pixels.height);
    x = std::max(x, 0);
    y = std::max(y, 0);
    if (x >= right || y >= top) return;
    if (!_texture.Exists()) _texture.Make(pixels.width, pixels.height);

    // The graphics memory wants colours that are multiplied by their alpha.
    static std::vector<std::uint8_t> ready;
    ready.resize(std::size_t(right - x) * (top - y) * 4);
    std::uint8_t* to = ready.data();
    for (int row = y; row < top; ++row) {
        const std::uint8_t* from = pixels.At(x, row);
        for (const std::uint8_t* end = from + (right - x) * 4; from < end; from += 4, to += 4) {
            std::memcpy(to, from, 4);
            const unsigned alpha = from[3];
            if (alpha == 255) continue;
            // Adding 127 rounds to the nearest: 200 at alpha 128 becomes 100. Alpha itself stays
            // as copied.
            for (int part = 0; part < 3; ++part) to[part] = std::uint8_t((from[part] * alpha + 127) / 255);
        }
    }
    _texture.Write(0, x, y, right - x, top - y, ready.data());
}

}  // namespace Engine
