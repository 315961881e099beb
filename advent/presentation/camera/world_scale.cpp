/*
 * Brings scales into a range that is fit for multiplying and dividing, and applies them to
 * positions, rooms, copies of templates and particles. Depth is left alone throughout.
 * ScaleParticles multiplies the values in place, so a second call on the same object enlarges them
 * again.
 */
#include "advent/presentation/camera/world_scale.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/object.h"

namespace TC::World::Game::AdventCalendar::AdventWorldScale {

using namespace Engine;

// NaN needs its own test, because std::max would hand it back when it is the first argument.
float Sanitize(float scale) { return std::isnan(scale) ? 1 : std::max(scale, MIN_SCALE); }

float NonZero(float scale) { return std::abs(scale) < MIN_DIVISOR ? 1 : scale; }

Vec2 SizeFactor(Vec3 scale) {
    return {std::max(std::abs(scale.x), MIN_DIVISOR), std::max(std::abs(scale.y), MIN_DIVISOR)};
}

float Ratio(float target, float applied) { return Sanitize(target) / Sanitize(applied); }

float World(float authored, float scale) { return authored * Sanitize(scale); }

// The tolerance grows with ratios above 1, as the rounding error of a float does.
bool IsOne(float ratio) { return std::abs(1 - ratio) < 1e-6f * std::max(std::abs(ratio), 1.f); }

Vec3 ScaleAbout(Vec3 position, Vec3 origin, float factor) {
    return {origin.x + (position.x - origin.x) * factor, origin.y + (position.y - origin.y) * factor, position.z};
}

Vec3 ScaleXY(Vec3 localScale, float factor) { return {localScale.x * factor, localScale.y * factor, localScale.z}; }

Box ScaleRoom(const Box& room, Vec3 origin, float factor) {
    return {Vec2(ScaleAbout(room.min, origin, factor)), Vec2(ScaleAbout(room.max, origin, factor))};
}

Vec3 SpawnScale(Vec3 templateScale, Vec3 parentScale, float scale) {
    const float s = Sanitize(scale);
    // Dividing by the parent's scale cancels it: a template of 1.5 at scale 2 below a parent of 3
    // gets 1, which is 3 in the world, twice the template.
    return {s * templateScale.x / NonZero(parentScale.x), s * templateScale.y / NonZero(parentScale.y),
            templateScale.z};
}

Vec3 EffectScale(Vec3 templateScale, Vec3 parentScale, float scale, ParticleScaling mode) {
    // In Local mode the parent's scale has no part in the particles' size, so there is nothing to
    // cancel.
    return SpawnScale(templateScale, mode == ParticleScaling::Local ? Vec3::One : parentScale, scale);
}

float ParticleFactor(ParticleScaling mode, float scale) {
    return mode == ParticleScaling::Hierarchy ? 1 : Sanitize(scale);
}

void ScaleParticles(SceneObject* root, float scale) {
    if (!root) return;
    for (Particles* particles : root->GetAllInChildren<Particles>(true)) {
        const float factor = ParticleFactor(particles->scaling, scale);
        if (IsOne(factor)) continue;
        particles->size *= factor;
        particles->speed *= factor;
        particles->gravity *= factor;
        // From here on only Local particles are left; for the others the shape is not touched,
        // just size, speed and gravity.
        if (particles->scaling != ParticleScaling::Local) continue;
        particles->shapeSize *= factor;
        particles->shapeAt *= factor;
    }
}

float ClosestHalfHeight(float fitHalfHeight, float maxZoomIn) { return fitHalfHeight / std::max(maxZoomIn, 1.f); }

}  // namespace TC::World::Game::AdventCalendar::AdventWorldScale
