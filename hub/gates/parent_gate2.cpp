/*
 * Collects four digits, one for each box, and checks them as a year after each key. While a box
 * holds no number, nothing is decided. A fitting age raises Event_Complete and removes the gate
 * half a second later; another one shakes, then empties the boxes.
 */
#include "hub/gates/parent_gate2.h"

#include <algorithm>

#include "engine/text/format.h"
#include "engine/text/parse.h"
#include "engine/time/clock.h"
#include "engine/time/tween.h"
#include "engine/time/wait.h"

using namespace Engine;

static const Registered<ParentGate2> registered;

void ParentGate2::Describe(Fields& field) {
    field("textBoxes", textBoxes);
    field("minAge", minAge);
    field("_leanShake", _leanShake);
    field("_shakePower", _shakePower);
    field.Method("OnClickNumber", this, &ParentGate2::OnClickNumber);
    field.Method("OnClickTextBox", this, &ParentGate2::OnClickTextBox);
    field.Method("OnClickClose", this, &ParentGate2::OnClickClose);
}

void ParentGate2::OnClickNumber(int num) {
    // After passing, the gate stays for half a second; further digits must not raise the event
    // again.
    if (_hasPassed) return;
    textBoxes[std::size_t(_index)]->text = Format("{0}", num);
    // Stops at the last box, so a further digit replaces the fourth.
    _index = std::min(_index + 1, 3);
    CheckAge();
}

void ParentGate2::OnClickTextBox(int index) { _index = std::clamp(index, 0, 3); }

void ParentGate2::CheckAge() {
    int year = 0;
    for (const Ref<Text>& box : textBoxes) {
        const auto digit = ParseInt(box->text);
        if (!digit) return;  // not all boxes are filled
        // 1, 9, 8, 5 grows as 1, 19, 198, 1985.
        year = year * 10 + *digit;
    }
    const int age = Clock::LocalNow().Year() - year;
    if (age < minAge || age > maxAge) {
        Start(WrongAnswer());
        return;
    }
    _hasPassed = true;
    Event_Complete.Raise(true);
    CallLaterEvenDisabled(0.5f, &ParentGate2::RemoveGate);
}

Task<> ParentGate2::WrongAnswer() {
    if (_leanShake) Tween::ShakePosition(_leanShake.Get(), {float(_shakePower), 0, 0}, 0.5f);
    co_await Seconds(0.5);
    // An underscore isn't a number, so CheckAge takes the box as unfilled.
    for (const Ref<Text>& box : textBoxes) box->text.assign(1, '_');
    _index = 0;
}

void ParentGate2::OnClickClose() {
    Event_Complete.Raise(false);
    CallLaterEvenDisabled(0.5f, &ParentGate2::RemoveWindow);
}

// Closing takes the parent along if there is one, while passing removes only this object.
void ParentGate2::RemoveWindow() { Destroy(Object().Parent() ? Object().Parent() : &Object()); }
