/*
 * Tests the arithmetic that places rooms on the screen: the view around a block, the zones its
 * buttons cover, the shapes and heights of regions, and the days they belong to. All of it is
 * called directly with numbers, with no scene or app behind it.
 */
#include <gtest/gtest.h>

#include "advent/presentation/frame/house_grid.h"
#include "advent/presentation/frame/region_layout.h"
#include "advent/presentation/frame/room_frame.h"

namespace TC::World::Game::AdventCalendar {
namespace {

using Engine::Box;
using Engine::Vec2;

void ExpectBox(const Box& box, const Box& expected, const char* what = "") {
    EXPECT_LT(Distance(box.min, expected.min) + Distance(box.max, expected.max), 0.001f)
        << what << ": " << box.min.x << " " << box.min.y << " to " << box.max.x << " " << box.max.y;
}

// The block reaches from (-4.4, -3.8) to (8.4, 5.8) and has the shape 4:3.
constexpr Box block = Box::Around({2, 1}, {12.8f, 9.6f});

TEST(RoomFrame, ShowsTheWholeBlockOnEveryScreen) {
    // A wider screen keeps the height and adds width, 9.6 * 7 / 3 = 22.4; a narrower one keeps the
    // width and adds height.
    const struct {
        float aspect;
        Vec2 view;
    } rows[] = {{4 / 3.f, {12.8f, 9.6f}}, {16 / 9.f, {17.0667f, 9.6f}}, {7 / 3.f, {22.4f, 9.6f}}, {1, {12.8f, 12.8f}}};
    for (const auto& [aspect, view] : rows) {
        ExpectBox(AdventRoomFrame::View(block, aspect), Box::Around({2, 1}, view));
        EXPECT_TRUE(AdventRoomFrame::Frame(block, aspect, {block}).Clear) << aspect;
    }
    // The right edge of the block is at 8.4, and this box passes it by the given amount; a hair is
    // forgiven.
    const auto stickingOut = [](float by) { return Box{{0, 0}, {8.4f + by, 1}}; };
    EXPECT_TRUE(AdventRoomFrame::Frame(block, 4 / 3.f, {stickingOut(0.00005f)}).Clear);
    EXPECT_FALSE(AdventRoomFrame::Frame(block, 4 / 3.f, {stickingOut(0.001f)}).Clear);
}

TEST(RoomFrame, KnowsWhatItsButtonsCover) {
    const Box view = Box::Around({0, 0}, {12.8f, 9.6f});
    const auto hud = AdventRoomFrame::HudRects(view, AdventRoomFrame::HudFor(true));
    ASSERT_EQ(hud.size(), 4u);
    ExpectBox(hud[0], {{-6.4f, 3.3333f}, {-5.0667f, 4.8f}}, "back");
    ExpectBox(hud[1], {{5.0667f, 3.3333f}, {6.4f, 4.8f}}, "help");
    ExpectBox(hud[2], {{-6.4f, -4.8f}, {-4.8889f, -3.2889f}}, "calendar");
    ExpectBox(hud[3], {{-6.4f, -4.8f}, {6.4f, -1.8667f}}, "tray");
    EXPECT_NEAR(AdventRoomFrame::TrayTop(view), -1.8667f, 0.001f);

    const auto insets = AdventRoomFrame::SafeInsets({{200, 0}, {2000, 900}}, 2000, 1000);
    // 200 of 2000 are lost on the left and 100 of 1000 at the top; they push the back button
    // inwards by 1.28 and down by 0.96.
    EXPECT_EQ(insets, (Engine::Vec4{0.1f, 0, 0, 0.1f}));
    EXPECT_EQ(AdventRoomFrame::SafeInsets({{0, 0}, {10, 10}}, 0, 10), Engine::Vec4{});
    const auto inset = AdventRoomFrame::HudRects(view, AdventRoomFrame::ACTIVITY_HUD, insets);
    ExpectBox(inset[0], {{-5.12f, 2.3733f}, {-3.7867f, 3.84f}}, "back beside a notch");

    // The centre of the bird is the corner of the view, so it is outside and under the back button
    // at once.
    const std::vector<std::string> problems = AdventRoomFrame::Problems(
        view, {{"ball", Box::Around({0, 0}, {1, 1})}, {"bird", Box::Around({-6.4f, 4.8f}, {1, 1})}}, hud);
    EXPECT_EQ(problems,
              (std::vector<std::string>{"bird reaches outside the view", "bird is under the HUD zone 0 button"}));
}

TEST(HouseRegions, KeepTheirShapeAndSize) {
    using namespace AdventRegionAspect;
    // The side that changed more leads and the other follows at 4:3: for 14 by 12 the height grew
    // more, so the width becomes 16.
    const struct {
        Vec2 to, snapped;
    } rows[] = {
        {{14, 9.6f}, {14, 10.5f}}, {{12.8f, 12}, {16, 12}}, {{14, 12}, {16, 12}}, {{12.8f, 9.6f}, {12.8f, 9.6f}}};
    for (const auto& [to, snapped] : rows) EXPECT_LT(Distance(Snap({12.8f, 9.6f}, to), snapped), 0.001f) << to.x;

    EXPECT_FLOAT_EQ(AdventRegionAnchor::SpawnScale(0.005f, 1), 0.01f);
    EXPECT_EQ(AdventRegionAnchor::SpawnScale(INFINITY, 2), 2);
    EXPECT_FLOAT_EQ(AdventRegionAnchor::SpawnScale(1, 0.05f), 0.1f);
    // Both grow from 4 by 3 to 8 by 6; the flag keeps the left edge in place instead of the
    // centre.
    const auto planned = AdventRegionHeight::Plan({{Box{{0, 0}, {4, 3}}, false}, {Box{{0, 0}, {4, 3}}, true}}, 6);
    ExpectBox(planned[0], {{-2, -1.5f}, {6, 4.5f}});
    ExpectBox(planned[1], {{0, -1.5f}, {8, 4.5f}});
}

TEST(HouseRegions, BelongToOneDayEach) {
    const auto specs = AdventHouseGrid::RoomSpecs({{3, block}, {1, block}, {12, block}});
    ASSERT_EQ(specs.size(), 3u);
    EXPECT_EQ(specs[0].Id + specs[1].Id + specs[2].Id, "day-01day-03day-12");
    EXPECT_THROW(AdventHouseGrid::RoomSpecs({{1, block}, {1, block}}), std::invalid_argument);

    // 23 comes twice, 24 is missing and 30 is out of range, one of each kind of problem.
    std::vector<int> days{23, 30};
    for (int day = 1; day < 24; ++day) days.push_back(day);
    EXPECT_EQ(AdventHouseRegionSet::Problems(days),
              (std::vector<std::string>{"no region for day 24: those days have no room",
                                        "more than one region for day 23", "regions for days outside 1–24: 30"}));
    EXPECT_FLOAT_EQ(AdventHouseHandOff::FadeSeconds(0.5f, true), 0.1f);
    EXPECT_EQ(AdventHouseHandOff::FadeSeconds(-1, false), 0);
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
