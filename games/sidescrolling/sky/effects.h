#pragma once
#include "engine/draw/text/text.h"
#include "games/sidescrolling/flight/player.h"

namespace SideScrolling {

// What a touch sets free: a star flies up to the power bar, a letter down to its word, a wrong one bursts into sparks.
class SideScrollingParticleController final : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnEnabled() override;

private:
    void HandlePlayerCollisionBoost(SideScrollingSpawnObject* thing);
    void HandlePlayerCollisionCollected(SideScrollingSpawnObject* thing);
    void HandlePlayerCollisionDistractor(SideScrollingSpawnObject* thing);
    void Place(Engine::SceneObject& effect, const SideScrollingSpawnObject& thing) const;
    void Fly(Engine::SceneObject& effect, Engine::Vec3 to, float scale);

    Engine::Ref<SideScrollingPlayer> m_player;
    bool m_emitDistractorParticles = false;
    Engine::Ref<Engine::SceneObject> m_boostParticles, m_collectParticles, m_distractorParticles;
    Engine::Ref<Engine::Text> m_collectParticleLetter;
    Engine::Vec3 m_boostParticlesTargetPosition{-1.9f, 4.4f, 5}, m_collectParticlesTargetPosition{0, -4, 5};
    float m_boostParticleScale = 1, m_collectParticleScale = 1;
};

}  // namespace SideScrolling
