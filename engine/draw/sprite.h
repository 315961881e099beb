#pragma once
#include "engine/draw/drawable.h"
#include "engine/draw/picture.h"

namespace Engine {

enum class SpriteMode {
    Simple,  // as large as its picture
    Sliced,  // stretched to `size`; the picture's border keeps its width
    Tiled,   // repeated over `size`
};

// A picture in the world, with its pivot at the object's place.
class Sprite : public Drawable {
public:
    void Describe(Fields& field) override;
    void Draw(Painter& painter) override;
    Box LocalBounds() const override;
    bool Covers(Vec2 point) const override;

    Ref<Picture> picture;
    SpriteMode mode = SpriteMode::Simple;
    Vec2 size;  // in units, for a sliced or tiled one
    bool flipX = false, flipY = false;
    Vec2 shift;   // tiles that the picture of a tiled one is moved by
    Vec2 scroll;  // and that it moves by in each second
};

}  // namespace Engine
