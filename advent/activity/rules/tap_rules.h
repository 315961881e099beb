#pragma once
#include "advent/activity/model/activity_state.h"

namespace TC::World::Game::AdventCalendar {

enum class AdventTapResult { Advanced, Completed, CoolingDown, AlreadyComplete };

// How taps on one tap goal count.
namespace AdventTapRules {

struct Tapped {
    AdventTapProgress Next;
    AdventTapResult Result;
};
Tapped Tap(const AdventTapProgress& progress, int requiredTaps, float now, float cooldownSeconds);

int Required(int requiredTaps);  // at least 1

// Which of its stage pictures a goal shows after so many taps; -1 when it has none.
int StageIndex(int count, int stages);

// How long a goal waits before it shows its next stage.
float StageDelay(float authoredSeconds);
bool ShowsStageAtOnce(float authoredSeconds);

}  // namespace AdventTapRules
}  // namespace TC::World::Game::AdventCalendar
