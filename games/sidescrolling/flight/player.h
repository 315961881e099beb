#pragma once
#include <string>

#include "core/audio/audio_channel.h"
#include "engine/data/loading.h"
#include "engine/draw/particles.h"
#include "engine/math/ease.h"
#include "engine/physics/body.h"
#include "engine/scene/template.h"
#include "games/sidescrolling/sky/spawn_object.h"
#include "hub/characters/i_character_2d.h"

namespace SideScrolling {

// Tells what the plane flies into, and what it leaves. What has no tag is never worth a word.
class SideScrollingColliderTrigger final : public Engine::Component {
public:
    Engine::Event<Engine::Collider&> Event_TriggerEnter, Event_TriggerExit;

    void OnMeet(Engine::Collider& other) override { Report(Event_TriggerEnter, other); }
    void OnPart(Engine::Collider& other) override { Report(Event_TriggerExit, other); }

private:
    static constexpr std::string_view c_untaggedTag = "Untagged";
    static void Report(const Engine::Event<Engine::Collider&>& event, Engine::Collider& other);
};

// The letter that the child flies. Its own object moves on to the right, and the camera with it; the plane is a child
// of that and goes up and down as the child steers. Of several changes of speed the newest counts, and none comes after
// the finish.
class SideScrollingPlayer final : public Engine::Component {
public:
    Engine::Event<SideScrollingSpawnObject*> Event_CollisionCollected, Event_CollisionDistractor, Event_Boost;
    Engine::Event<> Event_CollisionObsticle;
    Engine::Event<> Event_Complete;  // the finish lies behind it
    Engine::Event<> Event_Stopped;   // and it has come to rest

    void Show();  // flies into view
    void Hide();  // flies on, out of it

    // Speed. All but Stop and Finish return to cruising.
    void SetCruisingSpeed(float speed) { m_targetSpeed = speed; }
    void Begin();
    void SpeedUp() { ChangeSpeed(1.5f, 0.5f, Engine::Ease::InSine); }
    void SlowDown() { ChangeSpeed(0.25f, 1, Engine::Ease::OutSine); }
    void Boost() { ChangeSpeed(2, 0.25f, Engine::Ease::InSine); }
    void Stop() { ChangeSpeed(0, 1, Engine::Ease::OutSine); }
    void Finish();

    // Who flies
    void SetLetterling(const Engine::Template* model);
    void RemoveLetterling();
    void Found();  // a hop for joy

    bool canMove() const { return m_active; }
    float x() const { return Object().Position().x; }
    float speed() const;
    Engine::SceneObject& childTarget() const { return *m_childTargetTransform; }
    Engine::Body& childTargetBody() const { return *m_childTargetTransform->Get<Engine::Body>(); }
    float zPosition = 0;  // the depth of its lane

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void HandleTriggerEnter(Engine::Collider& other);
    void HandleTriggerExit(Engine::Collider& other);
    SideScrollingSpawnObject* ThingOf(Engine::Collider& collider) const;

    void ChangeSpeed(float share, float seconds, Engine::Ease ease);
    Engine::Task<> FlyAt(float share, float seconds, Engine::Ease ease);
    Engine::Task<> Reach(float speed, float seconds, Engine::Ease ease);
    Engine::Task<> ComeToRest();

    Duruzivovaz::Character::ICharacter2D* Letterling() const;
    void ShowCharacter();
    void SetCharacterIdle();

    void StartEngine();
    void LoopEngine();
    void StopEngine();

    Engine::Ref<Engine::SceneObject> m_childTargetTransform, m_letterlingContainer;
    Engine::Ref<Engine::Particles> m_newLetterlingParticles;
    std::string m_collidableTag;
    float m_startPosition = -13, m_hidePosition = 22;  // of the plane, before it comes and after it has gone
    Engine::AssetReference m_engineStart, m_engineLoop, m_engineStop;
    Tidewell::Audio::KeptSound<Tidewell::Audio::AudioChannel> m_engineLoopChannel;

    bool m_active = false;
    float m_targetSpeed = 1;
    Engine::Task<> _speeding;
    Engine::Ref<SideScrollingColliderTrigger> m_colliderTrigger;
    Engine::Ref<Engine::SceneObject> m_letterling;
};

}  // namespace SideScrolling
