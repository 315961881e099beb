/*
 * Owns all tween records and decides which of them move in a frame. Update advances those that
 * were there when it began, then BeginNew gives the ones added since a first moment at time 0 and
 * sweeps out the dead. Freed records wait in `unused` until Add hands them out again, and a handle
 * carries index and generation so that it can't reach a later tween in the same record. Steps of a
 * sequence are moved and freed by their sequence.
 */
#include "engine/tween/tweens.h"

#include <deque>

#include "engine/base/at_start.h"
#include "engine/base/log.h"
#include "engine/time/clock.h"
#include "engine/tween/tween_record.h"

namespace Engine {
namespace {

// Records keep their places, so that handles and running code find them, and serve one tween after the other.
std::deque<TweenRecord> records;
std::vector<TweenRecord*> unused;
std::vector<TweenRecord*> inOrder;  // those that aren't steps of a sequence
std::size_t begun = 0;              // so many of them have had their first moment
double gameTime = 0, unscaledTime = 0;

void Free(TweenRecord& record) {
    // Before Clear, which empties the list of steps.
    for (const TweenRecord::Step& step : record.steps) Free(*step.record);
    record.Clear();
    unused.push_back(&record);
}

void Advance(TweenRecord& record, double seconds) {
    if (record.parent || record.isPaused || !record.IsAlive()) return;
    Guarded("A tween", record.target.Get(), [&] { record.PlayTo(record.time + seconds); });
}

// Frees those that are over; all, when the app starts anew. Steps go with their sequence.
void Sweep(bool isStart = false) {
    // Steps must leave the list before anything is freed. Freed along with its sequence, a step
    // has no parent any more; if still listed, it would be freed twice, and two tweens would then
    // share one record.
    std::erase_if(inOrder, [](TweenRecord* record) { return record->parent; });
    std::erase_if(inOrder, [&](TweenRecord* record) {
        if (record->IsAlive() && !isStart) return false;
        Free(*record);
        return true;
    });
    begun = inOrder.size();
}

const AtStart reset([] {
    Sweep(true);
    gameTime = unscaledTime = 0;
});

}  // namespace

void Tweens::Update() {
    // The time since the last update is the difference of two totals: 10.5 on the clock after
    // 10.25 gives 0.25.
    const double game = Clock::Now() - gameTime, unscaled = Clock::Unscaled() - unscaledTime;
    gameTime += game;
    unscaledTime += unscaled;
    // Calls may add to the list during the loop, hence the fixed end and the access by index. What
    // they add is left to BeginNew.
    begun = inOrder.size();
    for (std::size_t i = 0; i < begun; ++i) Advance(*inOrder[i], inOrder[i]->isUnscaled ? unscaled : game);
}

void Tweens::BeginNew() {
    constexpr int mostGenerations = 100;
    for (int generation = 0; begun < inOrder.size(); ++generation) {
        if (generation == mostGenerations) {
            Log::Warning(
                "Tweens without length start each other on and on: the next one has to wait for the next frame");
            break;
        }
        // One generation is what was there when this loop began; what it starts forms the next.
        for (const std::size_t end = inOrder.size(); begun < end; ++begun) Advance(*inOrder[begun], 0);
    }
    Sweep();
}

TweenRecord& Tweens::Add(const Referable* target, float seconds) {
    if (unused.empty()) {
        const auto index = std::uint32_t(records.size());
        // A deque doesn't move its elements when it grows at the end, so pointers to records stay
        // valid.
        records.emplace_back().index = index;
        unused.push_back(&records.back());
    }
    TweenRecord& record = *unused.back();
    unused.pop_back();
    record.target = const_cast<Referable*>(target);
    // In this order of arguments, NaN becomes 0 as well as anything negative.
    record.duration = std::max(0.f, seconds);
    record.stage = TweenRecord::Stage::Waiting;
    inOrder.push_back(&record);
    return record;
}

Tween Tweens::HandleOf(const TweenRecord& record) {
    // Generation 3 at index 5 is 3 in the upper 32 bits and 5 in the lower. Generations start at
    // 1, which leaves 0 for a handle without a tween.
    return Tween(std::uint64_t(record.generation) << 32 | record.index);
}

TweenRecord* Tweens::Find(const Tween& tween) {
    const std::size_t index = tween._id & 0xffffffff;
    if (!tween._id || index >= records.size()) return nullptr;
    TweenRecord& record = records[index];
    return record.generation == tween._id >> 32 && record.IsAlive() ? &record : nullptr;
}

Tween Tweens::Change(const Referable* target, const TweenProperty& property, Vec4 to, float seconds) {
    if (!target || target->IsDestroyed()) return {};
    TweenRecord& record = Add(target, seconds);
    // Kept by address, so the property has to outlive the tween.
    record.property = &property;
    record.to = to;
    return HandleOf(record);
}

void Tweens::StopWhere(const std::function<bool(const TweenRecord&)>& matches) {
    // Goes through all records, and so reaches steps within sequences too. `matches` must not
    // start a tween: a new record would invalidate the iterators of this loop.
    for (TweenRecord& record : records) {
        if (record.IsAlive() && matches(record)) record.Stop();
    }
}

// What one of them starts is put behind the others, so it gets its turn.
void Tweens::CompleteWhere(const std::function<bool(const TweenRecord&)>& matches) {
    constexpr std::size_t mostStarted = 10000;
    const std::size_t most = inOrder.size() + mostStarted;
    for (std::size_t i = 0; i < inOrder.size(); ++i) {
        if (i == most) return Log::Warning("Tweens that are completed start each other on and on: the last one runs");
        TweenRecord& record = *inOrder[i];
        // Steps are passed over here, since completing their sequence plays them to their ends.
        if (!record.parent && record.IsAlive() && matches(record)) record.Complete();
    }
}

}  // namespace Engine
