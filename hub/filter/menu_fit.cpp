/*
 * Finds the largest picture scale that width, height and limits allow, then gives the sign the
 * height left over.
 */
#include "hub/filter/menu_fit.h"

#include <algorithm>
#include <cmath>

namespace Hub {

MenuFit MenuFit::For(Engine::Vec2 screen, const Content& content) {
    constexpr float lowestSign = 310, highestSign = 660, smallest = 0.75f, largest = 1.3f;
    const float rows = float(std::max(content.rows, 1)), columns = float(std::max(content.longestRow, 1));
    const float wide = (screen.x - content.margin.x - content.spacing * (columns - 1)) / (content.picture.x * columns);
    const float high = ((screen.y - lowestSign) / rows - content.margin.y) / content.picture.y;
    const bool scrolls = high < smallest;

    MenuFit fit;
    fit.pictures = std::min({wide, scrolls ? 1 : high, largest});
    const float row = content.picture.y * fit.pictures + content.margin.y;
    // Half a row at the lower edge tells that there is more below.
    const float seen = scrolls ? std::floor((screen.y - lowestSign) / row + 0.5f) - 0.5f : rows;
    // On a screen 1080 high with scrolling rows of 240, 770 / 240 is about 3.2, so 2.5 rows are
    // seen and the sign gets 1080 - 600 = 480.
    fit.sign = std::clamp(screen.y - seen * row, lowestSign, highestSign);
    return fit;
}

}  // namespace Hub
