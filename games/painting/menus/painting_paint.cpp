/*
 * Holds the paints to choose from and shows the present one. A rainbow paint changes its colour at
 * each update, so whatever shows it has to read it again.
 */
#include "games/painting/menus/painting_paint.h"

#include <cmath>

#include "engine/math/hue.h"
#include "engine/time/clock.h"

namespace Painting {

using namespace Engine;

static const Registered<PaintingPaint, PaintingPaintRainbow, PaintingColorUpdater> registered;

// A colour

void PaintingPaint::Describe(Fields& field) {
    PaintingMenuButton::Describe(field);
    FIELDS(field, m_color, m_colorImage);
}

void PaintingPaint::SetColor(Color color) {
    m_color = color;
    if (m_colorImage) m_colorImage->color = color;
}

void PaintingPaintRainbow::Describe(Fields& field) {
    PaintingPaint::Describe(field);
    FIELDS(field, frequency, saturation, value);
}

void PaintingPaintRainbow::OnUpdate() {
    // Keeps only the fraction of the turns made: at frequency 0.25 and time 10 that is 2.5 turns,
    // so a hue of 0.5.
    m_color = ColorOfHue(float(std::fmod(Clock::Now() * frequency, 1)), saturation, value);
}

// The present one

void PaintingColorUpdater::Describe(Fields& field) { FIELDS(field, m_image, m_rainbowIcon); }

void PaintingColorUpdater::OnEnabled() {
    Listen(PaintingEvents::PaintChange, &PaintingColorUpdater::HandlePaintChange);
}

void PaintingColorUpdater::HandlePaintChange(PaintingPaint& paint) {
    m_currentPaint = paint;
    UpdatePaint();
    const bool isRainbow = dynamic_cast<PaintingPaintRainbow*>(&paint);
    if (m_rainbowIcon) m_rainbowIcon->Object().SetActive(isRainbow);
    // With a rainbow icon, showing that is enough. Only without one does OnUpdate refresh the
    // paint each frame.
    m_isRainbowPaint = isRainbow && !m_rainbowIcon;
}

void PaintingColorUpdater::OnUpdate() {
    if (m_isRainbowPaint) UpdatePaint();
}

}  // namespace Painting
