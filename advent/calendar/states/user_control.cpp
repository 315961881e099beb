/*
 * Runs the calendar while the child may tap and move the view. Enabling fits the camera, hands it
 * to the child and connects the windows, the empty space and the house button to their handlers. A
 * window that can be entered, or the house button, leads on to the transition out; a locked window
 * gets an answer on the spot and the state goes on. Hints run alongside on the unscaled clock and
 * learn at each update whether a voice is speaking. Disabling takes the camera back, restarts the
 * hints and stops the voice.
 */
#include "advent/calendar/states/user_control.h"

#include "advent/calendar/visit_house_button.h"
#include "advent/calendar/window/window_view.h"
#include "advent/presentation/camera/camera_control.h"
#include "advent/presentation/camera/world_scale.h"
#include "advent/presentation/effect.h"
#include "advent/presentation/hud/prompt_player.h"
#include "advent/presentation/stage.h"
#include "advent/presentation/touch/interaction_settings.h"
#include "advent/presentation/touch/tappable.h"
#include "advent/season/analytics.h"
#include "engine/time/clock.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventCalendar_UserControl> registered;

void AdventCalendar_UserControl::Describe(Fields& field) {
    AdventCalendar_StateBase::Describe(field);
    FIELDS(field, _emptyTappable, _visitHouseButton, _lockedShake, _sfxLockedWobble, _touchSparklePrefab,
           _touchSparkleParent, _helpHandScale);
}

void AdventCalendar_UserControl::OnEnabled() {
    // The fit has to come before EnableUserControl, which is given the half height that results
    // from it.
    if (_logic->IsFitStale()) _logic->ApplyCameraFit();
    _logic->Hud().Show();
    _logic->CameraControl().EnableUserControl(_logic->FitHalfHeight());
    for (AdventWindowView* window : _logic->Windows()) {
        Listen(window->Tapped, &AdventCalendar_UserControl::HandleWindowTapped);
    }
    Listen(_emptyTappable->Clicked, &AdventCalendar_UserControl::HandleEmptyTapped);
    Listen(_visitHouseButton->Pressed, &AdventCalendar_UserControl::HandleVisitHousePressed);
    Listen(_logic->CameraControl().ScreenSizeChanged, &AdventCalendar_UserControl::HandleScreenSizeChanged);
    Listen(_logic->GameData().UnlockChanged, &AdventCalendar_UserControl::HandleUnlockChanged);
    OfferHelp();
    _hints.Begin(*_logic, AdventWorldScale::World(_helpHandScale, _logic->CameraControl().WorldScale()));
    // The flag outlives disabling, so coming back to this state logs no second opening. The early
    // return also means that a line added below it would run on the first enabling only.
    if (std::exchange(_calendarOpenedLogged, true)) return;
    AdventAnalytics::LogEvent("advent_calendar_opened", "unlocked_day",
                              std::to_string(_logic->GameData().UnlockedDay()));
}

void AdventCalendar_UserControl::OnDisabled() {
    _logic->CameraControl().DisableUserControl();
    _hints.Reset(Clock::Unscaled());
    StopVo();
}

void AdventCalendar_UserControl::OnUpdate() { _hints.Tick(Clock::Unscaled(), IsSpeaking()); }

void AdventCalendar_UserControl::OnFocus(bool hasFocus) {
    // Restarts the hints from the present moment, so that time spent away from the game does not
    // count as waiting.
    if (hasFocus) _hints.Reset(Clock::Unscaled());
}

bool AdventCalendar_UserControl::IsSpeaking() const {
    // Two voices can be heard here, the prompt and the line of a locked window, and the hints have
    // to know of both.
    return _logic->PromptPlayer().IsPlaying() || _lockedLine.IsSpeaking();
}

void AdventCalendar_UserControl::HandleScreenSizeChanged() {
    // The control was enabled with the half height of the old screen. It is taken away before the
    // new fit and given back with the new value.
    _logic->CameraControl().DisableUserControl();
    _logic->ApplyCameraFit();
    _logic->CameraControl().EnableUserControl(_logic->FitHalfHeight());
}

void AdventCalendar_UserControl::HandleUnlockChanged() {
    // The window that the hints point at was chosen under the old unlock state, so it is dropped
    // before they start again.
    _hints.ForgetTarget();
    _hints.Reset(Clock::Unscaled());
    OfferHelp();
}

// The first window may open while the child is here: until then there was nothing to help with.
void AdventCalendar_UserControl::OfferHelp() const {
    AdventPromptPlayer& prompt = _logic->PromptPlayer();
    const AdventGameData& data = _logic->GameData();
    // A prompt that is already set stays, so a later unlock does not replace it. Day 0 means that
    // no window is open yet.
    if (!prompt.HasPrompt() && data.UnlockedDay() > 0) prompt.SetPrompt(data.Config()->VoIntroTapWindow());
}

// What a tap does

void AdventCalendar_UserControl::HandleWindowTapped(AdventWindowView& window) {
    if (AdventWindowTaps::ActionFor(window.State()) == AdventWindowTapAction::Enter) {
        _logic->GoToWindowTransitionOut(&window);
    } else {
        AnswerLocked(window);
    }
}

void AdventCalendar_UserControl::AnswerLocked(AdventWindowView& window) {
    const auto now = float(Clock::Unscaled());
    const float cooldown = _logic->Settings().LockedTapCooldownSeconds;
    // The window itself decides whether it rattles again. If it refuses, the sound, the shake and
    // the voice are left out too.
    if (!window.PlayLockedFeedback(cooldown)) return;
    _logic->AudioBus()->DispatchPlay(_sfxLockedWobble);
    // The shake time is shared by all windows, so the camera keeps its own cooldown when the child
    // taps one locked window after another.
    if (AdventWindowTaps::ShouldShake(true, now, _lastShakeTime, cooldown)) {
        _lastShakeTime = now;
        // Works on a copy: scaling _lockedShake itself would multiply its strength again with each
        // shake.
        CameraShake shake = _lockedShake;
        shake.strength = shake.strength * _logic->CameraControl().WorldScale();
        _logic->CameraControl().Rig().Shake(shake);
    }
    // The voice has a cooldown of its own, so a tap can rattle and sound without the line being
    // spoken.
    if (_lockedLine.CanSpeak(_logic->Settings().LockedVoCooldownSeconds)) {
        _lockedLine.Say(_logic->AudioBus(), _logic->GameData().Config()->VoWindowLocked());
    }
}

void AdventCalendar_UserControl::HandleEmptyTapped(AdventTappable&, Vec2 point) {
    AdventEffect::Play(*_touchSparklePrefab, *_touchSparkleParent, point, _logic->CameraControl().WorldScale());
}

}  // namespace TC::World::Game::AdventCalendar
