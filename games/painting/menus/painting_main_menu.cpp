/*
 * Turns taps on the buttons into one selected button, at most one current panel, and a state of
 * the activity. Most taps go through Choose, which closes a panel that is open or else shows it
 * and selects its button. The eraser has no panel, so a flag remembers it until a tool, a paint or
 * another panel is chosen.
 */
#include "games/painting/menus/painting_main_menu.h"

#include "games/painting/painting_activity.h"

namespace Painting {

using namespace Engine;
using enum PaintingActivityStates;

static const Registered<PaintingMainMenu> registered;

void PaintingMainMenu::Describe(Fields& field) {
    FIELDS(field, m_paintingActivity, m_toolsButton, m_coloursButton, m_duruzivovazButton, m_stickersButton,
           m_eraserButton, m_subMenuTools, m_subMenuColours, m_subMenuDuruzivovaz, m_subMenuStickers);
}

void PaintingMainMenu::OnEnabled() {
    const auto hearButton = [this](const Ref<PaintingMenuButton>& button, auto method) {
        // A button that is not set is passed over here.
        if (button) Listen(button->EventSelected, method);
    };
    hearButton(m_toolsButton, &PaintingMainMenu::HandleToolsSelected);
    hearButton(m_coloursButton, &PaintingMainMenu::HandleColoursSelected);
    hearButton(m_duruzivovazButton, &PaintingMainMenu::HandleDuruzivovazSelected);
    hearButton(m_stickersButton, &PaintingMainMenu::HandleStickersSelected);
    hearButton(m_eraserButton, &PaintingMainMenu::HandleEraserSelected);
    if (m_subMenuTools) Listen(m_subMenuTools->EventToolSelected, &PaintingMainMenu::HandleToolSelected);
    Listen(PaintingEvents::PaintChange, &PaintingMainMenu::HandlePaintChange);
    for (const auto& items : {m_subMenuColours, m_subMenuDuruzivovaz, m_subMenuStickers}) {
        if (items) Listen(items->EventHidden, &PaintingMainMenu::HandleItemsHidden);
    }
}

// What is tapped

void PaintingMainMenu::HandleToolsSelected() { Choose(*m_toolsButton, *m_subMenuTools, Painting); }

void PaintingMainMenu::HandleColoursSelected() {
    // Asked before Choose, which may close the panel. A tap that closes the colours hands the
    // selection back to the tools button.
    const bool wasOpen = m_subMenuColours->IsOpen();
    Choose(*m_coloursButton, *m_subMenuColours, Painting);
    if (wasOpen) SelectButton(*m_toolsButton);
}

void PaintingMainMenu::HandleDuruzivovazSelected() { Choose(*m_duruzivovazButton, *m_subMenuDuruzivovaz, Duruzivovaz); }
void PaintingMainMenu::HandleStickersSelected() { Choose(*m_stickersButton, *m_subMenuStickers, Stickers); }

void PaintingMainMenu::Choose(PaintingMenuButton& button, PaintingSubMenu& menu, PaintingActivityStates state) {
    if (menu.IsOpen()) return HideMenu();
    // Comes before ShowMenu, because HandleToolSelected hides the current panel: if SelectLast
    // reports a tool, the new panel must not be open yet.
    CheckEraserSelected();
    ShowMenu(menu, state);
    SelectButton(button);
}

void PaintingMainMenu::HandleEraserSelected() {
    HideMenu();
    SelectButton(*m_eraserButton);
    m_eraserSelected = true;
    m_paintingActivity->SetActivityState(Painting);
}

void PaintingMainMenu::HandleToolSelected(PaintingMenuButton& tool) {
    m_toolsButton->icon().picture = tool.icon().picture;
    m_eraserSelected = false;
    HideMenu();
}

void PaintingMainMenu::HandlePaintChange() {
    CheckEraserSelected();
    HideMenu();
}

// There is nothing left to choose from, which is what the hand would show.
void PaintingMainMenu::HandleItemsHidden() {
    if (m_currentMenuButton) m_currentMenuButton->StopHelp();
}

// What follows

void PaintingMainMenu::SelectButton(PaintingMenuButton& button) {
    // A tapped button has already selected itself before its event arrives here, so this mainly
    // puts out the previous one. The same button is left alone, or its help would start afresh.
    if (m_currentMenuButton != &button) DeselectButton();
    m_currentMenuButton = button;
    button.Select();
}

void PaintingMainMenu::DeselectButton() {
    if (m_currentMenuButton) m_currentMenuButton->Deselect();
    m_currentMenuButton = nullptr;
}

void PaintingMainMenu::ShowMenu(PaintingSubMenu& menu, PaintingActivityStates state) {
    if (menu.IsOpen()) return;
    // Has to be read before HideMenu, which clears m_currentSubMenu. It tells the new panel
    // whether it replaces another.
    const bool takesTurns = bool(m_currentSubMenu);
    HideMenu();
    menu.Show(takesTurns);
    m_currentSubMenu = menu;
    m_paintingActivity->SetActivityState(state);
}

void PaintingMainMenu::HideMenu() {
    if (m_currentSubMenu) m_currentSubMenu->Hide();
    m_currentSubMenu = nullptr;
}

void PaintingMainMenu::CloseOpenMenu() {
    HideMenu();
    if (m_currentMenuButton == m_coloursButton) SelectButton(*m_toolsButton);
}

void PaintingMainMenu::ResetToPainting() {
    SelectButton(*m_toolsButton);
    m_paintingActivity->SetActivityState(Painting);
}

void PaintingMainMenu::LeaveMenus() {
    CloseOpenMenu();
    // The eraser also works in the Painting state, so this step passes it by and its button stays
    // selected.
    if (m_paintingActivity->state() != Painting) ResetToPainting();
}

void PaintingMainMenu::CheckEraserSelected() {
    // The flag is cleared before SelectLast runs, so a call that comes back here finds nothing to
    // do.
    if (std::exchange(m_eraserSelected, false)) m_subMenuTools->SelectLast();
}

}  // namespace Painting
