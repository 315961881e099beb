#pragma once
#include "engine/time/wait.h"

namespace Engine {

// All places that wait for the clock, in the order in which they began to.
class Waits {
public:
    // Wakes those that wait for this stage of a frame and whose wait is over.
    static void Resume(FrameStage stage);

    // Ends every task that waits for the clock, when the app ends: none may wake in the next one.
    static void EndAll();

private:
    friend class ClockWait;
    static void Add(ClockWait& wait);
    static void Remove(ClockWait& wait);
};

}  // namespace Engine
