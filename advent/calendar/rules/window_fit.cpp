/*
 * Scales a bauble to fit its opening, hangs its middle in the opening's middle and measures the
 * string left above it; also measures how high a picture's vertices reach.
 */
#include "advent/calendar/rules/window_fit.h"

#include <algorithm>

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

AdventCalendarBaubleFit::Fit AdventCalendarBaubleFit::For(Vec2 opening, const Box& bauble, float heightFill,
                                                          float widthFill) {
    const Vec2 size = bauble.Size();
    const float centre = bauble.Center().y;
    // Nothing to divide by: the bauble keeps its size and gets no string.
    if (size.x <= 0 || size.y <= 0 || opening.x <= 0 || opening.y <= 0) {
        return {1, -std::max(opening.y, 0.f) / 2 - centre, 0};
    }
    // The tighter side wins: a 2 x 2 bauble in a 4 x 4 opening gets min(1.5, 1.6) = 1.5. If
    // centred on its origin, its top is then at -0.5 and the string 0.5 long.
    const float scale = std::min(std::clamp(heightFill, 0.f, 1.f) * opening.y / size.y,
                                 std::clamp(widthFill, 0.f, 1.f) * opening.x / size.x);
    const float y = -opening.y / 2 - centre * scale;
    return {scale, y, std::max(-(y + bauble.max.y * scale), 0.f)};
}

Box AdventCalendarBaubleFit::DrawnRect(const Box& bauble, const Fit& fit) {
    const Vec2 at{0, fit.ItemY};
    return {at + bauble.min * fit.Scale, at + bauble.max * fit.Scale};
}

float AdventWindowPictureFit::DrawnHeight(const std::vector<Vec2>& vertices) {
    if (vertices.empty()) return 0;
    const auto [lowest, highest] = std::ranges::minmax_element(vertices, {}, &Vec2::y);
    return highest->y - lowest->y;
}

}  // namespace TC::World::Game::AdventCalendar
