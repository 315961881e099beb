#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/event.h"
#include "engine/math/vec.h"

namespace Engine {

class SceneObject;

enum class TouchPhase { Began, Moved, Still, Ended, Cancelled };

struct Touch {
    int id = 0;  // the finger, or -1 for the mouse, as in PointerEvent
    Vec2 screen;
    Vec2 delta;
    TouchPhase phase = TouchPhase::Began;
    double time = 0;        // unscaled, when it began
    Vec2 start;             // where it began, or rested
    bool hasMoved = false;  // since then, farther than a tap may slip
    bool rests = false;     // it had lain still for over a second when another one came down
    Vec2 place;             // where it lies still
    double stillSince = 0;

    bool IsMouse() const { return id < 0; }
    bool HoldsDevice() const;  // a thumb that rests at the screen's edge
};

// The raw state of fingers, mouse and keys in this frame, for code that doesn't wait for events. The mouse's main
// button also counts as a touch.
class Input {
public:
    static const std::vector<Touch>& Touches();
    static const Touch* Find(int touch);  // null once it is gone
    static Vec2 MousePosition();
    static bool IsMouseHeld(int button = 0);
    static bool IsMousePressed(int button = 0);   // went down in this frame
    static bool IsMouseReleased(int button = 0);  // went up in this frame
    static float Wheel();
    static bool IsKeyHeld(std::string_view key);  // "Up", "Escape", "A"
    static bool IsKeyPressed(std::string_view key);
    static bool IsAnyKeyHeld();
    static bool IsAnyPressed();  // any finger, button or key in this frame
    static bool IsInUse();       // somebody touches, holds or turns anything

    // For writing: what was typed in this frame, and keys such as "Backspace", which repeat while they are held.
    static const std::string& TypedText();
    static bool IsKeyTyped(std::string_view key);

    // The first finger, or else the mouse. One that rests, such as a thumb that holds the device, doesn't count.
    static bool IsPointerPressed();
    static bool IsPointerHeld();
    static bool IsPointerReleased();
    static Vec2 PointerPosition();

    // Where a pointer of an event is now; nothing when that finger is gone.
    static std::optional<Vec2> PlaceOf(int pointer);

    // All that a point of the screen lies on, the topmost first. The second form lists UI only and passes through what
    // blocks touches.
    static std::vector<SceneObject*> ObjectsAt(Vec2 screen);
    static std::vector<SceneObject*> UiAt(Vec2 screen);

    // Forgets the click of every press that is under way: for what turns a press into something else, as a pan does.
    static void CancelClicks();
};

}  // namespace Engine
