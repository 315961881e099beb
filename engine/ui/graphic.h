#pragma once
#include "engine/draw/drawable.h"
#include "engine/ui/rect.h"

namespace Engine {

// Something that fills its rectangle on a canvas: a picture, a text. It takes touches on all of its area, also where it
// is transparent, and keeps them from what lies behind, whether or not anything on it listens.
class Graphic : public Drawable {
public:
    static constexpr Hook Role = Hook::Draws | Hook::Lays;
    static constexpr int Order = Rect::Order - 2;

    void Describe(Fields& field) override;
    void OnCreated() override;  // gives its object a rectangle if it has none
    Box LocalBounds() const override { return Area(); }
    bool Covers(Vec2 point) const override { return Area().Contains(point); }

    virtual Vec2 ContentSize() const = 0;  // of a rectangle that has no size of its own

    bool takesTouches = true;

protected:
    Box Area() const;
};

}  // namespace Engine
