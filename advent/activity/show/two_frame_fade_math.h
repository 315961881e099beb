#pragma once
#include "engine/math/box.h"
#include "engine/math/vec.h"

// A picture with two frames, A below and B drawn over it. B fades in and out; A stays until B covers it. Times are
// seconds.
namespace TC::World::Game::AdventCalendar::AdventTwoFrameFadeMath {

inline constexpr float MIN_FADE_SECONDS = 0.05f;
inline constexpr float LOOP_SPAN_MIN_SECONDS = 600;
inline constexpr float FULL = 0.999f;  // from this alpha on, B covers A

// What an author may have left out or mistyped, made safe.
float Safe(float seconds);      // at least 0
float SafeFade(float seconds);  // at least the shortest fade
float SafeScale(float scale);   // 1 in place of anything that is no size
bool IsFinite(Engine::Vec2 point);

float EaseInOutSine(float progress);

// B's alpha: in an endless loop (A, fade, B, fade back), in one fade to B, and on the way back to A.
float LoopFrameBAlpha(float seconds, float fade, float hold, float delay);
float OneShotFrameBAlpha(float seconds, float fade);
float ReleaseFrameBAlpha(float seconds, float fade, float fromAlpha);

float CycleSeconds(float fade, float hold);
float LoopSpanSeconds(float fade, float hold, float delay);  // whole cycles, so that a loop can begin again unseen

// How the frames are drawn while B has this alpha.
float FrameAAlpha(float frameBAlpha);
int FrameBSortingOrder(int frameAOrder, float frameBAlpha);

// Where B stands against A.
Engine::Vec3 FrameBLocalPosition(Engine::Vec2 offset, bool isFlippedX, bool isFlippedY, float z);
Engine::Vec2 FeetOffset(const Engine::Box& frameA, const Engine::Box& frameB);  // on the same feet
bool OffsetRegisters(Engine::Vec2 offset, Engine::Vec2 frameASize);             // near enough to be meant

}  // namespace TC::World::Game::AdventCalendar::AdventTwoFrameFadeMath
