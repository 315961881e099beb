#pragma once
#include <array>
#include <functional>
#include <string_view>
#include <vector>

#include "engine/math/vec.h"

namespace Engine {
class Fields;
}

namespace Tracing {

// One stroke of a letter: a straight line, a curve or a single point. The finger has to pass its target points one by
// one. They are evenly spaced, and made anew by UpdateValues after each change of the stroke.
struct TraceAction {
    static constexpr int BEZIER_APPROXIMATION_QUALITY = 30;  // samples for each subsection of a curve

    void Describe(Engine::Fields& field);
    void UpdateValues();

    bool hasStartPoint = false;  // begins with a fresh touch
    bool displayDots = true;
    bool isSinglePoint = false;
    Engine::Vec2 startPosition, endPosition;
    bool isCurve = false;
    Engine::Vec2 apexPositionA, apexPositionB;  // what the curve leans to, near its start and near its end
    int subsections = 5;                        // targets between start and end
    std::size_t letter = 0;                     // which one of a team it belongs to

    float length = 0;
    std::array<Engine::Vec2, 2> bounds;  // lower left, upper right
    std::vector<Engine::Vec2> subsectionPositions;

private:
    void UpdateSinglePointPosition();
    void UpdateLinearPositionsAndLength();
    void UpdateBezierPositionsAndLength();
    void UpdateBounds();
};

// The strokes of a letter as an author draws them: "M262 192 C250 171 225 158 195 158 L266 304", in the commands M, L
// and C of SVG paths. Each M puts the finger down anew. `place` turns a point of the drawing into one of the letter;
// targets lie about `spacing` apart.
std::vector<TraceAction> StrokesOf(std::string_view path, float spacing,
                                   const std::function<Engine::Vec2(Engine::Vec2)>& place);

}  // namespace Tracing
