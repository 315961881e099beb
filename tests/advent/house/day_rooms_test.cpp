/*
 * These tests play and measure the rooms that the content holds. The DayRoom tests run once for
 * each slug that AllRooms finds: one solves the room as a child would, one measures what there is
 * to touch, and one checks the author's choices against each other. The DayRooms tests look across
 * rooms: replaying a room without a day, staying within the block, and the match between rooms and
 * days. Problems are mostly gathered as texts, so that one run shows them together and not just
 * the first.
 */
#include "advent/activity/activity.h"
#include "advent/activity/rules/activity_hints.h"
#include "advent/activity/rules/slot_rules.h"
#include "advent/checks/activity_layout.h"
#include "advent/checks/house_layout_rules.h"
#include "advent/checks/room_on_screen.h"
#include "advent/house/finished/activity_display.h"
#include "advent/presentation/frame/region_layout.h"
#include "advent/presentation/touch/tap_targets.h"
#include "advent/rooms/activity_camera_focus.h"
#include "advent/rooms/activity_room.h"
#include "advent/rooms/goals/drop_slot.h"
#include "advent/rooms/items/house_item.h"
#include "advent/rooms/tintkin_touch.h"
#include "engine/physics/collider.h"
#include "tests/advent/house/feast_checks.h"

namespace TC::World::Game::AdventCalendar {
namespace {

using namespace Engine;
using Texts = std::vector<std::string>;

// Every room that the content has, by its slug.
std::vector<std::string> AllRooms() {
    // An app has to exist while the templates are listed. It ends with this function, before a
    // test opens a house of its own.
    const TestApp app("{}", "content");
    std::vector<std::string> slugs;
    for (const std::string& key : Content::KeysIn("templates")) {
        // The prefix has nine characters, so "Activity-lw-bed" becomes "lw-bed". The tests put the
        // prefix back wherever they need the template's key.
        if (key.starts_with("Activity-")) slugs.push_back(key.substr(9));
    }
    return slugs;
}

int DayOf(const std::string& room) { return AdventRoomOnScreen::DayOf("Activity-" + room); }

// Every room on its day, as the child finds it.
class DayRoom : public testing::TestWithParam<std::string> {
protected:
    // The room is asked for anew at each call, because there is none until the house has reached
    // the right state.
    AdventActivityRoom* Room() { return visit.House().CurrentActivity(); }

    HouseVisit visit{DayOf(GetParam())};
};

// A finger that does what the hints show, and nothing else, solves every room; then the room celebrates, and the child
// goes home.
TEST_P(DayRoom, IsSolvedByAFingerThatFollowsTheHints) {
    visit.RunUntil("TaskActivity");
    visit.Solve();
    // A fatal assertion inside a helper leaves just that helper, so the test has to stop here
    // itself. The checks below need a solved room; RunProblems, for one, reads the first thing
    // placed.
    if (HasFatalFailure()) return;
    EXPECT_EQ(HandProblems(*Room()), Texts{});
    EXPECT_EQ(RunProblems(*Room()), Texts{});
    // A room with a tree has no Reward state to wait for and goes straight back to the calendar.
    // TimeProblems comes after this wait, because it asks the house when the success line ended.
    visit.RunUntil(Room()->Tree() ? "ReturnToCalendar" : "Reward");
    EXPECT_EQ(TimeProblems(visit.House()), Texts{});
    visit.RunUntil("ReturnToCalendar");
    EXPECT_EQ(visit.Problems(), "");
}

// Everything can be seen, reached and hit by small fingers on a small phone.
TEST_P(DayRoom, FitsSmallFingers) {
    visit.RunUntil("Intro");
    ASSERT_TRUE(Room());
    const std::string id = "Activity-" + GetParam();
    const Vec2 origin(Room()->Object().Position());
    const float scale = Room()->Object().Scale().x;
    // This turns world boxes into the room's own measure, so that the limits hold whatever the
    // size of the room in the house. With the origin at (4, 0) and a scale of 2, a corner at (6,
    // 2) becomes (1, 1). It uses the x scale for both axes and so relies on an even scale.
    const auto inRoom = [&](const Box& world) {
        return Box{(world.min - origin) / scale, (world.max - origin) / scale};
    };

    const auto focus = Room()->Object().GetInChildren<AdventActivityCameraFocus>();
    const float factor = AdventRoomOnScreen::Factor(id, bool(focus), AdventRegionHeight::DEFAULT_HEIGHT);
    // Without a camera focus there is no block to hand on, and the layout check gets an empty
    // optional.
    const auto block = focus ? std::optional(inRoom(focus->WorldRect())) : std::nullopt;

    // As the areas to touch are on the smallest phone, where they grow as far as their neighbours let them.
    const std::vector<AdventHouseItem*> bodies = Room()->TapSizedBodies();
    std::vector<Box> drawnBodies;
    for (const AdventHouseItem* body : bodies) drawnBodies.push_back(body->DrawnWorldRect());
    // The smallest side is divided by the factor to get the room's measure, then multiplied by the
    // scale, because the drawn boxes given to SizesAround are in world units.
    const float smallest = AdventActivityLayout::MIN_SIDE / factor * scale;
    const auto sizes = AdventTapTargets::SizesAround(drawnBodies, {}, Room()->TapAreaWalls(), smallest);
    // The sizes come back in the order of the bodies. They must be set before the loop below reads
    // TapWorldSize, or it would measure the areas as they were before they grew.
    for (std::size_t i = 0; i < bodies.size(); ++i) bodies[i]->SetTapSize(sizes[i]);

    std::vector<AdventActivityLayout::Element> elements;
    std::vector<AdventActivityLayout::Piece> pieces;
    for (const auto& element : Room()->Elements()) {
        const AdventHouseItem* body = element->Body();
        // Elements without a body or that are no choice for the finger have no touch area to
        // judge.
        if (!body || !element->IsChoice()) continue;
        const Box drawn = inRoom(body->DrawnWorldRect());
        elements.push_back(
            {element->Id(), element->Role(), drawn, body->TapWorldSize() / scale, body->IsInteractive()});
        // What the finger carries is also checked for its drawn size, apart from the area that can
        // be touched.
        const bool isCarried =
            element->Role() == AdventElementRole::Piece || element->Role() == AdventElementRole::Tool;
        if (isCarried) pieces.push_back({element->Id(), drawn});
    }
    // A slot is measured by its collider, which serves both as what is seen and as what can be
    // hit. Slots without a collider are left out.
    for (const AdventDropSlot* slot : Room()->Object().GetAllInChildren<AdventDropSlot>()) {
        if (!slot->Collider()) continue;
        const Box area = inRoom(slot->Collider()->Bounds());
        elements.push_back({slot->Id(), AdventElementRole::Slot, area, area.Size()});
    }
    for (const auto& problem : AdventActivityLayout::Problems(elements, id, factor, block)) ADD_FAILURE() << problem;
    for (const auto& problem : AdventActivityLayout::PieceSizeProblems(pieces, id, factor)) ADD_FAILURE() << problem;
}

// What its author has chosen fits together.
TEST_P(DayRoom, IsMadeAsARoomShouldBe) {
    visit.RunUntil("Intro");
    ASSERT_TRUE(Room());
    const AdventActivityRoom& room = *Room();
    std::vector<std::string> problems;
    // Each rule returns its own list. They are joined here so that a single comparison at the end
    // shows what is wrong with the room.
    const auto add = [&](const std::vector<std::string>& found) {
        problems.insert(problems.end(), found.begin(), found.end());
    };

    std::vector<AdventActivityElement*> elements;
    for (const auto& element : room.Elements()) elements.push_back(element.Get());
    const std::string id = "Activity-" + GetParam();
    add(AdventActivityElement::FixedHopProblems(id, elements));
    // The activity's data and the room's template are found by the same slug. The checks that
    // follow make sure that the data points back to this very room and that the room has a day.
    const auto* activity = Content::Find<AdventActivity>("advent/activities/so-advent-activity-" + GetParam());
    ASSERT_TRUE(activity);
    EXPECT_EQ(activity->RoomPrefab().Key(), id);
    EXPECT_GT(AdventRoomOnScreen::DayOf(id), 0);
    add(AdventActivityHints::HandHintProblems(*room.Model(), activity->HandHints()));
    int callingSlots = 0;
    for (const AdventDropSlot* slot : room.Object().GetAllInChildren<AdventDropSlot>(true)) {
        // CallsTool adds 1 or 0, so this counts the slots that call. The rule on tapping or
        // dragging needs that number once the loop is done.
        callingSlots += slot->CallsTool();
        add(AdventTapMoveRules::CallProblems(slot->ToModel(), room.TapToMove(), int(slot->ReceivedVisuals().size())));
        const auto& frames = slot->FillFrames();
        const auto isEmpty = [](const Ref<Picture>& frame) { return !frame; };
        // The rule gets the number of frames and how many of them are empty, so a gap in the list
        // is noticed as well as a list of the wrong length.
        add(AdventSlotRules::FillFrameProblems(slot->ToModel(), int(frames.size()),
                                               int(std::ranges::count_if(frames, isEmpty)), slot->FillRenderer()));
        std::vector<AdventSlotRules::DrawnVisual> received;
        for (const auto& [tool, visual] : slot->ReceivedVisuals()) {
            // A tool may have no visual, or one that draws nothing; neither has an order to
            // compare with the ghost's.
            const Drawable* drawn = visual ? visual->GetInChildren<Drawable>(true) : nullptr;
            if (drawn) received.push_back({tool, drawn->order});
        }
        if (slot->Ghost()) {
            add(AdventSlotRules::ReceivedVisualOrderProblems(slot->Id(), slot->Ghost()->order, received));
        }
    }
    const int touches = int(room.Object().GetAllInChildren<AdventTintkinTouch>(true).size());
    add(AdventTapOrDragRules::Problems({room.TapOrDrag(), room.TapToMove(), room.Family(), callingSlots, touches}));
    if (AdventRoomPayoff::HasVo(room.SolvedReaction())) problems.push_back("its feast speaks into the success line");
    EXPECT_EQ(problems, std::vector<std::string>{});
}

// Whoever makes a room opens the house there, and plays it again and again, also before it has a day.
TEST(DayRooms, ArePlayedAgainAndAgainByThoseWhoMakeThem) {
    Hub::HubApp app;
    // The calendar knows a single day with another room, so the disco ball is played here without
    // a day. It has to be in place before the room is opened.
    app.Put("data", "advent/so-advent-calendar-config", R"({ "AdventCalendarConfig": { "_days": [
        { "dayNumber": 1, "activity": "advent/activities/so-advent-activity-lw-bed" }] } })");
    app.Open("Room-tc-disco-ball");
    // The state machine is looked up each time, because going back to the calendar begins the room
    // anew and a pointer kept from before would be stale.
    const auto state = [] {
        const SceneObject* now = Scenes::Active()->Root().Find("States")->Get<StateMachine>()->CurrentState();
        return now ? now->Name() : "";
    };
    const auto runUntil = [&](std::string_view wanted) {
        // A state gets up to 100 steps of 0.1 s, so ten seconds of app time, before the assertion
        // fails.
        for (int wait = 0; state() != wanted && wait < 100; ++wait) app.Run(0.1f);
        ASSERT_EQ(state(), wanted);
    };
    runUntil("TaskActivity");
    const Ref<AdventActivityRoom> room = Scenes::Active()->Root().Get<AdventHouse_Logic>()->CurrentActivity();
    EXPECT_EQ(room->Name(), "Activity-tc-disco-ball");
    app.Tap("Hud/Calendar");
    // This wait can't be dropped: right after the tap the state may still be TaskActivity, and the
    // next wait would then end at once in the old room.
    runUntil("ReturnToCalendar");
    runUntil("TaskActivity");
    // The Ref is kept across the restart on purpose. It turns empty when its object is gone, which
    // shows that the room was really built again.
    EXPECT_FALSE(room) << "it has begun anew";
    EXPECT_EQ(Scenes::Active()->Name(), "Room-tc-disco-ball");
}

// The house hides a neighbour that a picture of the played room reaches into, masked or not. Only the rays that turn
// while a room celebrates may go further.
TEST(DayRooms, StayWithinTheirBlock) {
    TestApp app("{}", "content");
    for (const auto& day : AdventRoomOnScreen::ANCHOR_SCALES) {
        const Box block = AdventRoomOnScreen::BlockInRoom(day.Activity, AdventRegionHeight::DEFAULT_HEIGHT);
        const SceneObject& room = *AdventActivityDisplay::Spawn(*Content::Find<Template>(day.Activity),
                                                                Scenes::Active()->Root(), std::string(day.Activity));
        for (const Drawable* picture : room.GetAllInChildren<Drawable>(true)) {
            const Box area = picture->WorldBounds();
            const std::string path = picture->Object().Path();
            const bool areRays = path.find("/Props/Beams") != path.npos || path.ends_with("/Rays");
            // Pictures without an area can't reach into a neighbour, and the rays are let off by
            // their path, so renaming those objects would bring them under the rule.
            if (area.IsEmpty() || areRays) continue;
            EXPECT_LE(AdventHouseLayoutRules::Overhang(area, block), 0.0001f) << path;
        }
    }
}

TEST(DayRooms, AreThereForEveryDay) {
    const std::vector<std::string> rooms = AllRooms();
    // The two loops check both directions: a room in the content without a day, and a day whose
    // room is missing or there twice.
    for (const std::string& room : rooms) EXPECT_GT(DayOf(room), 0) << room << " has no day";
    for (const auto& day : AdventRoomOnScreen::ANCHOR_SCALES) {
        EXPECT_EQ(std::ranges::count(rooms, day.Activity.substr(9)), 1) << day.Activity;
    }
}

INSTANTIATE_TEST_SUITE_P(, DayRoom, testing::ValuesIn(AllRooms()), [](const auto& room) {
    std::string name = room.param;
    // GoogleTest doesn't accept hyphens in test names, so "tc-disco-ball" becomes "tc_disco_ball".
    // The names must also stay unique, so two slugs may not differ in just a hyphen and an
    // underscore.
    std::ranges::replace(name, '-', '_');
    return name;
});

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
