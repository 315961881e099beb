/*
 * Runs the calendar scene: it moves the state machine from loading to the intro and on to the
 * child's control, keeps the windows in step with the days, fits the camera and plays the music.
 * Loading ends when two signals have come, in either order. A change of the unlocked day is shown
 * at once while the calendar is idle, else it is remembered and caught up on before the next intro
 * or user control. The camera fit also sets the tap areas, since these depend on the scale of the
 * screen.
 */
#include "advent/calendar/calendar.h"

#include <algorithm>

#include "advent/calendar/house_visit.h"
#include "advent/calendar/window/window_view.h"
#include "advent/presentation/camera/camera_control.h"
#include "advent/presentation/camera/camera_fit.h"
#include "advent/presentation/hud/prompt_player.h"
#include "advent/presentation/stage.h"
#include "advent/presentation/touch/interaction_settings.h"
#include "advent/presentation/touch/tap_targets.h"
#include "advent/presentation/white_fade.h"
#include "engine/base/log.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;
using Tidewell::VorUziv::Audio::AudioChannel;

static const Registered<AdventCalendar_Logic> registered;

void AdventCalendar_Logic::Describe(Fields& field) {
    FIELDS(field, _stateMachine, _unlockService, _house, _windowsRoot, _calendarBounds, _whiteFade, _hud, _promptPlayer,
           _music);
    field.Method("E_OnSceneLoadReady", this, &AdventCalendar_Logic::E_OnSceneLoadReady);
}

void AdventCalendar_Logic::OnEnabled() { Listen(GameData().UnlockChanged, &AdventCalendar_Logic::HandleUnlockChanged); }

// Ends the session's data with the scene and lets the music fade out.
void AdventCalendar_Logic::OnDisabled() {
    GameData().ResetSession();
    StopMusic();
}

AdventCameraControl& AdventCalendar_Logic::CameraControl() const { return *AdventStage::Of(*this).cameraControl; }
const AdventInteractionSettings& AdventCalendar_Logic::Settings() const { return AdventStage::Of(*this).Settings(); }
Found<Tidewell::VorUziv::Audio::AudioBus> AdventCalendar_Logic::AudioBus() const {
    return AdventStage::Of(*this).AudioBus();
}

// The states

bool AdventCalendar_Logic::IsInState(std::string_view name) const {
    return _stateMachine->CurrentState() && _stateMachine->CurrentState()->Name() == name;
}

// The day may have become known only while the curtain went up.
void AdventCalendar_Logic::GoToIntro() {
    if (_windowStatesStale) RefreshWindowStates();
    _stateMachine->ChangeState("Intro");
}

// Catches up on a day change that came while the calendar was busy, so the child doesn't get
// control over outdated windows.
void AdventCalendar_Logic::GoToUserControl() {
    if (_windowStatesStale) RefreshWindowStates();
    _stateMachine->ChangeState("UserControl");
}

void AdventCalendar_Logic::GoToWindowTransitionOut(AdventWindowView* window) {
    // Set before the change of state, so that the new state finds its window.
    SelectedWindow = window;
    _stateMachine->ChangeState("WindowTransitionOut");
}

// Must run before the two signals of this load. A flag left from an earlier load would let the
// intro begin too soon.
void AdventCalendar_Logic::BeginLoad() {
    _curtainUp = _loadDataDone = false;
    GameData().ResetSession();
}

void AdventCalendar_Logic::E_OnSceneLoadReady() {
    // A signal that comes in another state is dropped and doesn't raise the flag.
    if (!IsInState("LoadData")) return;
    _curtainUp = true;
    TryLeaveLoadData();
}

// Raises its flag in whatever state; the check of the state follows in the shared step.
void AdventCalendar_Logic::LoadDataDone() {
    _loadDataDone = true;
    TryLeaveLoadData();
}

// Both signals end up here, and the later one opens the way. The state is checked again so that a
// repeated signal can't start the intro a second time.
void AdventCalendar_Logic::TryLeaveLoadData() {
    if (_curtainUp && _loadDataDone && IsInState("LoadData")) GoToIntro();
}

// The windows

std::vector<AdventWindowView*> AdventCalendar_Logic::Windows() const {
    return _windowsRoot->GetAllInChildren<AdventWindowView>(true);
}

// Gives the first window with this day, or null when there is none, so callers must check.
AdventWindowView* AdventCalendar_Logic::WindowForDay(int day) const {
    const auto windows = Windows();
    const auto found = std::ranges::find(windows, day, &AdventWindowView::DayNumber);
    return found == windows.end() ? nullptr : *found;
}

// A snapshot: the doors copy what the windows and the profile say now and don't follow later
// changes.
std::vector<AdventDoor> AdventCalendar_Logic::Doors() const {
    std::vector<AdventDoor> doors;
    for (const AdventWindowView* window : Windows()) {
        const int day = window->DayNumber();
        doors.push_back({day, window->State(), window->IsToday(), GameData().Profile()->HasOpenedWindow(day)});
    }
    return doors;
}

// Changing the windows in the middle of a transition would disturb it, so a busy calendar only
// notes that they are stale.
void AdventCalendar_Logic::HandleUnlockChanged() {
    if (IsCalendarIdle()) RefreshWindowStates();
    else _windowStatesStale = true;
}

// Works out all windows anew from the unlocked day, the disabled days and the child's progress, so
// it can be called at any time and as often as needed.
void AdventCalendar_Logic::RefreshWindowStates() {
    _windowStatesStale = false;
    const AdventGameData& data = GameData();
    const AdventCalendarConfig& config = *data.Config();
    const auto& progress = *data.Profile();
    for (AdventWindowView* window : Windows()) {
        const int day = window->DayNumber();
        // A day without an entry still gets its state and picture, just no reward.
        const AdventDayEntry* entry = config.DayEntry(day);
        window->SetState(AdventWindowStates::Resolve(day, data.UnlockedDay(), data.IsDayDisabled(day),
                                                     progress.HasOpenedWindow(day), progress.HasCompletedDay(day)),
                         AdventWindowStates::IsToday(day, data.UnlockedDay()), entry ? entry->Reward() : nullptr,
                         config.WindowPictureFor(day));
    }
}

// The camera

Box AdventCalendar_Logic::CalendarBounds() const { return AdventCameraFit::WorldBounds(*_calendarBounds); }

// Compares with the size of the last fit, so a turned or resized screen asks for a new one.
bool AdventCalendar_Logic::IsFitStale() const { return _fittedPixelSize != CameraControl().GameCamera().PixelSize(); }

// The order matters: the tap areas are worked out from the half height that the fit has just
// given.
float AdventCalendar_Logic::ApplyCameraFit() {
    _fittedPixelSize = CameraControl().GameCamera().PixelSize();
    _fitHalfHeight = AdventCameraFit::Apply(CameraControl().Rig(), CalendarBounds());
    ApplyTapTargets();
    return _fitHalfHeight;
}

// For the view of the whole calendar: in a closer one they are larger on the screen anyway.
void AdventCalendar_Logic::ApplyTapTargets() {
    // Turns the smallest comfortable size from centimetres on the glass into world units, by the
    // screen's density and the current fit.
    const float pixelsPerUnit =
        AdventTapTargets::PixelsPerUnit(CameraControl().GameCamera().PixelSize().y, _fitHalfHeight);
    const float minSide = AdventTapTargets::CentimetresToWorld(Settings().MinTapTargetCm,
                                                               AdventInteractionSettings::ScreenDpi(), pixelsPerUnit);
    // Fetched once, so that areas, sizes and windows share the same index. The sizes start from
    // the authored areas, not from the last result, so repeated fits don't add up.
    const auto windows = Windows();
    std::vector<Box> areas;
    for (const AdventWindowView* window : windows) areas.push_back(window->AuthoredTapRect());
    const std::vector<Vec2> sizes = AdventTapTargets::Sizes(areas, minSide);
    for (std::size_t i = 0; i < windows.size(); ++i) windows[i]->SetTapSize(sizes[i]);
}

// The music goes on while the child is in the house.

void AdventCalendar_Logic::StartMusic() {
    if (!AdventAudio::IsSet(_music)) {
        Log::Warning(this, "[Advent] No calendar music assigned");
        return;
    }
    // The channel isn't known yet when this returns; the callback brings it, and stopping needs it
    // for the fade.
    AudioBus()->DispatchPlay(_music, 0, {}, {this, &AdventCalendar_Logic::HandleMusicStarted});
}

void AdventCalendar_Logic::HandleMusicStarted(AudioChannel* channel) { _musicChannel = channel; }
void AdventCalendar_Logic::StopMusic() { _musicChannel.FadeOut(MUSIC_FADE_OUT_SECONDS); }

}  // namespace TC::World::Game::AdventCalendar
