/*
 * Builds time lines out of tweens. A sequence is a tween record too, of length zero at first and
 * marked as a sequence, so it can be a step of another one. Adding a tween or a call ends in Put,
 * which checks both records before the step goes in; a pause only moves the end.
 */
#include <algorithm>

#include "engine/base/log.h"
#include "engine/tween/tween.h"
#include "engine/tween/tween_record.h"
#include "engine/tween/tweens.h"

namespace Engine {
namespace {

Tween MakeSequence(const Referable* owner) {
    TweenRecord& record = Tweens::Add(owner, 0);
    record.isSequence = true;
    return Tweens::HandleOf(record);
}

// A call is a tween without target and of no length, whose Then does the work, so the time line
// needs no second kind of step.
Tween CallStep(Callback<> call) { return Tweens::HandleOf(Tweens::Add(nullptr, 0)).Then(std::move(call)); }

// Climbs from the record through its parents. It starts with the record itself, so a sequence
// counts as being within itself.
bool IsWithin(const TweenRecord* record, const TweenRecord* sequence) {
    while (record && record != sequence) record = record->parent;
    return record;
}

}  // namespace

Sequence::Sequence() : Tween(MakeSequence(nullptr)) {}

Sequence::Sequence(const Referable* owner) {
    // Without a living owner the handle stays empty, and Put stops whatever is added to it.
    if (owner && !owner->IsDestroyed()) Tween::operator=(MakeSequence(owner));
}

Sequence& Sequence::Append(const Tween& step) {
    Put(End(), step);
    return *this;
}

Sequence& Sequence::Join(const Tween& step) {
    const TweenRecord* sequence = Tweens::Find(*this);
    Put(sequence ? sequence->lastAt : 0, step);
    return *this;
}

Sequence& Sequence::Insert(float at, const Tween& step) {
    Put(std::max(0.f, at), step);
    return *this;
}

Sequence& Sequence::AppendPause(float seconds) {
    TweenRecord* sequence = Tweens::Find(*this);
    if (!sequence || End() == TweenRecord::Infinity) return *this;
    // The pause counts as the last step: at length 2 a pause of 1 gives lastAt 2 and duration 3,
    // so a Join after it begins at 2, together with the pause.
    sequence->lastAt = sequence->RoundLength();
    sequence->duration = sequence->lastAt + std::max(0.f, seconds);
    return *this;
}

Sequence& Sequence::AppendCall(Callback<> call) {
    Put(End(), CallStep(std::move(call)));
    return *this;
}

Sequence& Sequence::InsertCall(float at, Callback<> call) { return Insert(at, CallStep(std::move(call))); }

double Sequence::End() const {
    const TweenRecord* sequence = Tweens::Find(*this);
    return sequence ? sequence->RoundLength() : 0;
}

void Sequence::Put(double at, const Tween& tween) {
    TweenRecord* step = Tweens::Find(tween);
    TweenRecord* sequence = Tweens::Find(*this);
    if (!step) return;
    if (!sequence) return step->Stop();  // as it would have been, had it come in time
    // A second parent is refused, and so is a loop: if A holds B, A can't go into B. A loop of
    // parents would keep IsWithin climbing forever.
    if (step->parent || IsWithin(sequence, step)) {
        Log::Warning(step->target.Get(), "A tween was put into two sequences, or into itself: it stays where it was");
        return;
    }
    if (at == TweenRecord::Infinity) {
        Log::Warning("A step of a sequence stands behind an endless one: it never begins");
        return step->Stop();
    }
    sequence->Insert(at, *step);
}

}  // namespace Engine
