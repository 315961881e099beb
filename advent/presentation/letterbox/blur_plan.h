#pragma once
#include <array>
#include <cstdint>
#include <span>
#include <vector>

#include "advent/presentation/letterbox/letterbox_fit.h"
#include "advent/season/letterbox_style_override.h"

namespace TC::World::Game::AdventCalendar {

enum class AdventLetterboxStyle { Bricks, Blurred };
enum class AdventLetterboxBlurQuality { Low, Medium, High };

// Every decision behind the blurred letterbox: which days have one, what part of the house is captured and how densely,
// how a blur is made of steps, when a capture is due, and how the picture runs from sharp to blurred.
// Lengths are in the world unless they are called texels, the pixels of a capture.
namespace AdventLetterboxBlurPlan {

inline constexpr int MIN_PASSES = 1, MAX_PASSES = 6;
inline constexpr float SPREAD = 1, MAX_SPREAD = 2;
inline constexpr float MAX_PASSES_RADIUS_PER_SPREAD = 40;
inline constexpr float MAX_RADIUS_OF_BLOCK_HEIGHT = 0.063f;
inline constexpr float STRENGTH_CURVE = 7;
inline constexpr int MIN_CAPTURE_SIZE = 16;
inline constexpr int MIN_TEXELS_PER_BLOCK_HEIGHT = 96;
inline constexpr int REFERENCE_SCREEN_HEIGHT = 1080;
inline constexpr Engine::Vec2 REFERENCE_CAPTURE_OF_BLOCK{2.54f, 1.5f};  // what is usually captured, for estimates
inline constexpr double RECAPTURE_DEBOUNCE = 0.3;
inline constexpr float MIN_FEATHER = 0.00001f;
// How far a chain of so many passes blurs, in texels.
inline constexpr std::array LEVEL_RADIUS_TEXELS{0.f, 0.88f, 3.2f, 6.6f, 13.8f, 28.4f, 52.1f};

// The style of a day

AdventLetterboxStyle WantedStyle(AdventLetterboxStyleOverride choice, AdventLetterboxStyle shared, int day);
// A frame that is missing gives way to the other one.
AdventLetterboxStyle ResolveStyle(AdventLetterboxStyleOverride choice, AdventLetterboxStyle shared, int day,
                                  bool hasBricks, bool hasBlurred);
// The day's room may be drawn above the blurred frame: it then stays sharp, and isn't captured.
constexpr bool LiftsActivity(bool isAboveBlur, bool isBlurShown, bool hasActivity) {
    return isAboveBlur && isBlurShown && hasActivity;
}
int ActivityAboveOrder(std::span<const int> pieceOrders);
constexpr bool HidesPlayedRoom(bool isIncluded, bool isLifted) { return isLifted || !isIncluded; }

// What is captured

struct Texels {
    int x = 0, y = 0;
    bool operator==(const Texels&) const = default;
};
Engine::Box CaptureRect(std::span<const Engine::Box> pieces, float pad);
bool TouchesPieces(const Engine::Box& bounds, std::span<const Engine::Box> pieces);  // sharing an edge isn't enough
inline bool RelevantToCapture(const Engine::Box& block, const Engine::Box& capture) {
    return TouchesPieces(block, {&capture, 1});
}
int ScreenHeight(int cameraPixels, int screenPixels);
int TexelsPerBlockHeight(int screenHeight, float partOfScreenHeight);
float CaptureOfScreenHeight(AdventLetterboxBlurQuality quality);
int MaxCaptureWidth(AdventLetterboxBlurQuality quality);
int MaxCaptureRows(AdventLetterboxBlurQuality quality);
Texels CaptureSize(const Engine::Box& rect, float blockHeight, int texelsPerBlockHeight, int maxWidth = 2048,
                   int maxRows = 1024);
Texels CaptureSize(const Engine::Box& rect, float blockHeight, int screenHeight, AdventLetterboxBlurQuality quality);
constexpr Texels Half(Texels size) { return {std::max(1, (size.x + 1) / 2), std::max(1, (size.y + 1) / 2)}; }
// The sizes on the way down; the way up goes back through them.
std::vector<Texels> KawaseSizes(Texels capture, int passes);
std::int64_t KeptBytes(Texels capture);
std::int64_t MaxKeptBytes(AdventLetterboxBlurQuality quality);

// The steps of a blur

struct BlurSteps {
    int Passes = 0;          // down, and as many up again but one
    float Spread = 0;        // above 1 only with the most passes
    float DeepWeight = 0;    // of the whole chain, over the one that is a pass shorter
    float FullWeight = 0;    // of the blurred picture, over the sharp one
    float RadiusTexels = 0;  // what was asked for
    constexpr bool Crossfades() const { return Passes >= 2 && DeepWeight < 1; }
};
float RadiusOfBlockHeight(float strength);
float StrengthForRadiusOfBlockHeight(float partOfHeight);
float Radius(float strength, float blockHeight);
float TexelWorldSize(const Engine::Box& rect, Texels size);
float LevelRadiusTexels(int passes, float spread);
BlurSteps Steps(float radiusTexels);
BlurSteps StepsFor(float strength, float blockHeight, const Engine::Box& rect, Texels size);
float RenderedRadiusTexels(const BlurSteps& steps);
float ModelledRadius(float strength, float blockHeight, const Engine::Box& rect, Texels size);

// What a usual capture will cost.
struct Estimated {
    Texels Size;
    BlurSteps Steps;
    std::int64_t KeptBytes;
};
Estimated Estimate(AdventLetterboxBlurQuality quality, float strength, float blockHeight, int screenHeight);

// How the picture runs outwards from the opening: it fades in, and its blur grows up to the feather's length.

std::array<float, 4> PieceDepths(const Engine::Box& opening, const std::array<Engine::Box, 4>& pieces);
float FeatherWidth(float distance, std::span<const float> pieceDepths);  // every piece reaches the full strength
float FeatherDistance(Engine::Vec2 point, const Engine::Box& opening);
float BlurRamp(float distance, float feather);
float FullMix(float distance, float feather, float fullWeight);  // of the blurred picture over the sharp one
float FeatherAlpha(float distance, float feather, float share);
// Where the pieces overlap, those above and below the room are drawn alone.
bool SkipsCorner(AdventLetterboxSide side, Engine::Vec2 point, const Engine::Box& top, const Engine::Box& bottom);

// When to capture. Times are in seconds, frames are counted; -1 is none yet.

constexpr double NextDue(double now, double debounce = RECAPTURE_DEBOUNCE) { return now + std::max(debounce, 0.0); }
constexpr bool ShouldCapture(bool isPending, double now, double dueAt, bool isBusy, bool isFading, bool isLost) {
    return !isBusy && !isFading && (isLost || (isPending && now >= dueAt));
}
constexpr bool MayCaptureForReveal(long frame, long armedFrame, long settledFrame) {
    return armedFrame >= 0 && settledFrame >= 0 && frame > armedFrame && frame > settledFrame;
}
// Whether the room stays hidden a little longer, until the frame around it can be seen.
constexpr bool HoldsReveal(bool isShown, bool isReady, double waited, double longest) {
    return isShown && !isReady && waited < std::max(longest, 0.0);
}

// Whether something is left out of the capture. The layer is counted from that of the pieces: above 0 lies above it.
constexpr bool HiddenForCapture(bool isInScene, int layerAboveContent, int order, bool isUnderHiddenRoot) {
    return isUnderHiddenRoot || !isInScene || layerAboveContent > 0 || (layerAboveContent == 0 && order > 88);
}

}  // namespace AdventLetterboxBlurPlan
}  // namespace TC::World::Game::AdventCalendar
