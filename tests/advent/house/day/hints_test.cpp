/*
 * Checks when a child who does nothing gets help, and how the helping hand is drawn. The schedule
 * and the hand's pose are tested as plain calculations, and then a visit to day 1 shows the hand
 * coming after idle time, leaving at a touch and returning on request.
 */
#include "advent/house/day/idle_schedule.h"
#include "hub/help_controller.h"
#include "tests/advent/house/house_visit.h"

namespace TC::World::Game::AdventCalendar {
namespace {

using namespace Engine;
using namespace AdventHouseIdleSchedule;

TEST(IdleSchedule, SparklesAndThenShowsTheHand) {
    using enum AdventHouseIdleHint;
    // The second argument is the hint already given. Sparkles are due from 20 s and the hand from
    // 30 s, and neither is repeated: after the hand, even 99 s bring nothing more.
    EXPECT_EQ(Due(19.9, None), None);
    EXPECT_EQ(Due(20, None), Sparkle);
    EXPECT_EQ(Due(29.9, Sparkle), None);
    EXPECT_EQ(Due(30, Sparkle), Hand);
    EXPECT_EQ(Due(99, Hand), None);
    EXPECT_EQ(Due(NAN, None), None);
}

TEST(IdleSchedule, TurnsTheHandWhereItDrags) {
    const Vec2 from{1, 2};
    for (const Vec2 way : {Vec2(3, 0), Vec2(-4, 1), Vec2(0, -2), Vec2(0.1f, 0)}) {
        const AdventHouseHandPose pose = DragHand(from, from + way, 0.8f, 1);
        // A very short drag is drawn at least 0.5 long, or it could hardly be seen: (0.1, 0)
        // becomes (0.5, 0) in the same direction.
        const Vec2 end = from + (Length(way) < 0.5f ? way * (0.5f / Length(way)) : way);
        EXPECT_LT(Distance(DragHandEnd(pose), end), 0.001f) << way.x << " " << way.y;
        // A drag to the left mirrors the hand instead of turning it over. Straight down has no x
        // and stays unmirrored.
        EXPECT_EQ(pose.RootScale.x < 0, way.x < 0) << "it never stands on its head";
        EXPECT_NEAR(pose.SpriteScale * pose.RootScale.y, 0.8f, 0.001f) << "it is always as large";
    }
    EXPECT_NEAR(HandScale(5, 0.2f), 0.794f, 0.001f);
    // An unusable number gives a small fixed scale and does not spread into the pose.
    EXPECT_EQ(HandScale(NAN, 0.2f), 0.05f);
}

// A child that does nothing sees the hand after half a minute, and at once when it asks for it. Any touch sends it
// away.
TEST(HouseHints, HelpWhoIsStuck) {
    HouseVisit visit(1);
    visit.RunUntil("TaskActivity");
    const auto isSeen = [&] { return visit.In("Hand/Hand").IsActive(); };
    float waited = 0;
    for (; !isSeen() && waited < 60; waited += 0.5f) visit.Run(0.5f);
    // The idle time only begins after the prompt, so the hand comes later than the schedule's 30
    // s.
    EXPECT_GT(waited, 31) << "the prompt was no idle time";
    EXPECT_LT(waited, 45);
    visit.TapOn("House/Items/Activity-tc-disco-ball/Elements/ball");
    visit.Frame();
    EXPECT_FALSE(isSeen());
    visit.TapOn("Hud/Help");
    EXPECT_TRUE(isSeen());
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
