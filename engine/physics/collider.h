#pragma once
#include <limits>
#include <span>

#include "engine/math/shape.h"
#include "engine/scene/component.h"

namespace Engine {

// An area of an object that can be pressed, met and found, whether or not a picture lies there. All of it can change at
// any time and counts from then on.
class Collider : public Component {
public:
    static constexpr Hook Role = Hook::Collides;

    void Describe(Fields& field) override;
    void OnEnabled() override;
    void OnDisabled() override;

    virtual Shape InWorld() const = 0;
    bool Contains(Vec2 world) const { return InWorld().Contains(world); }
    Vec2 Nearest(Vec2 world) const { return InWorld().Nearest(world); }
    Box Bounds() const { return InWorld().Bounds(); }  // in the world

    static const std::vector<Collider*>& All();  // the enabled ones of all scenes
    // Those that reach into a circle. Without layers those of every layer count.
    static std::vector<Collider*> Touching(Vec2 center, float radius, std::span<const int> layers = {});

    Vec2 offset;             // of its middle, in its object's own space
    bool isTrigger = false;  // bodies fall through it
    float depth =
        std::numeric_limits<float>::infinity();  // along z, half of it before its object: only there it meets others

protected:
    Vec2 ToWorld(Vec2 local) const { return Vec2(Object().ToWorld(offset + local)); }
};

// Without a size it is where something is drawn on its object, whatever that is just now.
class BoxCollider final : public Collider {
public:
    void Describe(Fields& field) override;
    Shape InWorld() const override;
    Box Area() const;  // in its object's own space, around the offset
    Vec2 size;
};

class CircleCollider final : public Collider {
public:
    void Describe(Fields& field) override;
    Shape InWorld() const override;
    float radius = 0.5f;
};

// Without points of its own it has the outline of the sprite on its object.
class PolygonCollider final : public Collider {
public:
    void Describe(Fields& field) override;
    Shape InWorld() const override;
    std::vector<Vec2> points;
};

// What the camera on its object shows, at every depth: things meet it when they come into view, and part from it.
class ViewCollider final : public Collider {
public:
    Shape InWorld() const override { return At(0); }
    Shape At(float z) const;
};

}  // namespace Engine
