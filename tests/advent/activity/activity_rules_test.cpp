/*
 * Plays inputs through the activity rules and compares the answers, written as text, with the
 * expected ones. The longer cases build a room of goals and elements and give Play a table of
 * rows; these build on each other, since each row meets the state that the rows before it have
 * left, so their order matters. The other cases check single functions: slot pictures, reports to
 * the author, the way a room is played, its log text and the feedback after misses.
 */
#include "advent/activity/rules/activity_rules.h"

#include "advent/activity/rules/activity_feedback.h"
#include "advent/activity/rules/slot_rules.h"
#include "tests/advent/activity/playing.h"

namespace TC::World::Game::AdventCalendar {
namespace {

TEST(ActivityRules, TapsCountOnceTheLastOneHasSettled) {
    // The drum asks for 0 taps but still needs one: its first tap completes it at stage 1.
    const AdventActivityModel room({Goal::Tap("bell", 3), Goal::Tap("drum", 0)},
                                   {{"bell"}, {"drum"}, {"cat", Role::Distractor}, {"tree", Role::Fixed}});
    // The bell counts at 1, is refused at 1.2 and counts again at 1.31, so a refused tap doesn't
    // restart the wait. The drum is taken at 1.2, so the wait belongs to one goal. Its second tap
    // at the same moment is AlreadyDone, not CoolingDown: a finished goal is noticed first.
    const std::vector<Row> rows = {
        {Input::Tap("bell", 1), "Progress goal 0 stage 1"},
        {Input::Tap("bell", 1.2f), "CoolingDown goal 0 stage 1"},
        {Input::Tap("drum", 1.2f), "GoalComplete goal 1 stage 1"},
        {Input::Tap("drum", 1.2f), "AlreadyDone goal 1 stage 1"},
        {Input::Tap("bell", 1.31f), "Progress goal 0 stage 2"},
        {Input::Tap("cat", 2), "Wrong goal -1 stage 0, miss"},
        {Input::Tap("tree", 2), "Ignored goal -1 stage 0"},
        {Input::Tap("moon", 2), "Ignored goal -1 stage 0"},
        {Input::Background(2), "Background goal -1 stage 0, miss"},
        {Input::Away("cat"), "Away goal -1 stage 0"},
        {Input::Tap("bell", 3), "Solved goal 0 stage 3"},
        {Input::Tap("cat", 4), "Ignored goal -1 stage 0"},
    };
    const auto end = Play(room, rows);
    // The misses are the cat and the background at 2. The cat at 4 costs nothing, because the room
    // is solved by then.
    EXPECT_EQ(end.Text(), "2/2 goals, 0 placed, 2 misses, solved");
}

TEST(ActivityRules, SlotsKeepPiecesAndSendToolsHome) {
    // An empty list of ids accepts nothing, so the hole refuses whatever piece comes.
    const AdventActivityModel room(
        {KeepSlot("basket", Rule::Tags({"fruit", ""}), 2), ToolSlot("wall", Rule::Ids({"brush"}), 2),
         ToolSlot("door", Rule::Ids({"brush"})), KeepSlot("hole", Rule::Ids({}))},
        {{"apple", Role::Piece, {"fruit"}},
         {"pear", Role::Piece, {"red", "fruit"}},
         {"plum", Role::Piece, {"fruit"}},
         {"shoe", Role::Piece, {""}},
         {"brush", Role::Tool}});
    // The plum fits the basket and hears Full; the shoe hears WrongItem though the basket is full
    // as well, so the rule comes before the capacity. The wall wants two tools and the same brush
    // counts once, so it stays at stage 1. A piece that has been placed can't be dropped again.
    // Dropping a piece away is a miss here and a background tap isn't, the reverse of the tap room
    // above.
    const std::vector<Row> rows = {
        {Input::Drop("apple", "basket"), "Progress goal 0 stage 1"},
        {Input::Drop("apple", "hole"), "Ignored goal 3 stage 0"},
        {Input::Drop("shoe", "basket"), "Wrong goal 0 stage 1 (WrongItem), miss"},
        {Input::Drop("pear", "basket"), "GoalComplete goal 0 stage 2"},
        {Input::Drop("plum", "basket"), "Wrong goal 0 stage 2 (Full), miss"},
        {Input::Drop("shoe", "basket"), "Wrong goal 0 stage 2 (WrongItem), miss"},
        {Input::Drop("brush", "wall"), "Progress goal 1 stage 1"},
        {Input::Drop("brush", "wall"), "AlreadyDone goal 1 stage 1 (AlreadyApplied)"},
        {Input::Drop("brush", "door"), "GoalComplete goal 2 stage 1"},
        {Input::Drop("brush", "door"), "AlreadyDone goal 2 stage 1 (AlreadyApplied)"},
        {Input::Drop("plum", "hole"), "Wrong goal 3 stage 0 (WrongItem), miss"},
        {Input::Drop("ghost", "hole"), "Ignored goal 3 stage 0"},
        {Input::Drop("plum", "apple"), "Ignored goal -1 stage 0"},
        {Input::Away("plum"), "Away goal -1 stage 0, miss"},
        {Input::Background(1), "Background goal -1 stage 0"},
    };
    const auto end = Play(room, rows);
    // Tools don't count as placed: the brush worked on two slots and isn't in the list.
    EXPECT_EQ(end.Placed, (std::vector<std::string>{"apple", "pear"}));
}

TEST(ActivityRules, DialsWrapAndStayWhereTheyAreLeft) {
    // A dial takes its name, its number of steps, where it starts and its target.
    const AdventActivityModel clocks({Goal::Dial("noon", 12, 3, 12), Goal::Dial("night", 12, 0, 11),
                                      Goal::Dial("stuck", 0, 0, 5), Goal::Done("tree")},
                                     {});
    EXPECT_EQ(AdventActivityRules::Start(clocks).Goals[0].Step, 3);
    // A turn gives the new position, not an offset: noon goes from 3 to 5 by Turn 5. Positions and
    // targets wrap at the number of steps, so with 12 of them -12 and the target 12 both become 0,
    // and -1 becomes 11. A dial without steps knows only position 0, so any turn completes it.
    // Inputs find goals of their own kind: turning the tree or calling noon done finds none.
    const std::vector<Row> rows = {
        {Input::Turn("noon", 5), "Wrong goal 0 stage 5, miss"},
        {Input::Turn("noon", -12), "GoalComplete goal 0 stage 0"},
        {Input::Turn("noon", 4), "Ignored goal 0 stage 0"},
        {Input::Turn("night", -1), "GoalComplete goal 1 stage 11"},
        {Input::Turn("stuck", 7), "GoalComplete goal 2 stage 0"},
        {Input::Turn("tree", 1), "Ignored goal -1 stage 0"},
        {Input::Done("noon"), "Ignored goal -1 stage 0"},
        {Input::Done("tree"), "Solved goal 3 stage 1"},
    };
    const auto end = Play(clocks, rows);
    EXPECT_TRUE(end.Solved);
}

TEST(ActivityRules, AnAreaIsDoneOnce) {
    // The star stays open, so the room isn't solved when the second Done comes.
    const AdventActivityModel room({Goal::Done("tree"), Goal::Tap("star", 1)}, {});
    Play(room, {{Input::Done("tree"), "GoalComplete goal 0 stage 1"}, {Input::Done("tree"), "Ignored goal 0 stage 1"}});
}

TEST(ActivityRules, KnowWhichStatesBelongToARoom) {
    const AdventActivityModel room({Goal::Tap("a", 1), Goal::Tap("b", 1)}, {}), empty({}, {});
    // One goal state against the two goals of the room: Apply throws at this, while IsActive just
    // says no.
    const AdventActivityState other{.Goals = {{}}};
    try {
        AdventActivityRules::Apply(room, other, Input::Tap("a", 0), 0);
        ADD_FAILURE() << "took a state of another room";
    } catch (const std::invalid_argument& error) {
        EXPECT_STREQ(error.what(), "The state has 1 goals; the model has 2.");
    }
    EXPECT_FALSE(AdventActivityRules::IsActive(room, other, 0));
    // Without goals there is nothing left to do, yet such a room doesn't count as solved.
    EXPECT_FALSE(AdventActivityRules::IsSolved(empty, AdventActivityRules::Start(empty)));
}

TEST(Slot, ShowsHowFullItIs) {
    // Picture 0 is the empty slot, so three pictures show up to two pieces. Five pieces stay at
    // the last picture, 2, and -1 is taken as 0. Without pictures the index is -1.
    const struct {
        int pieces, pictures, shown;
    } rows[] = {{0, 3, 0}, {2, 3, 2}, {5, 3, 2}, {-1, 3, 0}, {0, 0, -1}};
    for (const auto& [pieces, pictures, shown] : rows) {
        EXPECT_EQ(AdventSlotRules::FillFrameIndex(pieces, pictures), shown) << pieces << " of " << pictures;
    }
}

TEST(Slot, ReportsWhatItsAuthorForgot) {
    using namespace AdventSlotRules;
    // A slot without frames needs no renderer either.
    EXPECT_TRUE(FillFrameProblems(ToolSlot("box", {}), 0, 0, false).empty());
    EXPECT_TRUE(FillFrameProblems(KeepSlot("box", {}, 2), 3, 0, true).empty());
    // One slot with four mistakes: each gets its own line, in a fixed order.
    EXPECT_EQ(FillFrameProblems(ToolSlot("box", {}, 2), 2, 1, false),
              (std::vector<std::string>{
                  "box: has fill frames but is a Tool slot; only a Keep slot keeps the pieces its frames draw",
                  "box: has 2 fill frame(s); it needs 3, one empty and one per piece up to its capacity 2",
                  "box: 1 of its fill frames are empty",
                  "box: has fill frames but no renderer to draw them (its fill renderer or its ghost)"}));
    // The received picture must be strictly above the ghost: the nut at 6 passes, the egg at 5
    // equals it and is reported.
    EXPECT_EQ(
        ReceivedVisualOrderProblems("box", 5, {{"nut", 6}, {"egg", 5}}),
        std::vector<std::string>{"box: egg's received visual draws at order 5, not above its ghost's 5, so it may stay "
                                 "hidden under the ghost (the 2D renderer sorts equal orders by y, not z)"});
}

TEST(ActivityRules, AnswersNameTheirElementAndWhetherItCounted) {
    const AdventActivityModel room({KeepSlot("basket", Rule::Tags({"fruit"}), 2)},
                                   {{"apple", Role::Piece, {"fruit"}}, {"shoe", Role::Piece}});
    const auto answer = [&](const Input& input) {
        // Starts afresh for every input, so no answer depends on the one before.
        const auto step = AdventActivityRules::Apply(room, AdventActivityRules::Start(room), input, 0);
        return std::pair(step.ElementId, step.IsAccepted());
    };
    EXPECT_EQ(answer(Input::Drop("apple", "basket")), std::pair(std::string("apple"), true));
    // A refused drop still names its element.
    EXPECT_EQ(answer(Input::Drop("shoe", "basket")), std::pair(std::string("shoe"), false));
    EXPECT_EQ(answer(Input::Background(1)), std::pair(std::string(), false));
}

TEST(ActivityModel, KnowsHowItIsPlayed) {
    const auto tap = Goal::Tap("t", 1), slot = KeepSlot("s", {}), dial = Goal::Dial("d", 12, 0, 1),
               done = Goal::Done("a");
    // TapToMove takes effect only where there is a slot to move to, and a dial among the goals
    // makes it Drag again. A room with nothing but a Done goal is Drag as well, while one without
    // goals is Tap.
    const struct {
        std::vector<Goal> goals;
        bool tapToMove;
        AdventActivityFamily family;
    } rows[] = {
        {{}, true, AdventActivityFamily::Tap},
        {{tap}, true, AdventActivityFamily::Tap},
        {{tap, slot}, false, AdventActivityFamily::Drag},
        {{tap, slot, done}, true, AdventActivityFamily::TapMove},
        {{slot, dial}, true, AdventActivityFamily::Drag},
        {{done}, true, AdventActivityFamily::Drag},
    };
    for (const auto& [goals, tapToMove, family] : rows) {
        const AdventActivityModel room(goals, {}, {.TapToMove = tapToMove, .TapOrDrag = true});
        EXPECT_EQ(room.Family(), family) << AdventActivityRules::Describe(room);
        // Each row asks for TapOrDrag, but only a TapMove room grants it.
        EXPECT_EQ(room.TapOrDrag(), family == AdventActivityFamily::TapMove);
    }
}

TEST(ActivityModel, FindsTheFirstOfAnId) {
    // Two elements share the id bell; the first, the Fixed one, is found. Ids are matched by case.
    const AdventActivityModel room({Goal::Tap("bell", 1), Goal::Done("tree")},
                                   {{"bell", Role::Fixed, {"a"}}, {"bell", Role::Piece}, {""}});
    EXPECT_EQ(room.TryElement("bell")->Text(), "Fixed bell [a]");
    EXPECT_FALSE(room.TryElement("Bell"));
    EXPECT_FALSE(room.TryElement(""));
    EXPECT_EQ(room.GoalIndex("tree", AdventGoalKind::Done), 1);
    // The id alone isn't enough: the tree is a Done goal, so it isn't found as a Tap.
    EXPECT_EQ(room.GoalIndex("tree", AdventGoalKind::Tap), -1);
}

TEST(ActivityModel, DescribesItselfForTheLog) {
    const AdventActivityModel room({Goal::Tap("bell", 3), CallingSlot("wall", Rule::Ids({"a", "b"}), 2),
                                    Goal::Dial("clock", 12, 0, 4), Goal::Done("tree")},
                                   {{"a"}});
    // Goals are written out in order, elements only counted.
    EXPECT_EQ(AdventActivityRules::Describe(room),
              "Drag: Tap bell taps 3 | Slot wall Ids[a, b] Tool cap 2 calls | Dial clock steps 12 from 0 to 4 | Done "
              "tree; 1 elements");
}

TEST(ActivityFeedback, HelpsAfterSomeMisses) {
    std::vector<int> encouraged, sparkled;
    for (int misses = 0; misses < 10; ++misses) {
        if (AdventActivityFeedback::SpeaksEncourage(misses, false)) encouraged.push_back(misses);
        if (AdventActivityFeedback::EarlySparkle(misses)) sparkled.push_back(misses);
    }
    // Every third miss, but not at 0.
    EXPECT_EQ(encouraged, (std::vector{3, 6, 9}));
    // Every second miss from the fourth on.
    EXPECT_EQ(sparkled, (std::vector{4, 6, 8}));
    // The third miss would speak, but the flag silences it.
    EXPECT_FALSE(AdventActivityFeedback::SpeaksEncourage(3, true));
    EXPECT_FALSE(AdventActivityFeedback::RepeatsLiftLine("", ""));
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
