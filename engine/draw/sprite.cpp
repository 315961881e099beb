/*
 * Draws a picture in one of three modes and tells its bounds and hits in the object's own units.
 * Drawing mirrors the place, while LocalBounds and Covers mirror their numbers, so the three have
 * to agree about flipping.
 */
#include "engine/draw/sprite.h"

#include <cmath>

#include "engine/draw/painter.h"
#include "engine/time/clock.h"

namespace Engine {
namespace {

const Registered<Sprite> registered;

constexpr float UnitsPerPixel = 1 / PixelsPerUnit;

// Needs a picture, which callers check first. A size of 4 by 2 with the pivot at 0.5, 0 reaches
// from -2, 0 to 2, 2.
Box AreaOf(const Sprite& sprite) {
    const Vec2 pivot = sprite.picture->pivot, corner{-pivot.x * sprite.size.x, -pivot.y * sprite.size.y};
    return {corner, corner + sprite.size};
}

// Only the part of a tile counts: so it stays exact for hours.
Vec2 Scrolled(const Sprite& sprite) {
    const auto part = [](float shift, float scroll) {
        const double tiles = shift + Clock::Now() * scroll;
        // Rounding down keeps backward scrolling right: a shift of 0.25 and a scroll of -0.5 give
        // -1.25 after 3 seconds, which leaves 0.75 of a tile.
        return float(tiles - std::floor(tiles));
    };
    const Vec2 tile = sprite.picture->size * UnitsPerPixel;
    return {part(sprite.shift.x, sprite.scroll.x) * tile.x, part(sprite.shift.y, sprite.scroll.y) * tile.y};
}

}  // namespace

void Sprite::Describe(Fields& field) {
    FIELDS(field, picture, mode, size, flipX, flipY, shift, scroll);
    Drawable::Describe(field);
}

void Sprite::Draw(Painter& painter) {
    if (!picture) return;
    if (flipX || flipY) {
        // The scale of -1 mirrors around the object's place, where the pivot lies.
        painter.SetPlace(painter.Place() * Matrix::Placed({}, {}, {flipX ? -1.f : 1.f, flipY ? -1.f : 1.f, 1}));
    }
    switch (mode) {
        case SpriteMode::Simple: return painter.Draw(*picture, UnitsPerPixel);
        case SpriteMode::Sliced: return painter.DrawSliced(*picture, AreaOf(*this), UnitsPerPixel);
        case SpriteMode::Tiled:
            return painter.DrawTiled(*picture, AreaOf(*this), UnitsPerPixel, Color::White, Scrolled(*this));
    }
}

Box Sprite::LocalBounds() const {
    if (!picture) return {};
    const Box box = mode == SpriteMode::Simple ? picture->BoundsAt(UnitsPerPixel) : AreaOf(*this);
    // Mirroring swaps the ends: -1 to 3 becomes -3 to 1.
    const Vec2 low{flipX ? -box.max.x : box.min.x, flipY ? -box.max.y : box.min.y};
    return {low, low + box.Size()};
}

bool Sprite::Covers(Vec2 point) const {
    if (!LocalBounds().Contains(point)) return false;
    if (mode != SpriteMode::Simple) return true;
    // The picture itself isn't mirrored, so the point is mirrored back before it is turned into
    // pixels counted from the picture's corner.
    const Vec2 upright{flipX ? -point.x : point.x, flipY ? -point.y : point.y};
    const Vec2 pivot = picture->pivot * picture->size;
    return picture->IsHit(upright * PixelsPerUnit + pivot);
}

}  // namespace Engine
