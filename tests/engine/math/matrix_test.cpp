/*
 * Pins down the conventions of Matrix by moving known points: the order of scaling and turning,
 * the directions of the angles, and the depth range of the projections. Other tests take matrices
 * apart, invert them and bound boxes with them, mostly by going there and back within a tolerance.
 * Rounding of halves is checked at the end.
 */
#include "engine/math/matrix.h"

#include <gtest/gtest.h>

#include "engine/math/round.h"

using namespace Engine;

namespace {

void ExpectNear(Vec3 a, Vec3 b, float tolerance = 1e-4f) {
    EXPECT_LE(Distance(a, b), tolerance) << a.x << ' ' << a.y << ' ' << a.z << " is not " << b.x << ' ' << b.y << ' '
                                         << b.z;
}

void ExpectNear(const Matrix& a, const Matrix& b, float tolerance = 1e-4f) {
    for (int i = 0; i < 16; ++i) EXPECT_NEAR(a.m[i], b.m[i], tolerance) << "at " << i;
}

}  // namespace

TEST(Matrix, ScalesThenTurnsThenMoves) {
    // (1, 0, 0) is scaled to (2, 0, 0), turned to (0, 2, 0) and moved to (10, 2, 0). A direction
    // skips the last step.
    ExpectNear(Matrix::Placed({10, 0, 0}, {0, 0, 90}, {2, 1, 1}).Point({1, 0, 0}), {10, 2, 0});
    ExpectNear(Matrix::Placed({10, 0, 0}, {0, 0, 90}, {2, 1, 1}).Direction({1, 0, 0}), {0, 2, 0});
    ExpectNear(Matrix::Placed({}, {90, 0, 0}, Vec3::One).Point({0, 1, 0}), {0, 0, 1});
    ExpectNear(Matrix::Placed({}, {0, 90, 0}, Vec3::One).Point({0, 0, 1}), {1, 0, 0});
    // Turning about y first would end at (0, 0, -1) instead.
    ExpectNear(Matrix::Placed({}, {0, 90, 90}, Vec3::One).Point({1, 0, 0}), {0, 1, 0});  // about z first
}

TEST(Matrix, TellsTheAnglesAndTheScaleItWasMadeOf) {
    // These must come back exactly as given, including a mirrored x and axes scaled to 0, where
    // the angle has to come from the axes that are left.
    const struct {
        Vec3 angles, scale;
    } cases[] = {
        {{0, 0, 0}, {1, 1, 1}},     {{0, 0, 30}, {2, 0.5f, 1}}, {{0, 0, -135}, {-1, 1, 1}}, {{0, 0, 90}, {-3, 2, 0}},
        {{0, 0, 45}, {0, 1, 1}},    {{0, 0, 45}, {1, 0, 1}},    {{0, 0, 0}, {0, 0, 0}},     {{20, -70, 110}, {1, 2, 3}},
        {{20, 170, 5}, {-1, 2, 3}}, {{0, 180, 0}, {1, 1, 1}},
    };
    for (const auto& c : cases) {
        const Matrix placed = Matrix::Placed({1, 2, 3}, c.angles, c.scale);
        ExpectNear(placed.Scale(), c.scale);
        ExpectNear(placed.Angles(), c.angles, 1e-3f);
    }
    // Where several angles make the same matrix, the ones it tells make it again.
    for (const Matrix& m : {Matrix::Placed({}, {90, 30, 20}, Vec3::One), Matrix::Placed({}, {0, 0, 20}, {1, -1, 1})}) {
        // A mirrored y turned by 20 degrees is the same matrix as a mirrored x turned by -160, so
        // only the rebuilt matrix can be compared.
        ExpectNear(Matrix::Placed(m.Position(), m.Angles(), m.Scale()), m);
    }
}

TEST(Matrix, BoundsWhatItMoves) {
    const Box box{{-1, 0}, {3, 2}};
    // The negative scale swaps the sides: x = -1 lands on 12 and x = 3 on 4, yet min must stay
    // below max.
    EXPECT_EQ(Matrix::Placed({10, 20, 0}, {}, {-2, 1, 1}).Bounds(box), (Box{{4, 20}, {12, 22}}));
    const Matrix turned = Matrix::Placed({10, 20, 5}, {0, 0, 30}, {2, 3, 1});
    Box around;
    for (const Vec2 corner : box.Corners()) around = around.Grown(Vec2(turned.Point(corner)));
    ExpectNear(turned.Bounds(box).min, around.min);
    ExpectNear(turned.Bounds(box).max, around.max);
    EXPECT_TRUE(turned.Bounds({}).IsEmpty());
}

TEST(Matrix, HasAnInverse) {
    const Matrix slanted =
        Matrix::Placed({1, 2, 3}, {0, 0, 30}, {4, 0.5f, 1}) * Matrix::Placed({-50, 20, 7}, {10, 20, 30}, {-0.1f, 3, 1});
    // A perspective matrix needs a full 4x4 inverse, and Point has to divide by w for the way back
    // to work.
    const Matrix seen = Matrix::Perspective(60, 1.6f, 0.3f, 100) * Matrix::Placed({3, 4, 10}, {5, 6, 7}, Vec3::One);
    for (const Matrix& m : {slanted, seen}) {
        ExpectNear(m * m.Inverse(), Matrix(), 1e-3f);
        ExpectNear(m.Inverse().Point(m.Point({1, 2, 3})), {1, 2, 3}, 1e-3f);
    }
    EXPECT_EQ(Matrix::Placed({8, 4, 0}, {}, {2, 4, 1}).Inverse(), Matrix::Placed({-4, -1, 0}, {}, {0.5f, 0.25f, 1}));
    // A scale of 0 can't be undone; the point is expected at zero rather than at infinity or NaN.
    EXPECT_EQ(Matrix::Placed({8, 4, 0}, {0, 0, 30}, {0, 1, 1}).Inverse().Point({5, 5, 5}), Vec3::Zero);
}

TEST(Matrix, ShowsWhatLiesAheadOfTheCamera) {
    ExpectNear(Matrix::Orthographic(8, 5, 1, 11).Point({8, -5, 1}), {1, -1, -1});
    ExpectNear(Matrix::Orthographic(8, 5, 1, 11).Point({0, 0, 11}), {0, 0, 1});
    // At distance 5 a view of 90 degrees reaches 5 up and, at aspect 2, 10 sideways. The depth is
    // 1.2 - 2.2 / 5 = 0.76, between -1 at the near plane and 1 at the far one.
    ExpectNear(Matrix::Perspective(90, 2, 1, 11).Point({10, 5, 5}), {1, 1, 0.76f});
    ExpectNear(Matrix::Perspective(90, 2, 1, 11).Point({0, 0, 1}), {0, 0, -1});
}

TEST(Round, HalvesGoToTheEvenNumber) {
    for (const auto& [value, rounded] : {std::pair(0.5, 0.), {1.5, 2.}, {2.5, 2.}, {-2.5, -2.}, {2.51, 3.}}) {
        EXPECT_EQ(RoundHalfEven(value), rounded) << value;
    }
}
