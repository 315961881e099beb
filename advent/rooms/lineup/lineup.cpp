/*
 * Collects the characters of a row and builds their fades for two moments: InsertMagic adds them
 * to a sequence that the caller owns, PlayFinale returns a sequence of its own. Both take their
 * times from Timing().
 */
#include "advent/rooms/lineup/lineup.h"

#include "advent/rooms/lineup/lineup_poses.h"

using namespace Engine;

namespace TC::World::Game::AdventCalendar {

static const Registered<AdventLineup> registered;

void AdventLineup::Describe(Fields& field) {
    FIELDS(field, _members, _placedBeatSeconds, _magicFadeSeconds, _celebrateFadeSeconds, _celebrateHoldSeconds,
           _handGap, _handGapTolerance, _baselineTolerance, _handAlpha);
}

std::vector<AdventLineupPoses*> AdventLineup::Members() const {
    std::vector<AdventLineupPoses*> members;
    for (const Ref<AdventLineupPoses>& member : _members) {
        // Empty entries are skipped, so callers can use each pointer without a check.
        if (member) members.push_back(member.Get());
    }
    return members;
}

AdventLineupTiming AdventLineup::Timing() const {
    return {_placedBeatSeconds, _magicFadeSeconds, _celebrateFadeSeconds, _celebrateHoldSeconds};
}

int AdventLineup::InsertMagic(Sequence& payoff) const {
    const AdventLineupTiming timing = Timing();
    int fading = 0;
    for (AdventLineupPoses* member : Members()) {
        const Tween fade = member->FadeTo(AdventLineupMoment::SequenceStarts, timing.MagicFade());
        // A member with nothing to fade gives a tween that isn't alive; it is neither inserted nor
        // counted.
        if (!fade.IsAlive()) continue;
        payoff.Insert(timing.MagicAt(), fade);
        ++fading;
    }
    return fading;
}

Tween AdventLineup::PlayFinale(const std::vector<AdventLineupPoses*>& wrongAnswers) const {
    std::vector<AdventLineupPoses*> all = Members();
    for (AdventLineupPoses* wrong : wrongAnswers) {
        // Empty pointers and characters in another role are passed over.
        if (wrong && wrong->Role() == AdventLineupRole::Wrong) all.push_back(wrong);
    }
    const AdventLineupTiming timing = Timing();
    Sequence finale(this);
    for (AdventLineupPoses* character : all) {
        const Tween fade = character->FadeTo(AdventLineupMoment::SequenceEnds, timing.CelebrateFade());
        if (fade.IsAlive()) finale.Insert(0, fade);
    }
    // The pause runs beside the fades, so the finale lasts at least FinaleSeconds, even when no
    // character fades.
    if (timing.FinaleSeconds() > 0) finale.Insert(0, Sequence(this).AppendPause(timing.FinaleSeconds()));
    return finale;
}

}  // namespace TC::World::Game::AdventCalendar
