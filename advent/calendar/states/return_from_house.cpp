/*
 * Brings the child back from a house: the white fades away while the camera eases out from the
 * window it had entered, and a day just completed gets its reveal and its line. Camera, reveal and
 * voice run side by side. Control passes on once the camera and the reveal are done; the voice
 * isn't waited for.
 */
#include "advent/calendar/states/return_from_house.h"

#include <algorithm>

#include "advent/calendar/rules/intro_branch.h"
#include "advent/calendar/window/window_view.h"
#include "advent/presentation/camera/camera_control.h"
#include "advent/presentation/camera/world_scale.h"
#include "advent/presentation/white_fade.h"
#include "advent/season/log.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;
using Tidewell::VorUziv::AudioStatus;

static const Registered<AdventCalendar_ReturnFromHouse> registered;

void AdventCalendar_ReturnFromHouse::Describe(Fields& field) {
    AdventCalendar_StateBase::Describe(field);
    FIELDS(field, _returnStartZoom, _easeOutSeconds, _fadeOutSeconds, _revealDelaySeconds);
}

void AdventCalendar_ReturnFromHouse::OnEnabled() {
    _isHandingOver = false;
    // Comes first, because Celebrate reads the window's state and would otherwise miss that the
    // day is now Completed.
    _logic->RefreshWindowStates();
    // Opaque before the camera is placed, so that its jump to the window can't be seen.
    _logic->WhiteFade().SetOpaque();
    StartCloseBy();
    _logic->WhiteFade().FadeOut(_fadeOutSeconds);
    Celebrate();
    Start(ComeHome());
}

void AdventCalendar_ReturnFromHouse::OnDisabled() {
    // Forgotten on every way out, so that the same day isn't celebrated twice.
    _logic->GameData().LastCompletedDay = AdventReturnPlan::NO_DAY;
    // After a regular end the line may go on while the child looks around; otherwise reveal and
    // voice stop here.
    if (_isHandingOver) return;
    _reveal.Stop();
    StopVo();
}

void AdventCalendar_ReturnFromHouse::StartCloseBy() {
    const AdventCameraControl& control = _logic->CameraControl();
    CameraRig& rig = control.Rig();
    rig.SetEnabled(true);
    if (_logic->IsFitStale()) _logic->ApplyCameraFit();
    // The wanted zoom is limited to what the camera allows.
    rig.SetHalfHeight(
        AdventWorldScale::ClosestHalfHeight(_logic->FitHalfHeight(), std::min(_returnStartZoom, control.MaxZoomIn())));
    rig.MoveTo(_logic->SelectedWindow ? _logic->SelectedWindow->Position() : _logic->CalendarBounds().Center());
    // Has to follow the close view set above, from which it eases out to the full fit.
    rig.Resize(_logic->FitHalfHeight(), _easeOutSeconds);
}

void AdventCalendar_ReturnFromHouse::Celebrate() {
    const int day = _logic->GameData().LastCompletedDay;
    AdventWindowView* window = _logic->WindowForDay(day);
    const auto plan = AdventReturnPlan::For(day, window ? std::optional(window->State()) : std::nullopt);
    if constexpr (AdventLog::InfoCompiled) AdventLog::Info(this, "[Advent] Back from the house: {0}", plan.Describe());
    if (plan.Reveals()) {
        // The window can't be null here: without one the plan got an empty optional and reveals
        // nothing.
        _reveal = window->PlayItemReveal(_revealDelaySeconds);
    } else if (day != AdventReturnPlan::NO_DAY) {
        Log::Warning(
            this, "[Advent] Day {0} was completed in the house but its window does not show the item: no reveal", day);
    }
    // Makes callbacks of an earlier visit stale, even if this one has no line to say.
    ++_chain;
    PlayLine(plan.Lines, _revealDelaySeconds);
}

// Says the first of the lines, and then the others.
void AdventCalendar_ReturnFromHouse::PlayLine(std::vector<AdventReturnLine> lines, float delay) {
    if (lines.empty()) return;
    const AdventReturnLine line = lines.front();
    lines.erase(lines.begin());
    const AdventAudioReference& sound = _logic->GameData().Config()->VoDayComplete();
    if (!AdventAudio::IsSet(sound)) {
        Log::Warning(this, "[Advent] The config has no {0} line", line);
        // The delay is handed on unspent, so the next line still waits for the reveal.
        return PlayLine(std::move(lines), delay);
    }
    // Holds its own copy of the remaining lines, as the callback runs after this call has
    // returned.
    const auto goOn = [this, lines, chain = _chain](AudioStatus status) {
        // No delay this time, since the line before has already waited.
        if (chain == _chain && AdventIntroBranch::ContinuesChain(status)) PlayLine(lines, 0);
    };
    _logic->AudioBus()->DispatchPlay(sound, delay, {this, goOn});
}

Task<> AdventCalendar_ReturnFromHouse::ComeHome() {
    CameraRig& rig = _logic->CameraControl().Rig();
    co_await Until([&rig] { return !rig.IsResizing(); });
    // Waits for the easing to end, as setting the fit earlier would cut it short.
    _logic->ApplyCameraFit();
    co_await Until([this] { return !_reveal.IsAlive(); });
    _isHandingOver = true;
    _logic->GoToUserControl();
}

}  // namespace TC::World::Game::AdventCalendar
