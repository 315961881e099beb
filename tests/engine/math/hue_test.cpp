/*
 * Compares colors made from hue, saturation and value with known ones. Hue is a fraction of a full
 * turn, so 1 is red again and -1/3 is the blue of 2/3. At saturation 0 the hue no longer matters.
 */
#include "engine/math/hue.h"

#include <gtest/gtest.h>

using namespace Engine;

TEST(Color, GoesAroundTheCircleOfHues) {
    const struct {
        float hue, saturation, value;
        Color color;
    } cases[] = {
        {0, 1, 1, {1, 0, 0}},    {1 / 6.f, 1, 1, {1, 1, 0}},       {1 / 3.f, 1, 1, {0, 1, 0}},
        {0.5f, 1, 1, {0, 1, 1}}, {2 / 3.f, 1, 0.5f, {0, 0, 0.5f}}, {5 / 6.f, 0.5f, 1, {1, 0.5f, 1}},
        {1, 1, 1, {1, 0, 0}},    {-1 / 3.f, 1, 1, {0, 0, 1}},      {0.4f, 0, 0.3f, {0.3f, 0.3f, 0.3f}},
    };
    for (const auto& [hue, saturation, value, color] : cases) {
        const Color made = ColorOfHue(hue, saturation, value);
        EXPECT_NEAR(made.r, color.r, 1e-5) << hue;
        EXPECT_NEAR(made.g, color.g, 1e-5) << hue;
        EXPECT_NEAR(made.b, color.b, 1e-5) << hue;
    }
}
