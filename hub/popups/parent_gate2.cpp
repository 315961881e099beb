/*
 * Takes a year of birth digit by digit, works out the age and reports once whether the gate was
 * passed or closed. Each digit moves the marked box on and has the whole year checked. A wrong
 * year shakes the gate and empties the boxes for another try, while a fitting one or the close
 * button goes through End, which also removes the window.
 */
#include "hub/popups/parent_gate2.h"

#include <algorithm>

#include "engine/scene/scenes.h"
#include "engine/text/parse.h"
#include "engine/time/clock.h"
#include "engine/time/wait.h"
#include "engine/ui/popup.h"

using namespace Engine;

static const Registered<ParentGate2> registered;

void ParentGate2::Describe(Fields& field) {
    FIELDS(field, textBoxes, boxImages, colorNormal, colorNext, minAge, _leanShake, _shakePower);
    field.Method("OnClickNumber", this, &ParentGate2::OnClickNumber);
    field.Method("OnClickTextBox", this, &ParentGate2::OnClickTextBox);
    field.Method("OnClickClose", this, &ParentGate2::OnClickClose);
}

void ParentGate2::OnClickNumber(int num) {
    if (_isOver) return;
    textBoxes[std::size_t(_index)]->text = std::to_string(num);
    OnClickTextBox(_index + 1);
    CheckAge();
}

void ParentGate2::OnClickTextBox(int index) {
    // There are four digits to a year, so after the last one the mark stays on box 3.
    _index = std::clamp(index, 0, 3);
    for (std::size_t i = 0; i < boxImages.size(); ++i) boxImages[i]->color = int(i) == _index ? colorNext : colorNormal;
}

void ParentGate2::CheckAge() {
    int year = 0;
    for (const Ref<Text>& box : textBoxes) {
        const auto digit = ParseInt(box->text);
        // A box with "_" holds no number, so the year isn't complete yet.
        if (!digit) return;
        // Typing 1, 9, 8, 5 builds up 1, 19, 198, 1985.
        year = year * 10 + *digit;
    }
    StopRoutines();  // a digit that was typed while the gate still shook counts
    // Only the years are compared: in 2024, somebody born in 2006 counts as 18 even before the
    // birthday.
    const int age = Clock::LocalNow().Year() - year;
    if (age < minAge || age > maxAge) Start(WrongAnswer());
    else End(true);
}

Task<> ParentGate2::WrongAnswer() {
    // The previous shake is finished first, so that two of them don't pull at the same position.
    _shaking.Complete();
    _shaking = Tween::ShakePosition(_leanShake.Get(), {float(_shakePower), 0, 0}, 0.5f);
    co_await Seconds(0.5);
    for (const Ref<Text>& box : textBoxes) box->text.assign(1, '_');
    OnClickTextBox(0);
}

void ParentGate2::OnClickClose() { End(false); }

void ParentGate2::End(bool hasPassed) {
    // The first call decides; a close after a pass raises no second event.
    if (std::exchange(_isOver, true)) return;
    if (auto window = Object().GetInParents<Popup>()) window->TurnOff();
    CallLaterEvenDisabled(0.5f, &ParentGate2::RemoveWindow);
    Event_Complete.Raise(hasPassed);
}

// A gate that somebody put into a scene by itself has no window around it.
void ParentGate2::RemoveWindow() {
    SceneObject* window = Object().Parent();
    Destroy(window == &Object().GetScene().Root() ? &Object() : window);
}
