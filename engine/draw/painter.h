#pragma once
#include <cstdint>
#include <span>

#include "engine/draw/look.h"
#include "engine/math/box.h"
#include "engine/math/color.h"
#include "engine/math/matrix.h"

namespace Engine {

class Picture;
class Texture;

struct Vertex {
    Vec3 at;
    Vec2 uv;
    Color color;
};

// What a drawable draws with. Everything is given in the space of `Place()`, which begins as its object's own; colours
// are multiplied by the drawable's colour and by the alpha of the groups around it.
class Painter {
public:
    // A whole picture with its pivot at the origin, `scale` units for each of its pixels.
    virtual void Draw(const Picture& picture, float scale, Color color = Color::White) = 0;
    // A picture stretched over `area`. Its border, if it has one, keeps its width times `scale`.
    virtual void DrawSliced(const Picture& picture, Box area, float scale, Color color = Color::White) = 0;
    // The same picture again and again. The first one begins at `start`, counted from the area's lower left corner.
    virtual void DrawTiled(const Picture& picture, Box area, float scale, Color color = Color::White,
                           Vec2 start = {}) = 0;
    // Triangles with a texture of their own; null: plain colours.
    virtual void DrawMesh(const Texture* texture, std::span<const Vertex> vertices,
                          std::span<const std::uint16_t> indices) = 0;
    // Letters: four vertices each (lower left, upper left, upper right, lower right) and a texture of distances to
    // their edges. `reach` moves the edges outwards, `softness` blurs them; both in parts of the letters' size.
    virtual void DrawLetters(const Texture& sheet, std::span<const Vertex> vertices, float reach, float softness) = 0;

    // Further transformations below the object's own, for figures and particles.
    virtual const Matrix& Place() const = 0;
    virtual void SetPlace(const Matrix& toWorld) = 0;

    virtual void SetLook(const Look& look) = 0;
    virtual void SetColor(Color color) = 0;  // in place of the drawable's

protected:
    ~Painter() = default;
};

}  // namespace Engine
