/*
 * Answers what the app asks about fingers, mouse and keys. The answers come from one shared
 * InputState, which Now() makes on first use and Touches::Dispatch fills. Dispatch calls EndFrame
 * before it handles new events, so a press, a release or a turn of the wheel shows until the next
 * Dispatch. IsPointerPressed and its like go by First(), which passes over resting fingers, while
 * ObjectsAt and UiAt build a fresh Targets for each call.
 */
#include "engine/input/input.h"

#include <algorithm>

#include "engine/base/at_start.h"
#include "engine/input/finger.h"
#include "engine/input/input_state.h"
#include "engine/input/targets.h"
#include "engine/input/touches.h"
#include "engine/math/contains.h"

namespace Engine {
namespace {

const AtStart reset([] { InputState::Now() = {}; });

bool IsOver(const Touch& touch) { return touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Cancelled; }

const InputState::Button& ButtonOf(int number) {
    // A number outside the array, such as 3 or -1, gets this button, which is neither held,
    // pressed nor released.
    static const InputState::Button none;
    const auto& buttons = InputState::Now().buttons;
    return number >= 0 && number < int(buttons.size()) ? buttons[std::size_t(number)] : none;
}

std::vector<SceneObject*> ObjectsOf(const std::vector<Hit>& hits, bool uiOnly) {
    std::vector<SceneObject*> objects;
    for (const Hit& hit : hits) {
        if (hit.isUi || !uiOnly) objects.push_back(hit.object);
    }
    return objects;
}

}  // namespace

InputState& InputState::Now() {
    static InputState state;
    return state;
}

Touch* InputState::Find(int id) {
    const auto found = std::find_if(touches.begin(), touches.end(), [&](const Touch& touch) { return touch.id == id; });
    return found == touches.end() ? nullptr : &*found;
}

const Touch* InputState::First() const {
    // Touches are kept in the order they came down, so this is the oldest that doesn't rest. It is
    // null when all of them rest.
    const auto first = std::ranges::find(touches, false, &Touch::rests);
    return first == touches.end() ? nullptr : &*first;
}

void InputState::EndFrame() {
    // Ended touches go before the phases are set, or they would come back as Still.
    std::erase_if(touches, IsOver);
    for (Touch& touch : touches) touch.phase = TouchPhase::Still, touch.delta = {};
    for (Button& button : buttons) button.isPressed = button.isReleased = false;
    wheel = 0;
    pressedKeys.clear();
    typedKeys.clear();
    typedText.clear();
}

bool Touch::HoldsDevice() const {
    // The box leaves out a margin along each edge. If PixelsFor(2) gives 100 on a screen of 2000
    // by 1000, a resting finger at x = 60 holds the device and one at (300, 300) doesn't.
    const Vec2 thumb = Vec2::One * PixelsFor(2);
    return rests && !Box{thumb, Screen::Size() - thumb}.Contains(screen);
}

const std::vector<Touch>& Input::Touches() { return InputState::Now().touches; }
const Touch* Input::Find(int touch) { return InputState::Now().Find(touch); }

Vec2 Input::MousePosition() { return InputState::Now().mouse; }
bool Input::IsMouseHeld(int button) { return ButtonOf(button).isHeld; }
bool Input::IsMousePressed(int button) { return ButtonOf(button).isPressed; }
bool Input::IsMouseReleased(int button) { return ButtonOf(button).isReleased; }
float Input::Wheel() { return InputState::Now().wheel; }

bool Input::IsKeyHeld(std::string_view key) { return Contains(InputState::Now().heldKeys, key); }
bool Input::IsAnyKeyHeld() { return !InputState::Now().heldKeys.empty(); }
bool Input::IsKeyPressed(std::string_view key) { return Contains(InputState::Now().pressedKeys, key); }
bool Input::IsKeyTyped(std::string_view key) { return Contains(InputState::Now().typedKeys, key); }
const std::string& Input::TypedText() { return InputState::Now().typedText; }

bool Input::IsAnyPressed() {
    const InputState& now = InputState::Now();
    const auto begins = [](const Touch& touch) { return touch.phase == TouchPhase::Began; };
    const auto isPressed = [](const InputState::Button& button) { return button.isPressed; };
    return !now.pressedKeys.empty() || std::any_of(now.touches.begin(), now.touches.end(), begins) ||
           std::any_of(now.buttons.begin(), now.buttons.end(), isPressed);
}

static const Touch* First() { return InputState::Now().First(); }

bool Input::IsInUse() { return First() || IsAnyKeyHeld() || IsAnyPressed() || Wheel() != 0; }
bool Input::IsPointerPressed() { return First() && First()->phase == TouchPhase::Began; }
bool Input::IsPointerHeld() { return First() && !IsOver(*First()); }
// A touch that has ended stays in the list until the next EndFrame, so the release can still be
// found here.
bool Input::IsPointerReleased() { return First() && IsOver(*First()); }
Vec2 Input::PointerPosition() { return InputState::Now().pointer; }

std::optional<Vec2> Input::PlaceOf(int pointer) {
    // Negative pointers are buttons of the one mouse, which has a place even when none is held.
    if (pointer < 0) return MousePosition();
    const Touch* touch = Find(pointer);
    return touch ? std::optional(touch->screen) : std::nullopt;
}

std::vector<SceneObject*> Input::ObjectsAt(Vec2 screen) { return ObjectsOf(Targets().Under(screen), false); }
std::vector<SceneObject*> Input::UiAt(Vec2 screen) { return ObjectsOf(Targets().Under(screen), true); }

void Input::CancelClicks() { Touches::CancelClicks(); }

}  // namespace Engine
