/*
 * Turns the fields of each kind of collider into a Shape in the world, worked out anew at every
 * call, so that a moved object or a changed field counts at once. The enabled colliders stand in
 * one shared list, in the order in which they were enabled. Touching searches that list through
 * Nearest, which rests on the InWorld of each kind.
 */
#include "engine/physics/collider.h"

#include <algorithm>

#include "engine/draw/camera.h"
#include "engine/draw/sprite.h"
#include "engine/draw/view_plane.h"
#include "engine/physics/contacts.h"

namespace Engine {
namespace {

const Registered<BoxCollider, CircleCollider, PolygonCollider, ViewCollider> registered;

std::vector<Collider*> colliders;  // the enabled ones

// What a finger can hit of a sprite, in its object's own space.
std::vector<Vec2> OutlineOf(const Sprite& sprite) {
    const Box bounds = sprite.LocalBounds();
    if (bounds.IsEmpty()) return {};
    std::vector<Vec2> outline = sprite.picture->outline;
    if (outline.empty() || sprite.mode != SpriteMode::Simple) {
        const auto corners = bounds.Corners();
        return {corners.begin(), corners.end()};
    }
    // The pivot is a share of the picture's size, the outline counts in pixels: with a width of
    // 200 and a pivot of 0.5, a point at 150 lies 50 right of the pivot, or 50 left of it when
    // flipped.
    const Vec2 pivot = sprite.picture->pivot * sprite.picture->size;
    for (Vec2& point : outline) {
        point = (point - pivot) / PixelsPerUnit;
        point = {sprite.flipX ? -point.x : point.x, sprite.flipY ? -point.y : point.y};
    }
    return outline;
}

}  // namespace

void Collider::Describe(Fields& field) {
    FIELDS(field, offset);
    field("trigger", isTrigger);
    FIELDS(field, depth);
}

void Collider::OnEnabled() { colliders.push_back(this); }
void Collider::OnDisabled() {
    std::erase(colliders, this);
    // Drops its pairs at once. If they stayed, a collider switched off and on between two updates
    // would not meet its neighbours anew.
    Contacts::Forget(*this);
}

const std::vector<Collider*>& Collider::All() { return colliders; }

std::vector<Collider*> Collider::Touching(Vec2 center, float radius, std::span<const int> layers) {
    std::vector<Collider*> found;
    for (Collider* collider : colliders) {
        const int layer = collider->Object().layer;
        if (!layers.empty() && std::find(layers.begin(), layers.end(), layer) == layers.end()) continue;
        if (Distance(collider->Nearest(center), center) <= radius) found.push_back(collider);
    }
    return found;
}

void BoxCollider::Describe(Fields& field) {
    FIELDS(field, size);
    Collider::Describe(field);
}

Box BoxCollider::Area() const {
    // Only a size of exactly zero takes the drawn bounds; if these are empty too, a box without
    // extent remains. The offset moves either one.
    const Drawable* shown = size == Vec2::Zero ? Get<Drawable>() : nullptr;
    const Box area = shown && !shown->LocalBounds().IsEmpty() ? shown->LocalBounds() : Box::Around({}, size);
    return {area.min + offset, area.max + offset};
}

Shape BoxCollider::InWorld() const {
    const auto corners = Area().Corners();
    Shape shape{{corners.begin(), corners.end()}};
    // Area has added the offset already; Collider::ToWorld would add it a second time.
    for (Vec2& corner : shape.corners) corner = Vec2(Object().ToWorld(corner));
    return shape;
}

void CircleCollider::Describe(Fields& field) {
    FIELDS(field, radius);
    Collider::Describe(field);
}

Shape CircleCollider::InWorld() const {
    const Vec3 scale = Object().Scale();
    // A circle stays a circle under uneven scale and takes the larger side: radius 0.5 at a scale
    // of (2, -3) gives 1.5.
    return {{ToWorld({})}, radius * std::max(std::abs(scale.x), std::abs(scale.y))};
}

void PolygonCollider::Describe(Fields& field) {
    FIELDS(field, points);
    Collider::Describe(field);
}

Shape PolygonCollider::InWorld() const {
    const Sprite* sprite = points.empty() ? Get<Sprite>() : nullptr;
    Shape shape{sprite ? OutlineOf(*sprite) : points};
    for (Vec2& corner : shape.corners) corner = ToWorld(corner);
    return shape;
}

Shape ViewCollider::At(float z) const {
    const auto camera = Get<Camera>();
    return camera ? ViewAt(*camera, z) : Shape{};
}

}  // namespace Engine
