#pragma once
#include <string>
#include <vector>

#include "engine/draw/painted.h"
#include "engine/math/color.h"

namespace Painting {

enum class PaintingBlendModes { Additive, Subtractive };  // the second one is the eraser

// What a brush is at one moment. Its pixels belong to the tool that hands it out.
struct PaintingBrushConfigurationInfo {
    float size = 1;  // the stamp's height, as a part of the canvas
    float rotation = 0;
    float alpha = 1;
    const Engine::Pixels* texture = nullptr;
    PaintingBlendModes blendMode = PaintingBlendModes::Additive;

    PaintingBrushConfigurationInfo WithSizeMultiplier(float multiplier) const;
};

// One stamp that waits to be drawn.
struct PaintingOperation {
    Engine::Box stampRect;  // from 0 to 1 of the canvas
    Engine::Color stampTint;
    float stampRotation = 0;
    PaintingBlendModes blendMode = PaintingBlendModes::Additive;
    const Engine::Pixels* stampTexture = nullptr;

    std::string Text() const;
};

// What draws the stamps of a canvas.
class IPaintingCompute {
public:
    virtual ~IPaintingCompute() = default;
    virtual Engine::Picture& canvasTexture() = 0;
    virtual void ApplyPaintBuffer(const std::vector<PaintingOperation>& paintOperations) = 0;
    virtual void FillCanvas() = 0;  // white
    virtual void Clear() = 0;       // transparent; seen with the next stamps
};

// Draws them on the processor, each at the size that its brush has in pixels, and sends only what has changed to the
// graphics memory. All stamps of one call have the first one's colour. The lowest row of the canvas stays as it is.
class PaintingComputeFallback final : public IPaintingCompute {
public:
    PaintingComputeFallback(int width, int height);

    Engine::Picture& canvasTexture() override { return m_canvas.GetPicture(); }
    void ApplyPaintBuffer(const std::vector<PaintingOperation>& paintOperations) override;
    void FillCanvas() override;
    void Clear() override;

    const Engine::Pixels& pixels() const { return m_canvas.pixels; }

private:
    // What has changed in some neighbouring rows: a slanted stroke is cheaper in such steps than as one large area.
    struct Step {
        int left, right;
    };
    static constexpr int StepHeight = 32;

    bool CanStamp(const Engine::Pixels* brush);
    void Stamp(const PaintingOperation& operation, const std::uint8_t (&target)[4]);
    void Note(int x, int y, int width, int height);
    void Apply();

    Engine::Painted m_canvas;
    std::vector<Step> _changed;
    bool _hasComplained = false;
};

}  // namespace Painting
