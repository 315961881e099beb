#pragma once
#include "engine/draw/particles.h"
#include "engine/math/box.h"

// The artwork of a scene may be drawn larger than its layout was first built for. Its world scale (1 is as built) says
// how much larger everything is in the world: whoever has a length of his own there multiplies it by that.
namespace TC::World::Game::AdventCalendar::AdventWorldScale {

inline constexpr float MIN_SCALE = 0.1f, MIN_DIVISOR = 0.0001f;

float Sanitize(float scale);                  // 1 for what is no number, and never below 0.1
float NonZero(float scale);                   // for a division: 1 for a scale that is as good as 0
Engine::Vec2 SizeFactor(Engine::Vec3 scale);  // what a size grows by, however it is mirrored; never 0
float Ratio(float target, float applied);
float World(float authored, float scale);  // a length
bool IsOne(float ratio);                   // or as good as

Engine::Vec3 ScaleAbout(Engine::Vec3 position, Engine::Vec3 origin, float factor);
Engine::Vec3 ScaleXY(Engine::Vec3 localScale, float factor);
Engine::Box ScaleRoom(const Engine::Box& room, Engine::Vec3 origin, float factor);

// The local scale that gives a copy of a template the world scale, whatever the scale of its parent.
Engine::Vec3 SpawnScale(Engine::Vec3 templateScale, Engine::Vec3 parentScale, float scale);
// The same for an effect of particles.
Engine::Vec3 EffectScale(Engine::Vec3 templateScale, Engine::Vec3 parentScale, float scale,
                         Engine::ParticleScaling mode);

float ParticleFactor(Engine::ParticleScaling mode, float scale);
// Enlarges the particles below an object that don't follow its scale by themselves.
void ScaleParticles(Engine::SceneObject* root, float scale);

float ClosestHalfHeight(float fitHalfHeight, float maxZoomIn);

}  // namespace TC::World::Game::AdventCalendar::AdventWorldScale
