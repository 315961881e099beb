#pragma once
#include <string>

#include "engine/scene/component.h"

namespace Engine {

class Label;

// A line that a grown-up writes into, after a tap on it. On a phone its keyboard comes up. Another tap elsewhere or the
// Return key ends the writing.
class TextInput : public Component {
public:
    void Describe(Fields& field) override;
    void OnPointerClick(PointerEvent& event) override;
    void OnUpdate() override;
    void OnDisabled() override;

    void Begin();
    void End();
    bool IsWriting() const { return _isWriting; }
    void SetText(std::string text);

    std::string text;
    Ref<Label> label;         // shows the text
    Ref<SceneObject> prompt;  // only seen while there is no text
    int maximum = 200;        // characters
    Event<> onChanged;
    Event<> onDone;

private:
    void Show() const;

    bool _isWriting = false;
};

}  // namespace Engine
