/*
 * Moves the flying letter and turns what it touches into events. Begin() opens the flight and
 * Finish() closes it; between them ChangeSpeed() replaces the running speed task, so a single task
 * steers the horizontal velocity. Trigger reports pass through ThingOf(), which picks out spawned
 * things by their tag, and the finish is judged on leaving it, not on entering. The letterling and
 * the engine sound use delayed calls, which are cancelled when the letterling goes or the engine
 * stops.
 */
#include "games/sidescrolling/flight/player.h"

#include "core/audio/audio_manager.h"
#include "engine/physics/collider.h"
#include "engine/time/wait.h"
#include "engine/tween/tween.h"

namespace SideScrolling {

using namespace Engine;
using Duruzivovaz::Character::ICharacter2D;
using Tidewell::Audio::AudioManager;

static const Registered<SideScrollingColliderTrigger, SideScrollingPlayer> registered;

void SideScrollingColliderTrigger::Report(const Event<Collider&>& event, Collider& other) {
    const std::string& tag = other.Object().tag;
    if (!tag.empty() && tag != c_untaggedTag) event.Raise(other);
}

void SideScrollingPlayer::Describe(Fields& field) {
    FIELDS(field, m_childTargetTransform, m_letterlingContainer, m_newLetterlingParticles, m_collidableTag,
           m_startPosition, m_hidePosition, m_engineStart, m_engineLoop, m_engineStop);
}

void SideScrollingPlayer::OnCreated() {
    m_childTargetTransform->SetLocalPosition({m_startPosition, 0, 0});
    // OnEnabled() listens to this trigger, so it has to be found here first.
    m_colliderTrigger = Object().GetInChildren<SideScrollingColliderTrigger>(true);
}

void SideScrollingPlayer::OnEnabled() {
    Listen(m_colliderTrigger->Event_TriggerEnter, &SideScrollingPlayer::HandleTriggerEnter);
    Listen(m_colliderTrigger->Event_TriggerExit, &SideScrollingPlayer::HandleTriggerExit);
}

void SideScrollingPlayer::OnDisabled() { m_engineLoopChannel.Stop(); }

void SideScrollingPlayer::Show() {
    StartEngine();
    Tween::LocalX(m_childTargetTransform.Get(), 0, 3).Ease(Ease::OutSine);
}

void SideScrollingPlayer::Hide() { Tween::LocalX(m_childTargetTransform.Get(), m_hidePosition, 4).Ease(Ease::InSine); }

// Speed

float SideScrollingPlayer::speed() const { return Get<Body>()->velocity.x; }

void SideScrollingPlayer::Begin() {
    // Both the instructions and the play state call this; the second call in a flight must not
    // speed up again.
    if (std::exchange(m_active, true)) return;
    SpeedUp();
}

void SideScrollingPlayer::ChangeSpeed(float share, float seconds, Ease ease) {
    if (!m_active) return;
    // The old task ends first, or two tasks would write the velocity in turn.
    _speeding.End();
    _speeding = Start(FlyAt(share, seconds, ease));
}

// With a cruising speed of 4, SlowDown() eases to 1 in a second and back to 4 in two more. A share
// of 0 stays at rest until the next change.
Task<> SideScrollingPlayer::FlyAt(float share, float seconds, Ease ease) {
    co_await Reach(share * m_targetSpeed, seconds, ease);
    if (share > 0) co_await Reach(m_targetSpeed, 2, Ease::InOutSine);
}

Task<> SideScrollingPlayer::Reach(float speed, float seconds, Ease ease) {
    Body& body = *Get<Body>();
    // Starts from the speed of the moment, so a change that breaks off another goes on without a
    // jump.
    const float before = body.velocity.x;
    for (float time = Clock::FixedStep; time < seconds; time += Clock::FixedStep) {
        body.velocity.x = Lerp(before, speed, Eased(ease, time / seconds));
        co_await NextFixedStep();
    }
    // The loop stops short of the full time, so the exact speed is set here.
    body.velocity.x = speed;
}

void SideScrollingPlayer::Finish() {
    // From here on ChangeSpeed() does nothing, so a delayed restart can't disturb the glide.
    m_active = false;
    _speeding.End();
    _speeding = Start(ComeToRest());
}

Task<> SideScrollingPlayer::ComeToRest() {
    co_await Reach(0, 2, Ease::OutSine);
    StopEngine();
    Event_Stopped.Raise();
}

// What it meets

SideScrollingSpawnObject* SideScrollingPlayer::ThingOf(Collider& collider) const {
    return collider.Object().tag == m_collidableTag ? collider.Object().Get<SideScrollingSpawnObject>() : nullptr;
}

void SideScrollingPlayer::HandleTriggerEnter(Collider& other) {
    using enum SideScrollingSpawnObjectType;
    SideScrollingSpawnObject* thing = ThingOf(other);
    // A thing counts once, even if plane and letter both touch it.
    if (!thing || std::exchange(thing->collided, true)) return;
    switch (thing->spawnType) {
        // Events come before Collect() and Release(), as listeners still read the thing's letter
        // and position.
        case Collectable: Event_CollisionCollected.Raise(thing); return thing->Collect();
        case Boost: Event_Boost.Raise(thing); return thing->Release();
        case Distractor: Event_CollisionDistractor.Raise(thing); return thing->Release();
        case Obstacle: return Event_CollisionObsticle.Raise();
        case Complete: return;  // counts when it lies behind
    }
}

void SideScrollingPlayer::HandleTriggerExit(Collider& other) {
    SideScrollingSpawnObject* thing = ThingOf(other);
    if (!thing || thing->spawnType != SideScrollingSpawnObjectType::Complete) return;
    if (!m_active) return;  // the plane and the letter in it pass one after the other
    thing->Fade();
    Event_Complete.Raise();
    Finish();
}

// Who flies

ICharacter2D* SideScrollingPlayer::Letterling() const {
    return m_letterling ? m_letterling->Get<ICharacter2D>() : nullptr;
}

void SideScrollingPlayer::SetLetterling(const Template* model) {
    // Without a model the present letterling stays.
    if (!model) return;
    RemoveLetterling();
    m_newLetterlingParticles->Play();
    m_letterling = SceneObject::Create(*model, m_letterlingContainer.Get());
    Letterling()->ForceHide();
    CallLater(0.25f, &SideScrollingPlayer::ShowCharacter);
    CallLater(1, &SideScrollingPlayer::SetCharacterIdle);
}

void SideScrollingPlayer::RemoveLetterling() {
    if (!m_letterling) return;
    // Both calls use the letterling unchecked, so they are dropped before m_letterling is emptied.
    CancelCalls(&SideScrollingPlayer::ShowCharacter);
    CancelCalls(&SideScrollingPlayer::SetCharacterIdle);
    // The member is free for a successor at once, while this reference still names the old one
    // until it has shrunk.
    const Ref<SceneObject> leaving = std::exchange(m_letterling, {});
    Tween::StopAll(leaving.Get());
    Tween::Scale(leaving.Get(), 0, 0.3f).Ease(Ease::InBack).Then(this, [leaving] { Destroy(leaving); });
}

void SideScrollingPlayer::ShowCharacter() { Letterling()->PlayPopIn(); }
void SideScrollingPlayer::SetCharacterIdle() { Letterling()->PlaySideIdle(); }

void SideScrollingPlayer::Found() {
    if (Letterling()) Letterling()->Speak(false);
}

// The engine

void SideScrollingPlayer::StartEngine() {
    // Without a start sound the loop begins at once, otherwise two seconds after that sound is
    // started.
    if (!m_engineStart.IsValid()) return LoopEngine();
    CallLater(2, &SideScrollingPlayer::LoopEngine);
    AudioManager::Sound(m_engineStart);
}

void SideScrollingPlayer::LoopEngine() {
    CancelCalls(&SideScrollingPlayer::LoopEngine);
    m_engineLoopChannel = AudioManager::Instance()->PlaySFX(m_engineLoop);
    if (m_engineLoopChannel) m_engineLoopChannel->FadeIn(0.5f);
}

void SideScrollingPlayer::StopEngine() {
    // A stop within the first two seconds would otherwise be followed by the loop.
    CancelCalls(&SideScrollingPlayer::LoopEngine);
    m_engineLoopChannel.FadeOut(0.5f);
    AudioManager::Sound(m_engineStop);
}

}  // namespace SideScrolling
