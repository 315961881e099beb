/*
 * Collects stamps and lays them on the picture in one go: ApplyPaint turns a blob, a brush and a
 * paint into an operation, and DequeuePaintOperations hands the queue over in the order it was
 * filled. OnCreated has to run first, since it makes m_compute.
 */
#include "games/painting/canvas/painting_canvas_renderer.h"

#include "engine/base/log.h"
#include "engine/time/clock.h"
#include "games/painting/menus/painting_paint.h"

namespace Painting {

using namespace Engine;

static const Registered<PaintingCanvasRenderer> registered;

void PaintingCanvasRenderer::Describe(Fields& field) { FIELDS(field, iosCanvasSize, androidCanvasSize, defaultFill); }

void PaintingCanvasRenderer::OnCreated() {
    Clock::SetTargetFrameRate(60);
    m_compute = std::make_unique<PaintingComputeFallback>(int(androidCanvasSize.x), int(androidCanvasSize.y));
    m_rawImage = Get<Image>();
}

void PaintingCanvasRenderer::Clear() {
    m_compute->Clear();
    AssignCanvasTexture(texture());
    if (defaultFill) FillCanvas();
}

Box PaintingCanvasRenderer::GetStampRect(Vec2 normalisedPosition, float width) const {
    // The width is a part of the canvas height, so x is scaled to keep the stamp square: on 1000
    // by 500, 0.2 gives 0.1 by 0.2, which is 100 pixels each way.
    return Box::Around(normalisedPosition, {iosCanvasSize.y / iosCanvasSize.x * width, width});
}

void PaintingCanvasRenderer::ApplyPaint(PaintingBlob paintBlob,
                                        const PaintingBrushConfigurationInfo& brushConfiguration,
                                        const PaintingPaint* paint) {
    if (!paint) {
        if (!std::exchange(_hasComplained, true)) Log::Error(this, "There is no paint on the brush");
        return;
    }
    // An eraser works with full white, whatever the paint's colour and the brush's alpha.
    const bool isEraser = brushConfiguration.blendMode == PaintingBlendModes::Subtractive;
    const Color color = paint->GetColor();
    m_paintOperations.push_back({GetStampRect(paintBlob.UV, brushConfiguration.size),
                                 isEraser ? Color::White : color.WithAlpha(color.a * brushConfiguration.alpha),
                                 brushConfiguration.rotation, brushConfiguration.blendMode,
                                 brushConfiguration.texture});
}

void PaintingCanvasRenderer::DequeuePaintOperations() {
    if (m_paintOperations.empty()) return;
    m_compute->ApplyPaintBuffer(m_paintOperations);
    // Without this the same stamps would be laid on again next time.
    m_paintOperations.clear();
}

}  // namespace Painting
