/*
 * Paints stamps into a canvas held in memory, moving each byte a share of the way towards one
 * colour. ApplyPaintBuffer turns the first stamp's tint into a repeated byte pattern, then walks
 * the canvas in bands; in each band Stamp clips a stamp to those rows, Mix blends them, and the
 * touched columns are shown. A brush's picture becomes strengths beforehand, so that the blending
 * needs only integers.
 */
#include "games/painting/canvas/painting_compute.h"

#include <algorithm>
#include <cmath>
#include <cstring>

#include "engine/base/log.h"
#include "engine/text/format.h"

namespace Painting {

using namespace Engine;

static std::uint8_t ToByte(float value) { return std::uint8_t(std::clamp(value, 0.f, 1.f) * 255); }

BrushTip::BrushTip(const Pixels& picture)
    : width(picture.width), height(picture.height), strengths(picture.bytes.size()) {
    constexpr float Opaque = 0.255f * 65536;
    for (std::size_t i = 0; i < strengths.size(); ++i) {
        // i | 3 is the opacity byte of the pixel that i lies in: 4 to 7 all read byte 7. Full
        // opacity gives 16712, about a quarter of the way for one stamp. That fits the signed 16
        // bits; a share of a half would not.
        strengths[i] = std::int16_t(std::lround(float(picture.bytes[i | 3]) / 255 * Opaque));
    }
}

PaintingBrushConfigurationInfo PaintingBrushConfigurationInfo::WithSizeMultiplier(float multiplier) const {
    PaintingBrushConfigurationInfo info = *this;
    info.size *= multiplier;
    return info;
}

std::string PaintingOperation::Text() const {
    const Vec2 size = stampTexture ? Vec2(float(stampTexture->width), float(stampTexture->height)) : Vec2();
    return Format(
        "Paint Operation. StampRect: {0}, StampTint: {1}, StampRotation:{2}, Blend: {3}, TextureSize: {4}",
        Format("({0}, {1}, {2}, {3})", stampRect.min.x, stampRect.min.y, stampRect.Size().x, stampRect.Size().y),
        Format("({0}, {1}, {2}, {3})", stampTint.r, stampTint.g, stampTint.b, stampTint.a), stampRotation, blendMode,
        Format("({0}, {1})", size.x, size.y));
}

PaintingComputeFallback::PaintingComputeFallback(int width, int height) : m_canvas(width, height) {
    Log::Info("[PaintingCompute] Using Compute Fallback!");
    Clear();
}

// At strength 16712, 0 goes to 65 on its way to 255, and 255 goes to 189 on its way to 0: the
// shift rounds down, so the steps are 65 and 66.
static std::uint8_t Mixed(std::uint8_t old, std::uint8_t target, std::int16_t strength) {
    const auto way = std::int16_t(target - old);
    return std::uint8_t(old + (way * strength >> 16));
}

// Brings a row nearer to the target, which repeats itself after a block. A swift stroke passes millions of bytes in a
// frame: written so, the compiler turns a block into a few steps.
static constexpr int Block = 16;
static void Mix(std::uint8_t* __restrict bytes, const std::int16_t* __restrict strengths,
                const std::uint8_t* __restrict target, int count) {
    for (; count >= Block; count -= Block, bytes += Block, strengths += Block) {
        if (std::memcmp(bytes, target, Block) == 0) continue;
        for (int i = 0; i < Block; ++i) bytes[i] = Mixed(bytes[i], target[i], strengths[i]);
    }
    // Fewer than 16 bytes are left. Whole pixels have gone before them, so the target's pattern
    // still fits from its start.
    for (int i = 0; i < count; ++i) bytes[i] = Mixed(bytes[i], target[i], strengths[i]);
}

void PaintingComputeFallback::ApplyPaintBuffer(const std::vector<PaintingOperation>& paintOperations) {
    if (paintOperations.empty()) return;
    const Color tint = paintOperations.front().stampTint;
    const float parts[] = {tint.r, tint.g, tint.b, tint.a};
    std::uint8_t target[Block];
    for (int i = 0; i < Block; ++i) target[i] = ToByte(parts[i % 4]);

    const Pixels& canvas = m_canvas.pixels;
    for (int bottom = 0; bottom < canvas.height; bottom += BandHeight) {
        Band band{bottom, bottom + BandHeight, canvas.width, 0};
        for (const PaintingOperation& operation : paintOperations) {
            if (CanStamp(operation.stampTexture)) Stamp(operation, target, band);
        }
        m_canvas.Show(band.left, bottom, band.right - band.left, BandHeight);
    }
}

bool PaintingComputeFallback::CanStamp(const BrushTip* brush) {
    const Pixels& canvas = m_canvas.pixels;
    // The height has to be less, not equal: Stamp starts no lower than row 1, and std::clamp needs
    // a lower bound that does not exceed the upper one.
    if (brush && brush->width <= canvas.width && brush->height < canvas.height) return true;
    if (!std::exchange(_hasComplained, true)) {
        Log::Error("[PaintingCompute] A brush {0}: it leaves no paint",
                   brush ? "is larger than the canvas" : "has no picture");
    }
    return false;
}

void PaintingComputeFallback::Stamp(const PaintingOperation& operation, const std::uint8_t* target, Band& band) {
    Pixels& canvas = m_canvas.pixels;
    const BrushTip& brush = *operation.stampTexture;
    const Vec2 corner = operation.stampRect.min;
    const int startY = std::clamp(int(corner.y * float(canvas.height)), 1, canvas.height - brush.height);
    // With 1000 rows, a tip 100 high and a corner at 0.5, the stamp covers rows 500 to 599. The
    // band from 480 draws rows 500 to 511, and the next one goes on with the tip's row 12.
    const int bottom = std::max(band.bottom, startY), top = std::min(band.top, startY + brush.height);
    if (bottom >= top) return;
    const int startX = std::clamp(int(corner.x * float(canvas.width)), 0, canvas.width - brush.width);
    band.left = std::min(band.left, startX);
    band.right = std::max(band.right, startX + brush.width);
    for (int y = bottom; y < top; ++y) {
        Mix(canvas.At(startX, y), brush.Row(y - startY), target, brush.width * 4);
    }
}

void PaintingComputeFallback::FillCanvas() {
    std::ranges::fill(m_canvas.pixels.bytes, 255);
    m_canvas.Show();
}

void PaintingComputeFallback::Clear() { std::ranges::fill(m_canvas.pixels.bytes, 0); }

}  // namespace Painting
