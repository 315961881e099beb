#pragma once
#include "engine/base/event.h"
#include "engine/math/box.h"

namespace Engine {

// The surface that the app draws on: its window, or the whole screen of a phone. It may change size at any moment.
class Screen {
public:
    static Vec2 Size();     // pixels
    static float Dpi();     // 160 when the system doesn't know
    static Box SafeArea();  // the part that no notch or rounded corner covers, in pixels from the lower left corner

    static Event<>& Event_Resized();  // once in each frame in which something of this has changed

    // Called by the window; by tests to play another screen.
    static void Set(Vec2 size, float dpi, Box safeArea);
};

}  // namespace Engine
