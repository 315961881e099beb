#include <algorithm>

#include "engine/time/clock.h"
#include "engine/tween/tween_record.h"

// How a sequence moves its steps.
namespace Engine {

void TweenRecord::Insert(double at, TweenRecord& step) {
    const auto behind =
        std::upper_bound(steps.begin(), steps.end(), at, [](double time, const Step& s) { return time < s.at; });
    steps.insert(behind, {at, &step});
    step.parent = this;
    step.stage = Stage::Waiting;
    step.time = 0;
    lastAt = at;
}

void TweenRecord::PlayRounds(double elapsed) {
    const double length = RoundLength();
    const auto playTo = [&](double moment) {
        _progress = length > 0 ? float(moment / length) : 1;
        if (IsBack(_round)) {
            _progress = 1 - _progress;
            PlaceSteps(length - moment);
        } else {
            PlaySteps(moment);
        }
    };
    while ((rounds < 0 || _round + 1 < rounds) && elapsed + Clock::Tolerance >= _roundBegan + length) {
        playTo(length);
        if (!IsAlive()) return;
        ++_round;
        _roundBegan += length;
        if (!isMirrored) PlaceSteps(0);
    }
    if (rounds != 0) playTo(std::max(elapsed - _roundBegan, 0.0));
}

// First all beginnings and ends, one after the other, however long the frame was; then all that still run.
void TweenRecord::PlaySteps(double moment) {
    double itsOwn = 0;
    while (TweenRecord* next = NextDue(moment, itsOwn)) {
        next->PlayTo(itsOwn);
        if (!IsAlive()) return;
    }
    for (std::size_t i = 0; i < steps.size(); ++i) {
        const Step step = steps[i];
        if (step.record->stage == Stage::Running) step.record->PlayTo(moment - step.at);
        if (!IsAlive()) return;
    }
}

// The step that begins or ends next, up to that moment, and when that is on its own time line. What ends just when
// something else begins has ended before.
TweenRecord* TweenRecord::NextDue(double moment, double& itsOwn) const {
    TweenRecord* next = nullptr;
    double first = moment + Clock::Tolerance;
    for (const auto& [at, step] : steps) {
        if (step->stage != Stage::Waiting && step->stage != Stage::Running) continue;
        const bool begins = step->stage == Stage::Waiting;
        const double own = begins ? step->delay : step->End();
        const double due = begins ? at + own : at + own - 2 * Clock::Tolerance;
        if (next ? due >= first : due > first) continue;
        next = step;
        first = due;
        itsOwn = own;
    }
    return next;
}

// Puts everything where it is at that moment and calls nobody: for the way back, and for a new round.
void TweenRecord::PlaceSteps(double moment) {
    for (std::size_t i = steps.size(); i-- > 0;) {
        if (moment <= steps[i].at + steps[i].record->delay) steps[i].record->Rewind();
    }
    for (std::size_t i = 0; i < steps.size(); ++i) {
        if (moment > steps[i].at + steps[i].record->delay) steps[i].record->Place(moment - steps[i].at);
    }
}

void TweenRecord::Place(double moment) {
    if (stage == Stage::Stopped || target.IsGone()) return;
    if (stage == Stage::Waiting) Prepare();
    const double elapsed = std::min(moment - delay, Length());
    time = moment;
    stage = moment < End() ? Stage::Running : Stage::Over;
    if (!isSequence) return Show(elapsed);

    const double length = RoundLength();
    _round = RoundAt(elapsed);
    _roundBegan = _round ? _round * length : 0;  // the length may be infinite
    PlaceSteps(IsBack(_round) ? length - (elapsed - _roundBegan) : elapsed - _roundBegan);
}

void TweenRecord::Rewind() {
    if (stage != Stage::Running && stage != Stage::Over) return;
    stage = Stage::Waiting;
    time = _roundBegan = 0;
    _round = 0;
    if (isSequence) return PlaceSteps(0);
    if (!_isStartKnown) return;
    for (const Part& part : _parts) Write(part, part.before);
}

}  // namespace Engine
