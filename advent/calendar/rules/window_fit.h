#pragma once
#include <vector>

#include "engine/math/box.h"
#include "engine/math/vec.h"

namespace TC::World::Game::AdventCalendar {

// How a bauble hangs in its window. All places are seen from the hanger, where its string is tied: that is the middle
// of the opening's upper edge.
namespace AdventCalendarBaubleFit {

inline constexpr float HEIGHT_FILL = 0.75f, WIDTH_FILL = 0.8f;  // of the opening

struct Fit {
    float Scale = 1;
    float ItemY = 0;
    float StringLength = 0;
    bool operator==(const Fit&) const = default;
};

Fit For(Engine::Vec2 opening, const Engine::Box& bauble, float heightFill = HEIGHT_FILL, float widthFill = WIDTH_FILL);
Engine::Box DrawnRect(const Engine::Box& bauble, const Fit& fit);
constexpr Engine::Box OpeningRect(Engine::Vec2 opening) { return {{-opening.x / 2, -opening.y}, {opening.x / 2, 0}}; }

}  // namespace AdventCalendarBaubleFit

// A picture behind a window is always equally high, whatever its own size.
namespace AdventWindowPictureFit {

inline constexpr float AUTHORED_HEIGHT = 4.9f;

constexpr float ScaleFor(float drawnHeight) { return drawnHeight > 0 ? AUTHORED_HEIGHT / drawnHeight : 1; }
constexpr Engine::Vec3 PictureScale(Engine::Vec3 authored, float drawnHeight) {
    return {authored.x * ScaleFor(drawnHeight), authored.y * ScaleFor(drawnHeight), authored.z};
}
float DrawnHeight(const std::vector<Engine::Vec2>& vertices);

}  // namespace AdventWindowPictureFit
}  // namespace TC::World::Game::AdventCalendar
