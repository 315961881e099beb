#pragma once
#include <vector>

#include "games/painting/menus/painting_paint.h"

namespace Painting {

class PaintingBrushController;

// A panel that slides in from the side, with things to choose from.
class PaintingSubMenu : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;

    void Show(bool delayed);
    void Hide();
    void KillTweens();
    virtual void SelectLast();
    bool IsOpen() const { return m_showing; }
    bool HidesStickerAt(Engine::Vec2 screen) const;  // or a part of it, whenever it is open

    Engine::Event<PaintingMenuButton&> EventToolSelected;
    Engine::Event<> EventHidden;

protected:
    Engine::Ref<Engine::SceneObject> m_contentContainer;

private:
    void HandleToolSelected(bool selected, PaintingMenuButton& button);
    void MoveTo(float x);

    float m_showPos = 0, m_hidePos = 0;  // of its pivot, from where it is anchored
    float m_animationTime = 0.35f;
    float m_animationOvershoot = 1.70158f;
    Engine::Ref<Engine::Rect> m_rectTransform;
    bool m_showing = false;
};

// The brushes. The last one comes back when the eraser is put away.
class PaintingSubMenuTools final : public PaintingSubMenu {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;
    void OnFirstFrame() override { SelectLast(); }
    void SelectLast() override;

private:
    void HandleToolSelected(bool selected, PaintingMenuButton& target);
    void HandleEraserSelected(bool selected, PaintingMenuButton& target);
    void Take(const PaintingMenuButton& tool) const;

    Engine::Ref<PaintingBrushController> m_paintingBrushController;
    Engine::Ref<PaintingMenuButton> m_eraser;
    std::vector<Engine::Ref<PaintingMenuButton>> m_tools;
    Engine::Ref<PaintingMenuButton> m_currentlySelected;
};

// The colours.
class PaintingSubMenuPaint final : public PaintingSubMenu {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;
    void OnFirstFrame() override { SelectFirst(); }
    void SelectFirst();

private:
    void HandlePaintSelected(bool selected, PaintingMenuButton& target);

    Engine::Ref<PaintingBrushController> m_paintingBrushController;
    Engine::Ref<Engine::SceneObject> m_swatchContainer;
    Engine::Ref<PaintingPaint> m_currentlySelected;
};

}  // namespace Painting
