/*
 * Brings a letter character onto the path, lets it hop from place to place and starts its game
 * when it is tapped. Showing, hopping and tapping don't wait for one another, but each guards
 * against its own repetition: by the object's switch, by the running tween and by the running
 * task.
 */
#include "hub/pathway/unlockable_character.h"

#include "core/audio/audio_manager.h"
#include "engine/base/log.h"
#include "engine/figure/figure.h"
#include "engine/math/random.h"
#include "hub/characters/view/letterling.h"
#include "hub/launch/ways.h"

namespace Hub {

using namespace Engine;

static const Registered<UnlockableCharacter> registered;

void UnlockableCharacter::Describe(Fields& field) {
    FIELDS(field, _sfxShow, _sfxTap, _tapScale, _particles);
    field.Method("FindNewParticles", this, &UnlockableCharacter::FindNewParticles);
}

void UnlockableCharacter::OnCreated() {
    _letterling = Get<Letterling>();
    _defaultScale = Object().LocalScale();
    if (_particles) _particles->SetActive(false);
    else Log::Info("COuld not find particles");
}

void UnlockableCharacter::FindNewParticles() { _particles = Object().Child("Particles - New Character Stars"); }

void UnlockableCharacter::ShowAndAnimate(float delay) {
    if (Object().IsSwitchedOn()) return;
    Show();
    if (_particles) _particles->SetActive(true);
    _letterling->PlayPopIn(delay, 1);
}

void UnlockableCharacter::HopTo(Vec3 place) {
    // A call in mid-air is dropped, not queued, so the caller has to repeat it until the place is
    // reached.
    if (_hop.IsAlive() || Distance(place, Object().Position()) < 0.01f) return;
    constexpr float takeOff = 0.16f, landing = 0.62f;  // in the clip "hop"
    for (Figure* letter : Object().GetAllInChildren<Figure>()) {
        letter->Play("hop");
        letter->Update(Random::Shared().Range(0.f, 0.1f));  // friends don't leap as one
    }
    // The object moves for 0.46 s after a wait of 0.16 s, so it glides only while the clip has the
    // feet off the ground.
    _hop = Tween::Position(&Object(), place, landing - takeOff).Delay(takeOff);
}

void UnlockableCharacter::OnPointerClick(PointerEvent&) {
    // More taps do nothing while the game is still being loaded.
    if (_way && !_way.IsOver()) return;
    Tidewell::Audio::AudioManager::Sound(_sfxTap);
    // Measured from the scale kept at creation, so repeated taps don't make it grow further.
    Tween::Scale(&Object(), {_defaultScale.x + _tapScale, _defaultScale.y + _tapScale, 1}, 0.3f).Ease(Ease::OutBack);
    _way = Start(HubGlobals::LoadMeetTheDuruzivovazGame(Name()));
}

}  // namespace Hub
