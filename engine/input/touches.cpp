/*
 * Collects the system's events and hands them on frame by frame. Take() only stores them in
 * `arrived`. Dispatch() ends the last frame, puts aside the share of later frames and handles the
 * rest in order, which updates InputState and runs the presses. An event that would hide a press
 * or release from this frame goes to `waiting`, with what follows it from the same finger or the
 * mouse. What is left over returns to `arrived`, and at the end the presses tell their moves.
 */
#include "engine/input/touches.h"

#include <algorithm>
#include <map>
#include <vector>

#include "engine/base/at_start.h"
#include "engine/input/finger.h"
#include "engine/input/input_state.h"
#include "engine/input/press.h"
#include "engine/scene/life.h"
#include "engine/time/clock.h"

namespace Engine {
namespace {

using Kind = SystemEvent::Kind;

constexpr int MouseTouch = -1;

std::vector<SystemEvent> arrived, waiting, later;
std::map<int, Press> presses;  // by the pointer that their events name

const AtStart reset([] {
    arrived.clear();
    presses.clear();
});

// What is pressed or dragged in something that goes hears of the end before, as cancelled.
void LetGoOf(const SceneObject& going) {
    for (auto& [pointer, press] : presses) press.LetGoOf(going);
}
[[maybe_unused]] const bool isListening = (Life::Event_Leaving().Add(&LetGoOf), true);

int PointerOfButton(int button) { return -1 - button; }

bool IsOfMouse(Kind kind) { return kind == Kind::MouseDown || kind == Kind::MouseUp || kind == Kind::MouseMoved; }
bool IsOfFinger(Kind kind) { return kind >= Kind::FingerDown && kind <= Kind::FingerCancelled; }

// One press or release of a finger or button a frame: what comes after it has to wait, and all that follows it.
bool HasToWait(const SystemEvent& event) {
    const bool isMouse = IsOfMouse(event.kind);
    if (!isMouse && !IsOfFinger(event.kind)) return false;
    const auto isBefore = [&](const SystemEvent& other) {
        return isMouse ? IsOfMouse(other.kind) : IsOfFinger(other.kind) && other.id == event.id;
    };
    if (std::any_of(waiting.begin(), waiting.end(), isBefore)) return true;

    InputState& now = InputState::Now();
    if (isMouse) {
        const InputState::Button& button = now.buttons[std::size_t(event.id)];
        return event.kind == Kind::MouseDown ? button.isReleased : event.kind == Kind::MouseUp && button.isPressed;
    }
    const Touch* touch = now.Find(event.id);
    if (!touch) return false;
    // Ended and Cancelled come last in TouchPhase. A finger that has come down in this frame can't
    // lift in it, and one that has lifted can't come down again.
    return event.kind == Kind::FingerDown ? touch->phase >= TouchPhase::Ended
                                          : event.kind != Kind::FingerMoved && touch->phase == TouchPhase::Began;
}

bool IsPress(const SystemEvent& event) { return event.kind == Kind::MouseDown || event.kind == Kind::FingerDown; }

// Takes out the taps that wait, of one finger or button or of all. The release of what is pressed now stays.
void ForgetTaps(std::vector<SystemEvent>& events, const SystemEvent* ofSame = nullptr) {
    std::vector<std::pair<bool, int>> begun;  // whose tap has begun in the list
    std::erase_if(events, [&](const SystemEvent& event) {
        const std::pair pointer{IsOfMouse(event.kind), event.id};
        const bool isMeant = !ofSame || pointer == std::pair{IsOfMouse(ofSame->kind), ofSame->id};
        if (!isMeant || event.kind == Kind::MouseMoved) return false;
        if (IsPress(event)) begun.push_back(pointer);
        // A release ahead of any press in the list ends what is down now, so it stays. Of a
        // finger's up, down, move, up only the first up is left.
        return (pointer.first || IsOfFinger(event.kind)) && std::ranges::find(begun, pointer) != begun.end();
    });
}

// What has lain still for so long when another finger comes is a hand that rests, until it really moves again. The
// thumb that holds the device clicks nothing.
void LetHandsRest() {
    constexpr double seconds = 1;
    for (Touch& touch : InputState::Now().touches) {
        const bool isUsed = touch.IsMouse() || touch.phase >= TouchPhase::Ended;
        if (isUsed || Clock::Unscaled() - touch.stillSince < seconds) continue;
        touch.rests = true;
        touch.hasMoved = false;
        // From here MoveTouch measures whether the finger really moves again.
        touch.start = touch.screen;
        if (touch.HoldsDevice()) presses[touch.id].CancelClick();
    }
}

void BeginTouch(int id, Vec2 at) {
    std::vector<Touch>& touches = InputState::Now().touches;
    // A touch of the same id whose end was never told would otherwise stand before the new one,
    // and Find() would return it.
    std::erase_if(touches, [&](const Touch& lost) { return lost.id == id; });
    LetHandsRest();
    const double now = Clock::Unscaled();
    touches.push_back({id, at, {}, TouchPhase::Began, now, at, false, false, at, now});
}

void MoveTouch(int id, Vec2 at) {
    Touch* touch = InputState::Now().Find(id);
    if (!touch || touch->screen == at) return;
    touch->delta += at - touch->screen;
    touch->screen = at;
    // Began, Ended and Cancelled must stay visible for the whole frame, so only Still changes.
    if (touch->phase == TouchPhase::Still) touch->phase = TouchPhase::Moved;
    if (Distance(touch->start, at) > DragThreshold()) {
        touch->hasMoved = true;
        touch->rests = false;
    }
    // `start` stays, but `place` follows the finger in steps of the threshold. So `stillSince` is
    // when it last left its place, and trembling doesn't count.
    if (Distance(touch->place, at) > DragThreshold()) {
        touch->place = at;
        touch->stillSince = Clock::Unscaled();
    }
}

void EndTouch(int id, TouchPhase phase) {
    if (Touch* touch = InputState::Now().Find(id)) touch->phase = phase;
}

void MovePress(int pointer, Vec2 at) {
    const auto press = presses.find(pointer);
    if (press != presses.end()) press->second.MoveTo(at);
}

void EndPress(int pointer, Vec2 at) {
    const auto press = presses.find(pointer);
    // A finished press stays in the map until the next Dispatch, and one may have been cancelled
    // when the focus was lost.
    if (press == presses.end() || !press->second.IsDown()) return;
    press->second.MoveTo(at);
    press->second.End(presses);
}

void CancelPress(Press& press) {
    if (press.IsDown()) press.Cancel();
}

void TakeMouse(const SystemEvent& event) {
    InputState& now = InputState::Now();
    now.mouse = now.pointer = event.at;
    MoveTouch(MouseTouch, event.at);
    for (int button = 0; button < int(now.buttons.size()); ++button) MovePress(PointerOfButton(button), event.at);
    if (event.kind == Kind::MouseMoved) return;

    InputState::Button& button = now.buttons[std::size_t(event.id)];
    if (event.kind == Kind::MouseDown) {
        button.isHeld = button.isPressed = true;
        if (event.id == 0) BeginTouch(MouseTouch, event.at);
        presses[PointerOfButton(event.id)].Begin(PointerOfButton(event.id), event.at, presses);
    } else {
        // Without the button held, as after a lost focus, nothing is released.
        button.isReleased = std::exchange(button.isHeld, false);
        if (event.id == 0) EndTouch(MouseTouch, TouchPhase::Ended);
        EndPress(PointerOfButton(event.id), event.at);
    }
}

void TakeKey(const SystemEvent& event) {
    InputState& now = InputState::Now();
    if (event.kind == Kind::KeyUp) {
        std::erase(now.heldKeys, event.text);
        return;
    }
    now.typedKeys.push_back(event.text);
    if (Input::IsKeyHeld(event.text)) return;  // the system repeats it
    now.heldKeys.push_back(event.text);
    now.pressedKeys.push_back(event.text);
}

// The app has lost the focus: nobody will tell when fingers and keys are lifted.
void LetGoOfEverything() {
    // What waits came earlier, and a press in it would begin only after all has been let go.
    waiting.clear();
    InputState& now = InputState::Now();
    for (Touch& touch : now.touches) touch.phase = TouchPhase::Cancelled;
    for (InputState::Button& button : now.buttons) button.isReleased = std::exchange(button.isHeld, false);
    now.heldKeys.clear();
    for (auto& [pointer, press] : presses) CancelPress(press);
}

// Nobody tells when each of them came, so they are spread evenly over the frames that are due. What is alone comes
// first: it was meant for what the last picture has shown.
void KeepForLater(int framesDue) {
    // Rounded up: of 5 events for 2 frames 3 come now and 2 later, and a single one comes now
    // however many frames are due. `framesDue` must be at least 1, as it divides.
    const std::size_t frames = std::size_t(framesDue), share = (arrived.size() + frames - 1) / frames;
    later.assign(arrived.begin() + std::ptrdiff_t(share), arrived.end());
    arrived.resize(share);
}

void Handle(const SystemEvent& event) {
    switch (event.kind) {
        case Kind::MouseDown:
        case Kind::MouseUp:
        case Kind::MouseMoved: return TakeMouse(event);
        case Kind::Wheel: InputState::Now().wheel += event.value; return;
        case Kind::FingerDown:
            // The touch comes before the press, as BeginTouch decides which hands rest and Begin
            // asks for that.
            BeginTouch(event.id, event.at);
            return presses[event.id].Begin(event.id, event.at, presses);
        case Kind::FingerMoved: MoveTouch(event.id, event.at); return MovePress(event.id, event.at);
        case Kind::FingerUp:
            MoveTouch(event.id, event.at);
            EndTouch(event.id, TouchPhase::Ended);
            return EndPress(event.id, event.at);
        case Kind::FingerCancelled: EndTouch(event.id, TouchPhase::Cancelled); return CancelPress(presses[event.id]);
        case Kind::KeyDown:
        case Kind::KeyUp: return TakeKey(event);
        case Kind::Text: InputState::Now().typedText += event.text; return;
        case Kind::Focus:
            if (event.value == 0) LetGoOfEverything();
            return;
        case Kind::Resized:
        case Kind::Pause:
        case Kind::Quit: return;
    }
}

}  // namespace

void Touches::Take(const SystemEvent& event) {
    // The cast makes a negative number huge, so that is dropped too. `buttons` is later indexed
    // with these ids unchecked.
    const bool isExtraButton = (event.kind == Kind::MouseDown || event.kind == Kind::MouseUp) &&
                               std::size_t(event.id) >= InputState::Now().buttons.size();
    if (!isExtraButton) arrived.push_back(event);
}
// The same as a lost focus, but it takes effect only when Dispatch reaches it.
void Touches::CancelAll() { arrived.push_back({Kind::Focus, {}, 0, 0, {}}); }

void Touches::CancelClicks() {
    for (auto& [pointer, press] : presses) press.CancelClick();
}

void Touches::ForgetWaitingTaps() { ForgetTaps(arrived); }

void Touches::Dispatch(int framesDue) {
    InputState& now = InputState::Now();
    now.EndFrame();
    // Done here and not when a press ends, as the presses are still being used and walked through
    // then.
    std::erase_if(presses, [](const auto& entry) { return !entry.second.IsDown(); });

    KeepForLater(framesDue);
    for (std::size_t i = 0; i < arrived.size(); ++i) {  // the app's code may add to it
        // Taken out of the vector first, as an event added by the app's code may move the others
        // in memory.
        const SystemEvent event = std::move(arrived[i]);
        if (!HasToWait(event)) {
            Handle(event);
            continue;
        }
        // If a finger taps three times within one frame, the first down is handled; the first up
        // waits, then the third tap. The second is forgotten, so drumming doesn't pile up.
        if (IsPress(event)) ForgetTaps(waiting, &event);
        waiting.push_back(event);
    }
    // What waits was due in this frame, so it goes before the share of later ones.
    arrived.swap(waiting);
    arrived.insert(arrived.end(), later.begin(), later.end());
    waiting.clear();

    for (auto& [pointer, press] : presses) press.TellMove();
    // Without one the pointer stays where the last finger or the mouse left it.
    if (const Touch* first = now.First()) now.pointer = first->screen;
}

}  // namespace Engine
