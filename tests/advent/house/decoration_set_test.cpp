/*
 * A small house is built from JSON and its things are dragged about with a simulated finger, to
 * check where they may lie, how their places are saved and restored, and which of them take part
 * in free play. The fixture makes three stickers; Open adds them to the set, restores saved moves
 * and switches to free roam, in that order. Places are saved as parts of the house bounds, from 0
 * to 1, while the tests drag and compare in world units.
 */
#include "advent/house/free_roam/decoration_set.h"

#include <algorithm>

#include "advent/house/free_roam/scene_sticker.h"
#include "advent/house/free_roam/slot_area.h"
#include "advent/season/days/calendar_config.h"
#include "engine/data/content.h"
#include "engine/draw/camera.h"
#include "tests/test_app.h"

namespace TC::World::Game::AdventCalendar {
namespace {

using namespace Engine;
using Ids = std::vector<std::string>;

// A house of two rooms side by side, with things of two days in them.
constexpr auto scene = R"({
  "AdventStage": { "cameraControl": "Camera", "dragHandler": "/" }, "AdventDragHandler": {},
  "children": {
    "Camera": { "position": [0, 0, -10], "Camera": { "size": 5.4 }, "CameraRig": {}, "PanAndZoom": {}, "AdventCameraControl": {} },
    "Bounds": { "BoxCollider": [16, 8] },
    "Rooms": { "children": {
      "Left": { "position": [-4, 0], "AdventRoomShell": { "_width": 7, "_height": 8 } },
      "Right": { "position": [4, 0], "AdventRoomShell": { "_width": 7, "_height": 8 } } } },
    "First": { "position": [-4, 0], "scale": 2, "children": {
      "Apple": { "position": [-1, 0], "Sprite": "meadow/apple" }, "Pear": { "position": [1, 0], "Sprite": "meadow/apple" } } },
    "Second": { "position": [4, 0], "children": { "Apple": { "Sprite": "meadow/apple" } } },
    "Late": { "children": { "Drum": { "position": [5, 3], "Sprite": "meadow/apple" } } },
    "Drop": { "BoxCollider": {}, "AdventDecorationSlotArea": { "_area": ".", "_roomsRoot": "/Rooms" } },
    "Moved": { "AdventDecorationSet": { "_slotArea": "/Drop", "_houseBounds": "/Bounds" } }
  } })";

class HouseThings : public testing::Test {
protected:
    AdventSceneSticker& Make(const std::string& path, int day) {
        // The id comes from the path, so "First/Apple" gives "scene-First-Apple". Saved moves and
        // expected lists use this form.
        std::string id = "scene-" + path;
        std::ranges::replace(id, '/', '-');
        return *AdventSceneSticker::Make(&app[path], id, path, day);
    }
    // Everything is there from the start of the visit.
    void Open(AdventDecorationSet::Moves saved = {}, const AdventCalendarConfig* config = nullptr) {
        // The stickers must be known before Restore, which matches saved moves to them by id. The
        // mode comes last and makes them interactive.
        set.AddStickers(1, {&apple, &pear});
        set.AddStickers(2, {&other});
        set.Restore(std::move(saved), AdventHouseEntryMode::FreeRoam, config);
        set.SetMode(AdventHouseEntryMode::FreeRoam, true);
        app.Frame();
    }
    static Vec2 PlaceOf(const AdventSceneSticker& thing) { return Vec2(thing.Object().Position()); }
    Vec2 Carry(const AdventSceneSticker& thing, Vec2 to) {
        const Camera& camera = app.Get<Camera>("Camera");
        // The finger works in screen points, so both ends are converted by the camera. It presses
        // on the middle of the thing.
        app.Press(camera.ToScreen(thing.Object().Position()));
        app.Move(camera.ToScreen(Vec3(to)));
        app.Release();
        // Half a second lets the thing slide in or return before its place is read.
        app.Run(0.5f);
        return PlaceOf(thing);
    }

    // Members are built in this order: the app first, since the set and the stickers live on
    // objects of its scene.
    TestApp app{scene};
    AdventDecorationSet& set = app.Get<AdventDecorationSet>("Moved");
    AdventSceneSticker &apple = Make("First/Apple", 1), &pear = Make("First/Pear", 1), &other = Make("Second/Apple", 2);
};

void ExpectNear(Vec2 place, Vec2 expected) { EXPECT_LT(Distance(place, expected), 0.01f) << place.x << " " << place.y; }

TEST_F(HouseThings, LieWhereTheChildPutsThem) {
    Ids told;
    const auto tell = [&](IAdventHouseMovable& thing, Vec2, Vec2 part) {
        // The part across the house is told to two digits: x = 4 gives (4 + 8) / 16 = 0.75, and x
        // = -4 gives 0.25.
        told.push_back(Format("{0} {1:F2}", thing.Id(), part.x));
    };
    set.SlotArea().Placed.Add(Callback<IAdventHouseMovable&, Vec2, Vec2>(&app, tell));
    EXPECT_FALSE(apple.IsInteractive());
    Open();
    EXPECT_TRUE(apple.IsInteractive());

    ExpectNear(Carry(pear, {4, 2}), {4, 2});
    ExpectNear(Carry(other, {-4, -2}), {-4, -2});
    // The thing that was moved last stands last in the stack.
    EXPECT_EQ(set.StackIds(), (Ids{"scene-First-Pear", "scene-Second-Apple"}));
    EXPECT_EQ(told, (Ids{"scene-First-Pear 0.75", "scene-Second-Apple 0.25"}));
    ExpectNear(Vec2(pear.Object().Scale()), {2, 2});  // as large as in its own room

    // Home is the place where it was last put, (4, 2), and not the one where it began.
    ExpectNear(Carry(pear, {0, 0}), {4, 2});      // between the rooms: back home
    EXPECT_LT(Carry(other, {-4, 3.9f}).y, 3.8f);  // half outside: it slides in
    // The apple has not been carried, so it has no place in the stack.
    EXPECT_EQ(apple.StackOrder(), -1);
}

TEST_F(HouseThings, ComeBackWhereTheyWere) {
    // The parts turn back into places: 0.75 of 16 from -8 is 4, and 0.25 of 8 from -4 is -2. No
    // sticker with the id "scene-late" has been added yet, so its move must be kept until one
    // arrives.
    Open({{"scene-First-Pear", 0.75f, 0.5f}, {"scene-late", 0.5f, 0.5f}, {"scene-First-Apple", 0.25f, 0.25f}});
    ExpectNear(PlaceOf(pear), {4, 0});
    ExpectNear(PlaceOf(apple), {-4, -2});
    EXPECT_EQ(set.StackIds(), (Ids{"scene-First-Pear", "scene-First-Apple"}));

    // What arrives later takes its place too, and pulls nothing back that the child has moved meanwhile.
    Carry(apple, {-3, 2});
    int late = 0;
    set.LateStickersAdded.Add(Callback<>(&app, [&] { ++late; }));
    AdventSceneSticker& drum = *AdventSceneSticker::Make(&app["Late/Drum"], "scene-late", "Drum", 3);
    // Adding the drum applies its saved move, 0.5 of each side and so the middle of the house,
    // without restoring the others. The apple would otherwise jump back to (-4, -2).
    set.AddStickers(3, {&drum});
    ExpectNear(PlaceOf(drum), {0, 0});
    ExpectNear(PlaceOf(apple), {-3, 2});
    EXPECT_TRUE(drum.IsInteractive());
    EXPECT_EQ(late, 1);
}

TEST_F(HouseThings, StayInTheirRoomsWhileOneIsPlayed) {
    set.AddStickers(1, {&apple, &pear});
    // In this mode a saved move is not applied and the slot area accepts nothing, so the played
    // room keeps its things as they were made.
    set.Restore({{"scene-First-Pear", 0.75f, 0.5f}}, AdventHouseEntryMode::Region, nullptr);
    EXPECT_FALSE(pear.IsMoved());
    EXPECT_FALSE(set.SlotArea().IsAccepting());
    EXPECT_EQ(set.SortingOrder(), 9);
}

// Who stands in two rooms is there once, and some things never move.
TEST_F(HouseThings, AreSetAsideInFreePlay) {
    // The apple of day 2 is the one to keep, so that of day 1 is hidden although it has a saved
    // move. The pear has the same picture and still stays in sight, but fixed.
    app.Put("data", "season", R"({ "AdventCalendarConfig": {
        "_freePlayOneOfEach": [{ "character": "apple", "day": 2 }], "_freePlayFixedProps": [{ "day": 1, "path": "First/Pear" }] } })");
    Open({{"scene-First-Apple", 0.75f, 0.5f}}, Content::Find<AdventCalendarConfig>("season"));
    EXPECT_FALSE(apple.IsShown());
    EXPECT_TRUE(other.IsInteractive());
    EXPECT_TRUE(pear.IsShown());
    EXPECT_FALSE(pear.IsInteractive());
    // Both kinds are listed, the hidden one and the fixed one. Ending free play brings the hidden
    // one back.
    EXPECT_EQ(set.FreePlaySetAsideIds(), (Ids{"scene-First-Apple", "scene-First-Pear"}));
    set.EndFreePlay();
    EXPECT_TRUE(apple.IsShown());
}

TEST_F(HouseThings, KeepTheirIds) {
    set.AddStickers(1, {&apple});
    // The twin borrows the apple's id for another object. Two stickers with one id would share a
    // saved move, so the second is refused with a log entry and the count stays at 1.
    AdventSceneSticker& twin = *AdventSceneSticker::Make(&other.Object(), apple.Id(), "Apple", 2);
    set.AddStickers(2, {&twin});
    EXPECT_TRUE(app.HasLogged("has the id of another sticker"));
    EXPECT_EQ(set.StickerCount(), 1);
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
