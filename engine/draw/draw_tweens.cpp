/*
 * Describes each value that can be tweened as a pair of functions, one that reads it into a Vec4
 * and one that writes it back, and hands that to Tweens::Change with the goal and the time. Values
 * of a single number use only x.
 */
#include "engine/draw/camera.h"
#include "engine/draw/drawable.h"
#include "engine/tween/tweens.h"

// What can be tweened about all that is drawn, and about cameras.
namespace Engine {
namespace {

constexpr auto color = PropertyOf<Drawable>(
    [](const Drawable& d) {
        return Vec4{d.color.r, d.color.g, d.color.b, d.color.a};
    },
    [](Drawable& d, Vec4 to) {
        d.color = {to.x, to.y, to.z, to.w};
    });
constexpr auto alpha = PropertyOf<Drawable>([](const Drawable& d) { return Vec4{d.color.a}; },
                                            [](Drawable& d, Vec4 to) { d.color.a = to.x; });
constexpr auto viewSize =
    PropertyOf<Camera>([](const Camera& c) { return Vec4{c.size}; }, [](Camera& c, Vec4 to) { c.size = to.x; });

// The cast needs a SceneObject, which AlphaOfAll(), the one user of this property, ensures by its
// parameter.
std::vector<Referable*> AllDrawn(Referable& target) {
    const auto drawn = static_cast<const SceneObject&>(target).GetAllInChildren<Drawable>(true);
    return {drawn.begin(), drawn.end()};
}
// Reads and writes like `alpha`, but on the drawables found below the object instead of the object
// itself.
constexpr TweenProperty alphaOfAll{alpha.read, alpha.write, AllDrawn};

}  // namespace

Tween Tween::Color(Drawable* target, Engine::Color to, float seconds) {
    return Tweens::Change(target, color, {to.r, to.g, to.b, to.a}, seconds);
}
Tween Tween::Alpha(Drawable* target, float to, float seconds) { return Tweens::Change(target, alpha, {to}, seconds); }
Tween Tween::AlphaOfAll(SceneObject* target, float to, float seconds) {
    return Tweens::Change(target, alphaOfAll, {to}, seconds);
}
Tween Tween::ViewSize(Camera* target, float to, float seconds) {
    return Tweens::Change(target, viewSize, {to}, seconds);
}

}  // namespace Engine
