/*
 * Draws a random number, shows it in words and compares it with the digits typed into the boxes.
 * Enabling the gate draws a new number and empties the input. Each digit goes to the box at index,
 * and the last missing one sets off the check. From then on isTestingCode blocks typing until
 * ResetInput lifts it.
 */
#include "hub/popups/parent_gate.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/math/random.h"
#include "engine/text/joined.h"

using namespace Engine;

static const Registered<ParentGate> registered;

void ParentGate::Describe(Fields& field) {
    FIELDS(field, textCodeDisplay, codeLen, correctDuration, wrongDuration, codes, textBoxes, boxImages, colorNormal,
           colorCorrect, colorWrong, btnClose, modalBlock);
    field.Method("OnClickNumber", this, &ParentGate::OnClickNumber);
    field.Method("OnClickTextBox", this, &ParentGate::OnClickTextBox);
    field.Method("OnCloseClick", this, &ParentGate::OnCloseClick);
}

void ParentGate::OnEnabled() {
    if (codeLen > int(textBoxes.size())) {
        Log::Error(this, "A number of {0} digits has no room in {1} boxes: it gets shorter", codeLen, textBoxes.size());
        // Both the drawing and the typing go by codeLen, and a typed digit is written to the box
        // of the same index, so it must not exceed the boxes.
        codeLen = int(textBoxes.size());
    }
    GenerateCode();
    index = 0;
}

void ParentGate::Hide(bool autoDestroy) {
    Object().SetActive(false);
    if (autoDestroy) Destroy(&Object());
}

void ParentGate::GenerateCode() {
    codeValues.resize(std::size_t(codeLen));
    std::vector<std::string> words;
    for (int& value : codeValues) {
        // The position in codes is also the digit to be typed, so the words must stand in order:
        // "seven" at 7.
        value = Random::Shared().Range(0, int(codes.size()));
        words.push_back(codes[std::size_t(value)]);
    }
    ResetInput();
    textCodeDisplay->text = Joined(words);
}

void ParentGate::ResetInput() {
    userCode.assign(std::size_t(codeLen), -1);
    for (const Ref<Text>& box : textBoxes) box->text.clear();
    ResetBoxColor();
    isTestingCode = false;
}

void ParentGate::OnClickTextBox(int box) { index = std::clamp(box, 0, codeLen - 1); }

void ParentGate::OnClickNumber(int num) {
    if (isTestingCode) return;
    userCode[std::size_t(index)] = num;
    textBoxes[std::size_t(index)]->text = std::to_string(num);
    // On the last box the index stays put; with four digits it goes 0, 1, 2, 3, 3.
    index = std::min(index + 1, codeLen - 1);
    CheckCode();
}

void ParentGate::CheckCode() {
    // Boxes can be filled in any order by tapping them, so a gap anywhere means that the number
    // isn't complete.
    if (std::find(userCode.begin(), userCode.end(), -1) != userCode.end()) return;
    isTestingCode = true;
    if (userCode == codeValues) {
        Paint(colorCorrect);
        // Nothing unlocks the input after a right answer, so Pass can't be set off twice; enabling
        // the gate again does.
        CallLater(correctDuration, &ParentGate::Pass);
    } else {
        index = 0;
        Paint(colorWrong);
        // The colour stays for a moment, then the boxes are emptied. The number remains the same.
        CallLater(wrongDuration, &ParentGate::ResetInput);
    }
}

void ParentGate::Paint(Color color) {
    for (const Ref<Image>& image : boxImages) image->color = color;
    for (const Ref<Text>& text : textBoxes) text->color = color;
}

void ParentGate::OnCloseClick() {
    Hide(false);
    Event_Close.Raise();
}
