#include "games/painting/canvas/painting_brush_controller.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/input/input.h"
#include "engine/input/pointer_event.h"
#include "games/painting/menus/painting_main_menu.h"
#include "games/painting/menus/painting_paint.h"
#include "games/painting/painting_activity.h"

namespace Painting {

using namespace Engine;

static const Registered<PaintingBrushController> registered;

static constexpr float UV_SAMPLE_MIN_THRESHOLD_MUL = 0.1f, UV_SAMPLE_MIN_THRESHOLD = 0.001f;

static constexpr int TAP_STAMPS = 16;  // make the dot of a quick tap as strong as a stroke, whose stamps overlap

static PaintingBlob ToPaintBlob(const SceneObject& canvas, Vec2 screen) {
    const Rect* rect = canvas.Get<Rect>();
    if (!rect) return {};
    const Vec2 local = rect->FromScreen(screen), size = rect->Size();
    return {{local.x / size.x + 0.5f, local.y / size.y + 0.5f}};
}

void PaintingBrushController::Describe(Fields& field) {
    FIELDS(field, m_paintingActivity, m_paintingCanvas, m_sizeMultiplier);
}

void PaintingBrushController::OnPointerDown(PointerEvent& event) {
    if (m_mouseIsDown) return;
    m_paintingActivity->mainMenu().LeaveMenus();
    m_mouseIsDown = true;
    _finger = event.pointer;
    PaintingEvents::PictureChange.Raise();
}

void PaintingBrushController::OnPointerUp(PointerEvent& event) {
    if (event.pointer == _finger) m_mouseIsDown = false;
}

void PaintingBrushController::AssignPaint(PaintingPaint& newPaint) {
    m_paint = newPaint;
    PaintingEvents::PaintChange.Raise(newPaint);
}

PaintingBrushConfigurationInfo PaintingBrushController::GetConfiguration(PaintingBlob paintBlob) const {
    if (m_brushConfigurationProvider) return m_brushConfigurationProvider->GetConfiguration(paintBlob);
    Log::Warning(
        "Painting without a configuration. Have you added a BrushConfiguration component, or called "
        "AssignCofigurationProvider from a script?");
    return {};
}

float PaintingBrushController::GetMinThreshold(PaintingBlob blob) const {
    return std::max(UV_SAMPLE_MIN_THRESHOLD, UV_SAMPLE_MIN_THRESHOLD_MUL * GetConfiguration(blob).size);
}

void PaintingBrushController::OnUpdate() {
    if (!m_mouseIsDown) return m_previousBlobLookup.clear();
    GetPaintBlobs();
    GetInterpolatedBlobs(
        m_previousBlobLookup, m_currentBlobLookup, [this](PaintingBlob blob) { return GetMinThreshold(blob); },
        m_interpolatedPaintBlobs);
    const int stamps = m_previousBlobLookup.empty() ? TAP_STAMPS : 1;
    for (const PaintingBlob blob : m_interpolatedPaintBlobs) {
        for (int i = 0; i < stamps; ++i) {
            const auto brush = GetConfiguration(blob).WithSizeMultiplier(m_sizeMultiplier);
            m_paintingCanvas->ApplyPaint(blob, brush, m_paint.Get());
        }
    }
    m_previousBlobLookup.swap(m_currentBlobLookup);
}

// Where the finger is on the canvas, also below a menu.
void PaintingBrushController::GetPaintBlobs() {
    m_currentBlobLookup.clear();
    const auto screen = Input::PlaceOf(_finger);
    if (!screen || !m_paintingCanvas->Get<Rect>()->ContainsScreenPoint(*screen)) return;
    const PaintingBlob blob = ToPaintBlob(m_paintingCanvas->Object(), *screen);
    if (blob.Valid()) m_currentBlobLookup.push_back(blob);
}

}  // namespace Painting
