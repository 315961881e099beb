/*
 * Checks images by what reaches the screen: how fill, aspect and trimming choose the visible part
 * of a red square, and how tweens change an image, its rectangle and its group. The tests share
 * one scene, set fields on its bar, run a frame and compare the colors at eight places with a
 * short pattern of marks.
 */
#include "engine/ui/image.h"

#include "engine/tween/tween.h"
#include "engine/ui/canvas.h"
#include "tests/engine/draw/seen.h"
#include "tests/test_app.h"

using namespace Engine;

namespace {

// Which of the eight places around the middle of the screen are red, clockwise from the top right.
std::string RedParts() {
    // Each place lies well inside its own eighth of a turn, so no edge of a fill runs through it.
    // A fill around the middle adds one mark for each eighth: 0.75 gives six.
    std::string parts;
    for (const Vec2 place :
         {Vec2(1, 2), Vec2(2, 1), Vec2(2, -1), Vec2(1, -2), Vec2(-1, -2), Vec2(-2, -1), Vec2(-2, 1), Vec2(-1, 2)}) {
        parts += SeenAt(place) == "#ff0000" ? '#' : '.';
    }
    return parts;
}

const std::string_view scene = R"({ "children": { "Camera": { "Camera": {}, "position": [0, 0, -10] },
    "Canvas": { "Canvas": {}, "CanvasGroup": {}, "children": { "Bar": { "Rect": [600, 600], "Image": { "color": "#ff0000" } } } } } })";

}  // namespace

TEST(Image, IsSeenAsFarAsItIsFilled) {
    const struct {
        Image::From from;
        float fill;
        const char* parts;
    } cases[] = {
        {Image::From::Left, 1, "########"},        {Image::From::Left, 0, "........"},
        {Image::From::Left, 0.5f, "....####"},     {Image::From::Right, 0.75f, "#####..#"},
        {Image::From::Bottom, 0.5f, "..####.."},   {Image::From::Top, 0.25f, "#......#"},
        {Image::From::Around, 0.125f, "#......."}, {Image::From::Around, 0.5f, "####...."},
        {Image::From::Around, 0.75f, "######.."},
    };
    TestApp app(scene);
    Image& bar = app.Get<Image>("Canvas/Bar");
    for (const auto& [from, fill, parts] : cases) {
        bar.fillFrom = from;
        bar.fill = fill;
        app.Frame();
        EXPECT_EQ(RedParts(), parts) << EnumName(from) << " " << fill;
    }
}

TEST(Image, ShowsItsPictureAsLargeAsFits) {
    TestApp app(scene);
    Painted square(Square({1, 0, 0, 1}));
    Picture& wide = square.GetPicture();  // with as much empty room on its right
    wide.size.x *= 2;
    Image& image = app.Get<Image>("Canvas/Bar");
    image.picture = wide;
    const struct {
        bool keepsAspect, isTrimmed;
        const char* parts;
    } cases[] = {{false, false, "....####"}, {true, false, ".....##."}, {true, true, "########"}};
    // Stretched, the red half covers the left of the bar. With its aspect of 2 to 1 kept, the
    // picture is only 300 high, so the two places far above and below on the left fall outside.
    // Trimmed, the empty half no longer counts and the square fills the bar.
    for (const auto& [keepsAspect, isTrimmed, parts] : cases) {
        image.keepsAspect = keepsAspect;
        image.isTrimmed = isTrimmed;
        app.Frame();
        EXPECT_EQ(RedParts(), parts);
    }
}

TEST(Image, ChangesByTweens) {
    TestApp app(scene);
    Image& bar = app.Get<Image>("Canvas/Bar");
    Rect& rect = app.Get<Rect>("Canvas/Bar");
    CanvasGroup& group = app.Get<CanvasGroup>("Canvas");
    // Linear, so that half the time is half the way: the size goes from 600 x 600 to 200 x 400 and
    // is 400 x 500 in between.
    Tween::Fill(&bar, 0.5f, 1).Ease(Ease::Linear);
    Tween::Anchored(&rect, {100, 50}, 1).Ease(Ease::Linear);
    Tween::Size(&rect, {200, 400}, 1).Ease(Ease::Linear);
    Tween::Alpha(&group, 0, 1).Ease(Ease::Linear);
    app.Run(0.5f);
    EXPECT_NEAR(bar.fill, 0.75f, 0.001f);
    EXPECT_LT(Distance(rect.Anchored(), {50, 25}), 0.01f);
    EXPECT_LT(Distance(rect.Size(), {400, 500}), 0.01f);
    EXPECT_NEAR(group.alpha, 0.5f, 0.001f);
    app.Run(0.6f);
    EXPECT_EQ(SeenAt({1, 0}), "#000000");
}
