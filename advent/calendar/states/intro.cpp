/*
 * Runs the greeting from the first camera view until the child takes over. The view is prepared
 * early and its plan is kept; enabling the state takes that plan, sets the help button's line,
 * starts the voice and runs the greeting beside it. The voice may go on after the state has handed
 * over, but is stopped if the state ends in another way.
 */
#include "advent/calendar/states/intro.h"

#include <algorithm>

#include "advent/calendar/window/window_view.h"
#include "advent/presentation/camera/camera_control.h"
#include "advent/presentation/hud/prompt_player.h"
#include "advent/presentation/touch/interaction_settings.h"
#include "advent/season/developer/debug_settings.h"
#include "advent/season/log.h"
#include "engine/base/at_start.h"
#include "engine/draw/screen.h"
#include "engine/input/input.h"
#include "engine/math/random.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;
using namespace AdventIntroBranch;
using Tidewell::VorUziv::AudioStatus;

static const Registered<AdventCalendar_Intro> registered;

// Starts at -1 and not 0, because 0 is a possible unlocked day and would count as played from the
// start.
int AdventCalendar_Intro::_introPlayedForDay = NO_DAY;
static const AtStart reset(&AdventCalendar_Intro::ResetStatics);

void AdventCalendar_Intro::Describe(Fields& field) {
    AdventCalendar_StateBase::Describe(field);
    FIELDS(field, _attractZoom, _attractHoldSeconds, _attractEaseSeconds);
}

// What kind of visit this is

AdventCalendar_Intro::Plan AdventCalendar_Intro::Decide() const {
    const AdventGameData& data = _logic->GameData();
    return Plan::For({
        .UnlockedDay = data.UnlockedDay(),
        .UnlockSource = data.UnlockSource(),
        .HasResolvedUnlock = data.HasResolvedUnlock(),
        .OpenedCount = int(data.Profile()->openedWindows().size()),
        .CompletedCount = data.Profile()->completedDayCount(),
        .Doors = _logic->Doors(),
        .HasPlayed = data.UnlockedDay() == _introPlayedForDay,
        .NewWindowRoll = Random::Shared().Value(),
        .NewWindowChance = data.Config()->NewWindowChance(),
        .Screen = Screen::Size(),
        .Dpi = AdventInteractionSettings::ScreenDpi(),
        .SkipsTransitions = data.DebugSettings()->SkipTransitions(),
    });
}

// The plan is kept because deciding again would roll the dice for the new-window line again.
void AdventCalendar_Intro::PrepareStartView() {
    _preparedPlan = Decide();
    ApplyStartView(*_preparedPlan);
}

AdventCalendar_Intro::Plan AdventCalendar_Intro::TakePlan() {
    const auto prepared = std::move(_preparedPlan);
    // Moving from an optional doesn't empty it, so without this a later visit would find a used
    // plan.
    _preparedPlan.reset();
    // If the unlocked day has changed since, the plan is out of date and is made anew, camera
    // included.
    if (prepared && prepared->UnlockedDay == _logic->GameData().UnlockedDay()) return *prepared;
    const Plan plan = Decide();
    // Comes before the start view, which then moves closer from the full fit.
    _logic->ApplyCameraFit();
    ApplyStartView(plan);
    return plan;
}

void AdventCalendar_Intro::ApplyStartView(const Plan& plan) {
    const AdventWindowView* window = _logic->WindowForDay(plan.AttractDay);
    // A skipped intro leaves a tablet at the full fit, but a phone still goes close, as its view
    // stays there.
    if (!window || (plan.Skip && !plan.Phone)) return;
    CameraRig& rig = _logic->CameraControl().Rig();
    // A smaller half height is a closer view: a fit of 7 at zoom 1.4 gives 5.
    rig.SetHalfHeight(_logic->FitHalfHeight() / AttractZoom());
    rig.MoveTo(window->Position());
}

float AdventCalendar_Intro::AttractZoom() const {
    // The inner max keeps the upper bound from falling below 1, which std::clamp doesn't allow.
    return std::clamp(_attractZoom, 1.f, std::max(_logic->CameraControl().MaxZoomIn(), 1.f));
}

// What happens

void AdventCalendar_Intro::OnEnabled() {
    _isHandingOver = false;
    const Plan plan = TakePlan();
    if constexpr (AdventLog::InfoCompiled) AdventLog::Info(this, "[Advent] Intro: {0}", plan.Describe());
    // Takes Situation and not Kind, so the button still says the fitting line when the intro has
    // been played before.
    _logic->PromptPlayer().SetPrompt(LineOf(Prompt(plan.Situation)));
    // A Normal visit doesn't use up the day: if the unlock was not resolved this time, a later
    // visit can still greet.
    if (plan.Kind != AdventIntroKind::Normal) _introPlayedForDay = plan.UnlockedDay;
    PlayLines(plan);
    Start(Greet(plan));
}

void AdventCalendar_Intro::OnDisabled() {
    if (!_isHandingOver) StopVo();  // else the greeting goes on while the child looks around
}

const AdventAudioReference& AdventCalendar_Intro::LineOf(AdventIntroLine line) const {
    // Static, because a reference to it is returned.
    static const AdventAudioReference none;
    const AdventCalendarConfig& config = *_logic->GameData().Config();
    switch (line) {
        case AdventIntroLine::None: break;
        case AdventIntroLine::Welcome: return config.VoIntroWelcome();
        case AdventIntroLine::TapWindow: return config.VoIntroTapWindow();
        case AdventIntroLine::NewWindow: return config.VoNewWindow();
    }
    return none;
}

void AdventCalendar_Intro::PlayLines(const Plan& plan) {
    const AdventIntroLine leadIn = LeadIn(plan.Kind, plan.AnnouncesNewWindow);
    const bool playsPrompt = PlaysPrompt(plan.Kind, plan.AnnouncesNewWindow);
    const AdventAudioReference& line = LineOf(leadIn);
    // Also the way of an announced new day, which has no lead-in on purpose: the prompt is then
    // the new-window line itself, and there is no warning.
    if (!AdventAudio::IsSet(line)) {
        if (leadIn != AdventIntroLine::None) {
            Log::Warning(this, "[Advent] Intro: no {0} line in the config{1}", leadIn,
                         playsPrompt ? ", playing the prompt" : "");
        }
        if (playsPrompt) _logic->PromptPlayer().PlayPrompt();
        return;
    }
    // The number is taken before the line is dispatched; once a newer lead-in has raised it, the
    // old callback does nothing. An INVALID line goes on to the prompt just as a COMPLETE one
    // does.
    const auto goOn = [this, playsPrompt, chain = ++_chain](AudioStatus status) {
        if (playsPrompt && chain == _chain && ContinuesChain(status)) _logic->PromptPlayer().PlayPrompt();
    };
    _logic->AudioBus()->DispatchPlay(line, 0, {this, goOn});
}

static Task<> AnyTap() {
    co_await Until([] { return Input::IsPointerReleased(); });
}

// Takes the plan by value, since the coroutine outlives the local plan in OnEnabled.
Task<> AdventCalendar_Intro::Greet(Plan plan) {
    if (plan.AttractDay && !plan.Skip) {
        std::vector<Task<>> ends{Attract(plan.Phone), AnyTap()};
        co_await First(std::move(ends));
        // A tap may have cut the zoom short, so the full fit is set outright.
        if (!plan.Phone) _logic->ApplyCameraFit();
    }
    co_await NextFrame();  // the tap that has ended it shall open no window
    // Set before the change of state, because OnDisabled reads it to decide whether the voice may
    // go on.
    _isHandingOver = true;
    _logic->GoToUserControl();
}

Task<> AdventCalendar_Intro::Attract(bool isPhone) {
    co_await UnscaledSeconds(_attractHoldSeconds);
    // A phone only holds the close view, by default for 1 s; a tablet then eases out for 2 s more.
    if (isPhone) co_return;
    CameraRig& rig = _logic->CameraControl().Rig();
    rig.Resize(_logic->FitHalfHeight(), _attractEaseSeconds);
    co_await Until([&rig] { return !rig.IsResizing(); });
}

}  // namespace TC::World::Game::AdventCalendar
