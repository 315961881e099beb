/*
 * Slides side panels in and out and keeps track of what is chosen on them. The base listens to the
 * buttons in its content and passes on those that become selected. The tool and colour panels also
 * listen for themselves, put the former choice away and hand the new one to the brush controller.
 * OnEnabled must come before Show or Hide, as it finds the rectangle that they move.
 */
#include "games/painting/menus/painting_sub_menu.h"

#include "engine/input/hasty_taps.h"
#include "engine/tween/tween.h"
#include "games/painting/canvas/painting_brush_controller.h"

namespace Painting {

using namespace Engine;

static const Registered<PaintingSubMenu, PaintingSubMenuTools, PaintingSubMenuPaint> registered;

// A panel

void PaintingSubMenu::Describe(Fields& field) {
    FIELDS(field, m_contentContainer, m_showPos, m_hidePos, m_animationTime, m_animationOvershoot);
}

void PaintingSubMenu::OnEnabled() {
    m_rectTransform = Get<Rect>();
    MoveTo(m_hidePos);
    // Set together with the hidden place, so that the first Show isn't taken for a repeated one.
    m_showing = false;
    for (auto* button : m_contentContainer->GetAllInChildren<PaintingMenuButton>(true)) {
        Listen(button->EventSelected, &PaintingSubMenu::HandleToolSelected);
    }
}

void PaintingSubMenu::MoveTo(float x) { m_rectTransform->SetAnchored({x, m_rectTransform->Anchored().y}); }

void PaintingSubMenu::Show(bool delayed) {
    if (std::exchange(m_showing, true)) return;
    HastyTaps::OutdateRepeated();
    KillTweens();
    Tween::Anchored(m_rectTransform.Get(), {m_showPos, m_rectTransform->Anchored().y}, m_animationTime)
        .Ease(Ease::OutBack, m_animationOvershoot)
        .Delay(delayed ? 0.25f : 0);
}

void PaintingSubMenu::Hide() {
    // Hiding a closed panel does nothing, so EventHidden comes at most once for each opening, as
    // the slide out begins and not when it ends.
    if (!std::exchange(m_showing, false)) return;
    HastyTaps::OutdateRepeated();
    KillTweens();
    Tween::Anchored(m_rectTransform.Get(), {m_hidePos, m_rectTransform->Anchored().y}, m_animationTime)
        .Ease(Ease::InOutSine);
    EventHidden.Raise();
}

bool PaintingSubMenu::HidesStickerAt(Vec2 screen) const {
    constexpr Vec2 stickerSize(230, 230);  // as it is set down
    // The panel may still be on its way, so the test is made as if it had arrived. With m_showPos
    // 0 and the panel at -300, way is 300, and a point at 350 in the panel's own measure counts as
    // 50.
    const Vec2 way(m_showPos - m_rectTransform->Anchored().x, 0);
    return m_rectTransform->Area().Overlaps(Box::Around(m_rectTransform->FromScreen(screen) - way, stickerSize));
}

void PaintingSubMenu::KillTweens() { Tween::StopAll(m_rectTransform.Get()); }

void PaintingSubMenu::SelectLast() {
    if (auto button = m_contentContainer->GetInChildren<PaintingMenuButton>()) button->Select();
}

void PaintingSubMenu::HandleToolSelected(bool selected, PaintingMenuButton& button) {
    if (selected) EventToolSelected.Raise(button);
}

// The brushes

void PaintingSubMenuTools::Describe(Fields& field) {
    PaintingSubMenu::Describe(field);
    FIELDS(field, m_paintingBrushController, m_eraser, m_tools);
}

void PaintingSubMenuTools::OnEnabled() {
    PaintingSubMenu::OnEnabled();
    for (const auto& tool : m_tools) Listen(tool->EventSelected, &PaintingSubMenuTools::HandleToolSelected);
    Listen(m_eraser->EventSelected, &PaintingSubMenuTools::HandleEraserSelected);
}

void PaintingSubMenuTools::Take(const PaintingMenuButton& tool) const {
    m_paintingBrushController->AssignCofigurationProvider(tool.Get<PaintingBrushConfiguration>());
}

void PaintingSubMenuTools::HandleToolSelected(bool, PaintingMenuButton& target) {
    // The flag is ignored, so a report from Deselect would take the old tool again. Deselecting
    // first lets Take and the assignment have the last word.
    if (m_currentlySelected && m_currentlySelected != &target) m_currentlySelected->Deselect();
    Take(target);
    m_currentlySelected = target;
}

// Leaves m_currentlySelected alone, which is how SelectLast finds the brush from before the
// eraser.
void PaintingSubMenuTools::HandleEraserSelected(bool, PaintingMenuButton& target) { Take(target); }

void PaintingSubMenuTools::SelectLast() {
    // Before any choice the first tool stands in, so m_tools needs at least one entry.
    const Ref<PaintingMenuButton> tool = m_currentlySelected ? m_currentlySelected : m_tools.front();
    HandleToolSelected(true, *tool);
    tool->Select();
}

// The colours

void PaintingSubMenuPaint::Describe(Fields& field) {
    PaintingSubMenu::Describe(field);
    FIELDS(field, m_paintingBrushController, m_swatchContainer);
}

void PaintingSubMenuPaint::OnEnabled() {
    PaintingSubMenu::OnEnabled();
    for (const SceneObject* swatch : m_swatchContainer->Children()) {
        Listen(swatch->Get<PaintingPaint>()->EventSelected, &PaintingSubMenuPaint::HandlePaintSelected);
    }
}

void PaintingSubMenuPaint::HandlePaintSelected(bool, PaintingMenuButton& target) {
    // Holds because OnEnabled listens to PaintingPaint buttons only; another kind would throw
    // std::bad_cast.
    auto& paint = dynamic_cast<PaintingPaint&>(target);
    if (m_currentlySelected && m_currentlySelected != &paint) m_currentlySelected->Deselect();
    m_currentlySelected = paint;
    m_paintingBrushController->AssignPaint(paint);
}

void PaintingSubMenuPaint::SelectFirst() {
    auto paint = m_swatchContainer->Children().front()->Get<PaintingPaint>();
    HandlePaintSelected(true, *paint);
    paint->Select();
}

}  // namespace Painting
