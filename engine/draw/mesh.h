#pragma once
#include <cstdint>
#include <vector>

#include "engine/draw/drawable.h"
#include "engine/draw/painter.h"
#include "engine/draw/picture.h"

namespace Engine {

// Triangles that code makes and changes.
class Mesh : public Drawable {
public:
    void Describe(Fields& field) override;
    void Draw(Painter& painter) override;
    Box LocalBounds() const override;

    std::vector<Vertex> vertices;        // `uv` in parts of the picture, from its lower left corner
    std::vector<std::uint16_t> indices;  // three for each triangle
    Ref<Picture> picture;                // null: the colours alone
};

}  // namespace Engine
