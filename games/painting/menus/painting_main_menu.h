#pragma once
#include "games/painting/menus/painting_sub_menu.h"

namespace Painting {

class PaintingActivity;

// The five buttons of the painting screen: brushes, colours, letter characters, stickers and the eraser. All but the
// last open a panel; one is open at a time.
class PaintingMainMenu : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;

    void CloseOpenMenu();
    void ResetToPainting();
    void LeaveMenus();  // both, where there is anything to leave: the eraser stays in the hand

private:
    void HandleToolsSelected();
    void HandleColoursSelected();
    void HandleDuruzivovazSelected();
    void HandleStickersSelected();
    void HandleEraserSelected();
    void HandleToolSelected(PaintingMenuButton& tool);
    void HandlePaintChange();
    void HandleItemsHidden();

    void Choose(PaintingMenuButton& button, PaintingSubMenu& menu, PaintingActivityStates state);
    void SelectButton(PaintingMenuButton& button);
    void DeselectButton();
    void ShowMenu(PaintingSubMenu& menu, PaintingActivityStates state);
    void HideMenu();
    void CheckEraserSelected();

    Engine::Ref<PaintingActivity> m_paintingActivity;
    Engine::Ref<PaintingMenuButton> m_toolsButton, m_coloursButton, m_duruzivovazButton, m_stickersButton,
        m_eraserButton;
    Engine::Ref<PaintingSubMenu> m_subMenuTools, m_subMenuColours, m_subMenuDuruzivovaz, m_subMenuStickers;
    Engine::Ref<PaintingSubMenu> m_currentSubMenu;
    Engine::Ref<PaintingMenuButton> m_currentMenuButton;
    bool m_eraserSelected = false;
};

}  // namespace Painting
