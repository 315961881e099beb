#pragma once
#include <array>
#include <string>
#include <vector>

#include "engine/input/input.h"

namespace Engine {

// What Input shows and Touches keep: fingers, mouse and keys in this frame.
struct InputState {
    struct Button {
        bool isHeld = false, isPressed = false, isReleased = false;
    };

    std::vector<Touch> touches;
    std::array<Button, 3> buttons;
    Vec2 mouse;
    Vec2 pointer;  // where the first finger is or was, or the mouse
    float wheel = 0;
    std::vector<std::string> heldKeys, pressedKeys, typedKeys;
    std::string typedText;

    Touch* Find(int id);
    const Touch* First() const;  // what the app's code means when it knows of one pointer only
    void EndFrame();             // forgets what only this frame knows

    static InputState& Now();
};

}  // namespace Engine
