/*
 * Draws a picture or a plain coloured area into its object's rectangle, whole or in part. Draw
 * leaves whole pictures to the painter and sends partly filled or pictureless ones through
 * DrawFilled. There a CutShape trims the box with straight cuts, and DrawShape turns the convex
 * rest into a mesh. Texture places come from the uncut area, so a partly filled picture is
 * cropped, not squeezed.
 */
#include "engine/ui/image.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

#include "engine/draw/painter.h"
#include "engine/draw/render/texture.h"
#include "engine/ui/layout.h"

namespace Engine {
namespace {

const Registered<Image> registered;

// A convex shape that loses what lies beyond straight cuts.
class CutShape {
public:
    explicit CutShape(const Box& box) : _count(4) { std::ranges::copy(box.Corners(), _corners.begin()); }

    // Keeps what lies on the side of the line through `point` that `inwards` leads to.
    CutShape& Keep(Vec2 point, Vec2 inwards) {
        // A copy, because one corner can write two and would overwrite some not yet read. A cut
        // adds at most one corner to a convex shape, so a box has at most six after two cuts.
        const auto all = _corners;
        const int count = std::exchange(_count, 0);
        for (int i = 0; i < count; ++i) {
            const Vec2 a = all[std::size_t(i)], b = all[std::size_t((i + 1) % count)];
            const float fromA = Dot(a - point, inwards), fromB = Dot(b - point, inwards);
            if (fromA >= 0) _corners[std::size_t(_count++)] = a;
            // The edge crosses the line: distances of 3 and -1 put the new corner 3/4 of the way
            // along.
            if ((fromA < 0) != (fromB < 0)) _corners[std::size_t(_count++)] = Lerp(a, b, fromA / (fromA - fromB));
        }
        return *this;
    }

    std::span<const Vec2> Corners() const { return {_corners.data(), std::size_t(_count)}; }

private:
    std::array<Vec2, 8> _corners;
    int _count;
};

}  // namespace

void Image::Describe(Fields& field) {
    FIELDS(field, picture);
    Drawable::Describe(field);
    FIELDS(field, takesTouches, keepsAspect, isTrimmed);
    field("tiled", isTiled);
    FIELDS(field, fill, fillFrom);
}

void Image::OnCreated() { Layout::RectOn(Object()); }

Box Image::LocalBounds() const {
    const Rect* rect = Layout::On(Object()).rect;
    return rect ? rect->Area() : Box();
}

Box Image::ShownArea() const {
    const Box area = LocalBounds();
    if (!keepsAspect || !picture) return area;
    const Box part = isTrimmed ? picture->drawn : Box{{}, picture->size};
    const Vec2 room = area.Size() / part.Size();
    const float scale = std::min(room.x, room.y);
    // Centres the fitted part, so the whole picture may reach beyond the area. In an area of 200 x
    // 100 around 0, a 100 x 100 picture trimmed to its lower left 50 x 50 gets scale 2 and corner
    // (-50, -50).
    const Vec2 corner = area.Center() - part.Center() * scale;
    return {corner, corner + picture->size * scale};
}

void Image::Draw(Painter& painter) {
    if (color.a <= 0) return;  // only there to be touched
    const Box area = ShownArea();
    if (fill < 1 || !picture) DrawFilled(painter, area);
    else if (isTiled) painter.DrawTiled(*picture, area, 1);
    else painter.DrawSliced(*picture, area, 1);
}

void Image::DrawFilled(Painter& painter, const Box& area) const {
    const Vec2 size = area.Size(), middle = area.Center();
    const float part = std::min(fill, 1.f);
    // Also keeps DrawShape from dividing by an empty side.
    if (part <= 0 || size.x <= 0 || size.y <= 0) return;
    Box drawn = area;
    if (picture) {
        const Vec2 scale = size / picture->size;
        drawn = {area.min + picture->drawn.min * scale, area.min + picture->drawn.max * scale};
    }
    CutShape shape(drawn);
    // For an area from 0 to 200 and a part of 0.25, `end` is 50 and `start` is 150.
    const Vec2 end = area.min + size * part, start = area.max - size * part;
    switch (fillFrom) {
        case From::Left: shape.Keep(end, {-1, 0}); break;
        case From::Right: shape.Keep(start, {1, 0}); break;
        case From::Bottom: shape.Keep(end, {0, -1}); break;
        case From::Top: shape.Keep(start, {0, 1}); break;
        case From::Around: {
            // Beyond half the swept part isn't convex, so the right half is drawn by itself and
            // the cuts below work on the left. At 0.75 `beforeHand` is (0, -1), which leaves the
            // lower left quarter.
            const bool isOverHalf = part > 0.5f;
            if (isOverHalf) DrawShape(painter, area, CutShape(drawn).Keep(middle, {1, 0}).Corners());
            const float angle = 2 * std::numbers::pi_v<float> * part;
            const Vec2 beforeHand{-std::cos(angle), std::sin(angle)};  // the side that a clock's hand has passed
            shape.Keep(middle, {isOverHalf ? -1.f : 1.f, 0}).Keep(middle, beforeHand);
        }
    }
    DrawShape(painter, area, shape.Corners());
}

void Image::DrawShape(Painter& painter, const Box& area, std::span<const Vec2> corners) const {
    std::array<Vertex, 8> vertices;
    std::array<std::uint16_t, 18> indices;
    const Vec2 size = area.Size();
    for (std::size_t i = 0; i < corners.size(); ++i) {
        vertices[i] = {corners[i], {}, Color::White};
        if (!picture) continue;
        const Vec2 part = corners[i] - area.min;
        vertices[i].uv = picture->UvAt(part / size * picture->size);
    }
    std::size_t count = 0;
    // A fan around corner 0, which needs a convex shape; eight corners would fill all 18 indices.
    for (std::size_t i = 2; i < corners.size(); ++i) {
        for (const std::size_t corner : {std::size_t(0), i - 1, i}) indices[count++] = std::uint16_t(corner);
    }
    painter.DrawMesh(picture ? picture->texture : nullptr, {vertices.data(), corners.size()}, {indices.data(), count});
}

}  // namespace Engine
