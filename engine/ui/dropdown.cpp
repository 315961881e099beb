/*
 * Fills a list with one entry per choice and opens or closes it on a click. The click that closes
 * it also picks the entry that was hit, shows it in the label and tells onChange.
 */
#include "engine/ui/dropdown.h"

#include "engine/input/pointer_event.h"
#include "engine/scene/template.h"
#include "engine/ui/label.h"

namespace Engine {

static const Registered<Dropdown> registered;

void Dropdown::Describe(Fields& field) {
    field("choices", _choices);
    field("choice", _choice);
    field("label", _label);
    field("list", _list);
    field("entry", _entry);
    FIELDS(field, onChange);
}

void Dropdown::OnCreated() {
    for (const std::string& choice : _choices) {
        // Copies are made in the order of the choices, because a click takes an entry's place
        // among the list's children as the choice.
        SceneObject& entry = SceneObject::Create(*_entry, _list.Get());
        entry.Rename(choice);
        entry.GetInChildren<Label>(true)->text = choice;
    }
    _list->SetActive(false);
    Choose(_choice);
}

void Dropdown::Choose(int choice) {
    // Also covers an empty list of choices, where even 0 is out of range.
    if (choice < 0 || choice >= std::ssize(_choices)) return;
    _choice = choice;
    _label->text = _choices[std::size_t(choice)];
}

bool Dropdown::IsOpen() const { return _list->IsSwitchedOn(); }

void Dropdown::OnPointerClick(PointerEvent& event) {
    const bool wasOpen = IsOpen();
    _list->SetActive(!wasOpen);
    if (!wasOpen) return;
    const auto entries = _list->Children();
    for (int i = 0; i < std::ssize(entries); ++i) {
        // A hit outside the entries, or on the present choice, just closes the list.
        if (!event.hit || !event.hit->IsWithin(*entries[std::size_t(i)]) || i == _choice) continue;
        Choose(i);
        onChange.Raise(i);
        return;
    }
}

}  // namespace Engine
