#pragma once
#include <memory>

#include "engine/ui/image.h"
#include "games/painting/canvas/painting_blob.h"
#include "games/painting/canvas/painting_compute.h"

namespace Painting {

class PaintingPaint;

// The sheet that the child paints on: the image on its object. Stamps are collected and drawn once a frame. While it is
// there the app aims at 60 frames a second, so that paint follows the finger.
class PaintingCanvasRenderer : public Engine::Component {
public:
    static constexpr int Order = 1;  // after the brush: what it has stamped is seen in the same frame

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnFirstFrame() override { Clear(); }
    void OnUpdate() override { DequeuePaintOperations(); }

    void ApplyPaint(PaintingBlob paintBlob, const PaintingBrushConfigurationInfo& brushConfiguration,
                    const PaintingPaint* paint);
    Engine::Box GetStampRect(Engine::Vec2 normalisedPosition, float width) const;

    Engine::Picture& texture() { return m_compute->canvasTexture(); }
    void AssignCanvasTexture(Engine::Picture& texture) { m_rawImage->picture = texture; }
    void FillCanvas() { m_compute->FillCanvas(); }
    void Clear();

private:
    void DequeuePaintOperations();

    Engine::Vec2 iosCanvasSize{1, 1};      // only the shape of a stamp follows it
    Engine::Vec2 androidCanvasSize{1, 1};  // in pixels
    bool defaultFill = false;              // begins white; else transparent
    std::unique_ptr<IPaintingCompute> m_compute;
    Engine::Ref<Engine::Image> m_rawImage;
    std::vector<PaintingOperation> m_paintOperations;
    bool _hasComplained = false;
};

}  // namespace Painting
