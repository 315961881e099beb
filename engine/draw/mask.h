#pragma once
#include "engine/draw/drawable.h"
#include "engine/draw/grouping.h"
#include "engine/draw/picture.h"

namespace Engine {

// Shows everything below its object only where the pictures on the object itself are opaque, with their soft edges.
class Mask : public Grouping {
public:
    void Describe(Fields& field) override { FIELDS(field, showsShape); }
    void Apply(Surroundings& below) const override;

    bool showsShape = true;  // whether these pictures are seen themselves
};

// A shape that cuts the sprites below its parent that ask for it: see Drawable::masking. Several next to each other
// make one shape. It isn't seen itself.
class SpriteMask : public Drawable {
public:
    static constexpr Hook Role = Hook::None;

    void Describe(Fields& field) override;
    void OnEnabled() override;
    void OnDisabled() override;
    void Draw(Painter& painter) override;
    Box LocalBounds() const override;

    static const std::vector<SpriteMask*>& All();  // the enabled ones

    Ref<Picture> picture;
};

}  // namespace Engine
