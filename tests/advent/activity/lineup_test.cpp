#include <gtest/gtest.h>

#include <cmath>

#include "advent/activity/lineup/act_cube_row.h"
#include "advent/activity/lineup/lineup_hands.h"
#include "advent/activity/lineup/lineup_pose_rules.h"
#include "advent/activity/lineup/lineup_timing.h"

namespace TC::World::Game::AdventCalendar {
namespace {

constexpr float Unknown = NAN;
using Texts = std::vector<std::string>;

TEST(LineupTiming, LeadsFromTheDropToTheReward) {
    const AdventLineupTiming& timing = AdventLineupTiming::DEFAULT;
    EXPECT_FLOAT_EQ(timing.SequenceStart(), 0.65f);
    EXPECT_FLOAT_EQ(timing.ExtraSeconds(), 1.95f);
    EXPECT_FLOAT_EQ(timing.CelebrateAt(2, 3), 3.65f);
    EXPECT_FLOAT_EQ(timing.CelebrateAt(Unknown, -1), 0.65f);
    EXPECT_FLOAT_EQ(timing.RewardAt(2, 3), 4.95f);
    EXPECT_EQ(AdventLineupTiming(-1, Unknown, 0.3f, 2).Text(),
              "placed beat 0.00 s, magic fade 0.00 s (the sequence from 0.00 s), celebrate fade 0.30 s, celebrate hold "
              "2.00 s");

    EXPECT_TRUE(AdventLineupTiming::Problems(0.4f, 0.25f, 0.3f, 1).empty());
    EXPECT_EQ(AdventLineupTiming::Problems(-0.1f, 0.01f, 0.3f, 1),
              (Texts{"the placed beat (-0.10 s) and the celebrate hold (1.00 s) are never negative",
                     "the magic fade (0.01 s) and the celebrate fade (0.30 s) are at least 0.05 s"}));
}

TEST(LineupPoses, ShowASensiblePictureInEveryPhase) {
    using namespace AdventLineupPoseRules;
    using Pose = AdventLineupPose;
    using Art = AdventLineupPoseArt;
    using enum AdventLineupPhase;
    using enum AdventLineupRole;
    constexpr Art all = Art::Idle | Art::Magic | Art::Celebrate, noIdle = Art::Magic | Art::Celebrate;
    const struct {
        AdventLineupPhase phase;
        AdventLineupRole role;
        Art art;
        Pose pose;
    } rows[] = {
        {Waiting, Piece, noIdle, Pose::Celebrate},
        {Waiting, Fixed, noIdle, Pose::Magic},
        {Held, Wrong, all, Pose::Magic},
        {Held, Fixed, all, Pose::Idle},
        {Placed, Piece, all, Pose::Magic},
        {Placed, Wrong, all, Pose::Idle},
        {Sequence, Fixed, all, Pose::Magic},
        {Sequence, Fixed, Art::Idle, Pose::Idle},
        {Done, Piece, Art::Idle | Art::Magic, Pose::Idle},
        {Done, Wrong, Art::Magic, Pose::Magic},
        {Done, Piece, Art::None, Pose::None},
    };
    for (const auto& [phase, role, art, pose] : rows) {
        EXPECT_EQ(PoseFor(phase, role, art), pose) << int(phase) << " " << int(role) << " " << int(art);
    }
    EXPECT_EQ(Frames(Waiting, Fixed, all), (FramePair{Pose::Idle, Pose::Magic}));
    EXPECT_EQ(Frames(Held, Wrong, all), (FramePair{Pose::Magic, Pose::Idle}));
}

TEST(LineupPoses, MoveOnWithThePuzzle) {
    using enum AdventLineupPhase;
    using enum AdventLineupRole;
    using Moment = AdventLineupMoment;
    const struct {
        AdventLineupPhase before;
        AdventLineupRole role;
        Moment moment;
        AdventLineupPhase after;
    } rows[] = {
        {Waiting, Piece, Moment::PassesSlop, Held},
        {Waiting, Fixed, Moment::PassesSlop, Waiting},
        {Placed, Piece, Moment::PassesSlop, Placed},
        {Held, Wrong, Moment::SpringsBack, Waiting},
        {Placed, Piece, Moment::SpringsBack, Placed},
        {Held, Piece, Moment::Kept, Placed},
        {Held, Wrong, Moment::Kept, Held},
        {Waiting, Fixed, Moment::SequenceStarts, Sequence},
        {Waiting, Wrong, Moment::SequenceStarts, Waiting},
        {Waiting, Wrong, Moment::SequenceEnds, Done},
        {Done, Piece, Moment::Reset, Waiting},
    };
    for (const auto& [before, role, moment, after] : rows) {
        EXPECT_EQ(AdventLineupPoseRules::PhaseAfter(before, role, moment), after) << int(before) << " " << int(moment);
    }
}

TEST(LineupPoses, SayWhatIsStillToBeDrawn) {
    using namespace AdventLineupPoseRules;
    using enum AdventArtPriority;
    EXPECT_EQ(MissingArtByPriority(AdventLineupRole::Wrong, AdventLineupPoseArt::Magic),
              (std::vector<MissingPoses>{{Priority2, "idle"}, {NiceToHave, "celebrate"}}));
    EXPECT_EQ(MissingArtByPriority(AdventLineupRole::Piece, AdventLineupPoseArt::Idle),
              (std::vector<MissingPoses>{{Priority1, "magic, celebrate"}}));
    EXPECT_EQ(PoseNamed("magic"), AdventLineupPose::Magic);
    EXPECT_EQ(PoseNamed("Magic"), AdventLineupPose::None);
}

// A figure whose body is 5 pixels wide, with a thin arm to each side.
TEST(LineupHands, AreMeasuredInAPicture) {
    const std::vector<std::string> rows{
        "............",  //
        "...#####....",  //
        "...#####....",  //
        ".########...",  //
        "...#######..",  //
        "...#####....",  //
    };
    AdventLineupHands::Picture picture{.Width = 12, .Height = 6};
    for (const std::string& row : rows) {
        for (const char pixel : row) picture.Alpha.push_back(pixel == '#' ? 1.f : 0.f);
    }
    EXPECT_EQ(AdventLineupHands::HandTips(picture)->Text(), "left (1, 3.5), right (10, 3.75)");
    EXPECT_EQ(AdventLineupHands::BodyCentre(picture, 2), 5.5f);
    EXPECT_FALSE(AdventLineupHands::BodyCentre(picture, 3));
    EXPECT_FALSE(AdventLineupHands::HandTips({.Alpha = {0, 0}, .Width = 2, .Height = 1}));
    EXPECT_FALSE(AdventLineupHands::HandTips({.Alpha = {1}, .Width = 2, .Height = 1}));
}

TEST(LineupHands, MeetInARowOnOneLine) {
    using namespace AdventLineupHands;
    const auto places = Spacing({{0, -1, 1}, {10, -1, 1}}, GAP);
    EXPECT_FLOAT_EQ(places.at(0), 4.04f);
    EXPECT_FLOAT_EQ(places.at(1), 5.96f);
    EXPECT_EQ(Spacing({{7, -1, 1}}, GAP), std::vector{7.f});
    EXPECT_TRUE(OnBaseline(1, {}, 0.03f));
    EXPECT_FALSE(OnBaseline(1, {1, 1.2f}, 0.03f));
    EXPECT_FLOAT_EQ(BaselineMove(1, {1, 3}), 1);
}

TEST(ActCubeRow, IsReadFromWhereThingsStand) {
    using namespace AdventActCubeRow;
    using enum AdventElementRole;
    const std::vector<Candidate> room{{"stop", Fixed, {4, 0}},    {"gap", AdventElementRole::Slot, {3, 0}},
                                      {"high", Fixed, {2, 0.6f}}, {"hop", Fixed, {1, 0.4f}},
                                      {"go", Fixed, {0, 0}},      {"beside", Fixed, {4, 0}}};
    EXPECT_EQ(Members(room), (Texts{"go", "hop", "gap", "stop"}));
    EXPECT_TRUE(IsRow({"go", "stop"}, {"gap"}));
    EXPECT_FALSE(IsRow({"go", "stop", "gap"}, {}));
}

TEST(ActCubeRow, ReportsWhatIsOutOfOrder) {
    using namespace AdventActCubeRow;
    const struct {
        Texts row, problems;
    } rows[] = {
        {{"go", "a", "gap", "stop"}, {}},
        {{"go", "stop"}, {"the Act Cube row [go, stop] needs go, gap and stop on one line"}},
        {{"a", "go", "gap", "stop"}, {"the Act Cube row [a, go, gap, stop] starts with a, not go"}},
        {{"go", "gap", "a", "stop"},
         {"the Act Cube row [go, gap, a, stop] has something between the gap and stop (Go, [fixed blocks], the "
          "gap, Stop)"}},
        {{"go", "a", "b", "c", "d", "gap", "stop"},
         {"the Act Cube row [go, a, b, c, d, gap, stop] has 4 fixed blocks between go and the gap, more than 3"}},
    };
    for (const auto& [row, problems] : rows) EXPECT_EQ(RowProblems(row), problems);

    EXPECT_EQ(RunOrder({"go", "a", "gap", "stop"}, "x"), (Texts{"go", "a", "x", "stop"}));
    EXPECT_EQ(RunOrder({"go", "a", "gap", "stop"}, ""), Texts{});
    EXPECT_EQ(RunProblems({"go", "a", "x", "b", "stop"},
                          {{"go", 0}, {"a", 0.5f}, {"", 0}, {"x", 0.9f}, {"x", 0.5f}, {"stop", 1}}),
              (Texts{"the run never plays b (it plays every block in the row's order)",
                     "the run plays x at 0.50 s, not after a at 0.50 s (Go, [each fixed block], the answer, Stop)"}));
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
