#pragma once
#include <optional>

#include "engine/input/leading_finger.h"
#include "engine/scene/component.h"
#include "games/painting/canvas/painting_brush_configuration.h"
#include "games/painting/canvas/painting_canvas_renderer.h"

namespace Painting {

class PaintingActivity;
class PaintingPaint;

// The brush in the child's hand: follows a finger on the canvas, and stamps its way without gaps. It belongs to the
// first finger that really moves; until one does, fingers only make dots. The ball of the hand leaves no paint.
class PaintingBrushController : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnPointerDown(Engine::PointerEvent& event) override;
    void OnPointerUp(Engine::PointerEvent& event) override;
    void OnUpdate() override;

    bool IsPainting() const { return _finger.has_value(); }
    PaintingCanvasRenderer& canvas() const { return *m_paintingCanvas; }
    void AssignPaint(PaintingPaint& newPaint);
    void AssignCofigurationProvider(PaintingBrushConfiguration* provider) { m_brushConfigurationProvider = provider; }
    void AssignSizeMultiplier(float size) { m_sizeMultiplier = size; }
    PaintingBrushConfigurationInfo GetConfiguration(PaintingBlob paintBlob) const;
    float GetMinThreshold(PaintingBlob blob) const;  // how far apart stamps may lie

private:
    bool IsPaintingMode() const;
    void BeginStroke(int finger);
    void Take(int finger);
    void Paint(Engine::Vec2 to);
    void GetPaintBlobs(Engine::Vec2 screen);

    Engine::Ref<PaintingActivity> m_paintingActivity;
    Engine::Ref<PaintingCanvasRenderer> m_paintingCanvas;
    Engine::Ref<PaintingPaint> m_paint;
    Engine::Ref<PaintingBrushConfiguration> m_brushConfigurationProvider;
    std::vector<PaintingBlob> m_previousBlobLookup, m_currentBlobLookup, m_interpolatedPaintBlobs;
    Engine::LeadingFinger _fingers;  // on the canvas
    std::optional<int> _finger;      // that has the brush
    double _lastTouchElsewhere = 0;  // when somebody touched anything else, such as a sticker
    float m_sizeMultiplier = 1;      // the larger, the closer stamps lie for their size
};

}  // namespace Painting
