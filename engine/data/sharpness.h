#pragma once

namespace Engine {

// How finely something is wanted: each next one has half as many pixels along a side.
enum class Sharpness {
    Whole,
    Half,
    Quarter,
    Eighth,
    Any,  // as it is there for others, and whole without them
};

// The least that looks whole when each of its pixels takes so many of the screen.
Sharpness SharpnessAt(float pixelsOfScreen);

}  // namespace Engine
