/*
 * Chooses the picture of a lineup character from its phase, its role and the set of pictures drawn
 * for it. Nothing is stored here: the caller holds the phase, passes it through PhaseAfter at each
 * moment and asks PoseFor for the picture. Frames adds the picture of the phase that Next expects.
 * The remaining functions turn poses into names and list what is still to be drawn.
 */
#include "advent/activity/lineup/lineup_pose_rules.h"

#include <algorithm>
#include <initializer_list>

namespace TC::World::Game::AdventCalendar::AdventLineupPoseRules {

using Pose = AdventLineupPose;
using Art = AdventLineupPoseArt;
using Role = AdventLineupRole;
using Phase = AdventLineupPhase;
using Moment = AdventLineupMoment;
using Priority = AdventArtPriority;

namespace {

// The first of these pictures that the character has.
Pose First(Art art, std::initializer_list<Pose> poses) {
    // The order of the list is the order of preference, so callers put the best picture first.
    const auto pose = std::ranges::find_if(poses, [art](Pose candidate) { return Has(art, candidate); });
    return pose == poses.end() ? Pose::None : *pose;
}

}  // namespace

// A moment that doesn't concern the character returns the phase unchanged. A piece goes through
// Waiting, Held, Placed, Sequence and Done, while a fixed one goes from Waiting straight to
// Sequence. A wrong one skips Sequence but still ends in Done with the others.
Phase PhaseAfter(Phase phase, Role role, Moment moment) {
    switch (moment) {
        case Moment::Reset: return Phase::Waiting;
        case Moment::PassesSlop: return phase == Phase::Waiting && role != Role::Fixed ? Phase::Held : phase;
        case Moment::SpringsBack: return phase == Phase::Held ? Phase::Waiting : phase;
        case Moment::Kept: return role == Role::Piece ? Phase::Placed : phase;
        case Moment::SequenceStarts: return role == Role::Wrong ? phase : Phase::Sequence;
        case Moment::SequenceEnds: return Phase::Done;
    }
    return phase;
}

// A forecast made without a moment: a held wrong answer is expected back at Waiting. Done follows
// itself, so there both frames are the same picture.
Phase Next(Phase phase, Role role) {
    switch (phase) {
        case Phase::Waiting: return role == Role::Fixed ? Phase::Sequence : Phase::Held;
        case Phase::Held: return role == Role::Piece ? Phase::Placed : Phase::Waiting;
        case Phase::Placed: return Phase::Sequence;
        case Phase::Sequence:
        case Phase::Done: break;
    }
    return Phase::Done;
}

bool ShowsHeld(Role role, bool hasMovedPastSlop, bool isSolved) {
    return hasMovedPastSlop && role != Role::Fixed && !isSolved;
}

Pose PoseFor(Phase phase, Role role, Art art) {
    const Pose idle = IdlePose(role, art);
    // Without a magic picture this falls back to the idle choice, which may itself be another
    // picture: with only Celebrate drawn, it is Celebrate.
    const auto magicWhen = [&](bool shows) { return shows && Has(art, Pose::Magic) ? Pose::Magic : idle; };
    switch (phase) {
        case Phase::Waiting: return idle;
        case Phase::Held: return magicWhen(role != Role::Fixed);
        case Phase::Placed: return magicWhen(role == Role::Piece);
        case Phase::Sequence: return magicWhen(role != Role::Wrong);
        case Phase::Done: break;
    }
    return First(art, {Pose::Celebrate, Pose::Idle, Pose::Magic});
}

// The role matters only when Idle isn't drawn. With Magic and Celebrate, a fixed character shows
// Magic and the others show Celebrate.
Pose IdlePose(Role role, Art art) {
    return role == Role::Fixed ? First(art, {Pose::Idle, Pose::Magic, Pose::Celebrate})
                               : First(art, {Pose::Idle, Pose::Celebrate, Pose::Magic});
}

FramePair Frames(Phase phase, Role role, Art art) {
    return {PoseFor(phase, role, art), PoseFor(Next(phase, role), role, art)};
}

Art FlagOf(Pose pose) {
    switch (pose) {
        case Pose::Idle: return Art::Idle;
        case Pose::Magic: return Art::Magic;
        case Pose::Celebrate: return Art::Celebrate;
        case Pose::None: break;
    }
    return Art::None;
}

// Duplicates and None add nothing to the set. Idle and Celebrate give 1 | 4 = 5.
Art ArtOf(const std::vector<Pose>& drawn) {
    Art art = Art::None;
    for (const Pose pose : drawn) art = art | FlagOf(pose);
    return art;
}

// The flag of None is 0, so no set contains it. In the set 5, Celebrate gives 5 & 4 = 4 and is
// there, Magic gives 5 & 2 = 0 and isn't.
bool Has(Art art, Pose pose) { return int(art) & int(FlagOf(pose)); }

std::string_view FileName(Pose pose) {
    switch (pose) {
        case Pose::Idle: return "idle";
        case Pose::Magic: return "magic";
        case Pose::Celebrate: return "celebrate";
        case Pose::None: break;
    }
    return "";
}

// Searches by the names from FileName, so the two can't drift apart. An unknown name gives None.
Pose PoseNamed(std::string_view fileName) {
    const auto pose = std::ranges::find(POSES, fileName, FileName);
    return pose == POSES.end() ? Pose::None : *pose;
}

std::string_view RoleName(Role role) {
    switch (role) {
        case Role::Piece: return "the answer";
        case Role::Wrong: return "a wrong answer";
        case Role::Fixed: break;
    }
    return "fixed in the lineup";
}

std::string_view PriorityName(Priority priority) {
    switch (priority) {
        case Priority::Priority1: return "priority 1";
        case Priority::Priority2: return "priority 2";
        case Priority::NiceToHave: break;
    }
    return "nice to have";
}

Priority PriorityOf(Role role, Pose pose) {
    if (role != Role::Wrong) return Priority::Priority1;
    return pose == Pose::Idle ? Priority::Priority2 : Priority::NiceToHave;
}

std::vector<MissingPose> MissingArt(Role role, Art art) {
    std::vector<MissingPose> missing;
    for (const Pose pose : POSES) {
        if (!Has(art, pose)) missing.push_back({pose, PriorityOf(role, pose)});
    }
    // Sorts by the numbers of the enum, so a more important priority needs a lower one. The sort
    // is stable to keep the order of POSES among equals.
    std::ranges::stable_sort(missing, {}, &MissingPose::Priority);
    return missing;
}

// Looks only at the last group, which works because MissingArt has put equal priorities side by
// side. A wrong answer with nothing drawn gives "idle" at priority 2, then "magic, celebrate" as
// nice to have.
std::vector<MissingPoses> MissingArtByPriority(Role role, Art art) {
    std::vector<MissingPoses> groups;
    for (const auto [pose, priority] : MissingArt(role, art)) {
        if (groups.empty() || groups.back().Priority != priority) {
            groups.push_back({priority, std::string(FileName(pose))});
        } else {
            groups.back().Poses += ", " + std::string(FileName(pose));
        }
    }
    return groups;
}

}  // namespace TC::World::Game::AdventCalendar::AdventLineupPoseRules
