/*
 * Checks the plan of the house front and the order of the days on it. The layout tests parse short
 * texts and look at what the plan makes of values that are missing, too short or doubled.
 * HouseFront reads the real plan from the content folder and measures whether its windows are
 * large enough to tap. DoorOrder works on a grid of points.
 */
#include <algorithm>

#include "advent/calendar/front/calendar_builder.h"
#include "advent/calendar/front/door_order.h"
#include "advent/calendar/front/exterior_layout.h"
#include "advent/presentation/touch/tap_targets.h"
#include "engine/data/content.h"
#include "engine/draw/picture.h"
#include "tests/test_app.h"

namespace TC::World::Game::AdventCalendar {
namespace {

using namespace Engine;
using Layout = AdventExteriorLayout;

TEST(ExteriorLayout, TakesWhatAPlanLeavesOut) {
    TestApp app;
    // The lists of the first piece are too short: one number for a scale or a size, three for a
    // colour. Each falls back to its default. In the second piece they are complete, and the third
    // number of "world" is dropped.
    const auto plan = Layout::Parse(R"({
        "houseOffset": [1], "unheardOf": true,
        "pieces": [{ "sprite": "a", "scale": [3], "color": [1, 0, 0], "size": [4] },
                   { "sprite": "a", "world": [1, 2, 3], "scale": [2, 3], "color": [1, 0, 0, 0.5], "draw": "Tiled",
                     "size": [4, 5] }],
        "spots": [{ "day": 2, "spotSize": [2, 4], "frame": "f", "backing": "b", "backingScale": 0.5 },
                  { "day": 2, "spotSize": [9, 9], "opening": [1, 2, 2, 4] }] })");
    EXPECT_EQ(plan->HouseOffset(), Vec2::Zero);

    const auto& plain = plan->Pieces()[0];
    EXPECT_EQ(plain.Scale(), Vec2(1, 1));
    EXPECT_EQ(plain.Color(), Color::White);
    EXPECT_EQ(plain.Size(), std::nullopt);
    EXPECT_FALSE(plain.Tiled());
    const auto& tiled = plan->Pieces()[1];
    EXPECT_EQ(tiled.World(), Vec2(1, 2));
    EXPECT_EQ(tiled.Scale(), Vec2(2, 3));
    EXPECT_EQ(tiled.Color(), Color(1, 0, 0, 0.5f));
    EXPECT_EQ(tiled.Size(), Vec2(4, 5));
    EXPECT_TRUE(tiled.Tiled());

    const auto& spot = *plan->SpotFor(2);
    EXPECT_EQ(&spot, &plan->Spots()[0]) << "the first of two";
    EXPECT_FALSE(spot.HasFrame()) << "it has no scale";
    EXPECT_TRUE(spot.HasBacking());
    // Without an opening the spot's size is used, around its own middle. The four numbers of an
    // opening are its centre and its size, and they win over a spot size of 9x9.
    EXPECT_EQ(spot.Opening(), Box::Around({}, {2, 4}));
    EXPECT_EQ(plan->Spots()[1].Opening(), Box::Around({1, 2}, {2, 4}));
    EXPECT_EQ(plan->SpotFor(3), nullptr);
}

TEST(ExteriorLayout, ABrokenPlanIsAnEmptyOne) {
    TestApp app;
    // Text that can't be read and JSON of the wrong kind both give an empty plan, never null, and
    // nothing is logged as an error.
    for (const char* text : {"", "{", "[1, 2]", "null", "7", "{}"}) {
        const auto plan = Layout::Parse(text);
        EXPECT_TRUE(plan->Pieces().empty() && plan->Spots().empty() && plan->SpritePaths().empty()) << text;
    }
    EXPECT_TRUE(std::ranges::none_of(app.lines, [](const auto& line) { return line.level == Log::Level::Error; }));
}

TEST(ExteriorLayout, KnowsHowLargeTheFrontIs) {
    TestApp app;
    const auto bounds = [](const char* text) { return Layout::Parse(text)->FitBounds(); };
    EXPECT_EQ(bounds(R"({ "fitBounds": [1, 2, 4, 6], "composite": { "worldSize": [8, 8] } })"),
              Box::Around({1, 2}, {4, 6}));
    // Three numbers are not enough for bounds, so the size of the composite is taken, centred on
    // zero. If that is too short as well, the size is zero and an error is logged.
    EXPECT_EQ(bounds(R"({ "fitBounds": [1, 2, 4], "composite": { "worldSize": [8, 6] } })"), Box::Around({}, {8, 6}));
    app.ExpectError("it has no size");
    EXPECT_EQ(bounds(R"({ "fitBounds": [1, 2, 4], "composite": { "worldSize": [8] } })").Size(), Vec2::Zero);
}

TEST(ExteriorLayout, FindsItsPictures) {
    TestApp app;
    EXPECT_EQ(Layout::AssetPathOf("Assets/x/wall"), "Assets/x/wall");
    // The case of the first letter decides between the two folders; a path that starts with Assets
    // is kept.
    EXPECT_EQ(Layout::AssetPathOf("Textures/wall"), std::string(Layout::GAME_FOLDER) + "/Textures/wall");
    EXPECT_EQ(Layout::AssetPathOf("textures/wall"), std::string(Layout::OUTSIDE_FOLDER) + "/textures/wall");
    const auto plan = Layout::Parse(R"({
        "pieces": [{ "sprite": "Assets/wall" }, { "sprite": "Assets/roof" }, { "sprite": "Assets/wall" }, {}],
        "spots": [{ "open": "Assets/open", "closed": "Assets/closed", "frame": "Assets/unscaled",
                    "backing": "Assets/back", "backingScale": 1, "shadow": "Assets/roof" }] })");
    // Each picture is listed once, in the order of its first use. The wall and the roof come back
    // without a second entry, and the frame is left out because it has no scale.
    EXPECT_EQ(plan->SpritePaths(),
              (std::vector<std::string>{"Assets/wall", "Assets/roof", "Assets/closed", "Assets/open", "Assets/back"}));
}

// 12.2 x 6.85 cm, 16:9: the smallest phone. The view of the whole calendar is as wide as its windows need.
TEST(HouseFront, HasAWindowForEachDayThatAFingerHits) {
    TestApp app("{}", "content");
    const auto& plan = *Content::Find<Layout>("advent/exterior_layout");
    for (const std::string& path : plan.SpritePaths()) EXPECT_TRUE(Content::Find<Picture>(path)) << path;

    Box all;
    std::vector<Box> windows;
    for (const int day : AdventCalendarBuilder::DoorOrder()) {
        ASSERT_TRUE(plan.SpotFor(day)) << day;
        windows.push_back(Box::Around(plan.SpotFor(day)->World(), plan.SpotFor(day)->SpotSize()));
        all = all.Grown(windows.back());
    }
    // Half a unit of margin on each side of the windows.
    const Vec2 view = all.Size() + Vec2{1, 1};
    // How many units of the plan one centimetre of the screen shows. The tighter of the two
    // directions decides, as the whole view has to fit.
    const float centimetre = std::max(view.x / 12.2f, view.y / 6.85f);
    const auto sizes = AdventTapTargets::Sizes(windows, 1.5f * centimetre);
    // The targets aim at 1.5 cm, and the smallest side of them all may fall short of it by 0.02
    // cm.
    EXPECT_GE(AdventTapTargets::SmallestSide(sizes) / centimetre, 1.48f);
}

TEST(DoorOrder, KeepsFollowingDaysApart) {
    using namespace AdventDoorOrder;
    EXPECT_EQ(Aligned(3), (Days{1, 2, 3}));
    EXPECT_TRUE(Shuffle(1, {}).empty());
    EXPECT_EQ(Shuffle(1, {{0, 0}}), Days{1});

    std::vector<Vec2> slots;
    // Six columns and four rows, numbered along the rows, so slots 0 and 1 lie side by side.
    for (int i = 0; i < 24; ++i) slots.emplace_back(float(i % 6), float(i / 6));
    const SlotPairs neighbours = Neighbours(slots);
    EXPECT_EQ(neighbours.front(), std::pair(0, 1));
    // In plain order following days do touch, which gives the zero for the mixed order its
    // meaning.
    EXPECT_GT(ConsecutiveNeighbours(Aligned(24), neighbours), 0);
    const Days mixed = Shuffle(7, slots);
    EXPECT_TRUE(IsValid(mixed, 24));
    EXPECT_EQ(ConsecutiveNeighbours(mixed, neighbours), 0);
    // The same seed has to give the same order, or windows would change places between visits.
    EXPECT_EQ(Shuffle(7, slots), mixed);

    // One day twice and one day missing: both break the rule that each day has one window.
    EXPECT_FALSE(IsValid({1, 2, 2}, 3));
    EXPECT_FALSE(IsValid({1, 2}, 3));
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
