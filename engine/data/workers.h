#pragma once
#include <exception>
#include <functional>

#include "engine/base/event.h"

namespace Engine {

// Work away from the main thread: reading files, decoding pictures and sounds. App code never runs there.
class Workers {
public:
    // Runs `work` on a worker, then `arrive` on the main thread at the start of a later frame, with the exception that
    // has ended the work or null. What arrives in one frame comes in the order in which it was asked for. `work` is
    // also destroyed on the main thread, so it may hold references.
    static void Run(std::function<void()> work, Callback<std::exception_ptr> arrive);
    // Calls on the main thread at the start of a later frame. Any thread may ask.
    static void Post(std::function<void()> call);

    static void DeliverArrivals();
    static void WaitForAll();  // until no work is under way
    static void Close();       // waits for it, and forgets what it has brought
};

}  // namespace Engine
