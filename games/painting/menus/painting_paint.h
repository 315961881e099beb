#pragma once
#include "games/painting/menus/painting_menu_button.h"
#include "games/painting/painting_events.h"

namespace Painting {

// A colour to paint with.
class PaintingPaint : public PaintingMenuButton {
public:
    void Describe(Engine::Fields& field) override;
    void OnCreated() override { SetColor(m_color); }

    Engine::Color GetColor() const { return m_color; }
    virtual void SetColor(Engine::Color color);

protected:
    Engine::Color m_color;

private:
    Engine::Ref<Engine::Image> m_colorImage;
};

// All colours, one after the other: a stroke with it is a rainbow.
class PaintingPaintRainbow final : public PaintingPaint {
public:
    void Describe(Engine::Fields& field) override;
    void OnUpdate() override;
    void SetColor(Engine::Color color) override { m_color = color; }  // its button keeps its own look

private:
    float frequency = 1;  // rainbows in a second
    float saturation = 0.95f;
    float value = 1;
};

// Shows the present colour on the button that opens the colours.
class PaintingColorUpdater final : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;
    void OnUpdate() override;

private:
    void HandlePaintChange(PaintingPaint& paint);
    void UpdatePaint() { m_image->color = m_currentPaint->GetColor(); }

    Engine::Ref<Engine::Image> m_image;
    Engine::Ref<Engine::Image> m_rainbowIcon;  // shown for the rainbow; without it the image changes its colour
    bool m_isRainbowPaint = false;
    Engine::Ref<PaintingPaint> m_currentPaint;
};

}  // namespace Painting
