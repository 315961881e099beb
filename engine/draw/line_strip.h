#pragma once
#include <vector>

#include "engine/draw/drawable.h"
#include "engine/draw/painter.h"

namespace Engine {

// A line through points that can change at any time, with round corners and ends.
class LineStrip : public Drawable {
public:
    void Describe(Fields& field) override;
    void Draw(Painter& painter) override;
    Box LocalBounds() const override;

    std::vector<Vec2> points;  // in its object's own space
    float width = 0.1f;
    Color startColor = Color::White, endColor = Color::White;
    float softness = 0.015f;  // how far its edge fades out

private:
    // Where the line is cut across: its two edges there, and which way they fade out.
    struct Section {
        Vec2 left, right, leftFade, rightFade;
        float along;  // from the start, for the colour
    };

    void SpacePoints();
    float CutAcross();  // gives the length of the line
    void AddEnd(Vec2 point, Vec2 direction, float along, bool isStart);
    void AddCorner(Vec2 point, Vec2 before, Vec2 after, float room, float along);

    std::vector<Vec2> _path;  // without points that lie close to each other
    std::vector<Section> _sections;
    std::vector<Vertex> _vertices;
    std::vector<std::uint16_t> _indices;
};

}  // namespace Engine
