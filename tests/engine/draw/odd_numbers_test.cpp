/*
 * Feeds zeros, negative, tiny, huge, infinite and undefined numbers into drawn things and lets a
 * frame and a touch follow each time. One scene holds sprites, a mask, text, a line, particles and
 * a scrolling list, so a frame passes through all of them with the same odd pair. Nothing is
 * compared: the test passes if each frame comes to its end without a crash or an endless loop.
 */
#include <limits>

#include "engine/draw/line_strip.h"
#include "engine/draw/particles.h"
#include "engine/draw/sprite.h"
#include "engine/draw/text/text.h"
#include "engine/ui/image.h"
#include "engine/ui/scroll_view.h"
#include "tests/engine/draw/seen.h"

namespace Engine {
namespace {

// A division by zero somewhere in the app may spoil a picture, but the next frame comes all the same.
TEST(OddNumbers, KeepNoFrameFromItsEnd) {
    TestApp app(R"({ "children": { "Camera": { "Camera": {} },
        "Tiles": { "Sprite": { "picture": "sparkle/star", "mode": "Tiled" } },
        "Mask": { "Mask": {}, "Sprite": "sparkle/star", "children": { "Below": { "Sprite": "sparkle/star" } } },
        "Text": { "Text": { "text": "ab c", "area": [100, 50] } },
        "Line": { "LineStrip": { "points": [[0, 0], [1, 1], [0, 2]] } },
        "Fx": { "Particles": { "rate": 50, "sizesOfLife": [0, 1] } },
        "Canvas": { "Canvas": {}, "children": { "List": { "Rect": [100, 100], "ScrollView": { "content": "Items" },
            "children": { "Items": { "Rect": [10, 10], "Image": "sparkle/star" } } } } } } })");
    constexpr float Infinite = std::numeric_limits<float>::infinity(), None = std::numeric_limits<float>::quiet_NaN();
    const float odd[] = {0, -1, 1e-30f, 1e30f, Infinite, None};
    for (const float a : odd) {
        // Six numbers give 36 ordered pairs, so an upper limit also comes out below its lower one.
        for (const float b : odd) {
            app.Get<Sprite>("Tiles").size = {a, b};
            app["Mask"].SetLocalScale({a, b, 1});
            Text& text = app.Get<Text>("Text");
            text.size = a, text.smallest = b;
            LineStrip& line = app.Get<LineStrip>("Line");
            // Only the middle point is spoilt, so both parts of the line run between a sound end
            // and an odd one.
            line.points[1] = {a, b}, line.width = b;
            Particles& fx = app.Get<Particles>("Fx");
            fx.life = fx.size = {a, b};
            Image& items = app.Get<Image>("Canvas/List/Items");
            items.fill = a, items.Get<Rect>()->SetSize({a, b});
            app.Get<ScrollView>("Canvas/List").SetVerticalPosition(b);
            app.Frame();
            // The middle of the screen is touched as well, since finding what lies there uses the
            // same spoilt sizes and scales.
            app.Press({640, 360});
            app.Release();
        }
    }
}

}  // namespace
}  // namespace Engine
