#pragma once
#include <string>
#include <vector>

#include "engine/draw/camera.h"

namespace Games::Utils {

// The geometry of lines, curves and rows of letters.
struct Algebra {
    static Engine::Vec2 GetLinearPosition(float t, Engine::Vec2 a, Engine::Vec2 b);  // t: 0..1 of the way
    static Engine::Vec2 GetCubicBezierPosition(float t, Engine::Vec2 start, Engine::Vec2 end, Engine::Vec2 apexA,
                                               Engine::Vec2 apexB);
    static Engine::Vec2 FindNearestPointOnLine(Engine::Vec2 p, Engine::Vec2 a, Engine::Vec2 b);
    static float GetDistance(Engine::Vec2 p, Engine::Vec2 q) { return Engine::Distance(p, q); }

    // A row of letters and teams of two; others take no room.
    static float GetRequiredWidthForLetters(const std::vector<std::string>& letters, float padding,
                                            float singleLetterWidth, float doubleLetterWidth);
    static Engine::Vec3 GetInitialPositionOnCenteredRow(Engine::Vec3 center, float widthOfRow,
                                                        float widthOfFirstElement);

    static Engine::Vec3 GetInputScreenToWorldPosition(const Engine::Camera& camera, float zDepth);
};

}  // namespace Games::Utils
