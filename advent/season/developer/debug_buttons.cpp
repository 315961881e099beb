/*
 * Runs the developers' buttons over the calendar. The base class removes the button where the
 * tools aren't allowed, wires the click, keeps the touch area at a finger's size and plays the
 * punch; the derived classes supply Press and RefreshLook. Both presses change the debug state
 * first and then call Resolve, so that the unlock service works the windows out from the new
 * state. An exception from Resolve is logged and ends the press without a punch.
 */
#include "advent/season/developer/debug_buttons.h"

#include "advent/season/developer/debug_reset.h"
#include "advent/season/developer/debug_unlock_all.h"
#include "advent/season/log.h"
#include "engine/draw/screen.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventDebugResetButton, AdventDebugUnlockAllButton> registered;

void AdventDebugButton::Describe(Fields& field) {
    FIELDS(field, _button, _hitArea, _visual, _disc, _icon, _unlockService, _minTapCm, _minUnits, _maxUnits,
           _punchScale, _punchSeconds);
}

void AdventDebugButton::OnCreated() {
    if (!AdventLog::HudDebugToolsAllowed()) return Destroy(&Object());
    _rootCanvas = Object().GetInParents<Canvas>();
    if (_button) _button->onClick.Add({this, [this] { Press(); }});
}

void AdventDebugButton::OnFirstFrame() {
    FitFinger();
    RefreshLook();
}

// Size and density are both compared, since either changes how many units a centimetre takes up.
void AdventDebugButton::OnLateUpdate() {
    if (Screen::Size() != _sizedFor || Screen::Dpi() != _sizedDpi) FitFinger();
}

// Without a canvas among the parents a scale of 1 is assumed. The hit area alone is resized, and
// the visible part keeps its size.
void AdventDebugButton::FitFinger() {
    _sizedFor = Screen::Size();
    _sizedDpi = Screen::Dpi();
    const float side = AdventDebugUnlockAll::TapTargetUnits(_sizedDpi, _rootCanvas ? _rootCanvas->ScaleFactor() : 1,
                                                            _minTapCm, _minUnits, _maxUnits);
    if (_hitArea) _hitArea->SetSize({side, side});
}

void AdventDebugButton::Show(Color disc, Color icon) {
    if (_disc) _disc->color = disc;
    if (_icon) _icon->color = icon;
}

// A second press may come in mid-swing: the old tween is stopped and the scale put back to 1, or
// the new one would start from a swollen size. With 2 swings in 0.25 seconds the last argument is
// 8.
void AdventDebugButton::Punch() {
    if (!_visual) return;
    constexpr float swings = 2;
    _punch.Stop();
    _visual->SetLocalScale(1);
    _punch =
        Tween::PunchScale(_visual.Get(), Vec3::One * _punchScale, _punchSeconds, swings / _punchSeconds).Unscaled();
}

void AdventDebugResetButton::Describe(Fields& field) {
    AdventDebugButton::Describe(field);
    FIELDS(field, _discColour, _iconColour);
}

// Clear gives nothing when the tools aren't allowed, and then nothing is resolved. If Resolve
// throws, the progress stays cleared. The unlocked day is read for the log after Resolve, to show
// the new state.
void AdventDebugResetButton::Press() {
    AdventGameData& data = *_unlockService->GameData();
    const auto cleared = AdventDebugReset::Clear(data, AdventLog::HudDebugToolsAllowed());
    if (!cleared) return Log::Warning(this, "{0}", AdventDebugReset::REFUSED_LINE);
    try {
        _unlockService->Resolve("debug: reset advent progress");
    } catch (const std::exception& error) {
        return Log::Error(this, "[Advent] Debug: advent progress cleared, but the resolve failed: {0}", error.what());
    }
    AdventLog::Info(this, "{0}", AdventDebugReset::LogLine(*cleared, data.UnlockedDay()));
    Punch();
}

void AdventDebugUnlockAllButton::Describe(Fields& field) {
    AdventDebugButton::Describe(field);
    FIELDS(field, _offSprite, _onSprite, _offDiscColour, _onDiscColour, _offIconColour, _onIconColour);
}

// The switch lives outside this button and can change without a press, so it is compared in each
// late update and the look is redone when it differs.
void AdventDebugUnlockAllButton::OnLateUpdate() {
    AdventDebugButton::OnLateUpdate();
    if (_shownOn != AdventDebugUnlockAll::IsOn()) RefreshLook();
}

void AdventDebugUnlockAllButton::RefreshLook() {
    _shownOn = AdventDebugUnlockAll::IsOn();
    Show(_shownOn ? _onDiscColour : _offDiscColour, _shownOn ? _onIconColour : _offIconColour);
    if (_icon) _icon->picture = _shownOn ? _onSprite : _offSprite;
}

// The argument of Toggle is the permission, not the wanted state; the result is the state
// afterwards.
void AdventDebugUnlockAllButton::Press() {
    const bool allowed = AdventLog::HudDebugToolsAllowed();
    const bool isOn = AdventDebugUnlockAll::Toggle(allowed);
    if (!allowed) {
        Log::Warning(this, "[Advent] Debug: unlock all windows refused, the debug tools are not allowed in this build");
        return RefreshLook();
    }
    try {
        _unlockService->Resolve(isOn ? "debug: unlock all windows" : "debug: unlock all windows off");
    } catch (const std::exception& error) {
        // Flips the switch back, so after a failed switching on it is off again, which is why the
        // log names the opposite of isOn.
        AdventDebugUnlockAll::Toggle(true);
        Log::Error(this, "[Advent] Debug: unlock all windows failed, left {0}: {1}", isOn ? "off" : "on", error.what());
        return RefreshLook();
    }
    AdventLog::Info(this, "{0}", AdventDebugUnlockAll::LogLine(isOn, _unlockService->GameData()->UnlockedDay()));
    RefreshLook();
    Punch();
}

}  // namespace TC::World::Game::AdventCalendar
