#pragma once
#include "engine/input/system_event.h"

namespace Engine {

// Turns what the system tells about fingers, mouse and keys into the state that Input shows and the pointer hooks of
// components. One finger goes down or up once in a frame at most, so that no tap is too short to be seen. Of the taps
// that have to wait for that, a finger keeps only its last one, and none waits longer than its scene.
class Touches {
public:
    static void Take(const SystemEvent& event);
    static void Dispatch(int framesDue = 1);  // once a frame: its share
    static void CancelAll();                  // with the next frame: when the app loses the focus, nothing may stick
    static void CancelClicks();
    static void ForgetWaitingTaps();  // when another scene has taken the place of the one they were meant for

    static inline bool areLogged = false;  // for developers: what each touch hits, and who answers it
};

}  // namespace Engine
