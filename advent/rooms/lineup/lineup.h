#pragma once
#include <vector>

#include "advent/activity/lineup/lineup_timing.h"
#include "engine/scene/component.h"
#include "engine/tween/tween.h"

namespace TC::World::Game::AdventCalendar {

class AdventLineupPoses;

// On a room whose characters stand in a row: who they are, from left to right with the answer in its place, and when
// they hold hands and celebrate.
class AdventLineup : public Engine::Component {
public:
    std::vector<AdventLineupPoses*> Members() const;
    AdventLineupTiming Timing() const;

    int InsertMagic(Engine::Sequence& payoff) const;  // how many fade
    Engine::Tween PlayFinale(const std::vector<AdventLineupPoses*>& wrongAnswers) const;

    // For checks of the content: how near hands must be, and feet to one line.
    float HandGap() const { return _handGap; }
    float HandGapTolerance() const { return _handGapTolerance; }
    float BaselineTolerance() const { return _baselineTolerance; }
    float HandAlpha() const { return _handAlpha; }

    void Describe(Engine::Fields& field) override;

private:
    std::vector<Engine::Ref<AdventLineupPoses>> _members;
    float _placedBeatSeconds = AdventLineupTiming::PLACED_BEAT_SECONDS;
    float _magicFadeSeconds = AdventLineupTiming::MAGIC_FADE_SECONDS;
    float _celebrateFadeSeconds = AdventLineupTiming::CELEBRATE_FADE_SECONDS;
    float _celebrateHoldSeconds = AdventLineupTiming::CELEBRATE_HOLD_SECONDS;
    float _handGap = -0.08f, _handGapTolerance = 0.03f;
    float _baselineTolerance = 0.03f;
    float _handAlpha = 0.5f;
};

}  // namespace TC::World::Game::AdventCalendar
