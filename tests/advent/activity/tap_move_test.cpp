/*
 * Checks rooms in which a tap moves a piece or tool to a slot, and the rules that decide whether a
 * body is tapped or dragged. The room tests play rows of inputs through the activity rules, each
 * from the state left by the row before, so a row's answer depends on which slots are already
 * full. Other tests call the rule functions directly, for the flight of a piece and for the
 * messages about a wrongly set up room.
 */
#include "advent/activity/rules/tap_move_rules.h"

#include "advent/activity/rules/tap_or_drag_rules.h"
#include "advent/activity/show/tap_move_travel.h"
#include "tests/advent/activity/playing.h"

namespace TC::World::Game::AdventCalendar {
namespace {

using Engine::Vec3;

TEST(TapMove, SendsAPieceToTheFirstSlotThatTakesIt) {
    // nut fits both sock and bag, so the order of the goals decides. The two slots for the brush
    // show that a tool can be used again after it was applied, unlike a kept piece.
    const AdventActivityModel room({KeepSlot("sock", Rule::Ids({"nut"})), KeepSlot("bag", Rule::Tags({"food"}), 2),
                                    ToolSlot("wall", Rule::Ids({"brush"})), ToolSlot("door", Rule::Ids({"brush"}))},
                                   {{"nut", Role::Piece, {"food"}},
                                    {"egg", Role::Piece, {"food"}},
                                    {"fig", Role::Piece, {"food"}},
                                    {"car", Role::Piece},
                                    {"brush", Role::Tool},
                                    {"cat", Role::Distractor}},
                                   {.TapToMove = true});
    // A piece that fits nowhere is reported at the first goal still open: car is wrong at goal 0
    // first, and at goal 3 once the others are done. The taps share the time 0, so moving a piece
    // by tap is not held up by the cooldown.
    const std::vector<Row> rows = {
        {Input::Tap("car", 0), "Wrong goal 0 stage 0 (WrongItem), miss"},
        {Input::Tap("nut", 0), "GoalComplete goal 0 stage 1"},
        {Input::Tap("nut", 0), "Ignored goal -1 stage 0"},
        {Input::Tap("egg", 0), "Progress goal 1 stage 1"},
        {Input::Tap("brush", 0), "GoalComplete goal 2 stage 1"},
        {Input::Tap("fig", 0), "GoalComplete goal 1 stage 2"},
        {Input::Tap("car", 0), "Wrong goal 3 stage 0 (WrongItem), miss"},
        {Input::Tap("cat", 0), "Wrong goal -1 stage 0, miss"},
        {Input::Away("car"), "Away goal -1 stage 0"},
        {Input::Tap("brush", 0), "Solved goal 3 stage 1"},
    };
    Play(room, rows);
}

TEST(TapMove, AToolThatHasDoneItsWorkIsNoMistake) {
    // The box is never filled, which keeps the room unsolved while the tools have finished their
    // work.
    const AdventActivityModel room(
        {ToolSlot("wall", Rule::Tags({"brush"}), 2), ToolSlot("door", Rule::Ids({"red"})), KeepSlot("box", {})},
        {{"red", Role::Tool, {"brush"}}, {"blue", Role::Tool, {"brush"}}}, {.TapToMove = true});
    // The wall still has room after red, but the same tool does not count twice there, so red's
    // third tap is AlreadyDone at stage 1 and no miss. It takes blue to complete it.
    const std::vector<Row> rows = {
        {Input::Tap("red", 0), "Progress goal 0 stage 1"},
        {Input::Tap("red", 0), "GoalComplete goal 1 stage 1"},
        {Input::Tap("red", 0), "AlreadyDone goal 0 stage 1 (AlreadyApplied)"},
        {Input::Tap("blue", 0), "GoalComplete goal 0 stage 2"},
        {Input::Tap("blue", 0), "AlreadyDone goal 0 stage 2 (AlreadyApplied)"},
    };
    Play(room, rows);
}

TEST(TapMove, ACalledToolComesOnlyWhenItsSlotIsTapped) {
    // The wall is listed as an element as well, under the id of its goal, so that it can be
    // tapped.
    const AdventActivityModel room(
        {CallingSlot("wall", Rule::Tags({"brush"}), 2), KeepSlot("box", Rule::Ids({"car"}))},
        {{"wall", Role::Slot}, {"red", Role::Tool, {"brush"}}, {"blue", Role::Tool, {"brush"}}, {"car", Role::Piece}},
        {.TapToMove = true});
    // Tapping the tool itself does nothing. Each tap on the wall calls the next tool that has not
    // been there, first red and then blue, and a full wall ignores further taps. The box calls
    // nothing, as it is an ordinary slot.
    const std::vector<Row> rows = {
        {Input::Tap("red", 0), "Ignored goal -1 stage 0"},  {Input::Tap("box", 0), "Ignored goal -1 stage 0"},
        {Input::Tap("wall", 0), "Progress goal 0 stage 1"}, {Input::Tap("wall", 0), "GoalComplete goal 0 stage 2"},
        {Input::Tap("wall", 0), "Ignored goal -1 stage 0"},
    };
    const auto end = Play(room, rows);
    EXPECT_EQ(end.Goals[0].Received, (std::vector<std::string>{"red", "blue"}));
    EXPECT_TRUE(AdventTapMoveRules::IsCalled(room, "red"));
    // Asks from a fresh start, because in the end state the wall is full and calls nothing more.
    EXPECT_EQ(AdventTapMoveRules::ResolveCall(room, AdventActivityRules::Start(room), "wall").Text(),
              "Move to goal 0: red");
}

TEST(TapMove, NothingMovesInARoomOfDrags) {
    // Tap To Move is off unless it is set, and then even a calling slot does not answer a tap.
    const AdventActivityModel room({CallingSlot("wall", Rule::Ids({"brush"}))}, {{"brush", Role::Tool}});
    Play(room,
         {{Input::Tap("brush", 0), "Ignored goal -1 stage 0"}, {Input::Tap("wall", 0), "Ignored goal -1 stage 0"}});
}

TEST(TapMove, ReportsWhatItsAuthorForgot) {
    using AdventTapMoveRules::CallProblems;
    // A slot that calls no tool has nothing to report, whatever the room's setting or the number
    // of matching tools.
    EXPECT_TRUE(CallProblems(KeepSlot("box", {}), false, 0).empty());
    EXPECT_TRUE(CallProblems(CallingSlot("wall", {}), true, 1).empty());
    // The three problems are independent, so one slot can have them all at once.
    EXPECT_EQ(CallProblems(Goal::Slot("box", {}, AdventSlotMode::Keep, 1, true), false, 0),
              (std::vector<std::string>{"box: Calls Tool needs the room's Tap To Move on",
                                        "box: Calls Tool is on a Keep slot; only a Tool slot calls its tool",
                                        "box: Calls Tool, but no Tool element matches its accept rule"}));
}

TEST(TapMove, FliesInAnArc) {
    using namespace AdventTapMoveRules;
    const Vec3 from(0, 0, 0), to(4, 0, 2);
    EXPECT_EQ(ArcPoint(from, to, 0.2f, 0), from);
    // Progress beyond 1 is held at the end of the way, so a late frame cannot overshoot the slot.
    EXPECT_EQ(ArcPoint(from, to, 0.2f, 7), to);
    // The arc rises by 0.2 of the distance seen from the front: 0.2 times 4 is 0.8 at the middle.
    // The difference in z is left out of that distance.
    EXPECT_LT(Distance(ArcPoint(from, to, 0.2f, 0.5f), Vec3(2, 0.8f, 1)), 1e-5f);
    EXPECT_FLOAT_EQ(ArcHeight(from, to, -1), 0);
    EXPECT_FLOAT_EQ(TravelFadeSeconds(0.5f), 0.2f);
    // A negative duration still gives a fade of 0.05 s.
    EXPECT_FLOAT_EQ(TravelFadeSeconds(-1), 0.05f);
}

TEST(TapOrDrag, DecidesHowABodyIsTouched) {
    using enum AdventActivityFamily;
    using enum AdventHouseItemRole;
    // Tap Or Drag makes a tool in a tap-and-move room draggable. A dial is draggable without it,
    // while a distractor and a slot stay tappable even with it on.
    const struct {
        AdventActivityFamily family;
        bool tapOrDrag;
        Role role;
        AdventHouseItemRole body;
    } rows[] = {
        {Drag, false, Role::Piece, Draggable},    {TapMove, false, Role::Piece, Tappable},
        {TapMove, true, Role::Tool, Draggable},   {TapMove, false, Role::Dial, Draggable},
        {Drag, true, Role::Distractor, Tappable}, {Drag, true, Role::Slot, Tappable},
    };
    for (const auto& [family, tapOrDrag, role, body] : rows) {
        EXPECT_EQ(AdventTapOrDragRules::BodyRole(family, tapOrDrag, role), body);
    }
}

TEST(TapOrDrag, ReportsWhatItsAuthorForgot) {
    using AdventTapOrDragRules::Problems;
    // With Tap Or Drag off there is nothing to clash with, so a calling slot alone is no problem.
    EXPECT_TRUE(Problems({.CallingSlots = 1}).empty());
    EXPECT_TRUE(Problems({.TapOrDrag = true, .TapToMove = true, .Family = AdventActivityFamily::TapMove}).empty());
    // Tap To Move being on is not enough: the family decides, and here it is Drag. The counts of
    // calling slots and touches each add a message of their own.
    EXPECT_EQ(Problems({.TapOrDrag = true,
                        .TapToMove = true,
                        .Family = AdventActivityFamily::Drag,
                        .CallingSlots = 2,
                        .TintkinTouches = 1}),
              (std::vector<std::string>{
                  "Tap Or Drag is on in a Drag room: it needs a tap-and-move room, a slot and no dial",
                  "Tap Or Drag is on with 2 slot(s) that call their tool: a called tool comes only when its slot is "
                  "tapped",
                  "Tap Or Drag is on with 1 tintkin touch(es): a dropped tintkin would skip its touch"}));
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
