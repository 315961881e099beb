/*
 * Checks the timing of a lineup and the rules for its poses against fixed numbers and tables of
 * rows. A row pairs a phase and a role with either the art that exists or a moment, and the rules
 * answer with the pose to show or the phase that follows. The phase that one rule yields is what
 * the other turns into a pose. Rows share no state, so they can be added or reordered freely.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "advent/activity/lineup/lineup_pose_rules.h"
#include "advent/activity/lineup/lineup_timing.h"

namespace TC::World::Game::AdventCalendar {
namespace {

constexpr float Unknown = NAN;
using Texts = std::vector<std::string>;

// The numbers build on each other: the sequence starts at 0.65 s, the wait of 3 s moves the
// celebration to 3.65 s, and another 1.3 s moves the reward to 4.95 s. The same 1.3 s on top of
// 0.65 s gives the 1.95 s of extra time.
TEST(LineupTiming, LeadsFromTheDropToTheReward) {
    const AdventLineupTiming& timing = AdventLineupTiming::DEFAULT;
    EXPECT_FLOAT_EQ(timing.SequenceStart(), 0.65f);
    EXPECT_FLOAT_EQ(timing.ExtraSeconds(), 1.95f);
    EXPECT_FLOAT_EQ(timing.CelebrateAt(2, 3), 3.65f);
    // An unknown or negative wait adds nothing, so the celebration falls on the start of the
    // sequence.
    EXPECT_FLOAT_EQ(timing.CelebrateAt(Unknown, -1), 0.65f);
    EXPECT_FLOAT_EQ(timing.RewardAt(2, 3), 4.95f);
    EXPECT_EQ(AdventLineupTiming(-1, Unknown, 0.3f, 2).Text(),
              "placed beat 0.00 s, magic fade 0.00 s (the sequence from 0.00 s), celebrate fade 0.30 s, celebrate hold "
              "2.00 s");

    EXPECT_TRUE(AdventLineupTiming::Problems(0.4f, 0.25f, 0.3f, 1).empty());
    // One bad value is enough to report its pair, and the message names both values: the hold of
    // 1.00 s is within its limit but still appears.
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
    // Without idle art the rules have to fall back on another pose, and the first two rows show
    // that the role decides which: Celebrate for a Piece, Magic for a Fixed.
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
    // The order within the pair matters: the pose of the phase comes first, the one it fades with
    // second.
    EXPECT_EQ(Frames(Waiting, Fixed, all), (FramePair{Pose::Idle, Pose::Magic}));
    EXPECT_EQ(Frames(Held, Wrong, all), (FramePair{Pose::Magic, Pose::Idle}));
}

TEST(LineupPoses, MoveOnWithThePuzzle) {
    using enum AdventLineupPhase;
    using enum AdventLineupRole;
    using Moment = AdventLineupMoment;
    // The same moment can act differently by role: Kept places a held Piece but leaves a Wrong one
    // Held, and SequenceStarts passes a waiting Wrong by, which then goes from Waiting straight to
    // Done.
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
    // Poses of equal priority share one entry, as "magic, celebrate" does below for a Piece; for a
    // Wrong the two missing poses differ in priority and stay apart.
    EXPECT_EQ(MissingArtByPriority(AdventLineupRole::Wrong, AdventLineupPoseArt::Magic),
              (std::vector<MissingPoses>{{Priority2, "idle"}, {NiceToHave, "celebrate"}}));
    EXPECT_EQ(MissingArtByPriority(AdventLineupRole::Piece, AdventLineupPoseArt::Idle),
              (std::vector<MissingPoses>{{Priority1, "magic, celebrate"}}));
    EXPECT_EQ(PoseNamed("magic"), AdventLineupPose::Magic);
    // Names are matched by exact case, and an unknown name gives None.
    EXPECT_EQ(PoseNamed("Magic"), AdventLineupPose::None);
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
