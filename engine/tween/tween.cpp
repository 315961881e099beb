/*
 * Carries out what callers ask of a tween handle. The handle holds only a number, and its record
 * is looked up anew at each call, so a copy kept too long finds nothing and does no harm. Setters
 * go through Set and return the handle, so they can be chained. Stops and completions by target or
 * object hand a test to Tweens, which applies it to the records.
 */
#include "engine/tween/tween.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/scene/component.h"
#include "engine/tween/tween_record.h"
#include "engine/tween/tweens.h"

// The handles: what they set, ask and do. A dead one does nothing.
namespace Engine {
template <class Function>
Tween& Tween::Set(const Function& set) {
    // The setters' lambdas capture by reference, so a callback is moved out of the argument only
    // when there is a record to take it.
    if (TweenRecord* record = Tweens::Find(*this)) set(*record);
    return *this;
}

Tween& Tween::From(Vec4 value) {
    return Set([&](TweenRecord& record) {
        record.from = value;
        // A flag of its own, since any value, zero too, may be a real start.
        record.hasFrom = true;
    });
}
Tween& Tween::Delay(float seconds) {
    return Set([&](TweenRecord& record) { record.delay = std::max(0.f, seconds); });
}
Tween& Tween::Ease(Engine::Ease ease, float overshoot) {
    return Set([&](TweenRecord& record) {
        record.ease = ease;
        record.overshoot = overshoot;
        // Drops a curve set earlier, so the named ease isn't left beside it. The overload below
        // leaves ease and overshoot stored.
        record.curve = nullptr;
    });
}
Tween& Tween::Ease(std::function<float(float)> curve) {
    return Set([&](TweenRecord& record) { record.curve = std::move(curve); });
}

Tween& Tween::Repeat(int times) { return SetRounds(times, false); }
// A trip is two mirrored rounds: 3 trips make 6 rounds and end at the start value, while Legs(3)
// makes 3 and ends at the far one.
Tween& Tween::ThereAndBack(int trips) { return SetRounds(2 * trips, true); }
Tween& Tween::Legs(int legs) { return SetRounds(legs, true); }
// Sets both fields together, so the last of Repeat, ThereAndBack and Legs counts whole: a Repeat
// after Legs also turns the mirroring off.
Tween& Tween::SetRounds(int rounds, bool isMirrored) {
    return Set([&](TweenRecord& record) {
        record.rounds = rounds;
        record.isMirrored = isMirrored;
    });
}

Tween& Tween::Unscaled(bool isUnscaled) {
    return Set([&](TweenRecord& record) { record.isUnscaled = isUnscaled; });
}
Tween& Tween::Paused(bool isPaused) {
    return Set([&](TweenRecord& record) { record.isPaused = isPaused; });
}

Tween& Tween::OnStart(Callback<> call) {
    return Set([&](TweenRecord& record) { record.onStart = std::move(call); });
}
Tween& Tween::OnUpdate(Callback<float> call) {
    return Set([&](TweenRecord& record) { record.onUpdate = std::move(call); });
}
Tween& Tween::Then(Callback<> call) {
    // Adds to the list, whereas OnStart and OnUpdate replace what was set before.
    return Set([&](TweenRecord& record) { record.then.push_back(std::move(call)); });
}

bool Tween::IsAlive() const { return Tweens::Find(*this); }

float Tween::Elapsed() const {
    const TweenRecord* record = Tweens::Find(*this);
    return record ? float(record->Elapsed()) : 0;
}

float Tween::Duration() const {
    const TweenRecord* record = Tweens::Find(*this);
    return record ? float(record->Length()) : 0;
}

void Tween::Stop() const {
    if (TweenRecord* record = Tweens::Find(*this)) record->Stop();
}

void Tween::Complete() const {
    if (TweenRecord* record = Tweens::Find(*this)) record->Complete();
}

void Tween::StopAll(std::vector<Tween>& tweens) {
    // The caller's list is emptied before the first Stop, and the loop runs over the old contents,
    // which live until it ends.
    for (const Tween& tween : std::exchange(tweens, {})) tween.Stop();
}

void Tween::StopAll(const Referable* target) {
    // Calls in sequences and sequences without owner have no target, so a null here would match
    // them all.
    if (target) Tweens::StopWhere([&](const TweenRecord& record) { return record.target == target; });
}

// The object that moves, or whose component does.
static const SceneObject* ObjectOf(const TweenRecord& record) {
    const Referable* target = record.target.Get();
    // A component leads to its object. No target, or one that is neither component nor object,
    // gives null.
    const auto* component = dynamic_cast<const Component*>(target);
    return component ? &component->Object() : dynamic_cast<const SceneObject*>(target);
}

void Tween::StopAllOn(const SceneObject& object) {
    // Compares the object itself, so tweens of its children run on.
    Tweens::StopWhere([&](const TweenRecord& record) { return ObjectOf(record) == &object; });
}

void Tween::CompleteAllWithin(const SceneObject& object) {
    Tweens::CompleteWhere([&](const TweenRecord& record) {
        const SceneObject* moved = ObjectOf(record);
        // The null test comes first, as a record may have no object to ask.
        return moved && moved->IsWithin(object);
    });
}

}  // namespace Engine
