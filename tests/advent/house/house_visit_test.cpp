/*
 * Plays whole visits of the house and checks what the child sees, what is stored and when the
 * calendar may take over again. Most tests open a HouseVisit, run it to a named state, act, and at
 * the end expect a log without warnings. Three further tests need no play: they check the choice
 * of the entry, the match of camera rooms and regions, and the pause between two presses. The last
 * two disturb the house with random touches and with reopening at awkward moments.
 */
#include "tests/advent/house/house_visit.h"
#include <cstdlib>

#include "advent/house/visit/back_to_calendar_button.h"
#include "advent/house/visit/room_entry.h"
#include "advent/house/visit/room_sync.h"
#include "advent/presentation/camera/house_camera_setup.h"
#include "advent/presentation/letterbox/region_letterbox.h"
#include "advent/presentation/touch/tap_blocker.h"
#include "advent/rooms/activity_room.h"
#include "advent/season/game_data.h"
#include "engine/camera/camera_rooms.h"
#include "engine/data/content.h"
#include "engine/draw/screen.h"
#include "engine/math/random.h"

namespace TC::World::Game::AdventCalendar {
namespace {

using namespace Engine;

// The density stays at 160 dpi, which the tap target report is expected to name.
void SetScreen(Vec2 size) { Screen::Set(size, 160, {{}, size}); }

Box View(HouseVisit& visit) { return visit.In("Camera").Get<CameraRig>()->View(); }

// Who comes in

TEST(House, LeadsADayFromItsDoorToTheCalendar) {
    HouseVisit visit(1);
    EXPECT_EQ(visit.State(), "LoadData");
    EXPECT_FALSE(visit.IsSeen("/Game-AdventHouse/Hud/Help"));
    visit.RunUntil("TaskActivity");
    EXPECT_TRUE(visit.Room().Object().IsActive());
    visit.Solve();
    EXPECT_TRUE(visit.House().Overlay().TapBlocker->IsBlocking()) << "the feast is only to be looked at";
    visit.Run(0.1f);
    // The day is stored before the reward is shown, so leaving during the reward doesn't lose it.
    EXPECT_TRUE(visit.Progress().HasCompletedDay(1)) << "whatever happens from now on";
    visit.RunUntil("Reward");
    visit.RunUntil("ReturnToCalendar");
    // Reaching this state doesn't close the house yet; the event comes within the next half
    // second.
    EXPECT_FALSE(visit.HasClosed()) << "the child still sees the room";
    visit.Run(0.5f);
    EXPECT_TRUE(visit.HasClosed());
    EXPECT_EQ(visit.Data().LastCompletedDay, 1);
    EXPECT_EQ(visit.Problems(), "");
}

TEST(House, IsLeftInTheMiddle) {
    HouseVisit visit(1);
    visit.RunUntil("TaskActivity");
    visit.Run(0.5f);
    // One hint is a step into the room, so the visit ends with the day begun but not solved.
    visit.FollowHint();
    visit.TapOn("Hud/Calendar");
    EXPECT_EQ(visit.State(), "ReturnToCalendar");
    visit.TapOn("House/Items/Activity-tc-disco-ball/Elements/ball");  // too late
    visit.Run(0.5f);
    EXPECT_TRUE(visit.HasClosed());
    EXPECT_FALSE(visit.Progress().HasCompletedDay(1));
    EXPECT_EQ(visit.Problems(), "");
}

TEST(House, ShowsAllOfItselfToWhoCantPlay) {
    HouseVisit visit(25);
    visit.RunUntil("FreeRoam");
    EXPECT_TRUE(visit.HasLogged("[Advent] House entry Region day 25: day 25 is outside 1–24; showing the whole house"));
    // Kept as the measure for the second half, where another way leads to the same view.
    const float wholeHouse = View(visit).Size().y;

    // A room that couldn't be made is no reason to look at its empty place.
    visit.Reopen(1);
    visit.RunUntil("Intro");
    // The room is taken away during the intro, before play begins, so the house has to turn to
    // FreeRoam by itself.
    visit.House().SetActivity(nullptr);
    visit.RunUntil("FreeRoam");
    EXPECT_NEAR(View(visit).Size().y, wholeHouse, 0.01f);
}

TEST(HouseEntry, IsTheCalendarsOrTheDevelopers) {
    using enum AdventHouseEntryMode;
    const AdventHouseEntry calendar{5, Region}, developer{1, Region};
    // The flag decides between the two entries. The developer's one comes back marked as such by
    // its last field, which ToString shows as "(debug SO)".
    EXPECT_EQ(AdventHouseEntry::Choose(calendar, true, developer), (AdventHouseEntry{5, Region, false}));
    EXPECT_EQ(AdventHouseEntry::Choose(calendar, false, developer), (AdventHouseEntry{1, Region, true}));
    EXPECT_EQ(AdventHouseEntry::WholeHouse(true).ToString(), "FreeRoam (debug SO)");
    EXPECT_EQ((AdventHouseEntry{7, Region}).ToString(), "Region day 7");

    const auto problem = [](int day, bool hasRow, bool hasRegion, bool hasRoom) {
        return AdventHouseEntry::RegionProblem({day, Region}, hasRow, hasRegion, hasRoom).value_or("none");
    };
    // The first problem in the order range, row, region, room is the one named: day 0 fails by its
    // number though all else is there, and day 3 with nothing at all lacks its row first.
    EXPECT_EQ(problem(0, true, true, true), "day 0 is outside 1–24");
    EXPECT_EQ(problem(3, false, false, false), "day 3 has no row in the config");
    EXPECT_EQ(problem(3, true, false, false), "day 3 has no region under [House]/Regions");
    EXPECT_TRUE(problem(3, true, true, false).starts_with("room day-03 is missing"));
    EXPECT_EQ(problem(3, true, true, true), "none");
    // FreeRoam needs none of these, so even day 99 has no problem.
    EXPECT_FALSE(AdventHouseEntry::RegionProblem({99, FreeRoam}, false, false, false));
}

// What is stored

struct Before {
    int day;
    bool wasCompleted, wasCollected;
    std::string raised;  // "item day last"
};

TEST(House, StoresADayOnceAndGivesItsRewardOnce) {
    // Day 3 has a reward and day 24 has none, so "item" can't appear for 24. A day completed
    // before changes nothing, even if its reward wasn't collected. With the reward collected
    // before, the day is still stored, but LastCompletedDay isn't set.
    const Before cases[] = {
        {3, false, false, "item day last "}, {3, false, true, "day "}, {3, true, false, ""}, {3, true, true, ""},
        {24, false, false, "day last "},     {24, true, false, ""},
    };
    for (const Before& before : cases) {
        HouseVisit visit(before.day);
        SCOPED_TRACE(std::to_string(before.day) + " " + before.raised);
        visit.RunUntil("Intro");
        const AdventItem* reward = visit.House().DayEntry()->Reward();
        if (before.wasCompleted) visit.Progress().GE_SaveDayCompleted(before.day);
        // Only rows of day 3 ask for this, so the reward isn't null here.
        if (before.wasCollected) visit.Progress().GE_SaveItemCollected(reward->Id());
        const auto state = [&] {
            return std::tuple(reward && visit.Progress().HasCollectedItem(reward->Id()),
                              visit.Progress().HasCompletedDay(before.day), visit.Data().LastCompletedDay);
        };
        // The state is taken before and after storing, so that "item" and "day" are written only
        // for what this call changed.
        const auto [hadItem, hadDay, last] = state();
        const AdventDayStore store = visit.House().StoreSolvedDay(1);
        const auto [hasItem, hasDay, isLast] = state();
        EXPECT_EQ(std::string(hasItem && !hadItem ? "item " : "") + (hasDay && !hadDay ? "day " : "") +
                      (isLast == before.day ? "last " : ""),
                  before.raised);
        EXPECT_EQ(store.WasCompletedBefore, before.wasCompleted);
        // For day 3 completed without its reward this expects false, since the item is still not
        // there.
        EXPECT_EQ(store.Recorded, hasDay && (!reward || hasItem));
        EXPECT_EQ(visit.House().StoreSolvedDay(9).SolvedAt, 1) << "it is stored already";
    }
}

// The view

TEST(House, KeepsTheRoomInViewOnEveryScreen) {
    HouseVisit visit(2);
    visit.RunUntil("TaskActivity");
    const Box block = visit.House().CurrentRegion()->WorldRect();
    // These are 4:3, 21:9 and 16:9. The last size is the one that the report below must name, so
    // the order matters.
    for (const Vec2 screen : {Vec2(1024, 768), Vec2(1680, 720), Vec2(1280, 720)}) {
        SetScreen(screen);
        visit.Run(0.2f);
        EXPECT_NEAR(View(visit).Size().y, block.Size().y, 0.01f) << screen.x;
        EXPECT_LT(Distance(View(visit).Center(), block.Center()), 0.01f) << screen.x;
        EXPECT_FALSE(visit.House().RoomEntry().IsRegionViewStale());
    }
    EXPECT_NE(visit.House().RoomEntry().TapTargetReport().find("1280x720 px at 160 dpi"), std::string::npos);
    EXPECT_EQ(visit.Problems(), "");
}

TEST(House, DrawsTheRoomAboveTheBlurAroundIt) {
    HouseVisit visit(2);
    visit.RunUntil("TaskActivity");
    const AdventHouseLetterbox& frame = visit.House().Letterbox();
    EXPECT_TRUE(frame.IsBlurShown());
    EXPECT_TRUE(frame.IsActivityLifted());
    const auto lift = visit.Room().Get<SortingGroup>();
    // The room's order has to be above that of the blurred region's first piece, or the blur would
    // cover it.
    EXPECT_GT(lift->order, visit.House().CurrentRegion()->LetterboxBlurred()->Pieces()[0]->order);
    // Without a region there is nothing to stand out from, so the same sorting group must be
    // switched off again.
    visit.House().Letterbox().ShowFor(nullptr);
    EXPECT_FALSE(frame.IsActivityLifted());
    EXPECT_FALSE(lift->IsSwitchedOn());
    EXPECT_EQ(frame.StyleFor(nullptr), AdventLetterboxStyle::Bricks);
}

TEST(House, HasItsRoomsWhereItsRegionsAre) {
    HouseVisit visit(1);
    CameraRooms& rooms = *visit.House().Building().Rooms;
    const auto specs = AdventHouseRoomSync::Specs(visit.House().Building().Regions);
    ASSERT_EQ(specs.size(), 24u);
    // The rooms stored in the scene must match the regions already, so the first pass finds
    // nothing to change.
    EXPECT_TRUE(AdventHouseRoomSync::Sync(rooms, specs).empty());

    // The limit lies between the two offsets: day-05 is off by 0.0011 and gets reported, day-07 by
    // 0.0009 and doesn't.
    rooms.rooms[4].size.x += 0.0011f;
    rooms.rooms[6].size.x += 0.0009f;
    // A lost id counts twice: day-08 has no room any more, and a room without an id has no region.
    rooms.rooms[7].id = "";
    const auto changes = AdventHouseRoomSync::Sync(rooms, specs);
    ASSERT_EQ(changes.size(), 3u);
    EXPECT_EQ(changes[0], "day-05 (20.04, 15.24 12.801×9.6) → (20.04, 15.24 12.8×9.6)");
    EXPECT_EQ(changes[1], "day-08 missing (block (-20.04, 5.08 12.8×9.6))");
    EXPECT_EQ(changes[2], "(no id) has no region");
    EXPECT_EQ(AdventHouseRoomSync::Sync(rooms, specs).size(), 1u) << "a room too many stays";
}

TEST(BackToCalendarButton, TakesOnePressASecond) {
    const auto accepts = &AdventBackToCalendarButton::Accepts;
    // Pressed at 10 with a pause of 1 s, 10.5 is too early and exactly 11 is accepted.
    const AdventPressCooldown pressed = AdventPressCooldown::Ready.Pressed(10);
    EXPECT_TRUE(accepts(true, AdventPressCooldown::Ready, 0, 1));
    EXPECT_FALSE(accepts(false, AdventPressCooldown::Ready, 0, 1));
    EXPECT_FALSE(accepts(true, pressed, 10.5f, 1));
    EXPECT_TRUE(accepts(true, pressed, 11, 1));
}

// An impatient child in rooms of every kind, at the tree and in the whole house. For a longer hunt:
// TOUCHES=9999 build/tests/test_advent --gtest_filter='House.StandsWildTouches'
TEST(House, StandsWildTouches) {
    const char* wanted = std::getenv("TOUCHES");
    // Text that isn't a number gives 0, and the rooms are then only entered.
    const int touches = wanted ? std::atoi(wanted) : 15;
    HouseVisit visit(1, HouseVisit::Days(23));
    // The fixed seed keeps the dice the same from run to run.
    Random dice(7);
    const auto anywhere = [&dice] { return Vec2(dice.Value(), dice.Value()) * Screen::Size(); };
    for (const int day : {3, 12, 24, HouseVisit::WholeHouse}) {
        SCOPED_TRACE(day);
        // Each Reopen loads a new scene in which the button is active again, so it has to be
        // switched off each time.
        const auto enter = [&] {
            visit.Reopen(day);
            visit.In("Hud/Back").SetActive(false);  // it would leave the advent
        };
        enter();
        visit.RunUntil(day == HouseVisit::WholeHouse ? "FreeRoam" : "TaskActivity");
        for (int touch = 0; touch < touches; ++touch) {
            visit.Press(anywhere());
            if (dice.Range(0, 2) == 0) visit.Move(anywhere());
            visit.Release();
            visit.Run(dice.Range(0.f, 0.6f));
            // A touch may have hit the way out. The same day is then entered anew, so that the
            // remaining touches still meet an open house.
            if (visit.HasClosed()) enter();
        }
    }
    EXPECT_EQ(visit.Problems(), "");
}

// Whatever is under way when the calendar takes the house away ends without a word.
TEST(House, CanBeTakenAwayAtAnyMoment) {
    HouseVisit visit(1);
    // Each pair is a day and the frames it gets before the next Reopen takes it away. The last
    // one, day 3, stays and must still reach its activity.
    for (const auto& [day, frames] : {std::pair(1, 1), {2, 4}, {10, 12}, {0, 3}, {5, 30}, {24, 60}, {0, 50}, {3, 0}}) {
        visit.Reopen(day);
        visit.Release();
        visit.Frame(frames);
        // This finger stays down while the house is unloaded and the next one loads, and is lifted
        // only there.
        if (frames > 20) visit.Press(Vec2(640, 360));
        visit.Frame();
    }
    visit.RunUntil("TaskActivity");
    EXPECT_EQ(visit.Problems(), "");
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
