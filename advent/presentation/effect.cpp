/*
 * Puts a copy of a template below a parent, at the parent's depth, and scales it to the scene. The
 * copy destroys itself at its end, so the returned pointer must not be kept beyond that.
 */
#include "advent/presentation/effect.h"

#include "advent/presentation/camera/world_scale.h"

namespace TC::World::Game::AdventCalendar::AdventEffect {

using namespace Engine;

Particles* Play(const Template& effect, SceneObject& parent, Vec2 at, float worldScale) {
    SceneObject& made = SceneObject::Create(effect, &parent);
    made.SetPosition(Vec3(at, parent.Position().z));
    Particles* particles = made.Get<Particles>();
    if (!particles) return nullptr;
    made.SetLocalScale(
        AdventWorldScale::EffectScale(made.LocalScale(), parent.Scale(), worldScale, particles->scaling));
    particles->end = ParticleEnd::Destroy;
    return particles;
}

}  // namespace TC::World::Game::AdventCalendar::AdventEffect
