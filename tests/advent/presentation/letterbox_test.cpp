/*
 * Tests the frame around the block of a room, made either of bricks or of a blurred picture of the
 * house. The first tests feed numbers to the rules for its pieces, shadow, style, capture size and
 * blur. The last two draw a red house with a green patch and read single pixels back. There the
 * blur is driven by hand: it is shown, armed, ticked with a time and a frame until it has
 * captured, told of dropped things, and faded, after which it holds no textures.
 */
#include <cmath>
#include <numeric>

#include "advent/presentation/frame/house_region.h"
#include "advent/presentation/letterbox/letterbox_blur.h"
#include "advent/presentation/letterbox/letterbox_shadow.h"
#include "advent/presentation/letterbox/region_letterbox.h"
#include "engine/draw/camera.h"
#include "engine/draw/pixels.h"
#include "engine/draw/render_texture.h"
#include "engine/draw/renderer.h"
#include "tests/test_app.h"

namespace TC::World::Game::AdventCalendar {
namespace {

using namespace Engine;
namespace Plan = AdventLetterboxBlurPlan;
using enum AdventLetterboxSide;

void ExpectBox(const Box& box, const Box& expected) {
    EXPECT_LT(Distance(box.min, expected.min) + Distance(box.max, expected.max), 0.001f)
        << box.min.x << " " << box.min.y << " to " << box.max.x << " " << box.max.y;
}

constexpr Box block = Box::Around({0, 0}, {12.8f, 9.6f});

TEST(LetterboxFit, LeavesTheBlockOpenOnEveryScreen) {
    using namespace AdventLetterboxFit;
    // The sides reach up to 5.76, past the lower edge of the top piece at 4.8, so the pieces
    // overlap at the corners and leave no gap.
    ExpectBox(Piece(block, Top), {{-12.16f, 4.8f}, {12.16f, 7.2f}});
    ExpectBox(Piece(block, Bottom), {{-12.16f, -7.2f}, {12.16f, -4.8f}});
    ExpectBox(Piece(block, Left), {{-12.16f, -5.76f}, {-6.4f, 5.76f}});
    ExpectBox(Piece(block, Right), {{6.4f, -5.76f}, {12.16f, 5.76f}});
    ExpectBox(Opening({Piece(block, Top), Piece(block, Bottom), Piece(block, Left), Piece(block, Right)}), block);
    EXPECT_TRUE(IsAtFit(block, {})) << "never fitted";
    EXPECT_FALSE(IsAtFit(block, Box::Around({0.002f, 0}, block.Size())));
    EXPECT_EQ(FadeAlpha(0.25f, 0.5f), 0.5f);
    EXPECT_EQ(FadeAlpha(0.25f, 0), 0);
}

TEST(LetterboxFit, LetsItsShadowFallAllAround) {
    using namespace AdventLetterboxFit;
    // 9.6 * 0.06 = 0.576; a larger share ends at 4.8, half the height of the block.
    EXPECT_FLOAT_EQ(ShadowWidth(9.6f, 0.06f, block), 0.576f);
    EXPECT_FLOAT_EQ(ShadowWidth(9.6f, 2, block), 4.8f);
    EXPECT_TRUE(ShadowPieces(block, 0).empty());

    // Turned to its place, each picture shows what the rule says of each point.
    for (const auto& [part, rect, turn] : ShadowPieces(block, 0.6f)) {
        // This is the size before the turn, so at a quarter turn the sides are swapped: a place of
        // 3 by 1 at 270 degrees needs a picture of 1 by 3.
        const Vec2 size = ShadowScale(rect, turn);
        const Matrix place = Matrix::Placed(rect.Center(), {0, 0, turn}, {size.x, size.y, 1});
        for (const Vec2 uv : {Vec2(0.1f, 0.2f), Vec2(0.5f, 0.9f), Vec2(0.8f, 0.4f)}) {
            // A straight part fades in one direction only, a corner in both.
            const float alpha = IsCorner(part) ? CornerAlpha(uv.x, uv.y) : ShadowFalloff(uv.x);
            // uv runs from 0 to 1, while the placed square has its centre at 0, hence the half
            // taken off.
            const Vec2 point(place.Point(uv - Vec2(0.5f, 0.5f)));
            EXPECT_NEAR(ShadowAlphaAt(point, block, 0.6f), alpha, 0.001f) << EnumName(part);
        }
    }
    EXPECT_EQ(ShadowScale({{0, 0}, {3, 1}}, 270), Vec2(1, 3));
    EXPECT_EQ(ShadowScale({{0, 0}, {3, 1}}, 89), Vec2(3, 1));
}

TEST(BlurPlan, ChoosesTheFrameOfADay) {
    using Style = AdventLetterboxStyle;
    using Choice = AdventLetterboxStyleOverride;
    struct Case {
        Choice choice;
        int day;
        bool hasBricks, hasBlurred;
        Style expected;
    };
    // A choice gives way when its own picture is missing, and with neither picture it is bricks.
    // When the days alternate, day 3 is blurred and day 4 has bricks.
    for (const auto& [choice, day, hasBricks, hasBlurred, expected] :
         {Case{Choice::UseShared, 3, true, true, Style::Blurred},
          {Choice::UseShared, 3, true, false, Style::Bricks},
          {Choice::Bricks, 3, true, true, Style::Bricks},
          {Choice::Bricks, 3, false, true, Style::Blurred},
          {Choice::AlternateDays, 3, true, true, Style::Blurred},
          {Choice::AlternateDays, 4, true, true, Style::Bricks},
          {Choice::AlternateDays, 4, false, false, Style::Bricks}}) {
        EXPECT_EQ(Plan::ResolveStyle(choice, Style::Blurred, day, hasBricks, hasBlurred), expected) << day;
    }
    // One above the highest order, 120 + 1; where there are no orders it is 91.
    EXPECT_EQ(Plan::ActivityAboveOrder({}), 91);
    EXPECT_EQ(Plan::ActivityAboveOrder(std::array{90, 120}), 121);
}

TEST(BlurPlan, CapturesNoMoreThanItNeeds) {
    // Without a screen height 1080 is taken, and 200 / 3 = 67 is lifted to 96.
    EXPECT_EQ(Plan::TexelsPerBlockHeight(0, 0.5f), 540);
    EXPECT_EQ(Plan::TexelsPerBlockHeight(200, 1 / 3.f), 96);
    EXPECT_EQ(Plan::TexelsPerBlockHeight(1081, 0.5f), 540) << "halves go to the even number";
    using enum AdventLetterboxBlurQuality;
    using Plan::Texels;
    for (const auto& [quality, size] :
         {std::pair{Low, Texels{915, 540}}, {Medium, Texels{1372, 810}}, {High, Texels{2048, 1210}}}) {
        EXPECT_EQ(Plan::Estimate(quality, 0.3f, 9.6f, 1080).Size, size);
    }
    EXPECT_EQ(Plan::CaptureSize({{0, 0}, {0, 5}}, 9.6f, 540).x, 16);
    // The size overflows what a float can hold and falls back to the smallest, 16 by 16.
    EXPECT_EQ(Plan::CaptureSize({{0, 0}, {1e38f, 1e38f}}, 1e-9f, 540), (Texels{16, 16}));
    EXPECT_EQ(Plan::KawaseSizes({1000, 600}, 3), (std::vector<Texels>{{500, 300}, {250, 150}, {125, 75}}));
    EXPECT_EQ(Plan::MaxKeptBytes(Medium), 10485760);
    // What has order 89 is left out of the picture, what has 88 stays in it.
    EXPECT_TRUE(Plan::HiddenForCapture(true, 0, 89, false));
    EXPECT_FALSE(Plan::HiddenForCapture(true, 0, 88, false));
    EXPECT_FALSE(Plan::TouchesPieces({{0, 0}, {1, 1}}, std::array{Box{{1, 0}, {2, 1}}})) << "they share an edge";
}

TEST(BlurPlan, BlursAsFarAsItWasAsked) {
    for (const float strength : {0.05f, 0.3f, 0.5f, 0.72f, 0.9f, 1.f}) {
        const float part = Plan::RadiusOfBlockHeight(strength);
        EXPECT_NEAR(Plan::StrengthForRadiusOfBlockHeight(part), strength, 0.001f);
    }
    EXPECT_EQ(Plan::RadiusOfBlockHeight(NAN), 0);
    // 0.88 and 0.89 are the two sides of a border: the first needs no crossfade, the second takes
    // 2 passes. The radius must not jump there.
    for (const float radius : {0.4f, 0.88f, 0.89f, 5.f, 20.f, 52.1f, 70.f, 92.f}) {
        EXPECT_NEAR(Plan::RenderedRadiusTexels(Plan::Steps(radius)), radius, 0.01f);
    }
    EXPECT_FALSE(Plan::Steps(0.88f).Crossfades());
    EXPECT_EQ(Plan::Steps(0.89f).Passes, 2);
    EXPECT_EQ(Plan::Steps(500).Spread, 2);
    EXPECT_EQ(AdventLetterboxBlurSettings().Readouts()[2].second, "1-2 (0% of the 2-pass chain)");
}

TEST(BlurPlan, WaitsForTheRightMoment) {
    EXPECT_FALSE(Plan::ShouldCapture(true, 1, 0, true, false, true)) << "never under a finger";
    EXPECT_TRUE(Plan::ShouldCapture(false, 1, 9, false, false, true));
    EXPECT_FALSE(Plan::ShouldCapture(true, 1, 1.1, false, false, false));
    EXPECT_FALSE(Plan::MayCaptureForReveal(5, 5, 3));
    EXPECT_TRUE(Plan::MayCaptureForReveal(6, 5, 3));
    EXPECT_FALSE(Plan::HoldsReveal(true, false, 0, -1));
}

// A red house around a block, and something green that lies above it.
class LetterboxApp : public TestApp {
public:
    // The green patch covers x from -8.5 to -7.5, where the left piece of the frame will be. The
    // second region lies at 40, out of view.
    LetterboxApp()
        : TestApp(R"({ "children": {
        "Camera": { "position": [0, 0, -10], "Camera": { "size": 4.8, "background": "#ff0000" } },
        "Green": { "position": [-8, 0], "Sprite": { "picture": "advent/frame/bricks", "mode": "Tiled", "size": [1, 1], "color": "#00ff00", "order": 1 } },
        "Region": { "template": "advent/region", "children": { "Wall": { "active": false } } }, "Other": { "template": "advent/region", "position": [40, 0] }
        } })",
                  "content") {}

    AdventHouseRegion& Region(const char* name = "Region") { return Get<AdventHouseRegion>(name); }
    void ShowFrames(AdventLetterboxStyle style) {
        const std::array<Ref<AdventHouseRegion>, 2> regions{Region(), Region("Other")};
        AdventLetterboxBlur::ShowFrames(regions, &Region(), [style](const auto&) { return style; }, &shadow);
    }
    // Draws anew and reads the pixel back, so the point has to lie in the view of the camera.
    Color At(Vec2 world) {
        Renderer::Draw();
        const Vec2 pixel = Get<Camera>("Camera").ToScreen(world);
        const Pixels pixels = Pixels::Of(Renderer::Surface().GetPicture());
        const auto* found = pixels.At(int(pixel.x), int(pixel.y));
        return {found[0] / 255.f, found[1] / 255.f, found[2] / 255.f};
    }

    AdventLetterboxShadowSettings shadow;
    // Declared before the blur, which takes its address while it is built, so the settings exist
    // first and are destroyed last.
    AdventLetterboxBlurSettings settings;
    AdventLetterboxBlur blur{&settings, &Get<Camera>("Camera"), (*this)["Region"], nullptr};
};

TEST(RegionLetterbox, FadesAwayAndComesBackWhole) {
    LetterboxApp app;
    AdventRegionLetterbox& bricks = *app.Region().Letterbox();
    app.ShowFrames(AdventLetterboxStyle::Bricks);
    ExpectBox(bricks.WorldRects()[std::size_t(Left)], AdventLetterboxFit::Piece(block, Left));
    EXPECT_TRUE(bricks.IsShown());
    EXPECT_FALSE(app.Region().LetterboxBlurred()->IsShown());
    EXPECT_FALSE(app.Region("Other").Letterbox()->IsShown());
    EXPECT_EQ(app["Region/Letterbox/Shadow"].Children().size(), 8u);
    app.Frame();
    // The first point is 0.05 below the top piece, within its shadow, the second well away from
    // it. Red is compared because the background is red.
    EXPECT_LT(app.At({0, 4.75f}).r, app.At({0, 3}).r - 0.2f) << "the shadow of the wall";

    const Sprite& piece = *bricks.Pieces()[0];
    bricks.FadeOut(0.5f);
    app.Run(0.25f);
    EXPECT_NEAR(piece.color.a, 0.5f, 0.05f);
    app.Run(0.3f);
    EXPECT_FALSE(bricks.IsShown());
    // The colour is whole again once the frame is hidden, so that it comes back at full strength
    // the next time.
    EXPECT_EQ(piece.color.a, 1);
    EXPECT_FALSE(bricks.FadeOut(0.5f).IsAlive());
    app.ShowFrames(AdventLetterboxStyle::Bricks);
    // Still eight, four edges and four corners: showing the frame again must not add a second
    // shadow.
    EXPECT_EQ(app["Region/Letterbox/Shadow"].Children().size(), 8u);

    bricks.Pieces()[0]->Object().SetLocalPosition({0, 1});
    // With false, the moved piece is reported in the second list; with true, all four are in the
    // first.
    EXPECT_EQ(bricks.Fit(block, false).second, std::vector{Top}) << "moved by hand";
    EXPECT_EQ(bricks.Fit(block, true).first.size(), 4u);
}

TEST(LetterboxBlur, ShowsTheHouseOnceItIsReady) {
    LetterboxApp app;
    app.ShowFrames(AdventLetterboxStyle::Blurred);
    AdventLetterboxBlur& blur = app.blur;
    blur.Show(app.Region(), false, 0);
    blur.Tick(0, false, false, 1);
    EXPECT_FALSE(blur.IsRevealReady());
    blur.Arm(5);
    // Frame 5 is the one it was armed in, 6 is loading, 7 comes right after the loading and 8 is
    // busy, so 9 is the first that will do.
    for (const auto& [frame, isLoading, isBusy] :
         {std::tuple{5, false, false}, {6, true, false}, {7, false, false}, {8, false, true}}) {
        blur.Tick(0, isBusy, isLoading, frame);
        EXPECT_FALSE(blur.IsRevealReady()) << frame;
    }
    blur.Tick(0, false, false, 9);
    EXPECT_TRUE(blur.IsRevealReady());
    EXPECT_EQ(blur.CaptureCount(), 1);

    // What it shows is the house as it was, wherever the camera looks.
    app["Green"].SetActive(false);
    app.Frame();
    EXPECT_GT(app.At({-8, 0}).g, 0.3f);
    EXPECT_NEAR(app.At({8, 0}).r, 1, 0.02f);
    EXPECT_EQ(app.At({8, 0}).g, 0);

    // This drop lies inside the opening; those around -7 reach from -8 to -6 and so touch the left
    // piece, which ends at -6.4.
    EXPECT_FALSE(blur.OnDropped(Box::Around({0, 0}, {2, 2}), 1));
    for (const double now : {1.0, 1.1, 1.2}) EXPECT_TRUE(blur.OnDropped(Box::Around({-7, 0}, {2, 2}), now));
    // Three drops within 0.2 seconds share a single new capture, since each capture draws the
    // house again.
    for (const double now : {1.3, 1.45, 1.55, 1.9}) blur.Tick(now, false, false);
    EXPECT_EQ(blur.CaptureCount(), 2) << "once for all three";
    app.Frame();
    EXPECT_EQ(app.At({-8, 0}).g, 0);

    blur.BeginFade();
    // A fade of length 0 hides the frame at once, and the next tick lets go of the textures.
    app.Region().LetterboxBlurred()->FadeOut(0);
    blur.Tick(3, false, false);
    EXPECT_EQ(blur.Frame(), nullptr);
    EXPECT_FALSE(blur.HasTextures());
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
