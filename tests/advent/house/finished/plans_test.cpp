/*
 * Checks the rules by which the house chooses and places its pictures, mostly as plain functions.
 * One group decides for each day between the live room, its finished scene, a display or nothing,
 * and in which order they load and appear. The other lays out a room's shell, whose walls and
 * bands are fitted to a width and whose marks repeat along a band. The last test runs such a shell
 * on real objects.
 */
#include "advent/house/finished/activity_display_plan.h"
#include "advent/house/finished/finished_scene_plan.h"
#include "advent/house/finished/room_shell.h"
#include "tests/test_app.h"

namespace TC::World::Game::AdventCalendar {
namespace {

using namespace Engine;
using enum AdventHouseEntryMode;
using Days = std::vector<int>;
using Boxes = std::vector<Box>;

TEST(HouseDays, ShowEachItsPicture) {
    using namespace AdventActivityDisplayPlan;
    using enum AdventDayPicture;
    const Days done{6};
    // Days outside 1 to 24 have no picture. The live room wins over the finished scene, but only
    // while the day is played: in free roam the same day 6 shows its scene.
    EXPECT_EQ(PictureFor(0, done, FreeRoam, 0, false), None);
    EXPECT_EQ(PictureFor(25, done, Region, 3, false), None);
    EXPECT_EQ(PictureFor(6, done, Region, 6, false), LiveRoom);
    EXPECT_EQ(PictureFor(6, done, FreeRoam, 6, false), FinishedScene);
    EXPECT_EQ(PictureFor(7, done, FreeRoam, 6, false), Display);
    EXPECT_EQ(PictureFor(7, done, FreeRoam, 6, true), None) << "it is seen from above";

    // Doubles, 0 and 25 fall out, and the rest is sorted. Day 3 is missing while its own room is
    // played.
    EXPECT_EQ(AdventFinishedScenePlan::DaysToShow({3, 3, 0, 25, 1}, Region, 3), Days{1});
    EXPECT_EQ(AdventFinishedScenePlan::DaysToShow({3, 3, 0, 25, 1}, FreeRoam, 3), (Days{1, 3}));
    const Days waiting = DisplayDays({}, Region, 10);
    EXPECT_EQ(waiting.size(), 23u);
    EXPECT_EQ(std::ranges::count(waiting, 10), 0);
    EXPECT_TRUE(AdventFinishedScenePlan::ShowsInPlaceOfRoom(6, done, true));
    EXPECT_FALSE(AdventFinishedScenePlan::ShowsInPlaceOfRoom(6, done, false));
    EXPECT_FALSE(AdventFinishedScenePlan::ShowsInPlaceOfRoom(7, done, true));
}

TEST(HouseDays, ComeNearestFirstAndCoverNothing) {
    using namespace AdventActivityDisplayPlan;
    // Day 20 is 1 away. Days 3 and 8 are both 3 away, and then the smaller day goes first,
    // whatever the order they are given in.
    EXPECT_EQ(LoadOrder({{8, {3, 0}}, {3, {-3, 0}}, {20, {1, 0}}}, {}), (Days{20, 3, 8}));
    const Box room{{0, 0}, {1, 1}};
    EXPECT_FALSE(HiddenByOverlap(Boxes{{{1, 0}, {2, 1}}}, Boxes{room})) << "they only touch";
    EXPECT_TRUE(HiddenByOverlap(Boxes{{{0.999f, 0}, {2, 1}}}, Boxes{room}));
    EXPECT_FALSE(HiddenByOverlap(Boxes{{{-9, -9}, {9, 9}}}, {}));
    EXPECT_FLOAT_EQ(FadeInAlpha(0.1f, 0.2f), 0.5f);
    EXPECT_EQ(FadeInAlpha(-1, 0.2f), 0);
    EXPECT_EQ(FadeInAlpha(0.3f, 0), 1);
}

TEST(RoomShell, FillsAnyWidth) {
    using namespace AdventRoomShellLayout;
    // 2 is the least width, and also the answer for a width that is no number.
    EXPECT_EQ(ClampWidth(1.5f), 2);
    EXPECT_EQ(ClampWidth(NAN), 2);
    // A wall 10 wide begins at -5, and a side piece 2 wide has its middle 1 further in, at -4.
    EXPECT_EQ(SideCentreX(10, 2, true), -4);
    EXPECT_EQ(BandMiddle(10, {1, 1}, 5), (Middle{0, 0})) << "the caps need it all";
    // Whole tiles only: 3 fit into 3.5, and the rest stays open. A band narrower than one tile
    // still gets one.
    EXPECT_EQ(BandMiddle(3.5f, {}, 0, 1), (Middle{0, 3}));
    EXPECT_EQ(BandMiddle(0.4f, {}, 0, 1), (Middle{0, 1}));
    // Marks on the joins of 3 tiles need one more than there are tiles, as both ends count. With a
    // phase of one half they sit in the middle of each tile, and there are 3.
    EXPECT_EQ(MarkXs(3, 2, 0), (std::vector<float>{0, 2, 4, 6}));
    EXPECT_EQ(MarkXs(3, 2, 0.5f), (std::vector<float>{1, 3, 5}));
    EXPECT_TRUE(IsJoin(1.00005f));
    // The wall reaches from -5 to 5, so -4 is 1 from its left end and 3 is 2 from its right end.
    EXPECT_EQ(InsetsOf(10, -4, 3), (Insets{1, 2}));
    // The growth of "b" by 0.5 is just within the tolerance. "a" was there twice and is now there
    // once, so it is reported although the one left hasn't moved.
    EXPECT_EQ(MovedPictures({{"b", {{0, 0}, {1, 1}}}, {"a", {{0, 0}, {1, 1}}}, {"a", {{0, 0}, {1, 1}}}},
                            {{"b", {{0, 0}, {1, 1.5f}}}, {"a", {{0, 0}, {1, 1}}}}, 0.5f),
              std::vector<std::string>{"a"});
}

// A garland with a bow in each dip, along a wall.
TEST(RoomShell, RepeatsItsMarks) {
    TestApp app(R"({ "children": { "Room": {
        "AdventRoomShell": { "_width": 5, "_height": 4, "_wall": "Wall",
            "_bands": [{ "_tiles": "Garland", "_along": "Along", "_wholeTiles": true,
                         "_marks": [{ "_first": "Along/bow-00", "_phase": 0.5, "_alternateFlip": true }] }] },
        "children": {
            "Wall": { "Sprite": { "picture": "sparkle/star", "size": [1, 4] } },
            "Garland": { "Sprite": { "picture": "sparkle/star", "size": [1, 1] } },
            "Along": { "children": { "bow-00": { "position": [0, 2], "Sprite": "sparkle/star" } } } } } } })",
                "content");
    auto& shell = app.Get<AdventRoomShell>("Room");
    EXPECT_FALSE(shell.IsLaidOut());
    shell.Layout();
    EXPECT_TRUE(shell.IsLaidOut());
    const float tile = shell.Bands()[0].TileWidth();
    const int tiles = AdventRoomShellLayout::WholeTileCount(5, tile);
    ASSERT_GT(tiles, 2);
    // With a phase of one half there is a bow for each tile. The authored bow-00 is the first of
    // them, and the others are named after it by number.
    EXPECT_EQ(int(shell.Bands()[0].MarkCopies().size()), tiles);
    // The second bow sits one and a half tiles along, keeps the height of the first and is
    // flipped, as every other one is.
    EXPECT_NEAR(app["Room/Along/bow-01"].LocalPosition().x, 1.5f * tile, 0.001f);
    EXPECT_EQ(app["Room/Along/bow-01"].LocalPosition().y, 2);
    EXPECT_TRUE(app.Get<Sprite>("Room/Along/bow-01").flipX);
    EXPECT_EQ(shell.WorldRect(), (Box{{-2.5f, -2}, {2.5f, 2}}));

    // Moving a copy by hand is enough to make the shell count as not laid out, as it compares the
    // objects with where they should be.
    app["Room/Along/bow-01"].SetLocalPosition({});
    EXPECT_FALSE(shell.IsLaidOut());
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
