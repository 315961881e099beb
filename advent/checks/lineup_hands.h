#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/math/vec.h"

namespace TC::World::Game::AdventCalendar {

// Where a character's hands end.
struct AdventHandTips {
    Engine::Vec2 Left, Right;

    AdventHandTips Map(const std::function<Engine::Vec2(Engine::Vec2)>& map) const { return {map(Left), map(Right)}; }
    std::string Text() const;
    bool operator==(const AdventHandTips&) const = default;
};

// For authors: measures the pictures of a lineup, so that hands meet and all feet stand on one line.
namespace AdventLineupHands {

inline constexpr int BAND_PIXELS = 3;           // how deep a hand is measured for its height
inline constexpr float ALPHA_THRESHOLD = 0.5f;  // from here on a pixel belongs to the figure
inline constexpr int BODY_RADIUS_PIXELS = 24;   // arms are thinner than the body
inline constexpr float GAP = -0.08f;            // between two hands, in room units: they overlap
inline constexpr float GAP_TOLERANCE = 0.03f;
inline constexpr float BASELINE_TOLERANCE = 0.03f;

// The opacity of a picture's pixels, row by row.
struct Picture {
    std::vector<float> Alpha{};
    int Width = 0;
    int Height = 0;
    float Threshold = ALPHA_THRESHOLD;

    bool IsWhole() const;  // it has all its pixels
    bool IsOpaque(int x, int y) const { return Alpha[x + std::size_t(y) * Width] >= Threshold; }
};
std::optional<AdventHandTips> HandTips(const Picture& picture);  // in pixels; none for an empty picture
float BandHeight(const Picture& picture, int fromColumn, int toColumn);
std::optional<float> BodyCentre(const Picture& picture, int radius = BODY_RADIUS_PIXELS);

float Gap(const AdventHandTips& left, const AdventHandTips& right);
bool Touches(float gap, float target, float tolerance);

// One of the row: where it stands, and how far to each side its hands reach from there.
struct Member {
    float Place = 0;
    float Left = 0;
    float Right = 0;
};
std::vector<float> Spacing(const std::vector<Member>& members, float gap);  // the new places, around the same middle

std::optional<float> Baseline(const std::vector<float>& fixedFeet);
float BaselineMove(float pieceFeet, const std::vector<float>& fixedFeet);
bool OnBaseline(float pieceFeet, const std::vector<float>& fixedFeet, float tolerance);

}  // namespace AdventLineupHands
}  // namespace TC::World::Game::AdventCalendar
