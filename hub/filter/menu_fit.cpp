#include "hub/filter/menu_fit.h"

#include <algorithm>

namespace Hub {

MenuFit MenuFit::For(Engine::Vec2 screen, const Content& content) {
    constexpr float lowestSign = 310, highestSign = 660, smallest = 0.75f, largest = 1.3f;
    const float rows = float(std::max(content.rows, 1)), columns = float(std::max(content.longestRow, 1));
    const float wide =
        (screen.x - content.margin.x - content.spacing * (columns - 1)) / (content.picture.x * columns);
    const float high = ((screen.y - lowestSign) / rows - content.margin.y) / content.picture.y;

    MenuFit fit;
    fit.pictures = std::min({wide, high < smallest ? 1 : high, largest});
    const float taken = rows * (content.picture.y * fit.pictures + content.margin.y);
    fit.sign = std::clamp(screen.y - taken, lowestSign, highestSign);
    return fit;
}

}  // namespace Hub
