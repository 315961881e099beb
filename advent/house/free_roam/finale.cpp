/*
 * Leads from the last room to free play in the whole house. OnEnabled stores the unlock and starts
 * Run, which opens the house, waits until it is in view, celebrates and changes the state. The
 * pull-out tween ends in LandPullOut, which leaves the room; the arrival event of the camera rooms
 * then calls HouseRestored. If that event doesn't come, WaitForWholeHouse calls it after a
 * time-out, and _restored lets only the first call through.
 */
#include <cmath>
#include <limits>

#include "advent/house/finished/finished_scene_set.h"
#include "advent/house/free_roam/decoration_set.h"
#include "advent/house/free_roam/feast.h"
#include "advent/house/free_roam/finale_plan.h"
#include "advent/house/house_state.h"
#include "advent/presentation/camera/camera_control.h"
#include "advent/presentation/camera/camera_fit.h"
#include "advent/presentation/camera/camera_intro.h"
#include "advent/presentation/camera/house_camera_setup.h"
#include "advent/presentation/frame/room_frame.h"
#include "advent/presentation/hud/hud.h"
#include "advent/rooms/activity_room.h"
#include "advent/season/analytics.h"
#include "advent/season/game_data.h"
#include "advent/season/log.h"
#include "advent/season/speech.h"
#include "engine/camera/camera_rooms.h"
#include "engine/draw/particles.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;
using namespace AdventHouseFinalePlan;
using Tidewell::VorUziv::Core::GameEvents::GameEvent_Void;

// The last day is done, and the house is the child's: the camera leaves its room until the whole house can be seen, and
// there everybody celebrates. Then the child may play in it.
class AdventHouse_Finale : public AdventHouse_StateBase {
public:
    void Describe(Fields& field) override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    float Elapsed() const { return Now() - _startedAt; }
    void StoreHouseUnlocked();

    Task<> Run();
    void OpenHouse();
    Task<> WaitForWholeHouse();
    Task<> Celebrate();
    void StartPullOut();
    void ApplyPullOutAt(float elapsed);
    void LandPullOut();

    // Arrivals in a room carry its index and are ignored; only -1, in no room, means that the
    // whole house is back.
    void HandleTransitionFinished(int room, int) {
        if (IsHouseRestored(room)) HouseRestored();
    }
    void HouseRestored();
    float CheckWholeHouseFit();
    void PlayConfetti();
    void OnScreenSizeChanged() override;

    static constexpr float FIT_TOLERANCE = 0.001f;
    // Only names the line in the log; the sound that is played comes from the config.
    static constexpr std::string_view CELEBRATE_LINE = "vo-advent-celebrate-merry-christmas";

    Ref<GameEvent_Void> _eventDoHouseUnlocked;
    AdventAudioReference _sfxHouseUnlock, _sfxFanfare;
    float _pullOutSeconds = PULL_OUT_SECONDS;
    Ease _pullOutEase = PULL_OUT_EASE;
    float _letterboxFadeSeconds = LETTERBOX_FADE_SECONDS;
    float _topDownRoomFadeSeconds = 0.4f;  // of a room that is seen from above
    Ref<Template> _confettiPrefab;
    float _confettiScalePerViewHeight = 0.3f;
    Ref<Template> _rainPrefab;
    float _rainReferenceHalfHeight = 5.4f;  // of the view that the rain was made for
    float _rainWidthMargin = 1.1f;
    std::string _sortingLayer = "HighestSortingGroup";
    int _sortingOrder = 22;
    float _exitTimeoutMarginSeconds = 2;

    Ref<AdventHouseFeast> _feast;

    Tween _roomFade, _pullOut, _letterboxFade;
    Box _pullFrom, _pullTo;
    AdventSpeech _speech;
    bool _restored = false;  // the whole house is in view
    int _day = 0;            // that was played
    float _startedAt = 0;
};

static const Registered<AdventHouse_Finale> registered;

void AdventHouse_Finale::Describe(Fields& field) {
    AdventHouse_StateBase::Describe(field);
    FIELDS(field, _eventDoHouseUnlocked, _sfxHouseUnlock, _sfxFanfare, _pullOutSeconds, _pullOutEase,
           _letterboxFadeSeconds, _topDownRoomFadeSeconds, _confettiPrefab, _confettiScalePerViewHeight, _rainPrefab,
           _rainReferenceHalfHeight, _rainWidthMargin, _sortingLayer, _sortingOrder, _exitTimeoutMarginSeconds, _feast);
}

// The house is stored as open at once: whoever quits now finds it open again.
void AdventHouse_Finale::OnEnabled() {
    _startedAt = Now();
    // Without this a second visit would count as restored already: the wait would end at once and
    // HouseRestored would do nothing.
    _restored = false;
    _day = _logic->Entry().IsRegion() ? _logic->Entry().Day : 0;
    StoreHouseUnlocked();
    DisableUserControl();
    _logic->Overlay().Hud->Hide();
    BeginHouseEvents();
    Listen(_logic->Building().Rooms->Event_Arrived, &AdventHouse_Finale::HandleTransitionFinished);
    Start(Run());
}

void AdventHouse_Finale::OnDisabled() {
    _roomFade.Stop();
    _pullOut.Stop();
    _letterboxFade.Stop();
    _feast->End();
    EndHouseEvents();
    EndUserControl();
    if (!_restored) {
        Log::Warning(this, "[Advent] House Finale left after {0:F2} s, before the whole house was restored", Elapsed());
    }
    StopVo();
}

void AdventHouse_Finale::StoreHouseUnlocked() {
    const AdventGameData& data = _logic->GameData();
    const auto* profile = data.Profile();
    const int count = profile ? profile->completedDayCount() : 0;
    // A missing profile counts as 0 days. A house that is forced open takes the same test; if the
    // count fails it, nothing is stored, but the finale still runs.
    if (!PersistsHouseUnlocked(count)) {
        Log::Warning(this, "[Advent] House Finale with {0} of {1} days completed{2}: house-unlocked is not stored",
                     count, AdventCalendarConfig::TOTAL_DAYS, data.HouseForced() ? " (house forced)" : "");
        return;
    }
    // This state doesn't write the profile itself: a listener to the event has to. The profile is
    // read back below, and a milestone is logged only if it has the flag, otherwise a warning. The
    // analytics event goes out in both cases.
    _eventDoHouseUnlocked->Raise();
    const AdventSeason season = Season(profile->seasonKey(), data.Config() ? data.Config()->SeasonId() : std::string());
    AdventAnalytics::LogEvent(EVENT_HOUSE_UNLOCKED, PARAMETER_SEASON, season.value);

    const std::string message = Format(
        "[Advent] House unlocked at the finale's start: DoHouseUnlocked, advent_house_unlocked/season '{0}' (from the "
        "{1}{2}); {3} days completed{4}; the profile has it: {5}",
        season.value, season.source,
        season.source == AdventSeasonSource::Config ? ": the profile has no season key yet" : "", count,
        data.HouseForced() ? ", house forced" : "", profile->houseUnlocked() ? "yes" : "NO");
    if (profile->houseUnlocked()) AdventLog::Milestone(this, "{0}", message);
    else Log::Warning(this, "{0} (the profile asset's own listener did not record it)", message);
}

Task<> AdventHouse_Finale::Run() {
    co_await NextFrame();
    OpenHouse();
    co_await WaitForWholeHouse();
    co_await Celebrate();
    _logic->GoToFreeRoam();
}

// All that the child has done comes into view while the camera goes back.
void AdventHouse_Finale::OpenHouse() {
    _letterboxFade = _logic->Letterbox().FadeOut(_letterboxFadeSeconds);
    AdventActivityRoom* room = _logic->CurrentActivity();
    const bool roomLeaves = room && room->LeavesWholeHouse();
    if (room) _roomFade = room->FadeOutOfWholeHouse(_topDownRoomFadeSeconds);
    _logic->Building().FinishedScenes->RevealWholeHouse(_day, roomLeaves);
    // Comes before StartPullOut, so that the copies of characters are set aside before the wider
    // view could show them.
    _logic->Building().DecorationSet->BeginFreePlay(_logic->GameData().Config(), "the day 24 finale's pull-out");

    if (!_logic->Building().Rooms->restoresHome) {
        Log::Warning(this,
                     "[Advent] Finale: the camera rooms don't restore the whole house when a room is left; it goes on "
                     "after its time-out");
    }
    DisableUserControl();
    StartPullOut();
    // The light gets the same length as the camera's way, so the farthest room wakes about when
    // the camera lands. Without a current region there is no room to start from, and no dusk is
    // made.
    if (_logic->CurrentRegion()) _feast->LightUp(_logic->CurrentRegion()->WorldRect(), _pullOutSeconds);
}

Task<> AdventHouse_Finale::WaitForWholeHouse() {
    // With the defaults that is 3 + 2 = 5 s, counted from OnEnabled and not from the start of the
    // pull-out; the margin leaves the camera rooms time to report.
    const float timeout = ExitTimeoutSeconds(_pullOutSeconds, _exitTimeoutMarginSeconds);
    while (!_restored && Elapsed() < timeout) co_await NextFrame();
    if (_restored) co_return;
    Log::Warning(this,
                 "[Advent] Finale: no whole-house signal from the camera rooms after {0:F2} s; it goes on with the "
                 "whole-house fit",
                 Elapsed());
    // Sets _restored as well, so an arrival event that comes late does nothing more.
    HouseRestored();
}

Task<> AdventHouse_Finale::Celebrate() {
    const AdventCalendarConfig* config = _logic->GameData().Config();
    if (!_speech.Say(_logic->AudioBus(), config ? config->VoCelebrateMerryChristmas() : AdventAudioReference())) {
        Log::Warning(this, "[Advent] The config has no {0} line", CELEBRATE_LINE);
    }
    while (_speech.IsSpeaking()) co_await NextFrame();
    if (_speech.IsLost()) {
        Log::Warning(this, "[Advent] {0}: no callback after {1:F1} s; the finale goes on", CELEBRATE_LINE,
                     AdventVoLineGate::LOST_CALLBACK_SECONDS);
    }
}

// The way out

void AdventHouse_Finale::StartPullOut() {
    CameraRig& rig = _logic->Stage().cameraControl->Rig();
    const AdventHouseCameraSetup& house = *_logic->Building().CameraSetup;
    _pullFrom = rig.View();
    _pullTo = WholeHouseView(house.HouseBounds(), house.HouseFitHalfHeight(), rig.GetCamera().Aspect());
    AdventCameraFit::SetBoundaries(rig, AdventCameraIntro::Envelope(_pullFrom, _pullTo));
    _pullOut.Stop();
    // The tween counts seconds evenly from 0 to _pullOutSeconds, and PullOutViewAt applies the
    // ease to them; an ease here too would bend the movement twice. Halfway through 3 s the value
    // is 1.5. Unscaled time keeps it in step with the feast's light.
    _pullOut =
        Tween::Value(this, 0, _pullOutSeconds, _pullOutSeconds, [this](float elapsed) { ApplyPullOutAt(elapsed); })
            .Ease(Ease::Linear)
            .Unscaled();
    _pullOut.Then(this, &AdventHouse_Finale::LandPullOut);
}

void AdventHouse_Finale::ApplyPullOutAt(float elapsed) {
    _logic->Stage().cameraControl->Rig().Show(
        PullOutViewAt(_pullFrom, _pullTo, elapsed, _pullOutSeconds, _pullOutEase));
}

// The camera is there already: the rooms only have to let go of it.
void AdventHouse_Finale::LandPullOut() {
    // The end view is set exactly before the room is left, since the arrival event leads to
    // CheckWholeHouseFit, which allows the camera a deviation of just 0.001.
    _logic->Stage().cameraControl->Rig().Show(_pullTo);
    _logic->LeaveRoom();
}

void AdventHouse_Finale::HouseRestored() {
    // The event and the time-out can both get here; the flag is set before anything else, so
    // confetti, fireworks and sounds start once for each visit.
    if (std::exchange(_restored, true)) return;
    // The fit is put right first: the confetti and the fireworks below are measured by the view it
    // leaves.
    _logic->SetView(CheckWholeHouseFit(), _logic->Stage().cameraControl->MaxZoomIn());
    BeginUserControl();
    PlayConfetti();
    _feast->Fireworks(_logic->Stage().cameraControl->Rig().View());
    PlaySfx(_sfxHouseUnlock, "sfx-advent-house-unlock");
    PlaySfx(_sfxFanfare, "sfx-fanfare");
}

// No side at all is as far away as can be.
static Box BoxOf(const ViewBounds& bounds) {
    // Infinity makes a missing side comparable: a camera with no left side is infinitely far from
    // a house side at -12, so it doesn't count as bounded and the house is refitted.
    constexpr float Far = std::numeric_limits<float>::infinity();
    return {{bounds.left.value_or(-Far), bounds.bottom.value_or(-Far)},
            {bounds.right.value_or(Far), bounds.top.value_or(Far)}};
}

// Gives the half-height for the whole house and has the camera refitted if need be. The fit is
// returned as it is only if the camera's size and centre, the rooms' restore size and the
// boundaries all agree with the house; else the value comes from RefitHouse.
float AdventHouse_Finale::CheckWholeHouseFit() {
    const CameraRig& rig = _logic->Stage().cameraControl->Rig();
    const AdventHouseCameraSetup& house = *_logic->Building().CameraSetup;
    const float restoreSize = _logic->Building().Rooms->HomeSize();
    const Vec2 screen = rig.GetCamera().PixelSize();
    // Comes first, as the fit compared further down would belong to another screen size.
    if (house.IsFitStale()) {
        Log::Warning(this,
                     "[Advent] Finale: the screen is {0}x{1} now, not the {2}x{3} that the camera rooms were restored "
                     "for (restore size {4:F3}): the whole house is refitted",
                     int(screen.x), int(screen.y), int(house.FittedPixelSize().x), int(house.FittedPixelSize().y),
                     restoreSize);
        return _logic->RefitHouse();
    }
    const float fit = house.HouseFitHalfHeight(), half = rig.HalfHeight();
    const Vec2 centre = rig.Center(), houseCentre = house.HouseBounds().Center();
    // A camera that sits right is not enough: the rooms' own restore size must agree too. With a
    // fit of 5.4, 5.4005 passes and 5.402 doesn't.
    const bool isExact =
        IsExactFit(half, centre, fit, houseCentre, FIT_TOLERANCE) && std::abs(restoreSize - fit) <= FIT_TOLERANCE;
    const Box bounds = BoxOf(rig.bounds), houseBounds = BoxOf(house.HouseBoundaries());
    const bool isBounded = Distance(bounds.min, houseBounds.min) <= FIT_TOLERANCE &&
                           Distance(bounds.max, houseBounds.max) <= FIT_TOLERANCE;
    if (isExact && isBounded) return fit;
    Log::Warning(this,
                 "[Advent] Finale on {0}x{1} (aspect {2:F3}) after {3:F2} s: camera half-height {4:F4} at ({5:F4}, "
                 "{6:F4}); house fit {7:F4} at ({8:F4}, {9:F4}), rooms' restore size {10:F4}, exact {11}, bounded {12} "
                 "([{13:F2}, {14:F2}] x [{15:F2}, {16:F2}]): applying the whole-house fit again",
                 int(screen.x), int(screen.y), rig.GetCamera().Aspect(), Elapsed(), half, centre.x, centre.y, fit,
                 houseCentre.x, houseCentre.y, restoreSize, isExact ? "yes" : "NO", isBounded ? "yes" : "NO",
                 bounds.min.x, bounds.max.x, bounds.min.y, bounds.max.y);
    return _logic->RefitHouse();
}

void AdventHouse_Finale::OnScreenSizeChanged() {
    // Before that the pull-out still steers the camera between two fixed views, and HouseRestored
    // checks the fit when it is over.
    if (_restored) RefitHouseAndResume();
}

// The feast

void AdventHouse_Finale::PlayConfetti() {
    const CameraRig& rig = _logic->Stage().cameraControl->Rig();
    const float halfHeight = rig.HalfHeight();
    if (_confettiPrefab) {
        SpawnConfetti(*_confettiPrefab, rig.Center(), halfHeight * 2 * _confettiScalePerViewHeight, _sortingLayer,
                      _sortingOrder);
    }
    const float scale = RainScale(halfHeight, _rainReferenceHalfHeight);
    Particles* rain = nullptr;
    if (_rainPrefab) rain = SpawnConfetti(*_rainPrefab, rig.Center(), scale, _sortingLayer, _sortingOrder);
    // The width is set in the rain's own units, before scaling, so RainEmitterWidth needs the
    // scale as well as the width of the view.
    if (rain) rain->shapeSize.x = RainEmitterWidth(rig.View().Size().x, scale, rain->shapeSize.x, _rainWidthMargin);
}

}  // namespace TC::World::Game::AdventCalendar
