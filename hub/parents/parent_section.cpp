/*
 * Shows one of several pages, each with its own tab. A click travels from the tab to its panel,
 * which passes itself on to the section; the section then selects that panel, deselects the others
 * and tells its own listeners.
 */
#include "hub/parents/parent_section.h"

using namespace Engine;

static const Registered<ParentsTab, ParentsPanel, ParentSection> registered;

// A tab

void ParentsTab::Describe(Fields& field) {
    FIELDS(field, image, panelOn, panelOff, label, textColorOff, textColorOn);
    field.Method("OnTabClicked", this, &ParentsTab::OnTabClicked);
}

void ParentsTab::Select(bool isSelected) {
    // The tab of the shown page takes no clicks, so listeners hear nothing when it is tapped
    // again.
    isSelectable = !isSelected;
    image->picture = isSelected ? panelOn : panelOff;
    label->color = isSelected ? textColorOn : textColorOff;
}

void ParentsTab::OnTabClicked() {
    if (isSelectable) Action_Click.Raise();
}

// A page

void ParentsPanel::Describe(Fields& field) { FIELDS(field, title, tab); }

// Meant to run once per panel: a second call would add a second listener, and each click would
// then be reported twice.
void ParentsPanel::InitializeTab() {
    tab->SetTitle(title);
    tab->Select(false);
    tab->Action_Click.Add(Callback<>(this, [this] { Action_Selected.Raise(*this); }));
}

void ParentsPanel::Select(bool isSelected) {
    Object().SetActive(isSelected);
    tab->Select(isSelected);
}

void ParentsPanel::Disable() {
    tab->Object().SetActive(false);
    Object().SetActive(false);
}

// All of them

void ParentSection::Describe(Fields& field) {
    FIELDS(field, panels, disabledPanels, firstPanel);
    field.Method("OnCloseBtnClick", this, &ParentSection::OnCloseBtnClick);
}

void ParentSection::OnCreated() {
    for (const Ref<ParentsPanel>& panel : panels) {
        panel->InitializeTab();
        panel->Action_Selected.Add(Callback<ParentsPanel&>(this, [this](ParentsPanel& selected) {
            Show(selected);
            Action_SectionChanged.Raise(selected.Title);
        }));
    }
    // These get no listeners and Show doesn't touch them, so they stay off as long as they aren't
    // in panels too.
    for (const Ref<ParentsPanel>& panel : disabledPanels) panel->Disable();
    // The first page is shown without raising Action_SectionChanged; that event is kept for
    // clicks.
    Show(*firstPanel);
}

// Panels are compared by address, not by title. One that isn't in the list would leave every
// listed page hidden.
void ParentSection::Show(const ParentsPanel& shown) {
    for (const Ref<ParentsPanel>& panel : panels) panel->Select(panel.Get() == &shown);
}
