/*
 * Checks the finished scenes and the displays that fill the house around the played room, first
 * one at a time and then in a running house. The first tests make scenes from their templates on a
 * bare stage, play them to their end and look at what stands there. The later ones run a whole
 * visit and ask the building's two sets which days they show. A completed day is shown by its
 * finished scene, another day by a display made from its activity room.
 */
#include "advent/house/finished/finished_scene.h"

#include "advent/checks/house_layout_rules.h"
#include "advent/checks/room_on_screen.h"
#include "advent/house/finished/activity_display.h"
#include "advent/house/finished/activity_display_set.h"
#include "advent/house/finished/finished_scene_set.h"
#include "advent/house/free_roam/sticker_rules.h"
#include "advent/presentation/frame/region_layout.h"
#include "advent/season/game_data.h"
#include "engine/draw/sprite.h"
#include "tests/advent/house/house_visit.h"

namespace TC::World::Game::AdventCalendar {
namespace {

using namespace Engine;
using Days = std::vector<int>;

// A place for finished scenes without a house.
class SceneApp : public TestApp {
public:
    // The stage has a camera and a drag handler, as a scene looks for them on the stage above it.
    // "Scenes" is the parent of what the tests make.
    SceneApp()
        : TestApp(R"({ "AdventStage": { "cameraControl": "Camera", "dragHandler": "Drags" }, "children": {
              "Camera": { "Camera": {}, "CameraRig": {}, "PanAndZoom": {}, "AdventCameraScale": {}, "AdventCameraControl": {} },
              "Drags": { "AdventDragHandler": {} }, "Scenes": {} } })",
                  "content") {}

    // Place and scale are set before the scene plays, so whatever it works out while playing has
    // to cope with them. A scene stays until the app goes, so several can be made side by side and
    // compared. The template must exist, as the result of the search is used unchecked.
    AdventFinishedScene& Make(const std::string& slug, Vec2 place = {}, float scale = 1) {
        SceneObject& made = SceneObject::Create(*Content::Find<Template>("Scene-" + slug), &(*this)["Scenes"]);
        made.SetPosition(place);
        made.SetLocalScale(scale);
        AdventFinishedScene& scene = *made.Get<AdventFinishedScene>();
        scene.PlayToItsEnd();
        return scene;
    }
};

// Each room plays itself to its end, wherever it stands and however large it is. It keeps to its block of the house,
// and leaves stickers that can be seen.
TEST(FinishedScene, IsThereForEveryRoom) {
    // The rooms are found by their activity templates, so a new room is tested without being named
    // here, and fails if it has no finished scene.
    SceneApp app;
    for (const std::string& key : Content::KeysIn("templates")) {
        if (!key.starts_with("Activity-")) continue;
        // Cuts at the first dash only: "Activity-tc-clock-four" becomes "tc-clock-four".
        const std::string slug = key.substr(key.find('-') + 1);
        SceneObject& scene = app.Make(slug).Object();
        for (const std::string& problem : AdventSceneStickerRules::Problems(slug, AdventSceneNode::Of(scene))) {
            ADD_FAILURE() << slug << ": " << problem;
        }
        using namespace AdventHouseLayoutRules;
        constexpr float emptyCorners = 0.1f;  // of what hangs at an angle
        const Box block = AdventRoomOnScreen::BlockInRoom(key, AdventRegionHeight::DEFAULT_HEIGHT);
        // The message is empty when the content keeps to its block, so a failure prints by itself
        // what sticks out.
        EXPECT_EQ(FitMessage(AdventRoomOnScreen::DayOf(key), Outside(RoomContent(&scene), block, emptyCorners)), "");

        constexpr Vec2 place{30, -10};
        const auto here = scene.GetAllInChildren<Drawable>();
        // The second copy stands elsewhere at half the size. What lies at (2, 4) in the first must
        // lie at (31, -8) here, and ((31, -8) - place) * 2 leads back to (2, 4). A part placed in
        // world units rather than in those of its scene would miss that.
        const auto there = app.Make(slug, place, 0.5f).Object().GetAllInChildren<Drawable>();
        // The loop pairs the pictures by index, so it must not start when the counts differ.
        ASSERT_EQ(here.size(), there.size()) << slug;
        for (std::size_t i = 0; i < here.size(); ++i) {
            const Vec2 fromHere(here[i]->Object().Position()), fromThere(there[i]->Object().Position());
            EXPECT_LT(Distance(fromHere, (fromThere - place) * 2), 0.01f) << here[i]->Object().Path();
        }
    }
    // A warning counts as a failure too, even if the scene looks right.
    for (const Log::Line& line : app.lines) EXPECT_EQ(line.level, Log::Level::Info) << line.text;
}

TEST(FinishedScene, ShowsWhatTheChildHasDone) {
    SceneApp app;
    // In each row the second path is something that the solved room leaves behind, and the third
    // something that belongs to the play and must be gone.
    const struct {
        const char *room, *there, *gone;
    } cases[] = {
        {"tc-candy-canes", "Front/Jar/cane-5", "Props/Peeping"},
        {"tk-orange-oranges", "Front/Basket/orange-4", "Slots"},
        {"lw-bed", "Front/Asleep", "Front/Bear"},
        {"zp-cosy-socks", "Dancers/3", "Elements/stars"},
        {"tk-green-tree", "Slots/tree/Green/Top", "Slots/tree/Moods"},
        {"lw-sleepy-z", "Elements/z/z", "Front/Awake"},
    };
    for (const auto& [room, there, gone] : cases) {
        const SceneObject& scene = app.Make(room).Object();
        EXPECT_TRUE(scene.Find(there)) << room << ": " << there;
        EXPECT_FALSE(scene.Find(gone)) << room << ": " << gone;
    }
}

TEST(FinishedScene, HangsTheBaublesWhereTheChildHasHungThem) {
    SceneApp app;
    AdventFinishedScene& scene = app.Make("all-decorate-tree", {5, 5}, 0.5f);
    const auto& items = Content::Find<AdventGameData>("advent/so-advent-game-data")->Config()->AllItems();
    // Baubles are saved as shares of this rectangle: (0, 0) is its lower left corner and (1, 1)
    // its upper right one, wherever the tree stands and however large it is.
    const Box tree = scene.TreeWorldRect();
    // The entry without an item is skipped and not counted. It takes no place in the order either:
    // the third entry becomes the second bauble and gets order 1.
    EXPECT_EQ(scene.ShowBaubles({{items[0], {0, 0}}, {nullptr, {0.5f, 0.5f}}, {items[1], {1, 1}}}), 2);
    const auto baubles = scene.ShownBaubles();
    ASSERT_EQ(baubles.size(), 2u);
    EXPECT_LT(Distance(baubles[0]->WorldBounds().Center(), tree.min), 0.2f);
    EXPECT_LT(Distance(baubles[1]->WorldBounds().Center(), tree.max), 0.2f);
    EXPECT_EQ(baubles[1]->Get<SortingGroup>()->order, 1) << "the later one lies above";

    // A new call replaces what hung there before, so one bauble is left and not three.
    EXPECT_EQ(scene.ShowBaubles({{items[2], {0.5f, 0.5f}}}), 1);
    EXPECT_EQ(scene.ShownBaubles().size(), 1u);
    EXPECT_EQ(app.Make("lw-cup").ShowBaubles({{items[0], {}}}), 0) << "it has no tree";
}

// Displays

TEST(ActivityDisplay, IsNothingButPictures) {
    SceneApp app;
    const auto make = [&](const char* room) {
        return AdventActivityDisplay::Spawn(*Content::Find<Template>(room), app["Scenes"], "Display");
    };
    // Whatever could still act, such as the logic of the room, must be gone from the copy. The
    // rule that decides what a display keeps is the one it is checked against.
    const SceneObject& clock = *make("Activity-tc-clock-four");
    for (const Component* component : clock.GetAllInChildren<Component>(true)) {
        EXPECT_TRUE(AdventActivityDisplay::Keeps(*component)) << component->Object().Path();
    }
    // The holder in which the copy is prepared must not stay behind in the parent.
    EXPECT_FALSE(app["Scenes"].Child("[Display Holder]"));

    const SceneObject& tree = *make("Activity-tk-green-tree");
    // The tree is left out for day 15 only, where the great hall already has it. The call tells
    // whether it has switched something off, so a room without that tree gives false even on day
    // 15.
    EXPECT_FALSE(AdventActivityDisplay::LeaveOutSharedTree(tree, 14));
    EXPECT_TRUE(AdventActivityDisplay::LeaveOutSharedTree(tree, 15));
    EXPECT_FALSE(tree.Find("Slots/tree")->IsActive());
    EXPECT_FALSE(AdventActivityDisplay::LeaveOutSharedTree(clock, 15));
}

// In the house

// Around the room of day 9 stand those of 8, 10, 3 and 15; what is farther away isn't seen, and isn't made ready.
TEST(HouseRooms, AreThereAroundTheDayThatIsPlayed) {
    // Days 8 and 15 are completed, so of the four neighbours they show their scenes, and 3 and 10
    // are left for displays. Day 1 is no neighbour, but its scene is shown all the same, as the
    // completed days aren't limited to the surroundings.
    HouseVisit visit(9, {1, 8, 15});
    visit.RunUntil("TaskActivity");
    const AdventFinishedSceneSet& scenes = *visit.House().Building().FinishedScenes;
    const AdventActivityDisplaySet& displays = *visit.House().Building().ActivityDisplays;
    EXPECT_EQ(scenes.ShownDays(), (Days{1, 8, 15}));
    EXPECT_FALSE(scenes.Scenes().at(15)->Object().Find("Slots/tree")) << "it stands in the great hall";
    EXPECT_FALSE(scenes.IsLoading());
    EXPECT_FALSE(displays.IsLoading());
    EXPECT_EQ(displays.Displays().size(), 2u);
    EXPECT_TRUE(displays.Displays().contains(3) && displays.Displays().contains(10));
    EXPECT_EQ(visit.Problems(), "");
}

TEST(HouseRooms, FillTheWholeHouse) {
    HouseVisit visit(HouseVisit::WholeHouse, HouseVisit::Days(12));
    visit.RunUntil("FreeRoam");
    visit.Run(1);
    // Twelve completed days give twelve scenes, and the other twelve of the 24 give displays, so
    // no day is empty and none is shown twice.
    EXPECT_EQ(visit.House().Building().FinishedScenes->ShownDays(), HouseVisit::Days(12));
    EXPECT_EQ(visit.House().Building().ActivityDisplays->Displays().size(), 12u);
    EXPECT_EQ(visit.Problems(), "");
}

// Without a room to play in, the child goes on into the whole house.
TEST(HouseRooms, FillTheWholeHouseWhenTheDayHasNone) {
    HouseVisit visit(9, HouseVisit::Days(8));
    // An empty template takes the place of day 9's room. The visit has to be reopened afterwards,
    // so that the house starts anew with it.
    visit.Put("templates", visit.Data().Config()->DayEntry(9)->activity->RoomPrefab().Key(), "{}");
    visit.Reopen();
    visit.RunUntil("FreeRoam");
    visit.Run(1);
    // 24 days less 8 completed ones leave 16. Day 9 has no room to make a picture from, which
    // makes 15.
    EXPECT_EQ(visit.House().Building().ActivityDisplays->Displays().size(), 15u);
}

// What would lie over the room that is played waits, and is there when the house opens.
TEST(HouseRooms, CoverNoRoomThatIsPlayed) {
    HouseVisit visit(9, {8, 10});
    visit.RunUntil("TaskActivity");
    const AdventHouse_Logic& house = visit.House();
    AdventFinishedSceneSet& scenes = *house.Building().FinishedScenes;
    // Loading starts again by hand, to hold it at the point where the played room isn't known yet.
    // Until SetPlayedRoom is called, the scenes are kept back and the set counts as loading,
    // however much time passes.
    scenes.BeginLoad(visit.House(), house.Entry());
    visit.Run(1);
    EXPECT_TRUE(scenes.IsLoading()) << "nobody knows yet what they could cover";
    EXPECT_EQ(scenes.ShownDays(), Days());
    // The rectangle of day 8 is given as the played room, so that exactly this scene overlaps it.
    // Day 10 stands beside it and may appear.
    scenes.SetPlayedRoom({house.RegionForDay(8)->WorldRect()});
    visit.Run(0.1f);
    EXPECT_FALSE(scenes.IsLoading());
    EXPECT_EQ(scenes.ShownDays(), Days{10});
    EXPECT_EQ(scenes.HiddenDays(), Days{8});
    // The hidden scene was loaded all along, so it is there at once, without another run of the
    // house.
    scenes.RevealWholeHouse(9, false);
    EXPECT_EQ(scenes.ShownDays(), (Days{8, 10}));
    EXPECT_EQ(visit.Problems(), "");
}

// A scene that breaks costs the child neither the others nor the way into the house.
TEST(HouseRooms, ComeWithoutABrokenOne) {
    HouseVisit visit(HouseVisit::WholeHouse, {1, 2, 3});
    // Two ways to be broken: the first scene names an object that it doesn't have, the second has
    // no finished scene at its root. Both days drop out, and day 3 remains.
    visit.Put("templates", "Scene-tc-disco-ball",
              R"({ "AdventActivityRoom": {}, "AdventFinishedScene": { "_single": ["Nothing"] } })");
    visit.Put("templates", "Scene-lw-snowman-hat", "{}");
    // Errors have to be announced before the visit reopens, as that is when the scenes load and
    // complain.
    visit.ExpectError("Nothing");
    visit.ExpectError("day 1's finished scene (tc-disco-ball) is not shown");
    visit.Reopen();
    visit.RunUntil("FreeRoam");
    EXPECT_EQ(visit.House().Building().FinishedScenes->ShownDays(), Days{3});
    EXPECT_TRUE(visit.HasLogged("Scene-lw-snowman-hat has no AdventFinishedScene on its root; not shown"));
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
