#pragma once
#include <array>
#include <string>
#include <string_view>
#include <vector>

namespace TC::World::Game::AdventCalendar {

// The pictures that a character of a lineup may have, and a set of them.
enum class AdventLineupPose { None, Idle, Magic, Celebrate };
enum class AdventLineupPoseArt { None = 0, Idle = 1, Magic = 2, Celebrate = 4 };
constexpr AdventLineupPoseArt operator|(AdventLineupPoseArt a, AdventLineupPoseArt b) {
    return AdventLineupPoseArt(int(a) | int(b));
}

enum class AdventLineupRole {
    Piece,  // the answer: dragged, joins the row
    Wrong,  // a wrong answer: dragged, refused
    Fixed,  // stands in the row
};

// Where a character is in the course of the puzzle, and what moves it on.
enum class AdventLineupPhase { Waiting, Held, Placed, Sequence, Done };
enum class AdventLineupMoment { Reset, PassesSlop, SpringsBack, Kept, SequenceStarts, SequenceEnds };

// How much a missing picture matters.
enum class AdventArtPriority { Priority1 = 1, Priority2 = 2, NiceToHave = 3 };

// Which picture a character of a lineup shows, and when. One with fewer pictures still shows a sensible one; one
// without any shows None.
namespace AdventLineupPoseRules {

inline constexpr std::array POSES{AdventLineupPose::Idle, AdventLineupPose::Magic, AdventLineupPose::Celebrate};

AdventLineupPhase PhaseAfter(AdventLineupPhase phase, AdventLineupRole role, AdventLineupMoment moment);
AdventLineupPhase Next(AdventLineupPhase phase, AdventLineupRole role);  // the one that normally follows
bool ShowsHeld(AdventLineupRole role, bool hasMovedPastSlop, bool isSolved);

AdventLineupPose PoseFor(AdventLineupPhase phase, AdventLineupRole role, AdventLineupPoseArt art);
AdventLineupPose IdlePose(AdventLineupRole role, AdventLineupPoseArt art);

// The picture of this phase and that of the next, so that the fade between them can be prepared.
struct FramePair {
    AdventLineupPose A, B;
    bool operator==(const FramePair&) const = default;
};
FramePair Frames(AdventLineupPhase phase, AdventLineupRole role, AdventLineupPoseArt art);

AdventLineupPoseArt FlagOf(AdventLineupPose pose);
AdventLineupPoseArt ArtOf(const std::vector<AdventLineupPose>& drawn);
bool Has(AdventLineupPoseArt art, AdventLineupPose pose);

// For authors: names, and what is still to be drawn, the most important first.
std::string_view FileName(AdventLineupPose pose);
AdventLineupPose PoseNamed(std::string_view fileName);
std::string_view RoleName(AdventLineupRole role);
std::string_view PriorityName(AdventArtPriority priority);
AdventArtPriority PriorityOf(AdventLineupRole role, AdventLineupPose pose);

struct MissingPose {
    AdventLineupPose Pose;
    AdventArtPriority Priority;
    bool operator==(const MissingPose&) const = default;
};
std::vector<MissingPose> MissingArt(AdventLineupRole role, AdventLineupPoseArt art);

struct MissingPoses {
    AdventArtPriority Priority;
    std::string Poses;  // their file names
    bool operator==(const MissingPoses&) const = default;
};
std::vector<MissingPoses> MissingArtByPriority(AdventLineupRole role, AdventLineupPoseArt art);

}  // namespace AdventLineupPoseRules
}  // namespace TC::World::Game::AdventCalendar
