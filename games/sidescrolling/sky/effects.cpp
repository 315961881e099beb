/*
 * Plays an effect where the player touches a boost, a letter or a distractor. The handlers put an
 * effect object at the thing, and for boosts and letters Fly() then carries it to a fixed target
 * and switches it off. The same objects serve again and again, so what the last touch left behind
 * is reset first.
 */
#include "games/sidescrolling/sky/effects.h"

#include "engine/tween/tween.h"

namespace SideScrolling {

using namespace Engine;

static const Registered<SideScrollingParticleController> registered;

void SideScrollingParticleController::Describe(Fields& field) {
    FIELDS(field, m_player, m_emitDistractorParticles, m_boostParticles, m_collectParticles, m_distractorParticles,
           m_collectParticleLetter, m_boostParticlesTargetPosition, m_collectParticlesTargetPosition);
}

void SideScrollingParticleController::OnCreated() {
    // Kept because Fly() shrinks the effects to 0 and needs the full size for the next flight.
    m_boostParticleScale = m_boostParticles->LocalScale().x;
    m_collectParticleScale = m_collectParticles->LocalScale().x;
    for (const auto& effect : {m_boostParticles, m_collectParticles, m_distractorParticles}) effect->SetActive(false);
}

void SideScrollingParticleController::OnEnabled() {
    Listen(m_player->Event_Boost, &SideScrollingParticleController::HandlePlayerCollisionBoost);
    Listen(m_player->Event_CollisionCollected, &SideScrollingParticleController::HandlePlayerCollisionCollected);
    // With the flag off, distractors set off no effect here.
    if (!m_emitDistractorParticles) return;
    Listen(m_player->Event_CollisionDistractor, &SideScrollingParticleController::HandlePlayerCollisionDistractor);
}

void SideScrollingParticleController::HandlePlayerCollisionBoost(SideScrollingSpawnObject* thing) {
    Place(*m_boostParticles, *thing);
    Fly(*m_boostParticles, m_boostParticlesTargetPosition, m_boostParticleScale);
}

void SideScrollingParticleController::HandlePlayerCollisionCollected(SideScrollingSpawnObject* thing) {
    m_collectParticleLetter->text = WrittenLetter(thing->letter());
    Place(*m_collectParticles, *thing);
    Fly(*m_collectParticles, m_collectParticlesTargetPosition, m_collectParticleScale);
}

void SideScrollingParticleController::HandlePlayerCollisionDistractor(SideScrollingSpawnObject* thing) {
    Place(*m_distractorParticles, *thing);
}

void SideScrollingParticleController::Place(SceneObject& effect, const SideScrollingSpawnObject& thing) const {
    const Vec3 place = thing.GetCollisionPosition();
    // The depth comes from the player's lane, not from the thing.
    effect.SetLocalPosition({place.x, place.y, m_player->zPosition});
    // Off first, as it may still be on from the touch before.
    effect.SetActive(false);
    effect.SetActive(true);  // its sparks begin anew
}

void SideScrollingParticleController::Fly(SceneObject& effect, Vec3 to, float scale) {
    // An earlier flight still under way would pull at the same position and scale.
    Tween::StopAll(&effect);
    effect.SetLocalScale(scale);
    Tween::LocalPosition(&effect, to, 0.5f).Ease(Ease::InSine);
    Tween::Scale(&effect, scale * 0.75f, 0.5f).Ease(Ease::InSine);
    // Waits until the flight is over: a scale of 1 falls to 0.75 in half a second, then to 0 in a
    // quarter, and the effect goes off after 0.75 seconds.
    Tween::Scale(&effect, 0, 0.25f).Ease(Ease::InSine).Delay(0.5f).Then(this, [&effect] { effect.SetActive(false); });
}

}  // namespace SideScrolling
