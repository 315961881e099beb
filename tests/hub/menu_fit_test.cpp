/*
 * Fits menus of pictures to several screens. A short menu has to be seen whole; a long one has to
 * be cut through the middle of a row, so that a child notices there is more.
 */
#include "hub/filter/menu_fit.h"

#include <gtest/gtest.h>

#include <cmath>

namespace Hub {

TEST(MenuFit, ShowsEverythingAtOnceOrThatThereIsMore) {
    struct Case {
        const char* what;
        Engine::Vec2 screen;
        int rows, longestRow;
        bool fits;
    };
    for (const auto& [what, screen, rows, longestRow, fits] : {
             Case{"films on a wide screen", {1920, 1080}, 2, 3, true},
             Case{"films on a tablet", {1920, 1440}, 2, 3, true},
             Case{"films on a phone", {2520, 1080}, 2, 3, true},
             Case{"games on a wide screen", {1920, 1080}, 5, 4, false},
             Case{"games on a tablet", {1920, 1440}, 5, 4, false},
         }) {
        SCOPED_TRACE(what);
        const MenuFit::Content content{
            .rows = rows, .longestRow = longestRow, .picture = {476, 330}, .margin = {112, 102}, .spacing = 40};
        const MenuFit fit = MenuFit::For(screen, content);
        const float columns = float(longestRow), row = 330 * fit.pictures + 102;
        EXPECT_GE(fit.pictures, 0.75f);
        // The width is made of pictures, gaps and margin. Four pictures at full size need 1904 +
        // 120 + 112 = 2136, too much for 1920, so they shrink to about 0.88, still above the limit
        // of 0.75.
        EXPECT_LE(476 * fit.pictures * columns + 40 * (columns - 1) + 112, screen.x + 1);

        const float seen = (screen.y - fit.sign) / row;
        if (fits) EXPECT_GE(seen, float(rows) - 0.01f);
        else EXPECT_NEAR(seen - std::floor(seen), 0.5f, 0.01f) << "half a row at the edge leads on";
    }
}

}  // namespace Hub
