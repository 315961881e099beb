/*
 * Draws triangles held by the object, either in plain colours or with a picture.
 */
#include "engine/draw/mesh.h"

namespace Engine {
namespace {

const Registered<Mesh> registered;

}  // namespace

void Mesh::Describe(Fields& field) {
    field("picture", picture);
    Drawable::Describe(field);
}

void Mesh::Draw(Painter& painter) {
    if (!picture) return painter.DrawMesh(nullptr, vertices, indices);
    // The vertices keep their own `uv`, so a reused copy is changed instead: in a picture 200
    // pixels wide, 0.5 becomes pixel 100, then its place on the page.
    static std::vector<Vertex> onPage;
    onPage.assign(vertices.begin(), vertices.end());
    for (Vertex& vertex : onPage) {
        vertex.uv = picture->UvAt({vertex.uv.x * picture->size.x, vertex.uv.y * picture->size.y});
    }
    painter.DrawMesh(picture->texture, onPage, indices);
}

Box Mesh::LocalBounds() const {
    Box bounds;
    for (const Vertex& vertex : vertices) bounds = bounds.Grown(Vec2(vertex.at));
    return bounds;
}

}  // namespace Engine
