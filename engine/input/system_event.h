#pragma once
#include <string>

#include "engine/math/vec.h"

namespace Engine {

// What the system tells the app: the window's events in the engine's own words. Tests make them by hand. Points are
// pixels of the screen from its lower left corner.
struct SystemEvent {
    enum class Kind {
        MouseDown,
        MouseUp,
        MouseMoved,
        Wheel,
        FingerDown,
        FingerUp,
        FingerMoved,
        FingerCancelled,
        KeyDown,
        KeyUp,
        Text,
        Resized,
        Focus,  // value: 1 gained, 0 lost
        Pause,  // value: 1 hidden or asleep, 0 back
        Quit,
    };
    Kind kind = Kind::Quit;
    Vec2 at;
    int id = 0;        // the finger, or the mouse's button from 0
    float value = 0;   // the wheel's notches upwards; gained or lost
    std::string text;  // a key's name ("Escape", "A"), or what was typed
};

}  // namespace Engine
