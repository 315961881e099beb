#pragma once
#include "engine/input/system_event.h"

namespace Engine {

// Turns what the system tells about fingers, mouse and keys into the state that Input shows and the pointer hooks of
// components. One finger goes down or up once in a frame at most, so that no tap is too short to be seen; of what has
// to wait for that, only its last tap counts.
class Touches {
public:
    static void Take(const SystemEvent& event);
    static void Dispatch();   // once a frame
    static void CancelAll();  // with the next frame: when the app loses the focus, nothing may stick
    static void CancelClicks();
    static void ForgetWaiting();  // taps that weren't let through yet: they were meant for a scene that is gone
};

}  // namespace Engine
