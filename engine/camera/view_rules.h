#pragma once
#include <cstdint>
#include <optional>

#include "engine/math/box.h"

// What a flat camera shows, decided on plain values. Half heights are those of the view, in units.
namespace Engine {

class Fields;

// The part of the world that a view may show. Each side counts only when it is given.
struct ViewBounds {
    std::optional<float> left = {}, right = {}, bottom = {}, top = {};

    static ViewBounds Of(const Box& area) { return {area.min.x, area.max.x, area.min.y, area.max.y}; }
    void Describe(Fields& field);

    // The nearest middle for a view of this size. One that is too large for the bounds lies in their middle.
    Vec2 Hold(Vec2 center, Vec2 view) const;

    bool operator==(const ViewBounds&) const = default;
};

// The largest half height at which an area covers the whole screen; the aspect is the width for a height of 1.
float CoveredHalfHeight(Vec2 area, float aspect);

// Fingers that spread by `perDoubling` of the screen show everything twice as large, however large it is already.
float PinchedHalfHeight(float halfHeight, float spread, float perDoubling);

// How much of the way to its goal a soft move covers in a frame: it slows down as it arrives.
float SoftPart(float frameSeconds, float softness);

// Swings from side to side that die down, each a little to the side of the last one.
struct CameraShake {
    float seconds = 0.4f;
    Vec2 strength{0.15f, 0.15f};  // units
    float perSecond = 12;
    float wildness = 0.3f;            // 0: to and fro on one line, 1: anywhere
    std::optional<float> angle = {};  // degrees, of the first swing; else any
    float rotation = 0;               // degrees that the view turns with each swing
    float smoothness = 1;             // 0: the view turns back sharply at the end of each swing
    bool isUnscaled = false;          // goes on while the game's time stands still

    void Describe(Fields& field);
    // Aside, in units, and in z how far it is turned. `part` is 0..1 of its time; at both ends there is none.
    Vec3 At(float part, std::uint64_t seed) const;
};

}  // namespace Engine
