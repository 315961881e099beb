/*
 * Keeps the calls that were put off in one list, sorted by due time, and makes them in Run once
 * they are due. A call waits at least until the frame after the one it was made in, even with a
 * delay of 0.
 */
#include "engine/scene/calls.h"

#include <algorithm>

#include "engine/base/at_start.h"
#include "engine/base/log.h"
#include "engine/scene/component.h"
#include "engine/time/clock.h"

namespace Engine {
namespace {

struct WaitingCall {
    double due;
    long madeIn;
    Callback<> call;
    bool evenDisabled;
};

std::vector<WaitingCall> waiting;  // by due time, equal ones in the order in which they were made
const AtStart reset([] { waiting.clear(); });

}  // namespace

void Calls::Add(float seconds, Callback<> call, bool evenDisabled) {
    const double due = Clock::Now() + seconds;
    const auto behind =
        std::upper_bound(waiting.begin(), waiting.end(), due, [](double t, const WaitingCall& c) { return t < c.due; });
    waiting.insert(behind, {due, Clock::Frame(), std::move(call), evenDisabled});
}

void Calls::Cancel(const Callback<>& call) {
    std::erase_if(waiting, [&](const WaitingCall& w) { return w.call == call; });
}

bool Calls::IsWaiting(const Callback<>& call) {
    return std::any_of(waiting.begin(), waiting.end(), [&](const WaitingCall& w) { return w.call == call; });
}

void Calls::ComponentDisabled(const Component& owner) {
    std::erase_if(waiting, [&](const WaitingCall& w) { return !w.evenDisabled && w.call.Owner() == &owner; });
}

void Calls::Run() {
    const auto isDue = [](const WaitingCall& w) {
        // Without the look at the frame, a method that puts itself off by 0 seconds would keep Run
        // going forever.
        return w.due <= Clock::Now() + Clock::Tolerance && w.madeIn < Clock::Frame();
    };
    while (true) {
        // Searched from the start each time, because a call may add or cancel others.
        const auto next = std::find_if(waiting.begin(), waiting.end(), isDue);
        if (next == waiting.end()) return;
        const Callback<> call = std::move(next->call);
        // Taken out before it is made, so that the method no longer counts as waiting and can put
        // itself off again.
        waiting.erase(next);
        Guarded("A delayed call", call.Owner().Get(), call);
    }
}

}  // namespace Engine
