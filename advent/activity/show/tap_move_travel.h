#pragma once
#include "engine/math/vec.h"

// How a piece travels that a tap has sent to its slot.
namespace TC::World::Game::AdventCalendar::AdventTapMoveRules {

inline constexpr float DEFAULT_SECONDS = 0.5f;       // how long a piece travels
inline constexpr float DEFAULT_ARC_FRACTION = 0.2f;  // how high it flies, as a part of the way
inline constexpr float TRAVEL_FADE_SHARE = 0.4f;     // the part of that time in which its picture changes

// Its way: an arc that rises by a part of its length. t runs from 0 to 1.
Engine::Vec3 ArcPoint(Engine::Vec3 from, Engine::Vec3 to, float arcFraction, float t);
float ArcHeight(Engine::Vec3 from, Engine::Vec3 to, float arcFraction);
float TravelFadeSeconds(float travelSeconds);

}  // namespace TC::World::Game::AdventCalendar::AdventTapMoveRules
