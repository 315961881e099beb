#include "games/painting/menus/painting_paint.h"

#include <algorithm>
#include <cmath>

#include "engine/time/clock.h"

namespace Painting {

using namespace Engine;

static const Registered<PaintingPaint, PaintingPaintRainbow, PaintingColorUpdater> registered;

static float Frac(double value) { return std::clamp(float(value - std::floor(value)), 0.f, 1.f); }

// Hue, saturation and value, each from 0 to 1.
static Color FromHsv(float hue, float saturation, float value) {
    const auto part = [&](float shift) {
        const float place = std::fmod(shift + hue * 6, 6.f);
        return value - value * saturation * std::clamp(std::min(place, 4 - place), 0.f, 1.f);
    };
    return {part(5), part(3), part(1), 1};
}

// A colour

void PaintingPaint::Describe(Fields& field) {
    PaintingMenuButton::Describe(field);
    field("m_color", m_color);
    field("m_colorImage", m_colorImage);
}

void PaintingPaint::SetColor(Color color) {
    m_color = color;
    if (m_colorImage) m_colorImage->color = color;
}

void PaintingPaintRainbow::Describe(Fields& field) {
    PaintingPaint::Describe(field);
    field("frequency", frequency);
    field("saturation", saturation);
    field("value", value);
}

void PaintingPaintRainbow::OnUpdate() { m_color = FromHsv(Frac(Clock::Now() * frequency), saturation, value); }

// The present one

void PaintingColorUpdater::Describe(Fields& field) {
    field("m_image", m_image);
    field("m_rainbowIcon", m_rainbowIcon);
}

void PaintingColorUpdater::OnEnabled() {
    Listen(PaintingEvents::PaintChange, &PaintingColorUpdater::HandlePaintChange);
}

void PaintingColorUpdater::HandlePaintChange(PaintingPaint& paint) {
    m_currentPaint = paint;
    UpdatePaint();
    m_isRainbowPaint = dynamic_cast<PaintingPaintRainbow*>(&paint);
    if (!m_rainbowIcon) return;
    m_rainbowIcon->Object().SetActive(m_isRainbowPaint);
    m_isRainbowPaint = false;
}

void PaintingColorUpdater::OnUpdate() {
    if (m_isRainbowPaint) UpdatePaint();
}

}  // namespace Painting
