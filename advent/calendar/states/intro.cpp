#include "advent/calendar/states/intro.h"

#include <algorithm>

#include "advent/calendar/window/window_view.h"
#include "advent/presentation/camera/camera_control.h"
#include "advent/presentation/hud/prompt_player.h"
#include "advent/presentation/touch/interaction_settings.h"
#include "advent/season/developer/debug_settings.h"
#include "engine/app/at_start.h"
#include "engine/data/log.h"
#include "engine/device/screen.h"
#include "engine/input/input.h"
#include "engine/math/random.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;
using namespace AdventIntroBranch;
using Tidewell::VorUziv::AudioStatus;

static const Registered<AdventCalendar_Intro> registered;

int AdventCalendar_Intro::_introPlayedForDay = NO_DAY;
static const AtStart reset(&AdventCalendar_Intro::ResetStatics);

void AdventCalendar_Intro::Describe(Fields& field) {
    AdventStateBase::Describe(field);
    field("_attractZoom", _attractZoom);
    field("_attractHoldSeconds", _attractHoldSeconds);
    field("_attractEaseSeconds", _attractEaseSeconds);
}

// What kind of visit this is

AdventCalendar_Intro::Plan AdventCalendar_Intro::Decide() const {
    const AdventGameData& data = _logic->GameData();
    const auto& progress = *data.Profile();
    const int day = data.UnlockedDay();
    const auto* today = _logic->WindowForDay(day);
    const bool isTodayOpened =
        !today || today->State() != AdventWindowState::Unlocked || progress.HasOpenedWindow(day);
    const bool hasAnyProgress = !progress.openedWindows().empty() || progress.completedDayCount() > 0;

    Plan plan;
    plan.UnlockedDay = day;
    plan.Situation = AdventIntroBranch::Situation(day, hasAnyProgress, isTodayOpened);
    const bool isFirstTime = data.HasResolvedUnlock() && day != _introPlayedForDay;
    plan.Kind = isFirstTime ? plan.Situation : AdventIntroKind::Normal;
    plan.AnnouncesNewWindow =
        AdventIntroBranch::AnnouncesNewWindow(plan.Kind, Random::Shared().Value(), data.Config()->NewWindowChance());
    plan.Phone = IsPhone(Screen::Size().x, Screen::Size().y, AdventInteractionSettings::ScreenDpi());
    plan.Skip = data.DebugSettings()->SkipTransitions();
    if (!HasAttract(plan.Kind)) return plan;

    for (AdventWindowView* window : _logic->Windows()) {
        if (window->State() != AdventWindowState::Unlocked) continue;
        const auto& best = plan.AttractWindow;
        if (!best || window->IsToday() || (!best->IsToday() && window->DayNumber() > best->DayNumber())) {
            plan.AttractWindow = window;
        }
    }
    return plan;
}

void AdventCalendar_Intro::PrepareStartView() {
    _preparedPlan = Decide();
    ApplyStartView(*_preparedPlan);
}

AdventCalendar_Intro::Plan AdventCalendar_Intro::TakePlan() {
    const auto prepared = std::exchange(_preparedPlan, {});
    if (prepared && prepared->UnlockedDay == _logic->GameData().UnlockedDay()) return *prepared;
    const Plan plan = Decide();
    _logic->ApplyCameraFit();
    ApplyStartView(plan);
    return plan;
}

void AdventCalendar_Intro::ApplyStartView(const Plan& plan) {
    if (!plan.AttractWindow || (plan.Skip && !plan.Phone)) return;
    CameraRig& rig = _logic->CameraControl().Rig();
    rig.SetHalfHeight(_logic->FitHalfHeight() /
                      std::clamp(_attractZoom, 1.f, std::max(_logic->CameraControl().MaxZoomIn(), 1.f)));
    rig.MoveTo(plan.AttractWindow->Position());
}

// What happens

void AdventCalendar_Intro::OnEnabled() {
    _isHandingOver = false;
    const Plan plan = TakePlan();
    _logic->PromptPlayer().SetPrompt(LineOf(Prompt(plan.Situation)));
    if (plan.Kind != AdventIntroKind::Normal) _introPlayedForDay = plan.UnlockedDay;
    PlayLines(plan);
    Start(Greet(plan));
}

void AdventCalendar_Intro::OnDisabled() {
    if (!_isHandingOver) StopVo();  // else the greeting goes on while the child looks around
}

const AdventAudioReference& AdventCalendar_Intro::LineOf(AdventIntroLine line) const {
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
    if (!AdventAudio::IsSet(line)) {
        if (leadIn != AdventIntroLine::None) {
            Log::Warning(this, "[Advent] Intro: no {0} line in the config{1}", leadIn,
                         playsPrompt ? ", playing the prompt" : "");
        }
        if (playsPrompt) _logic->PromptPlayer().PlayPrompt();
        return;
    }
    const auto goOn = [this, playsPrompt, chain = ++_chain](AudioStatus status) {
        if (playsPrompt && chain == _chain && ContinuesChain(status)) _logic->PromptPlayer().PlayPrompt();
    };
    _logic->AudioBus()->DispatchPlay(line, 0, {this, goOn});
}

Task<> AdventCalendar_Intro::Greet(Plan plan) {
    if (plan.AttractWindow && !plan.Skip) {
        std::vector<Task<>> ends{Attract(plan.Phone), AnyTap()};
        const Task<int> attract = First(std::move(ends));
        co_await attract;
        if (!plan.Phone) _logic->ApplyCameraFit();
    } else {
        co_await Engine::NextFrame();
    }
    HandOver();
}

Task<> AdventCalendar_Intro::Attract(bool isPhone) {
    co_await Seconds(_attractHoldSeconds);
    if (isPhone) co_return;
    CameraRig& rig = _logic->CameraControl().Rig();
    rig.Resize(_logic->FitHalfHeight(), _attractEaseSeconds);
    co_await Until([&rig] { return !rig.IsResizing(); });
}

Task<> AdventCalendar_Intro::AnyTap() {
    co_await Until([] { return Input::IsPointerReleased(); });
    co_await Engine::NextFrame();
}

void AdventCalendar_Intro::HandOver() {
    _isHandingOver = true;
    _logic->GoToUserControl();
}

}  // namespace TC::World::Game::AdventCalendar
