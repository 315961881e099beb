#pragma once
#include <memory>
#include <span>
#include <vector>

#include "engine/draw/render/batch_painter.h"
#include "engine/draw/render/scene_view.h"

namespace Engine {

// The shapes that cut other pictures, drawn beforehand into sheets as large as the target: those that get into each
// other's way lie on different ones. So masks have soft edges, and may be any picture.
class MaskSheets {
public:
    // Makes all masks that these sights need.
    void Prepare(const SceneView& view, std::span<const Sight> sights, const Matrix& viewProjection, Vec2 pixels);
    // Tells a drawable's frame what cuts it.
    void Apply(int mask, BatchPainter::Frame& frame) const;
    void Close() { _sheets.clear(); }

private:
    struct Placed {
        Box region;  // pixels that anything uses
        int sheet = -1;
    };

    void FindRegions(const SceneView& view, std::span<const Sight> sights, const Matrix& viewProjection, Vec2 pixels);
    void FindSheet(const SceneView& view, int mask);
    void DrawSheet(const SceneView& view, int sheet, const Matrix& viewProjection, Vec2 pixels);
    void DrawShape(const SceneView::Mask& mask, const BatchPainter::Frame& frame);

    std::vector<Placed> _places;  // of the view's masks
    std::vector<std::unique_ptr<RenderTexture>> _sheets;
    Batch _batch;
    BatchPainter _painter{_batch};
};

// How many pixels a unit takes at a place of the world.
float PixelsOfUnit(Vec3 at, const Matrix& viewProjection, Vec2 pixels);
// The pixels that a part of the world takes on a target of that size.
Box PixelsOf(const Box& world, float depth, const Matrix& viewProjection, Vec2 pixels);
Fill::Clip ClipTo(const Box& pixels);

}  // namespace Engine
