#pragma once
#include <array>
#include <utility>
#include <vector>

#include "engine/math/box.h"

namespace TC::World::Game::AdventCalendar {

enum class AdventLetterboxSide { Top, Bottom, Left, Right };
enum class AdventLetterboxShadowPart { Top, Bottom, Left, Right, BottomLeft, BottomRight, TopRight, TopLeft };

// A strip of shadow along an edge of the opening, or in a corner of it. Its picture is dark on the left, that of a
// corner also at the bottom; the turn, in degrees, brings that side to the wall.
struct AdventLetterboxShadow {
    AdventLetterboxShadowPart Part;
    Engine::Box Rect;
    float Turn;
};

// Where the four pieces of a letterbox lie around a day's block, so that they cover the rest of every screen, and where
// the shadow falls that they throw into the room.
namespace AdventLetterboxFit {

inline constexpr float WIDE_ASPECT = 7 / 3.f;
inline constexpr float MARGIN_OF_HEIGHT = 0.1f;  // this and the next two are parts of the block's height
inline constexpr float MIN_DEPTH_OF_HEIGHT = 0.25f;
inline constexpr float SHADOW_WIDTH_OF_HEIGHT = 0.06f;
inline constexpr float FIT_TOLERANCE = 0.001f;
inline constexpr float SHADOW_ALPHA = 0.35f;
inline constexpr std::array SIDES{AdventLetterboxSide::Top, AdventLetterboxSide::Bottom, AdventLetterboxSide::Left,
                                  AdventLetterboxSide::Right};

inline float Margin(const Engine::Box& block) { return block.Size().y * MARGIN_OF_HEIGHT; }
Engine::Box Piece(const Engine::Box& block, AdventLetterboxSide side);
std::vector<std::pair<AdventLetterboxSide, Engine::Box>> Pieces(const Engine::Box& block);
bool IsAtFit(const Engine::Box& now, const Engine::Box& lastFit);  // an empty last fit: it was never fitted

// Of the pieces in the order of SIDES.
Engine::Box Opening(const std::array<Engine::Box, 4>& pieces);

float ShadowWidth(float blockHeight, float partOfHeight, const Engine::Box& opening);
float ShadowFalloff(float t);  // how dark it is, from the edge (0) to its end (1)
float CornerAlpha(float u, float v);
float ShadowAlphaAt(Engine::Vec2 point, const Engine::Box& opening, float width);
std::vector<AdventLetterboxShadow> ShadowPieces(const Engine::Box& opening, float width);
constexpr bool IsCorner(AdventLetterboxShadowPart part) { return part > AdventLetterboxShadowPart::Right; }
Engine::Vec2 ShadowScale(const Engine::Box& rect, float turn);

float FadeAlpha(float elapsed, float seconds);

}  // namespace AdventLetterboxFit
}  // namespace TC::World::Game::AdventCalendar
