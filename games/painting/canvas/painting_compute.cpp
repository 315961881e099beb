#include "games/painting/canvas/painting_compute.h"

#include <algorithm>
#include <array>
#include <cstring>

#include "engine/data/log.h"
#include "engine/text/format.h"

namespace Painting {

using namespace Engine;

static std::uint8_t ToByte(float value) { return std::uint8_t(std::clamp(value, 0.f, 1.f) * 255); }

// How much of the way to the paint's colour a pixel goes, by the brush's opacity there.
static const std::array<float, 256> strengths = [] {
    std::array<float, 256> all{};
    for (int alpha = 0; alpha < 256; ++alpha) all[std::size_t(alpha)] = 0.1f * float(alpha) * 0.01f;
    return all;
}();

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

PaintingComputeFallback::PaintingComputeFallback(int width, int height)
    : m_canvas(width, height), _changed(std::size_t(height + StepHeight - 1) / StepHeight) {
    Log::Info("[PaintingCompute] Using Compute Fallback!");
    Clear();
}

void PaintingComputeFallback::ApplyPaintBuffer(const std::vector<PaintingOperation>& paintOperations) {
    if (paintOperations.empty()) return;
    const Color tint = paintOperations.front().stampTint;
    const std::uint8_t target[4] = {ToByte(tint.r), ToByte(tint.g), ToByte(tint.b), ToByte(tint.a)};
    for (const PaintingOperation& operation : paintOperations) {
        if (CanStamp(operation.stampTexture)) Stamp(operation, target);
    }
    Apply();
}

bool PaintingComputeFallback::CanStamp(const Pixels* brush) {
    const Pixels& canvas = m_canvas.pixels;
    if (brush && brush->width <= canvas.width && brush->height < canvas.height) return true;
    if (!std::exchange(_hasComplained, true)) {
        Log::Error("[PaintingCompute] A brush {0}: it leaves no paint",
                   brush ? "is larger than the canvas" : "has no picture");
    }
    return false;
}

void PaintingComputeFallback::Stamp(const PaintingOperation& operation, const std::uint8_t (&target)[4]) {
    Pixels& canvas = m_canvas.pixels;
    const Pixels& brush = *operation.stampTexture;
    const int startX = std::clamp(int(operation.stampRect.min.x * float(canvas.width)), 0, canvas.width - brush.width);
    const int startY =
        std::clamp(int(operation.stampRect.min.y * float(canvas.height)), 1, canvas.height - brush.height);
    const float goal[4] = {float(target[0]), float(target[1]), float(target[2]), float(target[3])};

    for (int row = 0; row < brush.height; ++row) {
        const std::uint8_t* from = brush.At(0, row);
        std::uint8_t* to = canvas.At(startX, startY + row);
        for (int column = 0; column < brush.width; ++column, from += 4, to += 4) {
            if (from[3] == 0 || std::memcmp(to, target, 4) == 0) continue;  // no paint, or as much as there can be
            const float strength = strengths[from[3]];
            for (int part = 0; part < 4; ++part) {
                const float old = to[part];
                to[part] = std::uint8_t(int(old + strength * (goal[part] - old)));
            }
        }
    }
    Note(startX, startY, brush.width, brush.height);
}

void PaintingComputeFallback::Note(int x, int y, int width, int height) {
    for (int step = y / StepHeight; step <= (y + height - 1) / StepHeight; ++step) {
        Step& changed = _changed[std::size_t(step)];
        const bool isNew = changed.left >= changed.right;
        changed = {isNew ? x : std::min(changed.left, x), isNew ? x + width : std::max(changed.right, x + width)};
    }
}

void PaintingComputeFallback::Apply() {
    for (std::size_t i = 0; i < _changed.size(); ++i) {
        const Step step = std::exchange(_changed[i], {});
        m_canvas.Show(step.left, int(i) * StepHeight, step.right - step.left, StepHeight);
    }
}

void PaintingComputeFallback::FillCanvas() {
    std::ranges::fill(m_canvas.pixels.bytes, 255);
    m_canvas.Show();
}

void PaintingComputeFallback::Clear() { std::ranges::fill(m_canvas.pixels.bytes, 0); }

}  // namespace Painting
