/*
 * Draws line strips and looks at colours at chosen places on and beside them. The first test
 * covers blending, corners and lines of one place or none; the second lets a trembling line grow
 * point by point and looks after each frame.
 */
#include "engine/draw/line_strip.h"
#include "engine/math/random.h"
#include "tests/engine/draw/seen.h"

namespace Engine {
namespace {

TEST(LineStrip, RunsFromColorToColor) {
    TestApp app(R"({ "children": { "Camera": { "Camera": { "background": "#ffffff" } }, "Line": { "LineStrip": {
        "points": [[-2, 0], [0, 0], [0, 2]], "width": 0.4, "startColor": "#ff000080", "endColor": "#0000ff80" } } } })");
    LineStrip& line = app.Get<LineStrip>("Line");
    // Red at 0x80, about half, over white leaves 7f in green and blue.
    EXPECT_EQ(SeenAt({-2, 0}), "#ff7f7f");
    EXPECT_EQ(SeenAt({0, 2}), "#7f7fff");
    EXPECT_EQ(SeenAt({0, 0}), SeenAt({0.05f, -0.05f}));  // its parts don't cover each other
    // This place is 0.25 from the corner point, outside the half width of 0.2, but a square corner
    // would cover it.
    EXPECT_EQ(SeenAt({0.18f, -0.18f}), "#ffffff");       // a round corner

    // Two equal points have no direction between them and must still give a round dot.
    line.points = {{1, 1}, {1, 1}};
    line.startColor = line.endColor = Color::Black;
    app.Frame();
    EXPECT_EQ(SeenAt({1.1f, 1.1f}), "#000000");  // a dot
    EXPECT_EQ(SeenAt({-2, 0}), "#ffffff");
    line.points.clear();
    app.Frame();
    EXPECT_EQ(SeenAt({1, 1}), "#ffffff");
}

// As a finger draws that trembles and turns back: nothing may stick out of the line.
TEST(LineStrip, StaysWholeInSharpBends) {
    TestApp app(R"({ "children": { "Camera": { "Camera": { "background": "#ffffff" } }, "Line": { "LineStrip": {
        "width": 1, "startColor": "#000000", "endColor": "#000000" } } } })");
    LineStrip& line = app.Get<LineStrip>("Line");
    Random chance(3);
    for (int i = 0; i <= 200; ++i) {
        // The line runs from 0 to 3 in steps of 0.03 and back over itself. The trembling is larger
        // than a step, which makes the bends sharp.
        const float x = float(i < 100 ? i : 200 - i) * 0.03f;
        line.points.push_back({x, chance.Range(-0.04f, 0.04f)});
        app.Frame();
        for (float at = -0.4f; at < 3.5f; at += 0.2f) {
            // Half the width and the trembling reach 0.54 at most, so 0.7 must stay white.
            for (const float side : {-0.7f, 0.7f}) ASSERT_EQ(SeenAt({at, side}), "#ffffff") << i << " points";
        }
        EXPECT_EQ(SeenAt(line.points.back()), "#000000") << i;
    }
}

}  // namespace
}  // namespace Engine
