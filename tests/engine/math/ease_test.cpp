/*
 * Samples the easing curves in two ways: a sweep over the enum's numbers checks their ends and
 * looks for jumps, and a table pins single values to tell one curve from another.
 */
#include "engine/math/ease.h"

#include <gtest/gtest.h>

#include <cmath>

using namespace Engine;

TEST(Ease, EveryCurveRunsSmoothlyFromExactlyZeroToExactlyOne) {
    for (int number = -1; number <= int(Ease::InOutBounce); ++number) {
        SCOPED_TRACE(number);
        const auto ease = Ease(number);
        EXPECT_EQ(Eased(ease, 0), 0);
        EXPECT_EQ(Eased(ease, 1), 1);
        EXPECT_EQ(Eased(ease, -0.5f), 0);
        EXPECT_EQ(Eased(ease, 1.5f), 1);
        for (float i = 0; i < 1000; ++i) {
            // The limit is tight for circular curves: the first step of OutCirc is sqrt(1 -
            // 0.999²), about 0.045.
            ASSERT_LT(std::abs(Eased(ease, (i + 1) / 1000) - Eased(ease, i / 1000)), 0.05f) << "after " << i;
        }
    }
}

TEST(Ease, KnowsTheStandardFamilies) {
    // Default, Custom and an unknown number all give 1 - (1 - 0.5)² = 0.75, the curve of a
    // quadratic ease-out.
    const struct {
        Ease ease;
        float t, eased;
    } cases[] = {
        {Ease::Default, 0.5f, 0.75f},
        {Ease::Custom, 0.5f, 0.75f},
        {Ease(99), 0.5f, 0.75f},
        {Ease::Linear, 0.3f, 0.3f},
        {Ease::InSine, 0.5f, 0.292893f},
        {Ease::OutSine, 0.5f, 0.707107f},
        {Ease::InOutSine, 0.25f, 0.146447f},
        {Ease::InQuad, 0.5f, 0.25f},
        {Ease::InOutQuad, 0.25f, 0.125f},
        {Ease::InCubic, 0.5f, 0.125f},
        {Ease::OutQuart, 0.5f, 0.9375f},
        {Ease::InOutQuint, 0.75f, 0.984375f},
        {Ease::InExpo, 0.5f, 0.03125f},
        {Ease::OutCirc, 0.5f, 0.866025f},
        {Ease::InBack, 0.5f, -0.087698f},
        {Ease::OutBack, 0.5f, 1.087698f},
        {Ease::InOutBack, 0.25f, -0.099682f},
        {Ease::OutElastic, 0.5f, 1.015625f},
        {Ease::InOutElastic, 0.25f, 0.011969f},
        {Ease::OutBounce, 0.5f, 0.765625f},
        {Ease::InBounce, 0.9f, 0.924375f},
    };
    for (const auto& c : cases) EXPECT_NEAR(Eased(c.ease, c.t), c.eased, 1e-5f) << int(c.ease);

    // The third argument sets the overshoot s in t²((s + 1)t - s): for 10 this is 0.25 * (5.5 -
    // 10) = -1.125, and for 0 the curve is plain t³.
    EXPECT_NEAR(Eased(Ease::InBack, 0.5f, 10), -1.125f, 1e-5f);
    EXPECT_NEAR(Eased(Ease::InBack, 0.5f, 0), 0.125f, 1e-5f);
}
