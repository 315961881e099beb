/*
 * Checks how a visit begins, which hint a waiting child gets and whether a bauble is revealed on
 * the way back. No app is started: facts go in and a plan comes out. DoorsOn and FactsOn build the
 * facts of an ordinary day, and the tests change single values to reach the special cases. Where a
 * plan can describe itself, its text is compared.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "advent/calendar/rules/idle_schedule.h"
#include "advent/calendar/rules/intro_plan.h"
#include "advent/calendar/rules/return_plan.h"

namespace TC::World::Game::AdventCalendar {
namespace {

using State = AdventWindowState;
using Kind = AdventIntroKind;

// The windows on a day of the season: the first `done` are completed, the first `opened` have been open.
std::vector<AdventDoor> DoorsOn(int day, int done, int opened) {
    std::vector<AdventDoor> doors;
    for (int d = 1; d <= 24; ++d) {
        // Completed is asked first, so it also wins for today. DoorsOn(9, 3, 4) gives 1 to 3
        // Completed, 4 to 9 Unlocked and the rest Locked, with 1 to 4 opened before.
        const State state = d <= done ? State::Completed : d <= day ? State::Unlocked : State::Locked;
        doors.push_back({d, state, d == day, d <= opened});
    }
    return doors;
}

AdventIntroFacts FactsOn(int day, int done, int opened) {
    // The screen is about 13.8 inches across, so this is no phone. Whether the greeting was played
    // and the roll for the announcement keep their defaults.
    return {.UnlockedDay = day,
            .HasResolvedUnlock = true,
            .OpenedCount = opened,
            .CompletedCount = done,
            .Doors = DoorsOn(day, done, opened),
            .NewWindowChance = 0.7f,
            .Screen = {1920, 1080},
            .Dpi = 160};
}

TEST(CalendarVisitRules, AVisitBeginsAsItShould) {
    struct Case {
        const char* what;
        AdventIntroFacts facts;
        Kind kind, situation;
        int attractDay;
        bool announces;
    };
    AdventIntroFacts played = FactsOn(9, 3, 4), unresolved = FactsOn(9, 3, 4), silent = FactsOn(9, 3, 4),
                     noDoor = FactsOn(9, 0, 0);
    played.HasPlayed = true;
    unresolved.HasResolvedUnlock = false;
    // The roll has to be below the chance of 0.7, so an equal one keeps the new window
    // unannounced.
    silent.NewWindowRoll = 0.7f;
    // A day is unlocked but no window can be opened, so there is none to attract the child to and
    // the day is 0.
    for (AdventDoor& door : noDoor.Doors) door.State = State::Locked;
    // The situation is what the progress says, the kind is what gets played. They differ when the
    // greeting was played already or the day is unresolved: still a NewDay, but begun as Normal.
    for (const auto& [what, facts, kind, situation, attractDay, announces] : std::vector<Case>{
             {"first session", FactsOn(5, 0, 0), Kind::FirstSession, Kind::FirstSession, 5, false},
             {"first session without a door", noDoor, Kind::FirstSession, Kind::FirstSession, 0, false},
             {"new day", FactsOn(9, 3, 4), Kind::NewDay, Kind::NewDay, 0, true},
             {"new day, not announced", silent, Kind::NewDay, Kind::NewDay, 0, false},
             {"second visit of the day", played, Kind::Normal, Kind::NewDay, 0, false},
             {"nobody knows the day", unresolved, Kind::Normal, Kind::NewDay, 0, false},
             {"today was opened", FactsOn(9, 3, 9), Kind::Normal, Kind::Normal, 0, false},
             {"today is done", FactsOn(9, 9, 9), Kind::Normal, Kind::Normal, 0, false},
             {"before the season", FactsOn(0, 0, 0), Kind::NoDoors, Kind::NoDoors, 0, false},
             {"after a day went back", FactsOn(0, 2, 2), Kind::Normal, Kind::Normal, 0, false},
         }) {
        const auto plan = AdventIntroPlan::For(facts);
        EXPECT_EQ(plan.Kind, kind) << what;
        EXPECT_EQ(plan.Situation, situation) << what;
        EXPECT_EQ(plan.AttractDay, attractDay) << what;
        EXPECT_EQ(plan.AnnouncesNewWindow, announces) << what;
    }
    EXPECT_EQ(
        AdventIntroPlan::For(played).Describe(),
        "Normal (situation NewDay), opens with the welcome, prompt NewWindow | unlocked day 9 (Header), 4 opened "
        "and 3 completed this season, today Unlocked, intro already played for this day: yes; screen 1920x1080 px "
        "at 160 dpi = 13.8 in diagonal");
    // The same pixels at 400 dpi are about 5.5 inches, so the greeting ends close to the window.
    AdventIntroFacts phone = FactsOn(2, 0, 0);
    phone.Dpi = 400;
    EXPECT_TRUE(AdventIntroPlan::For(phone).Describe().starts_with(
        "FirstSession, opens with the welcome, prompt TapWindow, attract on day 2 ending zoomed in on it (phone) | "));
}

TEST(CalendarVisitRules, OnlySmallScreensArePhones) {
    using AdventIntroBranch::IsPhone;
    // 560 and 420 give a diagonal of 700 pixels, at 100 dpi exactly 7 inches, and the limit itself
    // is no phone. Without a dpi the size is unknown and the screen counts as large.
    EXPECT_FALSE(IsPhone(560, 420, 100)) << "exactly 7 inches";
    EXPECT_TRUE(IsPhone(559, 420, 100));
    EXPECT_FALSE(IsPhone(100, 100, 0)) << "nobody knows its size";
}

TEST(CalendarVisitRules, WhoWaitsIsShownAWindow) {
    using namespace AdventIdleSchedule;
    using enum AdventIdleHint;
    struct Case {
        double idle;
        bool isAnyOpenable;
        AdventIdleHint given, due;
    };
    // The pulse is due from 10 s and the hand from 30 s, each once: "given" is the last hint
    // shown. Who has had no pulse by 30 s gets the hand directly. A time that is not a number
    // gives no hint.
    for (const auto& [idle, isAnyOpenable, given, due] : std::vector<Case>{
             {9.9, true, None, None},
             {10, true, None, Pulse},
             {29, true, Pulse, None},
             {30, true, Pulse, Hand},
             {30, true, None, Hand},
             {90, true, Hand, None},
             {90, false, None, None},
             {std::nan(""), true, None, None},
         }) {
        EXPECT_EQ(Due(idle, isAnyOpenable, given), due) << idle << " s";
    }
    EXPECT_EQ(TargetDay(DoorsOn(9, 3, 3)), 9);
    // The windows after today are locked, so with all others completed nothing is left to point
    // at.
    EXPECT_EQ(TargetDay(DoorsOn(9, 9, 9)), NO_DAY);
    std::vector<AdventDoor> doors = DoorsOn(9, 3, 3);
    // Index 8 is day 9, today.
    doors[8].State = State::Completed;
    EXPECT_EQ(TargetDay(doors), 8) << "today is done: the latest that is left";
}

TEST(CalendarVisitRules, ABaubleIsShownWhenItsWindowHasIt) {
    EXPECT_EQ(AdventReturnPlan::For(7, State::Completed).Describe(), "reveal day 7, lines: DayComplete");
    // Days outside 1 to 24, a window that is not completed and a window without a known state:
    // none of them has a bauble to reveal.
    for (const auto& [day, state] : std::vector<std::pair<int, std::optional<State>>>{
             {0, State::Completed}, {25, State::Completed}, {7, State::Unlocked}, {7, {}}}) {
        EXPECT_EQ(AdventReturnPlan::For(day, state).Describe(), "no reveal, lines: none") << day;
    }
}

TEST(CalendarVisitRules, DevelopersReadAllWindowsInALine) {
    std::vector<AdventDoor> doors = DoorsOn(4, 3, 4);
    EXPECT_EQ(DescribeWindowStates(doors), "1–3 Completed, 4 Unlocked (opened, today), 5–24 Locked");
    // Now day 24 stands at index 4, between 4 and 6. It and 6 are both Locked but don't follow
    // each other, so they are not drawn together into a range.
    std::swap(doors[4], doors[23]);
    EXPECT_EQ(DescribeWindowStates(std::span(doors).subspan(3, 3)), "4 Unlocked (opened, today), 24 Locked, 6 Locked");
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
