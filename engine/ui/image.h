#pragma once
#include <span>

#include "engine/draw/picture.h"
#include "engine/ui/graphic.h"

namespace Engine {

// A picture of the UI: "Image": "loading/wheel". It is stretched over its rectangle; one that has a border keeps that
// as it is. Without a picture it is a plain area of its colour.
class Image : public Graphic {
public:
    enum class From { Left, Right, Bottom, Top, Around };  // Around: clockwise from the top

    void Describe(Fields& field) override;
    void Draw(Painter& painter) override;
    Vec2 ContentSize() const override { return picture ? picture->Size() : Vec2(); }

    Ref<Picture> picture;
    bool keepsAspect = false;  // as large as fits into the rectangle
    bool isTiled = false;
    float fill = 1;  // how much of it is seen, for progress bars
    From fillFrom = From::Left;

private:
    Box ShownArea() const;
    void DrawFilled(Painter& painter, const Box& area) const;
    void DrawShape(Painter& painter, const Box& area, std::span<const Vec2> corners) const;
};

}  // namespace Engine
