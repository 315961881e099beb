/*
 * Moves one tween or sequence along its time line, writes the values due there and makes its
 * calls. PlayTo takes a moment that includes the delay: the first one past the delay calls onStart
 * and gathers the parts, and from then on Show, or PlayRounds for a sequence, gets the time
 * without the delay. Show turns that time into a round, a progress and a value for each part. A
 * call may stop the record, so PlayTo asks IsAlive again before it goes on.
 */
#include "engine/tween/tween_record.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/base/log.h"
#include "engine/math/random.h"
#include "engine/time/clock.h"

namespace Engine {
namespace {

constexpr double shortestLoop = 0.001;  // an endless one of no length would never let the frame end

template <class... A>
void Call(const Callback<A...>& call, A... values) {
    if (call) Guarded("A tween's call", call.Owner().Get(), [&] { call(values...); });
}

// One swing after the other, to alternate sides, each back at the start when the next begins.
float SwingAt(const TweenRecord::Swings& swings, int axis, float progress) {
    if (progress <= 0 || progress >= 1) return 0;
    const float at = progress * float(swings.count);
    const int number = int(at);
    // With 4 fading swings the sizes are 1, 0.75, 0.5 and 0.25. Progress 0.625 is 2.5 swings:
    // number 2, at its peak, gives 0.5.
    float size = swings.fade ? 1 - float(number) / float(swings.count) : 1;
    int side = number % 2;
    if (swings.seed) {
        // The seed depends on swing and axis alone, so it stays the same in every frame of a
        // swing. Steps of 4 keep the three axes of neighbouring swings apart.
        size *= Random(swings.seed + 4 * number + axis).Range(0.6f, 1.f);
        if (axis == 1) side = number / 2 % 2;  // else it would run along one line
    }
    return (side ? -size : size) * std::sin((at - float(number)) * std::numbers::pi_v<float>);
}

}  // namespace

// A step counts with its own delay and rounds: one at 2 with a delay of 0.5 and a single round of
// 1 makes the round last 3.5. An endless step makes it infinite.
double TweenRecord::RoundLength() const {
    double length = duration;
    for (const Step& step : steps) length = std::max(length, step.at + step.record->End());
    return rounds < 0 ? std::max(length, shortestLoop) : length;
}

double TweenRecord::Length() const {
    if (rounds < 0) return Infinity;
    // A round may be infinite, and 0 times that would not be a number.
    return rounds == 0 ? 0 : rounds * RoundLength();
}

double TweenRecord::Elapsed() const { return std::clamp(time - delay, 0.0, Length()); }

int TweenRecord::RoundAt(double elapsed) const {
    const double length = RoundLength();
    if (rounds < 0) return elapsed < Infinity ? int(elapsed / length) : 0;
    // The very end belongs to the last round: 3 rounds of 2 seconds give 3 at 6 seconds, cut to
    // round 2.
    return length > 0 ? int(std::min(elapsed / length, rounds - 1.)) : rounds - 1;
}

void TweenRecord::PlayTo(double moment) {
    if (!IsAlive()) return Stop();
    time = moment;
    if (moment + Clock::Tolerance < delay) return;
    if (stage == Stage::Waiting) {
        stage = Stage::Running;
        Call(onStart);
        if (!IsAlive()) return;
        // Comes after onStart, so start values already include what that call changed.
        Guarded("A tween", target.Get(), [this] { Prepare(); });
    }

    const auto hasEnded = [&] { return moment - delay + Clock::Tolerance >= Length(); };
    // Within the tolerance it takes the exact length, so that the last value shown is the final
    // one.
    const double elapsed = hasEnded() ? Length() : std::max(moment - delay, 0.0);
    if (isSequence) PlayRounds(elapsed);
    else Guarded("A tween", target.Get(), [&] { Show(elapsed); });
    if (IsAlive()) Call(onUpdate, _progress);
    if (!IsAlive() || !hasEnded()) return;  // a step of a sequence may just have put in another one

    // Set before the calls: handles no longer find the record, so none can add to the list while
    // the loop runs.
    stage = Stage::Over;
    for (const Callback<>& call : then) Call(call);
}

void TweenRecord::Prepare() {
    _parts.clear();
    _isStartKnown = false;
    if (property && property->all) {
        for (Referable* object : property->all(*target)) _parts.push_back({object, {}, {}});
    } else if (property || write) {
        _parts.push_back({target, {}, {}});
    }
    // A given start can be shown at time 0; otherwise Show reads it once time has passed.
    if (hasFrom) ReadStart();
}

void TweenRecord::ReadStart() {
    for (Part& part : _parts) {
        part.before = from;
        if (read) part.before = read();
        // What was there before is kept even with a given start, because Rewind writes it back.
        if (property && part.object) part.before = property->read(*part.object);
        part.start = hasFrom ? from : part.before;
    }
    _isStartKnown = true;
}

void TweenRecord::Show(double elapsed) {
    // As long as no time has passed, others may still change where it starts.
    if (!_isStartKnown) {
        if (elapsed <= Clock::Tolerance && Length() > 0) return;
        ReadStart();
    }
    if (rounds == 0) return;
    const double length = RoundLength();
    const int round = RoundAt(elapsed);
    // Mirrored rounds of 2 seconds at 2.5: round 1, part 0.25, turned round to 0.75.
    float part = length > 0 ? float((elapsed - round * length) / length) : 1;
    if (IsBack(round)) part = 1 - part;
    _progress = curve ? curve(part) : Eased(ease, part, overshoot);
    for (const Part& changed : _parts) Write(changed, ValueOf(changed, _progress));
}

Vec4 TweenRecord::ValueOf(const Part& part, float progress) const {
    const Vec4& a = part.start;
    if (swings.count) {
        return {a.x + to.x * SwingAt(swings, 0, progress), a.y + to.y * SwingAt(swings, 1, progress),
                a.z + to.z * SwingAt(swings, 2, progress), a.w};
    }
    return progress == 1 ? to : Lerp(a, to, progress);
}

void TweenRecord::Write(const Part& part, Vec4 value) const {
    if (write) write(value);
    if (property && part.object) property->write(*part.object, value);
}

void TweenRecord::Complete() {
    if (!IsAlive() || _isCompleting) return;  // what it writes or calls on the way may ask for the same
    _isCompleting = true;
    // Must come first, since the end of an endless one is infinite.
    EndLoops();
    PlayTo(End());
    _isCompleting = false;
}

// Lets endless ones end with the round, or the trip there and back, that they are in.
void TweenRecord::EndLoops() {
    // The steps go first: an endless one would leave this sequence's own round without an end.
    for (const Step& step : steps) step.record->EndLoops();
    if (rounds >= 0) return;
    const int round = RoundAt(std::max(time - delay, 0.0));
    rounds = isMirrored ? (round / 2 + 1) * 2 : round + 1;
}

void TweenRecord::Stop() {
    stage = Stage::Stopped;
    for (const Step& step : steps) step.record->Stop();
}

// The index stays, as it is the record's place; the higher generation makes old handles miss it.
// The lists are emptied but keep their memory.
void TweenRecord::Clear() {
    TweenRecord fresh;
    fresh.index = index;
    fresh.generation = generation + 1;
    const auto keepMemory = [](auto& of, auto& list) {
        list.clear();
        of.swap(list);
    };
    keepMemory(fresh.then, then);
    keepMemory(fresh.steps, steps);
    keepMemory(fresh._parts, _parts);
    *this = std::move(fresh);
}

}  // namespace Engine
