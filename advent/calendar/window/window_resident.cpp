/*
 * Brings a window's resident to life with one endless coroutine at a time: asleep it breathes and
 * dreams, awake it blinks and glances about. Enabling or a change of sleep goes through Live,
 * which clears the old life before it starts the next.
 */
#include "advent/calendar/window/window_resident.h"

#include "engine/math/random.h"
#include "engine/time/wait.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventWindowResident> registered;

void AdventWindowResident::Describe(Fields& field) { FIELDS(field, _eyes, _pupils, _open, _shut, _dreams, _gaze); }

void AdventWindowResident::SetAsleep(bool isAsleep) {
    // While disabled only the flag changes; OnEnabled starts the life that fits it.
    if (std::exchange(_isAsleep, isAsleep) != isAsleep && _isLiving) Live();
}

void AdventWindowResident::OnEnabled() {
    _isLiving = true;
    Live();
}

void AdventWindowResident::OnDisabled() {
    _isLiving = false;
    Rest();
}

void AdventWindowResident::Rest() {
    // The coroutine ends first, as it is what starts glances and breaths. The scale is then reset,
    // since breathing may stop halfway.
    _life.End();
    _glance.Stop();
    _breath.Stop();
    Object().SetLocalScale(_restScale);
}

void AdventWindowResident::Live() {
    Rest();
    // Also puts the eyes right if the last life ended in the middle of a blink.
    Shut(_isAsleep);
    _life = Start(_isAsleep ? Sleep() : LookAbout());
}

Task<> AdventWindowResident::Sleep() {
    Random& random = Random::Shared();
    _breath = Tween::Scale(&Object(), _restScale * Vec3(1.03f, 1.06f, 1), random.Range(1.3f, 1.9f))
                  .Ease(Ease::InOutSine)
                  .ThereAndBack(Tween::Endless);
    while (true) {
        co_await Seconds(random.Range(1.5f, 9.f));
        if (_dreams) _dreams->Emit(1);
    }
}

Task<> AdventWindowResident::LookAbout() {
    Random& random = Random::Shared();
    while (true) {
        co_await Seconds(random.Range(0.6f, 2.6f));
        if (random.Value() < 0.5f) {
            Shut(true);
            co_await Seconds(0.13f);
            Shut(false);
        } else {
            // Looks down up to twice as far as up. The gaze is a place, not a step, so glances do
            // not add up.
            const Vec3 gaze{random.Range(-_gaze, _gaze), random.Range(-_gaze, _gaze / 2), 0};
            _glance = Tween::LocalPosition(&_pupils->Object(), gaze, 0.16f).Ease(Ease::OutQuad);
        }
    }
}

void AdventWindowResident::Shut(bool isShut) {
    _eyes->picture = isShut ? _shut : _open;
    _pupils->SetEnabled(!isShut);
}

}  // namespace TC::World::Game::AdventCalendar
