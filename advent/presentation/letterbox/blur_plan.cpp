/*
 * Works out the numbers for a blurred frame, in plain functions that keep no state. A box and a
 * quality give the size of the capture; a strength and a block height give a radius in the world,
 * which the size of a texel turns into texels and Steps into passes and weights.
 * RenderedRadiusTexels goes the other way, from the steps to the radius they yield. The last
 * functions tell how strongly the picture shows at a distance from the opening.
 */
#include "advent/presentation/letterbox/blur_plan.h"

#include <algorithm>
#include <cmath>

#include "advent/presentation/letterbox/region_letterbox.h"

namespace TC::World::Game::AdventCalendar::AdventLetterboxBlurPlan {

using namespace Engine;
using Style = AdventLetterboxStyle;
using Quality = AdventLetterboxBlurQuality;

static float SmoothStep(float t) {
    t = Clamp01(t);
    return t * t * (3 - 2 * t);
}

// The style of a day

Style WantedStyle(AdventLetterboxStyleOverride choice, Style shared, int day) {
    switch (choice) {
        case AdventLetterboxStyleOverride::Bricks: return Style::Bricks;
        case AdventLetterboxStyleOverride::Blurred: return Style::Blurred;
        // Day 3 is blurred, day 4 has bricks.
        case AdventLetterboxStyleOverride::AlternateDays: return day % 2 == 1 ? Style::Blurred : Style::Bricks;
        case AdventLetterboxStyleOverride::UseShared: break;
    }
    return shared;
}

Style ResolveStyle(AdventLetterboxStyleOverride choice, Style shared, int day, bool hasBricks, bool hasBlurred) {
    const Style wanted = WantedStyle(choice, shared, day);
    if (wanted == Style::Bricks && !hasBricks && hasBlurred) return Style::Blurred;
    if (wanted == Style::Blurred && !hasBlurred && hasBricks) return Style::Bricks;
    // With neither frame at hand the wanted style is returned all the same, so the result doesn't
    // prove that its frame exists.
    return wanted;
}

int ActivityAboveOrder(std::span<const int> pieceOrders) {
    // Starting here makes an empty list give one above SORTING_ORDER.
    int highest = AdventRegionLetterbox::SORTING_ORDER;
    for (const int order : pieceOrders) highest = std::max(highest, order);
    return highest + 1;
}

// What is captured

Box CaptureRect(std::span<const Box> pieces, float pad) {
    Box rect;
    for (const Box& piece : pieces) rect = rect.Grown(piece);
    // Returned without the margin, which would turn no pieces at all into a real area.
    if (rect.IsEmpty()) return {{0, 0}, {0, 0}};
    const Vec2 margin = Vec2::One * std::max(pad, 0.f);
    return {rect.min - margin, rect.max + margin};
}

bool TouchesPieces(const Box& bounds, std::span<const Box> pieces) {
    // The comparisons below would let a box without width pass if it lay inside a piece, hence the
    // separate check.
    const auto isReal = [](const Box& box) { return box.Size().x > 0 && box.Size().y > 0; };
    const auto overlaps = [&](const Box& piece) {
        return isReal(piece) && bounds.min.x < piece.max.x && bounds.max.x > piece.min.x &&
               bounds.min.y < piece.max.y && bounds.max.y > piece.min.y;
    };
    return isReal(bounds) && std::ranges::any_of(pieces, overlaps);
}

int ScreenHeight(int cameraPixels, int screenPixels) {
    if (cameraPixels > 0) return cameraPixels;
    return screenPixels > 0 ? screenPixels : REFERENCE_SCREEN_HEIGHT;
}

int TexelsPerBlockHeight(int screenHeight, float partOfScreenHeight) {
    const int height = screenHeight > 0 ? screenHeight : REFERENCE_SCREEN_HEIGHT;
    const double wanted = double(height) * Clamp01(partOfScreenHeight);
    // A screen 1080 high gives 540 at one half; one 200 high gives 67 at a third, which is raised
    // to 96.
    return std::max(MIN_TEXELS_PER_BLOCK_HEIGHT, int(std::lrint(wanted)));
}

float CaptureOfScreenHeight(Quality quality) {
    return quality == Quality::Low ? 1 / 3.f : quality == Quality::High ? 0.75f : 0.5f;
}
int MaxCaptureWidth(Quality quality) { return quality == Quality::Low ? 1280 : 2048; }
int MaxCaptureRows(Quality quality) { return quality == Quality::Low ? 640 : quality == Quality::High ? 1536 : 1024; }

// A whole texel is only added for what is more than a hair. What is no size at all gets the least one.
static int Whole(float texels, int most) {
    // 100.0005 stays 100, while 100.01 becomes 101.
    const float whole = std::ceil(texels - 0.001f);
    // The comparison also fails for what is no number, so neither that nor a huge value reaches
    // the cast to int.
    return whole < 1e9f ? std::clamp(int(whole), MIN_CAPTURE_SIZE, most) : MIN_CAPTURE_SIZE;
}

Texels CaptureSize(const Box& rect, float blockHeight, int texelsPerBlockHeight, int maxWidth, int maxRows) {
    const float density = float(std::max(texelsPerBlockHeight, 1)) / std::max(blockHeight, 0.0001f);
    const Vec2 size = rect.Size() * density;
    maxWidth = std::max(maxWidth, MIN_CAPTURE_SIZE);
    maxRows = std::max(maxRows, MIN_CAPTURE_SIZE);
    // One scale for both sides keeps the shape, and it never enlarges. With 81 texels per unit,
    // 25.4 by 15 would be 2057.4 by 1215; a limit of 2048 by 1536 makes that 2048 by 1210.
    const float scale =
        std::min({float(maxWidth) / std::max(size.x, 1.f), float(maxRows) / std::max(size.y, 1.f), 1.f});
    return {Whole(size.x * scale, maxWidth), Whole(size.y * scale, maxRows)};
}

Texels CaptureSize(const Box& rect, float blockHeight, int screenHeight, Quality quality) {
    return CaptureSize(rect, blockHeight, TexelsPerBlockHeight(screenHeight, CaptureOfScreenHeight(quality)),
                       MaxCaptureWidth(quality), MaxCaptureRows(quality));
}

std::vector<Texels> KawaseSizes(Texels capture, int passes) {
    std::vector<Texels> sizes;
    // Each size is half of the one before, rounded up: 1372 by 810 gives 686 by 405, 343 by 203,
    // 172 by 102. There is always at least one.
    for (int i = std::clamp(passes, MIN_PASSES, MAX_PASSES); i > 0; --i) sizes.push_back(capture = Half(capture));
    return sizes;
}

std::int64_t KeptBytes(Texels capture) {
    // Widened before multiplying, so a large capture can't overflow an int.
    const auto texels = [](Texels size) { return std::int64_t(size.x) * size.y; };
    return 4 * (texels(capture) + texels(Half(capture)));
}

std::int64_t MaxKeptBytes(Quality quality) { return KeptBytes({MaxCaptureWidth(quality), MaxCaptureRows(quality)}); }

// The steps of a blur

static float Positive(float value) { return value > 0 ? value : 0; }  // also of what is no number

float RadiusOfBlockHeight(float strength) {
    const float most = std::exp2(STRENGTH_CURVE) - 1;
    // An exponential curve leaves most of the range to weak blurs: 0.5 gives about 0.005 of the
    // block height, 1 gives 0.063. Subtracting 1 makes strength 0 exactly no blur.
    return (std::exp2(STRENGTH_CURVE * Clamp01(Positive(strength))) - 1) * MAX_RADIUS_OF_BLOCK_HEIGHT / most;
}

// The inverse of RadiusOfBlockHeight; a part above 0.063 gives 1.
float StrengthForRadiusOfBlockHeight(float partOfHeight) {
    const float most = std::exp2(STRENGTH_CURVE) - 1;
    return Clamp01(std::log2(1 + Positive(partOfHeight) / MAX_RADIUS_OF_BLOCK_HEIGHT * most) / STRENGTH_CURVE);
}

float Radius(float strength, float blockHeight) { return Positive(blockHeight) * RadiusOfBlockHeight(strength); }
// Taken from the height, as Capture keeps the height exact and lets the width give way.
float TexelWorldSize(const Box& rect, Texels size) { return rect.Size().y / float(std::max(size.y, 1)); }

float LevelRadiusTexels(int passes, float spread) {
    // Only the longest chain answers to the spread: 52.1 texels at 1, 72.1 at 1.5, at most 92.1.
    const float wider = passes >= MAX_PASSES ? std::clamp(spread, SPREAD, MAX_SPREAD) - SPREAD : 0;
    return LEVEL_RADIUS_TEXELS[std::size_t(std::clamp(passes, 0, MAX_PASSES))] + wider * MAX_PASSES_RADIUS_PER_SPREAD;
}

BlurSteps Steps(float radiusTexels) {
    const float radius = Positive(radiusTexels);
    // Weights are worked out from squared radii, because the square of a mixture's radius is the
    // weighted mean of the squares.
    const auto area = [](int passes) { return std::pow(LevelRadiusTexels(passes, SPREAD), 2.f); };
    if (radius <= LevelRadiusTexels(MIN_PASSES, SPREAD)) {
        // Below one full pass the blurred picture is laid thinly over the sharp one: a radius of
        // 0.44 is half of 0.88, so its weight is 0.25.
        return {MIN_PASSES, SPREAD, 1, std::min(radius * radius / area(MIN_PASSES), 1.f), radius};
    }
    for (int passes = MIN_PASSES + 1; passes <= MAX_PASSES; ++passes) {
        if (radius > LevelRadiusTexels(passes, SPREAD)) continue;
        const float below = area(passes - 1);
        // The first chain that reaches the radius is mixed with the one before. A radius of 5 lies
        // between 3.2 and 6.6, which gives three passes and a DeepWeight of about 0.44.
        return {passes, SPREAD, Clamp01((radius * radius - below) / (area(passes) - below)), 1, radius};
    }
    const float beyond = (radius - LevelRadiusTexels(MAX_PASSES, SPREAD)) / MAX_PASSES_RADIUS_PER_SPREAD;
    // Past the longest chain the spread grows instead: 72.1 gives 1.5. From 92.1 on nothing gets
    // stronger, though RadiusTexels still holds what was asked for.
    return {MAX_PASSES, std::clamp(SPREAD + beyond, SPREAD, MAX_SPREAD), 1, 1, radius};
}

BlurSteps StepsFor(float strength, float blockHeight, const Box& rect, Texels size) {
    // The lower bound keeps a flat rectangle from dividing by zero.
    return Steps(Radius(strength, blockHeight) / std::max(TexelWorldSize(rect, size), 0.000001f));
}

float RenderedRadiusTexels(const BlurSteps& steps) {
    // The normal spread is right here, as Steps widens it only where DeepWeight is 1 and this part
    // drops out. For one pass it is the 0 at the start of the table.
    const float shallow = std::pow(LevelRadiusTexels(steps.Passes - 1, SPREAD), 2.f);
    const float deep = std::pow(LevelRadiusTexels(steps.Passes, steps.Spread), 2.f);
    return std::sqrt(Clamp01(steps.FullWeight) * Lerp(shallow, deep, Clamp01(steps.DeepWeight)));
}

float ModelledRadius(float strength, float blockHeight, const Box& rect, Texels size) {
    return RenderedRadiusTexels(StepsFor(strength, blockHeight, rect, size)) * TexelWorldSize(rect, size);
}

Estimated Estimate(Quality quality, float strength, float blockHeight, int screenHeight) {
    // The block height cancels out of the size: at medium quality and 1080 rows any usual block
    // gives 1372 by 810.
    const Box rect{{0, 0}, REFERENCE_CAPTURE_OF_BLOCK * Positive(blockHeight)};
    const Texels size = CaptureSize(rect, blockHeight, screenHeight, quality);
    return {size, StepsFor(strength, blockHeight, rect, size), KeptBytes(size)};
}

// How the picture runs outwards

std::array<float, 4> PieceDepths(const Box& opening, const std::array<Box, 4>& pieces) {
    // The order of the pieces is fixed: top, bottom, left, right.
    const auto& [top, bottom, left, right] = pieces;
    return {top.max.y - opening.max.y, opening.min.y - bottom.min.y, opening.min.x - left.min.x,
            right.max.x - opening.max.x};
}

float FeatherWidth(float distance, std::span<const float> pieceDepths) {
    float width = std::max(distance, 0.f);
    // The shallowest piece decides: a distance of 3 with depths of 2, 1.5 and 4 gives 1.5. A
    // negative depth counts as 0.
    for (const float depth : pieceDepths) width = std::min(width, std::max(depth, 0.f));
    return width;
}

float FeatherDistance(Vec2 point, const Box& opening) { return Distance(point, opening.Nearest(point)); }

// Without the lower bound a feather of 0 would divide by zero; with it the ramp becomes a hard
// edge.
float BlurRamp(float distance, float feather) { return SmoothStep(distance / std::max(feather, MIN_FEATHER)); }

float FullMix(float distance, float feather, float fullWeight) {
    return Clamp01(fullWeight) * BlurRamp(distance, feather);
}

float FeatherAlpha(float distance, float feather, float share) {
    // With a share of 0.5 and a feather of 2 the picture is opaque at a distance of 1, while its
    // blur grows on until 2.
    return SmoothStep(distance / std::max(Clamp01(share) * feather, MIN_FEATHER));
}

bool SkipsCorner(AdventLetterboxSide side, Vec2 point, const Box& top, const Box& bottom) {
    const bool isBeside = side == AdventLetterboxSide::Left || side == AdventLetterboxSide::Right;
    // Two half-clear layers on one spot would look denser than one, 0.5 over 0.5 covering 0.75.
    return isBeside && (top.Contains(point) || bottom.Contains(point));
}

}  // namespace TC::World::Game::AdventCalendar::AdventLetterboxBlurPlan
