/*
 * Draws from seeded generators to check the bounds of Range and that a seed repeats its numbers.
 */
#include "engine/math/random.h"

#include <gtest/gtest.h>

using Engine::Random;

TEST(Random, StaysInItsBoundsAndReachesThem) {
    Random random(7);
    bool low = false, high = false;
    for (int i = 0; i < 1000; ++i) {
        const int number = random.Range(-2, 3);
        ASSERT_GE(number, -2);
        ASSERT_LT(number, 3);
        low |= number == -2;
        // The upper bound is excluded, so 2 is the highest number of Range(-2, 3).
        high |= number == 2;
    }
    EXPECT_TRUE(low && high);
    // An empty range gives its lower bound.
    EXPECT_EQ(random.Range(5, 5), 5);
}

TEST(Random, RepeatsWithItsSeed) {
    Random a(42), b(42), c(43);
    const float first = a.Value();
    EXPECT_EQ(first, b.Value());
    EXPECT_NE(first, c.Value());
}
