#pragma once
#include <cmath>
#include <string>

#include "engine/draw/camera.h"
#include "engine/draw/drawable.h"
#include "engine/draw/painted.h"
#include "engine/draw/pixels.h"
#include "engine/draw/render_texture.h"
#include "engine/draw/renderer.h"
#include "tests/test_app.h"

namespace Engine {

// The names of what can be seen, from the lowest to the topmost: "Sky Hill Tree".
inline std::string NamesOfSeen() {
    std::string names;
    for (const Sight& sight : Renderer::Seen()) names += (names.empty() ? "" : " ") + sight.object->Name();
    return names;
}

// "#rrggbb" of a picture's pixel, counted from its lower left corner; an alpha of its own comes behind it.
inline std::string HexAt(const Pixels& pixels, int x, int y) {
    const std::uint8_t* at = pixels.At(x, y);
    char text[10];
    std::snprintf(text, sizeof text, at[3] < 255 ? "#%02x%02x%02x%02x" : "#%02x%02x%02x", at[0], at[1], at[2], at[3]);
    return text;
}

// What the screen shows at a point of the world.
inline std::string SeenAt(Vec2 world) {
    Renderer::Draw();
    const Vec2 screen = Camera::Main()->ToScreen(world), size = Renderer::Surface().Size();
    const Vec2 corner{std::floor(screen.x), std::floor(screen.y)}, end = corner + Vec2::One;
    Picture pixel;
    pixel.texture = Renderer::Surface().GetPicture().texture;
    pixel.size = Vec2::One;
    pixel.drawn = {{0, 0}, Vec2::One};
    pixel.uv = {{corner.x / size.x, corner.y / size.y}, {end.x / size.x, end.y / size.y}};
    return HexAt(Pixels::Of(pixel), 0, 0);
}

// A picture of one colour, as large as a unit of the world.
inline Pixels Square(Color color, int size = 100) {
    Pixels pixels(size, size);
    for (std::size_t i = 0; i < pixels.bytes.size(); i += 4) {
        pixels.bytes[i] = std::uint8_t(color.r * 255);
        pixels.bytes[i + 1] = std::uint8_t(color.g * 255);
        pixels.bytes[i + 2] = std::uint8_t(color.b * 255);
        pixels.bytes[i + 3] = std::uint8_t(color.a * 255);
    }
    return pixels;
}

}  // namespace Engine
