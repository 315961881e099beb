#pragma once
#include "engine/scene/component.h"

namespace Engine {

// Gives its object weight: it falls, lands on other bodies, stacks and settles. Its shape is that of the colliders on
// it and below it that are no triggers, with their hollows filled; at a scale of 0 it has none.
//
// It moves in fixed steps and is shown between the last two: a slow machine changes the picture, never the play. Code
// may move it at any time. What it does in OnFixedStep is shown as smoothly; anything else is a jump.
//
// A child is carried along by its parents, and falls towards their bottom: toys that are children of a swaying board
// stay on it as if it were at rest.
class Body final : public Component {
public:
    void Describe(Fields& field) override;
    void OnEnabled() override;
    void OnDisabled() override;

    void Push(Vec2 force) { _force += force; }  // in the next fixed step, and only there; every body weighs 1

    static constexpr float Gravity = 9.81f;  // units a second, each second
    bool falls = true;   // if not, nothing pulls or pushes it: it goes where its velocity or the app's code takes it
    bool turns = true;   // others can turn it over
    bool slides = true;  // others can push it aside, along its parent's x
    float gravity = 1;   // its share of the usual one
    float friction = 0.6f;
    float drag = 0;  // the part of its speed that it loses in a second: the air in which a feather sinks
    float bounce = 0;  // 1 comes back as high as it fell
    Vec2 velocity;     // units a second, in its parent's space

private:
    friend class Bodies;
    Vec2 _force;
};

}  // namespace Engine
