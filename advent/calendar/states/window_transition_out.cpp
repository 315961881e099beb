/*
 * Leads from the calendar into the house. Enabling takes away camera control, HUD and input, then
 * starts one coroutine that notes the destination in the game data, plays the way in, covers the
 * screen in white and loads the house. With a selected window the camera zooms into it while the
 * white fades in; without one there is only the fade. After the load the same coroutine turns into
 * a timeout.
 */
#include "advent/calendar/states/window_transition_out.h"

#include <algorithm>

#include "advent/calendar/house_visit.h"
#include "advent/calendar/window/window_view.h"
#include "advent/presentation/camera/camera_control.h"
#include "advent/presentation/white_fade.h"
#include "advent/season/developer/debug_settings.h"
#include "advent/season/log.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventCalendar_WindowTransitionOut> registered;

void AdventCalendar_WindowTransitionOut::Describe(Fields& field) {
    AdventCalendar_StateBase::Describe(field);
    FIELDS(field, _zoomSeconds, _whiteSeconds, _visitHouseFadeSeconds, _houseReadyTimeoutSeconds, _sfxWindowOpen,
           _eventDoWindowOpened);
}

void AdventCalendar_WindowTransitionOut::OnEnabled() {
    // Control and input go first, so that the child can neither move the camera against the zoom
    // nor tap a second way in.
    _logic->CameraControl().DisableUserControl();
    _logic->Hud().Hide();
    _logic->WhiteFade().BlockInput();
    Start(Enter());
}

void AdventCalendar_WindowTransitionOut::OnDisabled() {
    _zoom.Stop();
    StopVo();
}

Task<> AdventCalendar_WindowTransitionOut::Enter() {
    AdventGameData& data = _logic->GameData();
    const auto& window = _logic->SelectedWindow;
    // The destination is written before LoadHouse is called further down. Day 0 goes with
    // FreeRoam, a window's day number with Region.
    data.SelectedDay = window ? window->DayNumber() : 0;
    data.HouseEntryMode = window ? AdventHouseEntryMode::Region : AdventHouseEntryMode::FreeRoam;
    _zoom = window ? EnterWindow(*window) : _logic->WhiteFade().FadeIn(_visitHouseFadeSeconds);
    // Waits for the tween to be gone rather than for a fixed time, since the length depends on the
    // way taken and on the plan.
    co_await Until([this] { return !_zoom.IsAlive(); });
    // Makes the cover complete whatever point the fade has reached, so the change of scene happens
    // behind full white.
    _logic->WhiteFade().SetOpaque();
    _logic->House().LoadHouse();
    // Counts from the call of LoadHouse, 15 seconds by default, and in unscaled time, so a changed
    // time scale does not stretch the wait.
    co_await UnscaledSeconds(_houseReadyTimeoutSeconds);
    _logic->House().HouseLoadTimedOut();
}

Tween AdventCalendar_WindowTransitionOut::EnterWindow(AdventWindowView& window) {
    const AdventGameData& data = _logic->GameData();
    const int day = window.DayNumber();
    // Asked before the way in begins, with the window's state and the profile as they are at the
    // tap; the event carries the day number.
    if (AdventWindowTaps::RecordsOpening(window.State(), data.Profile()->HasOpenedWindow(day))) {
        _eventDoWindowOpened->Raise(day);
    }
    _logic->AudioBus()->DispatchPlay(_sfxWindowOpen);
    const auto plan = AdventWindowEnterPlan::For(_zoomSeconds, _whiteSeconds, data.DebugSettings()->SkipTransitions());
    if constexpr (AdventLog::InfoCompiled) AdventLog::Info(this, "[Advent] Into day {0}: {1}", day, plan.Describe());
    window.PlayEnter(plan);
    return ZoomInto(window, plan);
}

Tween AdventCalendar_WindowTransitionOut::ZoomInto(const AdventWindowView& window, const AdventWindowEnterPlan& plan) {
    constexpr float Shortest = 0.01f;
    CameraRig& rig = _logic->CameraControl().Rig();
    Camera& camera = rig.GetCamera();
    rig.SetEnabled(false);  // the way leads out of its bounds
    // Keeps the tweens at a length above zero even if the plan gives 0 seconds.
    const float seconds = std::max(plan.ZoomSeconds, Shortest);
    Sequence zoom(this);
    // Position and view size run side by side, but not evenly: at half time InOutSine has covered
    // half of the way and InQuad only a quarter of the zoom. So the window moves towards the
    // middle before the view closes in on it. The camera keeps its own z.
    zoom.Append(Tween::Position(&camera.Object(), Vec3(window.Position(), camera.Object().Position().z), seconds)
                    .Ease(Ease::InOutSine))
        .Join(Tween::ViewSize(&camera, window.ZoomHalfHeight(), seconds).Ease(Ease::InQuad))
        .Insert(plan.WhiteStartSeconds(), _logic->WhiteFade().FadeIn(std::max(plan.WhiteSeconds, Shortest)));
    return zoom;
}

}  // namespace TC::World::Game::AdventCalendar
