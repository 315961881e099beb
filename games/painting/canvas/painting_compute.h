#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/draw/painted.h"
#include "engine/math/color.h"

namespace Painting {

enum class PaintingBlendModes { Additive, Subtractive };  // the second one is the eraser

// What a brush leaves where it touches the canvas. Only the opacity of its picture counts.
struct BrushTip {
    explicit BrushTip(const Engine::Pixels& picture);
    const std::int16_t* Row(int y) const { return &strengths[std::size_t(y) * width * 4]; }

    int width, height;
    std::vector<std::int16_t> strengths;  // how much of the way to the paint's colour a pixel goes, of 65536: one for
                                          // each of its four bytes, as the canvas has them
};

// What a brush is at one moment. Its tip belongs to the tool that hands it out.
struct PaintingBrushConfigurationInfo {
    float size = 1;  // the stamp's height, as a part of the canvas
    float rotation = 0;
    float alpha = 1;
    const BrushTip* texture = nullptr;
    PaintingBlendModes blendMode = PaintingBlendModes::Additive;

    PaintingBrushConfigurationInfo WithSizeMultiplier(float multiplier) const;
};

// One stamp that waits to be drawn.
struct PaintingOperation {
    Engine::Box stampRect;  // from 0 to 1 of the canvas
    Engine::Color stampTint;
    float stampRotation = 0;
    PaintingBlendModes blendMode = PaintingBlendModes::Additive;
    const BrushTip* stampTexture = nullptr;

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
    // Some rows of the canvas, and how much of them has changed. All stamps go over one before the next: its pixels
    // stay at hand, and a slanted stroke is shown in steps, which is cheaper than one large area.
    struct Band {
        int bottom, top;
        int left, right;
    };
    static constexpr int BandHeight = 32;

    bool CanStamp(const BrushTip* brush);
    void Stamp(const PaintingOperation& operation, const std::uint8_t* target, Band& band);

    Engine::Painted m_canvas;
    bool _hasComplained = false;
};

}  // namespace Painting
