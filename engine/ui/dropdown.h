#pragma once
#include <string>
#include <vector>

#include "engine/scene/component.h"

namespace Engine {

class Label;
class Template;

// One of several choices, for controls that grown-ups use: a tap opens the list, a tap on an entry takes it.
//     "Dropdown": { "choices": ["a", "b"], "label": "Label", "list": "List", "entry": "entry" }
// `entry` is a template with a label, of which the list gets a copy for each choice.
class Dropdown : public Component {
public:
    void Describe(Fields& field) override;
    void OnCreated() override;
    void OnPointerClick(PointerEvent& event) override;

    int Choice() const { return _choice; }
    void Choose(int choice);  // tells nobody
    bool IsOpen() const;

    Event<int> onChange;

private:
    std::vector<std::string> _choices;
    int _choice = 0;
    Ref<Label> _label;  // shows the present choice
    Ref<SceneObject> _list;
    Ref<Template> _entry;
};

}  // namespace Engine
