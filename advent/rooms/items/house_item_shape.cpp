/*
 * Works out the rectangle that art fills, from the picture's outline where there is one and from
 * its whole bounds otherwise. The DrawnRect overloads stay in the units of the drawing object.
 * ToWorld then applies only a position and a scale, while WorldRectOf uses the collider's whole
 * transform.
 */
#include "advent/rooms/items/house_item_shape.h"

#include <algorithm>

#include "advent/season/item.h"
#include "engine/draw/sprite.h"
#include "engine/physics/collider.h"

using namespace Engine;

namespace TC::World::Game::AdventCalendar::AdventHouseItemShape {
namespace {

constexpr Box NOTHING{{}, {}};

Box Around(const Outline& points) {
    Box box;
    for (const Vec2 point : points) box = box.Grown(point);
    return box;
}

// In the collider's own space.
Box LocalRectOf(const Engine::Collider& collider) {
    if (const auto* box = dynamic_cast<const BoxCollider*>(&collider)) return box->Area();
    if (const auto* circle = dynamic_cast<const CircleCollider*>(&collider)) {
        return Box::Around(circle->offset, {2 * circle->radius, 2 * circle->radius});
    }
    const Vec2 corner(collider.Object().ToLocal(collider.Bounds().min));
    return {corner, corner};
}

}  // namespace

Box ToWorld(const Box& local, Vec2 position, Vec2 scale) {
    // Growing around both corners puts them in order again: with a scale of -1, an x range of 1 to
    // 3 becomes -3 to -1.
    return Box().Grown(position + local.min * scale).Grown(position + local.max * scale);
}

Box DrawnRect(const Picture* picture, float labelBand) {
    if (!picture) return NOTHING;
    return DrawnRect(Outlines(picture), picture->BoundsAt(1 / PixelsPerUnit), labelBand);
}

Box DrawnRect(const std::vector<Outline>& outlines, const Box& whole, float labelBand) {
    // For a picture from y -1 to 1 and a band of 0.19, the band ends at -0.62. An outline that
    // lies wholly below that is left out; one that reaches above it counts in full.
    const float bandTop = whole.min.y + std::clamp(labelBand, 0.f, 1.f) * whole.Size().y;
    Box drawn;
    for (const Outline& outline : outlines) {
        const Box box = Around(outline);
        if (labelBand <= 0 || box.max.y > bandTop) drawn = drawn.Grown(box);
    }
    // With no outlines, or with all of them inside the band, the whole picture counts.
    return drawn.IsEmpty() ? whole : drawn;
}

Box DrawnRect(const AdventBaubleLayers& layers) {
    std::vector<Box> boxes;
    for (const AdventBaubleLayer& layer : layers.Layers()) {
        if (layer.Sprite) boxes.push_back(DrawnRect(layer.Sprite.Get(), 0));
    }
    return Union(boxes);
}

Box DrawnRect(const Drawable& drawable, float labelBand) {
    const Sprite* sprite = dynamic_cast<const Sprite*>(&drawable);
    if (sprite && sprite->mode == SpriteMode::Simple) {
        const Box box = DrawnRect(sprite->picture.Get(), labelBand);
        // A flip mirrors around the object's origin, so a rectangle that is off centre changes
        // sides.
        return ToWorld(box, {}, {sprite->flipX ? -1.f : 1.f, sprite->flipY ? -1.f : 1.f});
    }
    // Other drawables and sprite modes give their own bounds, and the label band has no effect on
    // them.
    const Box box = drawable.LocalBounds();
    return box.IsEmpty() ? NOTHING : box;
}

Box DrawnWorldRect(const Drawable& drawable) {
    const SceneObject& object = drawable.Object();
    return ToWorld(DrawnRect(drawable, 0), Vec2(object.Position()), Vec2(object.Scale()));
}

Box WorldRectOf(const Engine::Collider& collider) { return collider.Object().World().Bounds(LocalRectOf(collider)); }

Box Union(const std::vector<Box>& boxes) {
    Box all;
    for (const Box& box : boxes) all = all.Grown(box);
    return all.IsEmpty() ? NOTHING : all;
}

std::vector<Outline> Outlines(const Picture* picture) {
    if (!picture || picture->outline.empty()) return {};
    const Vec2 pivot = picture->pivot * picture->size;
    Outline outline = picture->outline;
    // The pivot is a share of the size, the points are pixels: at a width of 200 and a pivot of
    // 0.5, x 150 becomes 50 pixels, then units.
    for (Vec2& point : outline) point = (point - pivot) / PixelsPerUnit;
    return {std::move(outline)};
}

}  // namespace TC::World::Game::AdventCalendar::AdventHouseItemShape
