/*
 * Blurs a white stripe and checks the numbers in one row of the result. A camera draws the stripe
 * into a sharp picture, Down halves it twice, and Up brings it back to half size, from where it is
 * mixed and copied. Row reads each stage back as opacities, so the stages can be compared column
 * by column.
 */
#include "engine/draw/blur.h"

#include <algorithm>
#include <numeric>

#include "engine/draw/camera.h"
#include "engine/draw/painted.h"
#include "engine/draw/render_texture.h"
#include "engine/draw/sprite.h"
#include "tests/test_app.h"

namespace Engine {
namespace {

// The opacity of the middle row of a picture that is a white stripe, eight pixels wide, after a blur.
std::vector<int> Row(RenderTexture& picture) {
    const Pixels pixels = Pixels::Of(picture.GetPicture());
    std::vector<int> row;
    for (int x = 0; x < pixels.width; ++x) row.push_back(pixels.At(x, pixels.height / 2)[3]);
    return row;
}

TEST(Blur, SpreadsEvenlyAndLosesNothing) {
    TestApp app(R"({ "children": { "Camera": { "Camera": { "size": 0.32, "background": "#00000000" } },
                                   "Stripe": { "Sprite": {} } } })");
    Pixels pixels(8, 64);
    std::ranges::fill(pixels.bytes, 255);
    Painted stripe(pixels);
    app.Get<Sprite>("Stripe").picture = stripe.GetPicture();
    RenderTexture sharp(64, 64), half(32, 32), quarter(16, 16), soft(32, 32), mixed(32, 32);
    app.Get<Camera>("Camera").DrawInto(sharp);
    const std::vector<int> before = Row(sharp);
    ASSERT_EQ(std::ranges::count(before, 255), 8);

    Blur::Down(sharp, half);
    Blur::Down(half, quarter);
    Blur::Up(quarter, soft);
    const std::vector<int> row = Row(soft);
    // Eight full columns are four at half size, so the sum must stay near 1020.
    EXPECT_NEAR(std::accumulate(row.begin(), row.end(), 0), 4 * 255, 12);
    // At half size the stripe fills columns 14 to 17. Its inside must have lost light, and column
    // 11, outside it, must have gained some.
    EXPECT_LT(row[15], 200);
    EXPECT_GT(row[11], 5);
    for (int x = 0; x < 16; ++x) {
        EXPECT_NEAR(row[x], row[31 - x], 1) << x;
        EXPECT_LE(row[x], row[x + 1] + 1) << x;
    }

    Blur::Mix(half, soft, 0.25f, mixed);
    // The amount is the share of the second picture: a quarter of soft and three quarters of half.
    EXPECT_NEAR(Row(mixed)[15], 0.75 * Row(half)[15] + 0.25 * row[15], 2);
    Blur::Copy(soft, mixed);
    EXPECT_EQ(Row(mixed), row);
}

}  // namespace
}  // namespace Engine
