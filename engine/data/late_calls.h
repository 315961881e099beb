#pragma once
#include <string_view>
#include <vector>

#include "engine/base/log.h"
#include "engine/time/clock.h"

namespace Engine {

// Those who wait until a load is done. Each is told once, in turn, and never in the frame in which it began to wait: so
// whoever asks can finish what it is doing first.
template <class Handle>
class LateCalls {
public:
    void Add(Callback<Handle> call) { _calls.push_back({std::move(call), Clock::Frame()}); }
    void Clear() { _calls.clear(); }
    bool IsEmpty() const { return _calls.empty(); }

    // Any of them may end the load: then the others hear nothing.
    void Tell(const Handle& load, std::string_view what) {
        while (load.IsValid() && !_calls.empty() && _calls.front().frame < Clock::Frame()) {
            const Callback<Handle> call = std::move(_calls.front().call);
            _calls.erase(_calls.begin());
            Guarded(what, call.Owner().Get(), [&] { call(load); });
        }
    }

private:
    struct Waiting {
        Callback<Handle> call;
        long frame;
    };
    std::vector<Waiting> _calls;
};

}  // namespace Engine
