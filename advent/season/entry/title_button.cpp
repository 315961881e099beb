/*
 * Keeps the title button in step with the remote flag, the open day and the server clock, and
 * starts the load when it is tapped. Creation, enabling, focus, a timer, config changes and dev
 * mode all lead to Evaluate, which works out a look through the rules and applies it only if it
 * changed. While the clock has no anchor, a shown button also asks for the time, and evaluates
 * again once that request is over. _loading holds back further taps after one has started a load.
 */
#include "advent/season/entry/title_button.h"

#include "advent/season/clock/server_clock.h"
#include "advent/season/entry/app_navigation.h"
#include "advent/season/entry/enabled_read.h"
#include "advent/season/log.h"
#include "advent/season/remote/dev_mode.h"
#include "advent/season/remote/remote_config.h"
#include "advent/season/remote/remote_keys.h"
#include "advent/season/remote/remote_read.h"
#include "advent/season/state_base.h"
#include "advent/season/unlock/unlock_resolver.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;
using Rules = AdventTitleButtonRules;
using Tidewell::VorUziv::Core::Loading::SceneLoadOptions;

static const Registered<AdventTitleButton> registered;

void AdventTitleButton::Describe(Fields& field) {
    FIELDS(field, _keySet, _profile, _canvasGroup, _image, _comingSoonSprite, _unlockedSprite, _menuClosedState,
           _calendarScene, _eventSceneDoLoad, _hostScene, _audioBus, _sfxTap);
    field.Method("UE_OnPressed", this, &AdventTitleButton::UE_OnPressed);
    field.Method("UE_OnDebugPressed", this, &AdventTitleButton::UE_OnDebugPressed);
}

void AdventTitleButton::OnCreated() {
    if (!_canvasGroup) _canvasGroup = Get<CanvasGroup>();
    // Apply uses the canvas group without a check, so one has to exist before the first Evaluate.
    if (!_canvasGroup) _canvasGroup = Object().Add<CanvasGroup>();
    if (!_keySet) {
        Log::Warning(this,
                     "[Advent] The title button has no remote key set: seasonal_xmas_advent_enabled reads false and "
                     "the button stays hidden");
    }
    if (!_profile) {
        Log::Warning(this,
                     "[Advent] The title button has no so-profile-advent-data: it resolves as if this device had never "
                     "opened a door");
    }
    Evaluate("awake");
    AdventRemoteConfig.SnapshotChanged.Add({this, [this](const auto&) { Evaluate("config changed"); }});
    AdventDevMode::Changed().Add({this, [this] { Evaluate("dev mode"); }});
}

void AdventTitleButton::OnEnabled() {
    // After a load has started, _loading stays true until here unless opening the host fails, so
    // enabling the button again is what lets taps through.
    _loading = _clockRunning = false;
    // Comes before RefreshClock, which does nothing for a button that isn't shown and takes that
    // from _look.
    Evaluate("enable");
    RefreshClock("enable", true);
    Start(Recheck());
}

void AdventTitleButton::OnFocus(bool hasFocus) {
    if (hasFocus) Start(ReturnFromElsewhere());
}

Task<> AdventTitleButton::ReturnFromElsewhere() {
    co_await NextFrame();
    RefreshClock("focus", true);
    Evaluate("focus");
}

Task<> AdventTitleButton::Recheck() {
    while (true) {
        // The wait is chosen anew each round: 2 seconds while the clock has no anchor, 60 once it
        // has one.
        co_await RealSeconds(Rules::RecheckSeconds(AdventServerClock::HasAnchor()));
        // A hidden button does no work on the timer. It can still come back through the config,
        // dev mode, focus or enable triggers.
        if (!IsShown()) continue;
        // Without atOnce the request is held to one in 10 seconds, so with rounds of 2 seconds
        // only about every fifth one asks.
        RefreshClock("timer", false);
        Evaluate("timer");
    }
}

// The look

void AdventTitleButton::Evaluate(std::string_view trigger) {
    const AdventRemoteKeySet* keys = AdventRemoteKeySet::ActiveOf(_keySet.Get());
    const auto* enabledKey = keys ? keys->Enabled() : nullptr;
    std::string origin, dayText;
    const bool enabled = AdventEnabledRead::Read(enabledKey, origin);
    const int day = ResolveDay(dayText);
    const AdventTitleButtonLook look = Rules::LookFor(enabled, day, AdventLog::IsAdventTestBuild);
    // Going from day 3 to day 4 keeps the look Unlocked, so nothing is applied and no milestone is
    // logged.
    if (_look == look) return;
    _look = look;
    Apply(look);
    const std::string_view key = enabledKey ? enabledKey->Key() : AdventRemoteKeys::EnabledName(false);
    AdventLog::Milestone(this, "{0}", Rules::Describe(look, trigger, enabled, origin, dayText, key));
}

// Resolves the day afresh from the config snapshot, the clock and the profile, with empty debug
// input. An exception doesn't leave this method: it becomes day 0, which shows as coming soon when
// the advent is enabled.
int AdventTitleButton::ResolveDay(std::string& dayText) {
    try {
        const AdventRemoteValues defaults = Rules::CodeDefaults();
        const AdventUnlockResult result = AdventUnlockResolver::Resolve({
            .Remote = AdventRemoteRead::Values(AdventRemoteConfig.Snapshot(),
                                               AdventRemoteKeySet::ActiveOf(_keySet.Get()), defaults),
            .Defaults = defaults,
            .Clock = AdventServerClock::Reading(),
            .Profile = _profile ? AdventProfileReading::Of(*_profile) : AdventProfileReading(),
            .DeviceUtcNow = Clock::UtcNow(),
            .DeviceZone = Clock::ToLocal,
            .Debug = {},
        });
        dayText = Rules::DayText(result.UnlockedDay, result.Source);
        return result.UnlockedDay;
    } catch (const std::exception& error) {
        // The timer comes back here again and again, so only the first failure of this button is
        // logged as a warning; dayText still names each one.
        if (!std::exchange(_resolveFailed, true)) {
            Log::Warning(this, "[Advent] The title button's resolve failed: it shows coming soon | {0}", error.what());
        }
        dayText = "day 0 (resolve failed: " + Log::NameOf(typeid(error)) + ")";
        return 0;
    }
}

void AdventTitleButton::Apply(AdventTitleButtonLook look) {
    _canvasGroup->alpha = Rules::Alpha(look);
    _canvasGroup->isInteractable = Rules::Interactable(look);
    _canvasGroup->takesTouches = Rules::BlocksRaycasts(look);
    // A hidden button has alpha 0, so its picture can stay. Likewise, a missing sprite leaves the
    // picture that was there.
    if (!_image || look == AdventTitleButtonLook::Hidden) return;
    const auto& picture = look == AdventTitleButtonLook::ComingSoon ? _comingSoonSprite : _unlockedSprite;
    if (picture) _image->picture = picture;
}

// The time

void AdventTitleButton::RefreshClock(std::string trigger, bool atOnce) {
    if (!Rules::ShouldRefreshClock(IsShown(), AdventServerClock::HasAnchor(), _clockRunning, atOnce, Clock::Real(),
                                   _lastClockRefreshTime)) {
        return;
    }
    // Set before the task starts, because the task is what clears it; until then
    // ShouldRefreshClock turns further requests away.
    _clockRunning = true;
    _lastClockRefreshTime = Clock::Real();
    Start(AskTheTime(std::move(trigger)));
}

Task<> AdventTitleButton::AskTheTime(std::string trigger) {
    AdventServerClock::SetSanityStartDate(ConfiguredStartDate());
    const Task<bool> refresh = AdventServerClock::RefreshAsync(std::string(Rules::CLOCK_TRIGGER));
    // Waits at least one frame, even if the refresh is over at once. The bool it returns isn't
    // read: the look is evaluated again either way.
    do co_await NextFrame();
    while (!refresh.IsOver());
    _clockRunning = false;
    Evaluate(trigger + ", clock");
}

// The way in

void AdventTitleButton::UE_OnPressed() {
    // Before the first Evaluate there is no look, and a tap does nothing.
    if (_look && Rules::TapFor(*_look, MenuClosed(), _loading) == AdventTitleButtonTap::Load) LoadCalendar();
}

void AdventTitleButton::UE_OnDebugPressed() {
    // Leaves the look out of it, but the menu must still be closed and no load under way.
    if (Rules::DebugTapFor(MenuClosed(), _loading) == AdventTitleButtonTap::Load) LoadCalendar();
}

void AdventTitleButton::LoadCalendar() {
    // The calendar scene and the load event are checked even when a host scene is set and the
    // event won't be raised.
    if (!AdventExitRules::CanLoad(true, _calendarScene.IsValid(), bool(_eventSceneDoLoad))) {
        Log::Warning(this, "[Advent] The title button has no valid calendar scene or load event: the tap does nothing");
        return;
    }
    _loading = true;
    if (_audioBus && AdventAudio::IsSet(_sfxTap)) _audioBus->DispatchPlay(_sfxTap);
    if (_hostScene.IsValid()) {
        // Lets the button be tapped again when the way in fails. It is handed to OpenHost as a
        // callback and also called here if OpenHost returns false.
        const auto stay = [this] { _loading = false; };
        if (!AdventAppNavigation::OpenHost(_hostScene, {this, stay})) stay();
    } else {
        // Without a host scene the calendar is loaded directly through the event. Nothing on this
        // path clears _loading before the button is enabled again.
        _eventSceneDoLoad->Raise(_calendarScene, SceneLoadOptions(true, false, true, true));
    }
}

}  // namespace TC::World::Game::AdventCalendar
