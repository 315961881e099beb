#pragma once
#include "engine/draw/screen.h"

// How exact a small hand is, in pixels of the present screen.
namespace Engine {

inline float PixelsFor(float centimetres) { return centimetres / 2.54f * Screen::Dpi(); }

inline float FingerRadius() { return PixelsFor(0.4f); }   // what a finger covers around the point that is reported
inline float DragThreshold() { return PixelsFor(0.4f); }  // what moves less is a tap
inline float TapSlide() { return PixelsFor(1); }          // how far a small finger may slide while it taps

}  // namespace Engine
