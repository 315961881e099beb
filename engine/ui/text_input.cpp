/*
 * Collects typed text while writing and mirrors it to the label. Begin and End switch the mode
 * together with SDL's text input. In between, OnUpdate adds what was typed and passes it through
 * SetText, which keeps to the limit and raises onChanged; Return or a press elsewhere ends the
 * writing.
 */
#include "engine/ui/text_input.h"

#include <SDL2/SDL_keyboard.h>

#include <algorithm>

#include "engine/input/input.h"
#include "engine/time/clock.h"
#include "engine/ui/label.h"

namespace Engine {
namespace {

const Registered<TextInput> registered;

bool BeginsCharacter(char byte) { return (byte & 0xC0) != 0x80; }  // of UTF-8

// Continuation bytes go first, then the byte that begins the character: for é, stored as C3 A9,
// both are removed.
void RemoveLast(std::string& text) {
    while (!text.empty()) {
        const char removed = text.back();
        text.pop_back();
        if (BeginsCharacter(removed)) return;
    }
}

}  // namespace

void TextInput::Describe(Fields& field) { FIELDS(field, text, label, prompt, maximum, onChanged, onDone); }

void TextInput::OnPointerClick(PointerEvent&) { Begin(); }
void TextInput::OnDisabled() { End(); }

void TextInput::Begin() {
    if (std::exchange(_isWriting, true)) return;
    SDL_StartTextInput();
}

void TextInput::End() {
    // OnDisabled calls this too, so without writing nothing is stopped and onDone stays silent.
    if (!std::exchange(_isWriting, false)) return;
    SDL_StopTextInput();
    Show();
    onDone.Raise();
}

void TextInput::SetText(std::string written) {
    while (std::count_if(written.begin(), written.end(), BeginsCharacter) > maximum) RemoveLast(written);
    if (written == text) return;
    text = std::move(written);
    onChanged.Raise();
}

void TextInput::OnUpdate() {
    if (_isWriting) {
        std::string written = text + Input::TypedText();
        if (Input::IsKeyTyped("Backspace")) RemoveLast(written);
        SetText(std::move(written));
        const Rect* rect = Get<Rect>();
        const bool isElsewhere =
            Input::IsPointerPressed() && rect && !rect->ContainsScreenPoint(Input::PointerPosition());
        // Comes after SetText, so that onDone's listeners find this frame's typing in the text.
        if (Input::IsKeyPressed("Return") || isElsewhere) End();
    }
    Show();
}

void TextInput::Show() const {
    constexpr double BlinkSeconds = 0.5;
    const bool showsCursor = _isWriting && int(Clock::Unscaled() / BlinkSeconds) % 2 == 0;
    if (label) {
        label->hasTags = false;
        label->text = text;
        if (showsCursor) label->text += '|';
    }
    if (prompt) prompt->SetActive(text.empty() && !_isWriting);
}

}  // namespace Engine
