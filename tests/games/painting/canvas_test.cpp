/*
 * Tests painting on its lowest level: how a movement of the finger is filled with stamps, and what
 * a stamp leaves in the pixels of a canvas. Canvas and brush are tiny, 20 and 4 pixels wide, so
 * that the colour of single pixels can be compared.
 */
#include <gtest/gtest.h>

#include "games/painting/canvas/painting_blob.h"
#include "games/painting/canvas/painting_compute.h"
#include "tests/engine/draw/seen.h"

using namespace Engine;

namespace Painting {
namespace {

// Each line: how far the finger came in a frame, in steps of the brush, and where the stamps lie.
TEST(Stroke, LeavesNoGap) {
    const Spacing step = [](PaintingBlob) { return 0.125f; };
    // The end of the way is stamped even if it is less than a step off. Over 2.5 steps it comes
    // twice, after the stamps at 1 and 2. These fractions are exact in binary, so the blobs can be
    // compared for equality.
    const std::pair<float, std::vector<float>> cases[] = {
        {0, {0}},
        {0.5f, {0.5f}},
        {2.5f, {1, 2, 2.5f, 2.5f}},
    };
    for (const auto& [way, stamps] : cases) {
        std::vector<PaintingBlob> output, expected;
        GetInterpolatedBlobs({{{0.25f, 0.5f}}}, {{{0.25f + way * 0.125f, 0.5f}}}, step, output);
        for (const float at : stamps) expected.push_back({{0.25f + at * 0.125f, 0.5f}});
        EXPECT_EQ(output, expected) << way;
    }
    std::vector<PaintingBlob> first;
    GetInterpolatedBlobs({}, {{{0.5f, 0.5f}}, {{0.7f, 0.5f}}}, step, first);
    EXPECT_EQ(first.size(), 1u);
}

class Canvas : public testing::Test {
protected:
    // The lower left corner of the stamp counts in pixels.
    void Stamp(const BrushTip* brush, Vec2 corner, Color color = Color::White) {
        const Vec2 at = corner / 20;
        compute.ApplyPaintBuffer({{{at, at + Vec2::One * 0.2f}, color, 0, PaintingBlendModes::Additive, brush}});
    }
    std::string At(int x, int y) { return HexAt(compute.pixels(), x, y); }

    TestApp app;
    PaintingComputeFallback compute{20, 20};
    BrushTip brush{Square(Color::White, 4)};
};

TEST_F(Canvas, TakesPaintStepByStep) {
    Stamp(&brush, {8, 8});
    EXPECT_EQ(At(8, 8), "#41414141");
    Stamp(&brush, {8, 8});
    // A stamp takes the same share of what is still missing: 0x41 is 65 of 255, and the second
    // adds 48 of the remaining 190.
    EXPECT_EQ(At(11, 11), "#71717171");
    EXPECT_EQ(At(12, 11), "#00000000");
    compute.FillCanvas();
    Stamp(&brush, {8, 8}, Color::Black);
    EXPECT_EQ(At(8, 8), "#bdbdbd");
    EXPECT_EQ(HexAt(Pixels::Of(compute.canvasTexture()), 8, 8), "#bdbdbd") << "it can be seen";
}

TEST_F(Canvas, KeepsStampsWithinItsEdges) {
    // A stamp that hangs over is moved inside as a whole: from 19 it goes back to 16, and from -3
    // it lands at column 0 and row 1.
    Stamp(&brush, {-3, -3});
    EXPECT_EQ(At(0, 0), "#00000000") << "the lowest row stays as it is";
    EXPECT_EQ(At(0, 1), "#41414141");
    Stamp(&brush, {19, 19});
    EXPECT_EQ(At(16, 16), "#41414141");
    EXPECT_EQ(At(19, 19), "#41414141");
}

TEST_F(Canvas, RefusesBrushesThatDontFit) {
    app.ExpectError("[PaintingCompute]");
    const BrushTip large(Square(Color::White, 20));
    Stamp(&large, {0, 0});
    Stamp(nullptr, {0, 0});
    EXPECT_EQ(At(10, 10), "#00000000");
}

}  // namespace
}  // namespace Painting
