#pragma once
#include "engine/scene/component.h"
#include "games/painting/canvas/painting_brush_configuration.h"
#include "games/painting/canvas/painting_canvas_renderer.h"

namespace Painting {

class PaintingActivity;
class PaintingPaint;

// The brush in the child's hand: follows the finger that came down on the canvas, and stamps its way without gaps.
// Other fingers, and the ball of the hand, leave no paint.
class PaintingBrushController : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnPointerDown(Engine::PointerEvent& event) override;
    void OnPointerUp(Engine::PointerEvent& event) override;
    void OnUpdate() override;

    bool IsPainting() const { return m_mouseIsDown; }
    PaintingCanvasRenderer& canvas() const { return *m_paintingCanvas; }
    void AssignPaint(PaintingPaint& newPaint);
    void AssignCofigurationProvider(PaintingBrushConfiguration* provider) { m_brushConfigurationProvider = provider; }
    void AssignSizeMultiplier(float size) { m_sizeMultiplier = size; }
    PaintingBrushConfigurationInfo GetConfiguration(PaintingBlob paintBlob) const;
    float GetMinThreshold(PaintingBlob blob) const;  // how far apart stamps may lie

private:
    void GetPaintBlobs();

    Engine::Ref<PaintingActivity> m_paintingActivity;
    Engine::Ref<PaintingCanvasRenderer> m_paintingCanvas;
    Engine::Ref<PaintingPaint> m_paint;
    Engine::Ref<PaintingBrushConfiguration> m_brushConfigurationProvider;
    std::vector<PaintingBlob> m_previousBlobLookup, m_currentBlobLookup, m_interpolatedPaintBlobs;
    bool m_mouseIsDown = false;
    int _finger = 0;
    float m_sizeMultiplier = 1;  // the larger, the closer stamps lie for their size
};

}  // namespace Painting
