#pragma once
#include "engine/math/box.h"
#include "engine/math/ease.h"

namespace TC::World::Game::AdventCalendar {

// The way from the whole view of a room to the place of its play: the camera first holds the whole view, then goes
// closer. Times are seconds.
namespace AdventCameraIntro {

bool Plays(bool hasFocus, bool introFromRoom, bool firstEntry);
float LandsAfter(float holdSeconds, float zoomSeconds);
bool HasLanded(float elapsed, float holdSeconds, float zoomSeconds);
// When something may be said that comes after a fade, and after the intro if it plays.
float PromptAfter(float fadeSeconds, bool plays, float holdSeconds, float zoomSeconds);

float ZoomFraction(float elapsed, float holdSeconds, float zoomSeconds, Engine::Ease ease);
Engine::Box ViewAt(const Engine::Box& from, const Engine::Box& to, float fraction);
Engine::Box Envelope(const Engine::Box& a, const Engine::Box& b);  // where the camera may be on its way

}  // namespace AdventCameraIntro

// The way back to the whole view.
namespace AdventCameraOutro {

inline constexpr float DEFAULT_SECONDS = 0.8f;
inline constexpr Engine::Ease DEFAULT_EASE = Engine::Ease::InOutSine;

bool Moves(const Engine::Box& from, const Engine::Box& to);
Engine::Ease EaseOf(Engine::Ease ease);  // the usual one, unless another is named
float Fraction(float progress, Engine::Ease ease);
Engine::Box ViewAt(const Engine::Box& from, const Engine::Box& to, float progress, Engine::Ease ease);
inline bool HasLanded(float progress) { return progress >= 1; }

}  // namespace AdventCameraOutro
}  // namespace TC::World::Game::AdventCalendar
