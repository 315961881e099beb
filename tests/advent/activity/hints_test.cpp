/*
 * Checks that the hints lead a child through a room and that the pointing hand respects the
 * author's own hints. Followed closes the circle: it asks for the next hint, turns it into an
 * input, applies that and asks again with the new state. The later cases look at a single hint, at
 * the choice between it and the author's, and at the report on hand hints that don't fit the room.
 */
#include "advent/activity/rules/activity_hints.h"

#include "tests/advent/activity/playing.h"

namespace TC::World::Game::AdventCalendar {
namespace {

using AdventActivityHints::HandTarget;
using AdventActivityHints::Next;

// What the hints say from the start to the end, when the child does as they say.
std::vector<std::string> Followed(const AdventActivityModel& room) {
    std::vector<std::string> hints;
    AdventActivityState state = AdventActivityRules::Start(room);
    // A whole second passes between inputs, more than the 0.3 given to Apply, so repeated taps
    // aren't refused as too early. The bound ends the loop if the hints never come to None.
    for (float now = 0; now < 20; ++now) {
        const AdventHintTarget hint = Next(room, state);
        hints.push_back(hint.Text());
        if (hint.Kind == AdventHintKind::None) break;
        state = AdventActivityRules::Apply(room, state, AdventActivityHints::ToInput(hint, now), 0.3f).State;
    }
    return hints;
}

TEST(Hints, LeadThroughARoom) {
    using Hints = std::vector<std::string>;
    const AdventElementModel nut{"nut", Role::Piece}, egg{"egg", Role::Piece}, brush{"brush", Role::Tool};

    // Goals are hinted in their order and the bell twice, as it wants two taps. The egg comes
    // before the nut because the room lists it first, though the rule names the nut first.
    const AdventActivityModel drags({Goal::Tap("bell", 2), KeepSlot("box", Rule::Ids({"nut", "egg"}), 2),
                                     Goal::Dial("clock", 12, 0, 12), Goal::Done("tree")},
                                    {egg, nut});
    EXPECT_EQ(Followed(drags), (Hints{"Tap(bell)", "Tap(bell)", "Drag(egg to box)", "Drag(nut to box)",
                                      "Turn(clock to 12)", "Done(tree)", "None"}));

    // With TapToMove the piece itself is tapped, but for a calling slot the hint is the slot,
    // which fetches its tool.
    const AdventActivityModel taps({KeepSlot("box", Rule::Ids({"nut"})), CallingSlot("wall", Rule::Ids({"brush"}))},
                                   {nut, brush}, {.TapToMove = true});
    EXPECT_EQ(Followed(taps), (Hints{"Tap(nut)", "Tap(wall)", "None"}));

    // The box wants two pieces and there is one. After it the hints end: they don't skip an open
    // goal to reach the bell.
    const AdventActivityModel stuck({KeepSlot("box", Rule::Ids({"nut"}), 2), Goal::Tap("bell", 1)}, {nut});
    EXPECT_EQ(Followed(stuck), (Hints{"Drag(nut to box)", "None"}));
}

// A tool that a slot calls doesn't move by itself, though it would fit elsewhere too.
TEST(Hints, NameOnlyWhatTheChildCanMove) {
    // Both tools carry the door's tag and red is listed first, but the wall calls red, so the hint
    // names blue.
    const AdventActivityModel room({ToolSlot("door", Rule::Tags({"brush"})), CallingSlot("wall", Rule::Ids({"red"}))},
                                   {{"red", Role::Tool, {"brush"}}, {"blue", Role::Tool, {"brush"}}},
                                   {.TapToMove = true});
    EXPECT_EQ(Next(room, AdventActivityRules::Start(room)), AdventHintTarget::TapMove("blue", "door"));
}

TEST(Hints, TheHandFollowsTheAuthor) {
    const auto next = AdventHintTarget::TapMove("nut", "box");
    // Of these three, one has no kind and one belongs to a goal called nut, which is the element
    // here and not the goal.
    const AdventHandHint none{.goalId = "box"},
        tap{.goalId = "box", .kind = AdventHintKind::Tap, .elementId = "lid", .targetId = "x"},
        other{.goalId = "nut", .kind = AdventHintKind::Done, .elementId = "tree"};
    // The first usable hint for the goal box replaces the computed one. A Tap has no target, so
    // "x" plays no part.
    EXPECT_EQ(HandTarget(next, {none, other, tap}), AdventHintTarget::Tap("lid"));
    EXPECT_EQ(HandTarget(next, {none, other}), next);
    // When nothing is left to do, the author's hint doesn't bring the hand back.
    EXPECT_EQ(HandTarget(AdventHintTarget::None, {{.kind = AdventHintKind::Tap, .elementId = "lid"}}),
              AdventHintTarget::None);
}

TEST(Hints, ReportHandHintsThatPointNowhere) {
    const AdventActivityModel room({KeepSlot("box", {}), Goal::Dial("clock", 12, 0, 4)}, {{"nut", Role::Piece}});
    // The report counts from 0, so hint 2 is the third row: it drags to the clock, which is a dial
    // and no slot. Rows 0 and 2 both belong to box, hence the first line.
    const std::vector<AdventHandHint> hints = {
        {"box", AdventHintKind::Drag, "nut", "box"},
        {"clock", AdventHintKind::Turn, "clock", "", 4},
        {"box", AdventHintKind::Drag, "nut", "clock"},
        {"shelf", AdventHintKind::Tap, "box"},
    };
    EXPECT_EQ(AdventActivityHints::HandHintProblems(room, hints),
              (std::vector<std::string>{
                  "hand hints: 2 for goal box, at most one",
                  "hand hint 2 (goal box): Drag(nut to clock) is not something in the room the hand can point at",
                  "hand hint 3 (goal shelf): the room has no goal shelf",
              }));
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
