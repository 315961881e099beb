/*
 * Checks the rules for a single window, from its state to its look, its answer to a tap, the
 * timing of the way in and the size of what hangs in it. They are plain functions of numbers and
 * states, so no app is needed. The look and the way in are compared as text, which covers the
 * whole plan in one line.
 */
#include <gtest/gtest.h>

#include <cmath>
#include <numbers>
#include <stdexcept>

#include "advent/calendar/rules/window_enter_plan.h"
#include "advent/calendar/rules/window_fit.h"
#include "advent/calendar/rules/window_look.h"
#include "advent/calendar/rules/window_state.h"

namespace TC::World::Game::AdventCalendar {
namespace {

using State = AdventWindowState;

TEST(WindowRules, ADayOpensInTimeAndStaysOpen) {
    struct Case {
        int day, unlockedDay;
        bool isDisabled, wasOpened, isCompleted;
        State expected;
    };
    // Completed comes before everything. A window that was opened stays open, even if it is
    // disabled or the unlocked day went back from 5 to 4. Otherwise the day must be reached and
    // not be disabled, and day 0 is never open.
    for (const auto& [day, unlockedDay, isDisabled, wasOpened, isCompleted, expected] : std::vector<Case>{
             {24, 24, false, false, false, State::Unlocked},
             {5, 4, false, false, false, State::Locked},
             {5, 4, false, true, false, State::Unlocked},  // the unlocked day went back
             {5, 10, true, false, false, State::Locked},
             {5, 10, true, true, false, State::Unlocked},
             {0, 10, false, false, false, State::Locked},
             {3, 10, true, true, true, State::Completed},
         }) {
        EXPECT_EQ(AdventWindowStates::Resolve(day, unlockedDay, isDisabled, wasOpened, isCompleted), expected)
            << "day " << day << " of " << unlockedDay;
    }
    // The numbers are equal, but before the season there is no today.
    EXPECT_FALSE(AdventWindowStates::IsToday(0, 0));
    EXPECT_FALSE(AdventWindowStates::IsToday(1, 0));
    EXPECT_TRUE(AdventWindowStates::IsToday(7, 7));
}

TEST(WindowRules, EachStateHasItsLook) {
    struct Case {
        State state;
        bool isToday;
        const char* expected;
    };
    // Being today changes nothing for a locked window. For the others it turns the glow to Today
    // and adds the twinkles.
    for (const auto& [state, isToday, expected] : std::vector<Case>{
             {State::Locked, false, "spot, number Muted, glow None, item Hidden"},
             {State::Locked, true, "spot, number Muted, glow None, item Hidden"},
             {State::Unlocked, false, "spot, number Lit, glow Soft, item Hidden"},
             {State::Unlocked, true, "spot, number Lit, glow Today, item Hidden, twinkles"},
             {State::Completed, false, "completed spot, number Hidden, glow None, item FullColour (sways)"},
             {State::Completed, true, "completed spot, number Hidden, glow Today, item FullColour (sways), twinkles"},
         }) {
        EXPECT_EQ(AdventWindowLook::For(state, isToday).ToString(), expected);
    }
    // A value that is no state must throw and not pass for one of the looks.
    EXPECT_THROW(AdventWindowLook::For(State(2), false), std::out_of_range);
}

TEST(WindowRules, ATapEntersOrRattles) {
    EXPECT_EQ(AdventWindowTaps::ActionFor(State::Locked), AdventWindowTapAction::LockedFeedback);
    EXPECT_EQ(AdventWindowTaps::ActionFor(State::Unlocked), AdventWindowTapAction::Enter);
    EXPECT_EQ(AdventWindowTaps::ActionFor(State::Completed), AdventWindowTapAction::Enter);
    // An opening is recorded once: not if the window was opened before, and not for a completed
    // one.
    EXPECT_TRUE(AdventWindowTaps::RecordsOpening(State::Unlocked, false));
    EXPECT_FALSE(AdventWindowTaps::RecordsOpening(State::Unlocked, true));
    EXPECT_FALSE(AdventWindowTaps::RecordsOpening(State::Completed, false));
    // Half a second after the last shake at 10 is too soon for a pause of 0.6 s; 0.7 s is enough.
    // If the first argument is false, no time is long enough.
    EXPECT_FALSE(AdventWindowTaps::ShouldShake(true, 10.5f, 10, 0.6f));
    EXPECT_TRUE(AdventWindowTaps::ShouldShake(true, 10.7f, 10, 0.6f));
    EXPECT_FALSE(AdventWindowTaps::ShouldShake(false, 100, 0, 0.6f));
}

TEST(WindowRules, AllIsWhiteWhenTheWayInEnds) {
    struct Case {
        float zoom, white;
        bool skips;
        const char* expected;
    };
    // The white ends together with the zoom: 0.9 - 0.45 puts its start at 0.45 s. A white of 2 s
    // is cut to the 0.9 s of the zoom. Skipping shortens both to 0.1 s, and a zoom of 0 also goes
    // without burst and bloom.
    for (const auto& [zoom, white, skips, expected] : std::vector<Case>{
             {0.9f, 0.45f, false,
              "zoom 0.90 s from the tap, white 0.45 s from 0.45 s, opaque at 0.90 s, sparkle burst at 0.00 s, light "
              "bloom 1.5→9 zoom half-heights over 0.90 s"},
             {0.9f, 2, false,
              "zoom 0.90 s from the tap, white 0.90 s from 0.00 s, opaque at 0.90 s, sparkle burst at 0.00 s, light "
              "bloom 1.5→9 zoom half-heights over 0.90 s"},
             {0.9f, 0.45f, true,
              "zoom 0.10 s from the tap, white 0.10 s from 0.00 s, opaque at 0.10 s, no burst or bloom "
              "(SkipTransitions)"},
             {0, 0.45f, false,
              "zoom 0.00 s from the tap, white 0.00 s from 0.00 s, opaque at 0.00 s, no burst or bloom "
              "(SkipTransitions)"},
         }) {
        EXPECT_EQ(AdventWindowEnterPlan::For(zoom, white, skips).Describe(), expected);
    }
}

TEST(WindowRules, TheLightGrowsOutOfTheWindow) {
    const auto plan = AdventWindowEnterPlan::For(0.9f, 0.45f, false);
    EXPECT_FLOAT_EQ(plan.BloomDiameter(2, 0), 3);
    // For a half-height of 2 the light grows from 3 to 18. Halfway through the time it has done a
    // quarter of the growth, 3 + 15 / 4, so it starts slowly. Later it stays at 18.
    EXPECT_FLOAT_EQ(plan.BloomDiameter(2, 0.45f), 6.75f);
    EXPECT_FLOAT_EQ(plan.BloomDiameter(2, 5), 18);
    EXPECT_FLOAT_EQ(plan.BloomDiameter(-1, 0.45f), 0);
    // The alpha follows the first quarter of a sine: halfway at 0.1 s, full from 0.2 s on.
    EXPECT_FLOAT_EQ(plan.BloomAlpha(0.1f), std::sin(std::numbers::pi_v<float> / 4));
    EXPECT_FLOAT_EQ(plan.BloomAlpha(0.3f), 1);
    // A plan without durations is opaque at once.
    EXPECT_FLOAT_EQ(AdventWindowEnterPlan().BloomAlpha(0), 1);
}

TEST(WindowRules, BaublesHangInTheMiddleOfTheirOpening) {
    using namespace AdventCalendarBaubleFit;
    const Engine::Box tall{{-1, -2}, {1, 2}}, wide{{-4, -1}, {4, 1}}, none{{}, {}};
    // A bauble may fill 0.75 of the opening's height and 0.8 of its width, and the smaller scale
    // wins. The tall one is bound by height, 1.5 / 4, and the wide one by width, 3.2 / 8. The
    // other numbers are the middle, measured down from the top of the opening, and the gap above
    // the bauble.
    EXPECT_EQ(For({4, 2}, tall), (Fit{0.375f, -1, 0.25f}));
    EXPECT_EQ(For({4, 2}, wide), (Fit{0.4f, -1, 0.6f}));
    // With an opening or a picture that has no size the scale stays 1.
    EXPECT_EQ(For({0, 0}, tall), (Fit{1, 0, 0}));
    EXPECT_EQ(For({4, 2}, none), (Fit{1, -1, 0}));
    // 1.5 high around -1, which leaves the gap of 0.25 at the top.
    EXPECT_EQ(DrawnRect(tall, For({4, 2}, tall)), (Engine::Box{{-0.375f, -1.75f}, {0.375f, -0.25f}}));
}

TEST(WindowRules, PicturesAreEquallyHigh) {
    using namespace AdventWindowPictureFit;
    EXPECT_EQ(DrawnHeight({}), 0);
    // From the lowest point at -2 to the highest at 7.8; the order of the points and their x don't
    // matter.
    EXPECT_EQ(DrawnHeight({{0, -2}, {5, 1}, {1, 7.8f}}), 9.8f);
    EXPECT_EQ(ScaleFor(9.8f), 0.5f);
    // A height that is zero or negative can't be scaled to fit, so the picture keeps its size.
    EXPECT_EQ(ScaleFor(0), 1);
    EXPECT_EQ(ScaleFor(-1), 1);
    // Width and height are halved, the depth is kept.
    EXPECT_EQ(PictureScale({2, 4, 3}, 9.8f), Engine::Vec3(1, 2, 3));
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
