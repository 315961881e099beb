/*
 * Gives the states of the house their shared handling of camera control, HUD, way back, sounds and
 * effects. Two flags lead the camera: _regionControl keeps the view on the day's room, and
 * _userControl notes that control has begun, even where _userCamera forbids looking about. A
 * change of screen size calls the state's own hook and then, under region control, starts
 * RefitRegion. That task waits, so it checks the flags again before it gives control back.
 */
#include "advent/house/house_state.h"

#include <algorithm>

#include "advent/activity/model/activity_model.h"
#include "advent/house/visit/back_to_calendar_button.h"
#include "advent/house/visit/room_entry.h"
#include "advent/presentation/camera/camera_control.h"
#include "advent/presentation/effect.h"
#include "advent/presentation/hud/hud.h"
#include "advent/presentation/touch/tap_blocker.h"
#include "engine/base/log.h"
#include "engine/time/clock.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

// Other families keep a still camera whatever the switch says.
bool AdventHouseZoomRule::ActivityUserCamera(AdventActivityFamily family) {
    return family == AdventActivityFamily::Tap && TapDaysPanAndZoom;
}

float AdventHouse_StateBase::Now() { return float(Clock::Unscaled()); }

void AdventHouse_StateBase::ShowHud(AdventHouseStep step) {
    AdventHud& hud = *_logic->Overlay().Hud;
    // The zoom buttons are set even when the HUD is shown already, as each step has its own rule
    // for them.
    if (!hud.IsShown()) hud.Show();
    ApplyZoomButtons(step);
}

void AdventHouse_StateBase::ApplyZoomButtons(AdventHouseStep step) {
    _logic->Overlay().Hud->SetZoomButtonsShown(AdventHouseZoomRule::ShowsZoomButtons(step));
}

// The camera

void AdventHouse_StateBase::DisableUserControl() { _logic->Stage().cameraControl->DisableUserControl(); }

void AdventHouse_StateBase::BeginUserControl() {
    // A repeated call does nothing. Ending control later does not stop the house events;
    // EndHouseEvents does that.
    if (std::exchange(_userControl, true)) return;
    BeginHouseEvents();
    if (_userCamera) _logic->EnableUserControl();
    else DisableUserControl();
}

void AdventHouse_StateBase::EndUserControl() {
    if (std::exchange(_userControl, false)) DisableUserControl();
}

void AdventHouse_StateBase::RefitHouseAndResume() {
    // Control is off while the fit changes, and is then given with the numbers that RefitHouse has
    // just stored.
    DisableUserControl();
    _logic->RefitHouse();
    _logic->EnableUserControl();
}

void AdventHouse_StateBase::BeginRegionControl(bool userCamera) {
    if (std::exchange(_regionControl, true)) return;
    // Must be set before control begins, since BeginUserControl reads it. With a stale view,
    // control begins only at the end of RefitRegion.
    _userCamera = userCamera;
    BeginHouseEvents();
    if (_logic->RoomEntry().IsRegionViewStale()) Start(RefitRegion());
    else BeginUserControl();
}

void AdventHouse_StateBase::EndRegionControl() {
    // Cleared first, so that a RefitRegion still waiting gives no control when it wakes.
    // _userCamera returns to true for the next plain BeginUserControl.
    _regionControl = false;
    EndUserControl();
    _userCamera = true;
}

Task<> AdventHouse_StateBase::RefitRegion() {
    DisableUserControl();
    co_await _logic->RoomEntry().EnterRegionRoom(true, false);
    // The state may have been left during the wait. If control had begun before, BeginUserControl
    // would return at once, so the camera is enabled directly.
    if (!_regionControl) co_return;
    if (!_userControl) BeginUserControl();
    else if (_userCamera) _logic->EnableUserControl();
}

void AdventHouse_StateBase::BeginHouseEvents() {
    if (_houseEvents) return;
    _houseEvents.To(_logic->Stage().cameraControl->ScreenSizeChanged, this,
                    &AdventHouse_StateBase::HandleScreenSizeChanged);
}

void AdventHouse_StateBase::HandleScreenSizeChanged() {
    OnScreenSizeChanged();
    if (_regionControl) Start(RefitRegion());
}

// The way back

void AdventHouse_StateBase::BeginBackToCalendar() {
    if (_backToCalendar) return;
    _backToCalendar.To(_logic->Overlay().BackToCalendarButton->Pressed, this,
                       &AdventHouse_StateBase::HandleBackToCalendarPressed);
}

void AdventHouse_StateBase::BlockTaps(bool isBlocked) {
    // A missing blocker is reported only when taps should be blocked; unblocking then has nothing
    // to do.
    if (const auto& blocker = _logic->Overlay().TapBlocker) return blocker->SetBlocking(isBlocked);
    if (!isBlocked) return;
    Log::Warning(this,
                 "[Advent] House {0} has no Reward Blocker: the HUD and Back to Title still answer under the payoff",
                 Name());
}

// Sounds and sparks

void AdventHouse_StateBase::PlaySfx(const AdventAudioReference& sound, std::string_view what) {
    if (AdventAudio::IsSet(sound)) return _logic->AudioBus()->DispatchPlay(sound);
    Log::Warning(this, "[Advent] {0}: {1} is not set", Name(), what);
}

void AdventHouse_StateBase::PlayTouchSparkle(const Template* sparkle, Vec2 at) {
    if (sparkle) SpawnEffect(*sparkle, at);
    else Log::Warning(this, "[Advent] {0} has no touch sparkle template: no sparkle is shown", Name());
}

static Particles* Capped(Particles* effect) {
    if (!effect) return nullptr;
    for (Particles* each : effect->Object().GetAllInChildren<Particles>(true)) {
        // Lowers a limit but never raises it: 2000 becomes 500, 120 stays. It holds for each
        // particle system, so an effect made of three may still show 1500.
        each->limit = std::min(each->limit, AdventHouse_StateBase::MAX_EFFECT_PARTICLES);
    }
    return effect;
}

Particles* AdventHouse_StateBase::SpawnEffect(const Template& effect, Vec2 at) {
    // Sized like the things in the room that is played, or by the world scale when there is none.
    return Capped(AdventEffect::Play(effect, *_logic->Building().EffectsRoot, at, _logic->ContentScale()));
}

Particles* AdventHouse_StateBase::SpawnConfetti(const Template& effect, Vec2 at, float scale,
                                                const std::string& sortingLayer, int sortingOrder) {
    Particles* confetti = Capped(AdventEffect::Play(effect, *_logic->Building().EffectsRoot, at, scale));
    if (!confetti) return nullptr;
    // Each system gets the layer and order, so that the whole burst is drawn at one depth.
    for (Particles* each : confetti->Object().GetAllInChildren<Particles>(true)) {
        each->layer = sortingLayer;
        each->order = sortingOrder;
    }
    return confetti;
}

}  // namespace TC::World::Game::AdventCalendar
