/*
 * Keeps one routine going at a time: a request picks a state at random, replaces the running
 * routine, and the new one waits, plays, lasts as long as the clip and asks for an idle again.
 * That last request is what keeps the chain alive.
 */
#include "hub/characters/view/character_3d_animation.h"

#include "core/utilities/list_extensions.h"
#include "engine/base/log.h"
#include "engine/math/random.h"
#include "engine/time/wait.h"

namespace Duruzivovaz {

using namespace Engine;

static const Registered<Character3DAnimation> registered;

void Character3DAnimation::Describe(Fields& field) {
    FIELDS(field, _characterType, _animIdle, _animWave, _animCelebrate, _fadeLength);
}

void Character3DAnimation::OnCreated() {
    _animator = Object().GetInChildren<Animator>(true);
    if (!_animStarted) PlayIdle(0, Random::Shared().Range(0.f, 0.5f));
}

std::string Character3DAnimation::AddPrefix(const std::string& anim) const {
    switch (_characterType) {
        case Type::Single: return PREFIX_SINGLE + anim;
        case Type::Double: return PREFIX_DOUBLE + anim;
        case Type::Team: return PREFIX_TEAM + anim;
    }
    return anim;
}

float Character3DAnimation::GetClipDuration(const std::string& anim) const {
    return _animator->ClipLength(AddPrefix(anim)).value_or(1);
}

void Character3DAnimation::Play(const States& states, float delay, float offset) {
    _animStarted = true;
    if (states.empty()) return Log::Warning(this, "This character has no such movement: it goes on as before");
    // Comes after the check for an empty list, so a missing movement leaves the present one
    // running. Without it, the old routine would wake up later and cut the new movement short with
    // an idle.
    StopRoutines();
    const std::string& anim = ListExtensions::RandomItem(states);
    Start(PlayOnce(anim, GetClipDuration(anim), delay, offset));
}

// Takes the name as a copy, because the routine lives on after its caller has returned.
Task<> Character3DAnimation::PlayOnce(std::string anim, float seconds, float delay, float offset) {
    if (delay > 0) co_await Seconds(delay);
    if (_currentAnim.empty() || _currentAnim == anim) _animator->Play(anim);
    else _animator->CrossFade(anim, _fadeLength, offset);
    _currentAnim = anim;
    // Counts from the end of the delay: a delay of 1 and a clip of 2 seconds bring the idle back
    // after 3.
    co_await Seconds(seconds);
    PlayIdle(0, 0);
}

}  // namespace Duruzivovaz
