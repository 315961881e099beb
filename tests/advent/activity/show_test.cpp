/*
 * Checks the arithmetic behind what the player sees and touches: dials, the choice of a drop
 * target, moves along a way, fades between two frames and the touch of a tintkin. The functions
 * work on plain numbers and structs, so no scene has to be set up. Many rows sit right at a limit
 * or feed in NaN, negative or empty values, because the answers there are part of the contract.
 * Exact comparisons are used where a result is clamped or picked, tolerances where it is
 * calculated.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "advent/activity/rules/drop_pick.h"
#include "advent/activity/show/dial_math.h"
#include "advent/activity/show/move_along_plan.h"
#include "advent/activity/show/tintkin_touch.h"
#include "advent/activity/show/two_frame_fade_math.h"

namespace TC::World::Game::AdventCalendar {
namespace {

using Engine::Vec2;
using Engine::Vec3;

constexpr float Unknown = NAN;

TEST(Dial, ReadsAngles) {
    using namespace AdventDialMath;
    // With 12 steps a step is 30 degrees wide and centred on its angle, so 15 rounds up to step 1
    // and 14.9 down to 0. Angles wrap both ways: 359 is nearest to step 0, and -30 is step 11.
    const struct {
        float degrees;
        int step;
    } rows[] = {{15, 1}, {14.9f, 0}, {359, 0}, {-30, 11}, {360, 0}, {90, 3}};
    for (const auto& [degrees, step] : rows) EXPECT_EQ(StepAt(degrees, 12), step) << degrees;

    EXPECT_FLOAT_EQ(StepDegrees(-1, 12), 330);
    EXPECT_FLOAT_EQ(StepDegrees(12, 12), 0);
    // A dial without steps gives 0 instead of dividing by zero.
    EXPECT_FLOAT_EQ(StepDegrees(7, 0), 0);
    // Angles run clockwise from the top: a point to the right of the centre is at 90, one to the
    // left at 270.
    EXPECT_FLOAT_EQ(ClockDegrees({1, 1}, {2, 1}), 90);
    EXPECT_FLOAT_EQ(ClockDegrees({1, 1}, {0, 1}), 270);
    // Step 3 of 12 is at 90 degrees, so on a radius of 2 it lies at (2, 0), give or take the
    // rounding of sine and cosine.
    EXPECT_LT(Distance(RimPoint({0, 0}, 2, 3, 12), {2, 0}), 1e-5f);
    EXPECT_EQ(HourLabel(0), 12);
    // 0 and 12 do not count as the same step here, although StepDegrees turns 12 into the angle of
    // 0.
    EXPECT_FALSE(IsSuccess(0, 12, 12));
}

TEST(Dial, FollowsTheFingerTheShorterWay) {
    // From 10 to 350 the finger went back by 20, not on by 340, so the dial goes from 350 to 330.
    // The next line crosses zero the other way: 350 plus 20 wraps to 10.
    EXPECT_FLOAT_EQ(AdventDialMath::Follow(350, 10, 350), 330);
    EXPECT_FLOAT_EQ(AdventDialMath::Follow(350, 350, 10), 10);
}

TEST(DropPick, TakesTheNearestThatAnswers) {
    using enum AdventDropPickKind;
    // The first number decides and the second breaks a tie. The flags say whether a candidate
    // takes the drop or refuses it; silent has neither, so it is passed over even at distance 0.
    const AdventDropCandidate silent{0, 0}, near{1, 1, true}, refuser{0.5f, 9, false, true}, inside{0, 2, true},
        insideToo{0, 1, false, true}, edge{2, 2, true}, beyond{2.1f, 0, true}, unknown{Unknown, 0, true};
    const struct {
        std::vector<AdventDropCandidate> candidates;
        AdventDropPick::Choice choice;
    } rows[] = {
        {{}, {None, -1}},
        {{silent, beyond, unknown}, {None, -1}},
        {{silent, edge}, {Drop, 1}},
        {{near, refuser}, {Refuse, 1}},
        {{inside, insideToo}, {Refuse, 1}},
        {{beyond, inside, inside}, {Drop, 1}},
    };
    // The limit of 2 is inclusive: edge at 2 is chosen, beyond at 2.1 is not, and NaN drops out.
    // Of two equal candidates the earlier one wins.
    for (const auto& [candidates, choice] : rows) EXPECT_EQ(AdventDropPick::Choose(candidates, 2), choice);
}

TEST(MoveAlong, TurnsAboutWhereTheWayDoes) {
    using namespace AdventMoveAlongPlan;
    // A leg turns when its sideways direction is opposite to the last one. Going straight up or
    // staying keeps that direction in memory, so (0, 1) in the fourth row still turns. A step of
    // 0.00005 counts as staying.
    const struct {
        Waypoints waypoints;
        std::vector<std::string> legs;
    } rows[] = {
        {{}, {}},
        {{{}}, {"stays at (0, 0)"}},
        {{Vec2(1, 0), Vec2(2, 0), Vec2(1, 0)}, {"to (1, 0)", "to (2, 0)", "to (1, 0), turning"}},
        {{Vec2(1, 0), Vec2(1, 1.5f), {}, Vec2(0, 1)},
         {"to (1, 0)", "to (1, 1.5)", "stays at (1, 1.5)", "to (0, 1), turning"}},
        {{Vec2(1, 0), Vec2(0.99995f, 0), Vec2(2, 0)}, {"to (1, 0)", "stays at (1, 0)", "to (2, 0)"}},
    };
    for (const auto& [waypoints, expected] : rows) {
        std::vector<std::string> legs;
        for (const Leg& leg : Legs({0, 0}, waypoints)) legs.push_back(leg.Text());
        EXPECT_EQ(legs, expected);
    }
}

TEST(MoveAlong, GoesOnFromWhereTheMoverWasLeft) {
    using namespace AdventMoveAlongPlan;
    const Vec2 p(1, 0), q(2, 0);
    // The letter names the mover. The first move of a leaves it at p, as its last waypoint is
    // empty, and the third keeps it there, so the fourth starts at p. The q of b does not affect
    // a, and a mover's first move has no known start.
    const std::vector<Move<char>> moves{{'a', {p, {}}}, {'b', {q}}, {'a', {{}}}, {'a', {q}}};
    EXPECT_EQ(Starts(moves), (Waypoints{{}, {}, p, p}));
}

TEST(TwoFrameFade, LoopsBetweenItsFrames) {
    using namespace AdventTwoFrameFadeMath;
    // One round lasts 2.2 s: 0.6 s fading in, 0.5 s held, 0.6 s fading out, 0.5 s held. So 1.4 s
    // is halfway through the fade out, and 2.5 s is the same as 0.3 s.
    const struct {
        float seconds, alpha;
    } rows[] = {{-1, 0}, {0, 0}, {0.3f, 0.5f}, {0.6f, 1}, {1.1f, 1}, {1.4f, 0.5f}, {1.7f, 0}, {2.2f, 0}, {2.5f, 0.5f}};
    for (const auto& [seconds, alpha] : rows) {
        EXPECT_NEAR(LoopFrameBAlpha(seconds, 0.6f, 0.5f, 0), alpha, 1e-5f) << seconds;
        // The last argument delays the loop, so one second more on both sides gives the same
        // alpha.
        EXPECT_NEAR(LoopFrameBAlpha(seconds + 1, 0.6f, 0.5f, 1), alpha, 1e-5f) << seconds;
    }
    // 600.6 s is 273 whole rounds of 2.2 s, so the span ends where a round does.
    EXPECT_NEAR(LoopSpanSeconds(0.6f, 0.5f, 0), 600.6f, 1e-3f);
    // Halfway through a release of 0.6 s, half of the starting alpha of 0.4 is left.
    EXPECT_FLOAT_EQ(ReleaseFrameBAlpha(0.3f, 0.6f, 0.4f), 0.2f);
    EXPECT_FLOAT_EQ(OneShotFrameBAlpha(Unknown, Unknown), 0);
}

TEST(TwoFrameFade, ShowsAUntilBCoversIt) {
    using namespace AdventTwoFrameFadeMath;
    // Frame B is drawn one order higher only while it is partly visible. From 0.999 on it counts
    // as opaque: frame A goes to 0 and B returns to the base order.
    const struct {
        float frameB, frameA;
        int order;
    } rows[] = {{0, 1, 5}, {0.5f, 1, 6}, {0.998f, 1, 6}, {0.999f, 0, 5}, {1, 0, 5}};
    for (const auto& [frameB, frameA, order] : rows) {
        EXPECT_EQ(FrameAAlpha(frameB), frameA) << frameB;
        EXPECT_EQ(FrameBSortingOrder(5, frameB), order) << frameB;
    }
    EXPECT_EQ(FrameBLocalPosition({0.2f, -0.1f}, true, false, 3), Vec3(-0.2f, -0.1f, 3));
    // One unknown coordinate discards the whole offset, including the valid 1.
    EXPECT_EQ(FrameBLocalPosition({Unknown, 1}, true, false, 3), Vec3(0, 0, 3));
    // Compares the middles of the lower edges: (2, 1) minus (1, 0) is (1, 1). The heights play no
    // part.
    EXPECT_EQ(FeetOffset({{0, 1}, {4, 9}}, {{0, 0}, {2, 2}}), Vec2(1, 1));
}

TEST(TintkinTouch, HasSafeTimes) {
    // Touch and release are raised to at least 0.05 s, while the holds and the return may be as
    // short as 0; NaN counts as too small.
    const AdventTintkinTouchTiming timing(0, -1, Unknown, 0.01f, -2);
    EXPECT_EQ(timing.TouchSeconds(), 0.05f);
    EXPECT_EQ(timing.HoldBeforeSeconds(), 0);
    EXPECT_EQ(timing.HoldAfterSeconds(), 0);
    EXPECT_EQ(timing.ReleaseSeconds(), 0.05f);
    EXPECT_EQ(timing.ReturnSeconds(), 0);
}

TEST(TintkinTouch, GoesToTheSpotBesideItsSlot) {
    using namespace AdventTintkinTouchRules;
    EXPECT_EQ(SpotIndex({"a", "b", "a"}, "a"), 0);
    EXPECT_EQ(SpotIndex({"a"}, "A"), -1);
    // An empty id finds nothing, even when the list holds an empty entry.
    EXPECT_EQ(SpotIndex({"", "x"}, ""), -1);
    // Without a spot the slot's own place is used. Either way z comes from the last argument.
    EXPECT_EQ(Destination({}, {1, 2, 3}, 9), Vec3(1, 2, 9));
    EXPECT_EQ(Destination(Vec3(4, 5, 6), {1, 2, 3}, 9), Vec3(4, 5, 9));
}

TEST(TintkinTouch, ReportsWhatItsAuthorForgot) {
    using namespace AdventTintkinTouchRules;
    TouchSetup touch{
        .ToolId = "red", .SpotSlotIds = {"s1"}, .AcceptingSlots = {{"s1", true}}, .AllSlotIds = {"s1", "s2"}};
    EXPECT_TRUE(Problems(touch).empty());

    touch.SpotSlotIds = {"s1", " ", "s1", "s2", "s3"};
    // The flag is true for a Tool slot and false for a Keep slot. s5 is reported for keeping the
    // tool, and not a second time for having no spot.
    touch.AcceptingSlots = {{"s1", true}, {"s4", true}, {"s5", false}};
    EXPECT_EQ(Problems(touch), (std::vector<std::string>{
                                   "red: a touch spot names no slot",
                                   "red: 2 touch spots for s1",
                                   "red: a touch spot names s3, which is no slot of this room",
                                   "red: a touch spot names s2, which does not take it",
                                   "red: s5 keeps it (a Keep slot), so a touch would never take it home: a tintkin "
                                   "touches Tool slots only",
                                   "red: no touch spot beside s4, which takes it",
                               }));

    const Engine::Box block{{-5, -4}, {5, 4}};
    // A picture may fill the block to its very edge.
    EXPECT_TRUE(SpotPlacementProblems("red", "s1", block, block).empty());
    EXPECT_EQ(SpotPlacementProblems("red", "s1", {{4, 0}, {6, 1}}, block),
              std::vector<std::string>{"red at its spot beside s1 is drawn over x 4.00–6.00, y 0.00–1.00, outside the "
                                       "block (x -5.00–5.00, y -4.00–4.00)"});
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
