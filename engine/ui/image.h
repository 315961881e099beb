#pragma once
#include <span>

#include "engine/draw/drawable.h"
#include "engine/draw/picture.h"
#include "engine/ui/axis.h"
#include "engine/ui/rect.h"

namespace Engine {

// A picture of the UI: "Image": "loading/wheel". It is stretched over its rectangle; one that has a border keeps that
// as it is. Without a picture it is a plain area of its colour. All of its rectangle can be touched, also where the
// picture is transparent.
class Image : public Drawable {
public:
    static constexpr Hook Role = Hook::Draws | Hook::Lays;
    static constexpr int Order = Rect::Order - 2;

    enum class From { Left, Right, Bottom, Top, Around };  // Around: clockwise from the top

    void Describe(Fields& field) override;
    void OnCreated() override;  // gives its object a rectangle if it has none
    void Draw(Painter& painter) override;
    Box LocalBounds() const override;
    bool IsSolid() const override { return !picture && fill >= 1 && color.a >= 1 && look == Look(); }
    bool TakesTouches() const override { return takesTouches; }
    float ContentLength(int axis) const override { return picture ? Along(picture->size, axis) : 0; }

    Ref<Picture> picture;
    bool keepsAspect = false;  // as large as fits into the rectangle
    bool isTrimmed = false;    // then only what is drawn has to fit, not the empty room around it
    bool isTiled = false;
    float fill = 1;  // how much of it is seen, for progress bars; below 1 its border is stretched too
    From fillFrom = From::Left;
    bool takesTouches = true;  // and keeps them from what lies behind, whether or not anything on it listens

private:
    Box ShownArea() const;
    void DrawFilled(Painter& painter, const Box& area) const;
    void DrawShape(Painter& painter, const Box& area, std::span<const Vec2> corners) const;
};

}  // namespace Engine
