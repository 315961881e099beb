/*
 * Holds what one visit to the house is about, stores what the child reaches, and keeps the view to
 * come back to. SetEntry clears what an earlier visit left, and SetActivity then names the room
 * that is played, which the drag scale and the letterbox follow. StoreSolvedDay raises the event
 * channels, asks the profile afterwards whether the day arrived, and reports it if not. SetView
 * only remembers numbers; they reach the camera with EnableUserControl, so a refit has to come
 * first. The room entry and the letterbox exist from OnCreated until OnDestroyed.
 */
#include "advent/house/house_logic.h"

#include "advent/house/finished/activity_display_set.h"
#include "advent/house/finished/finished_scene_set.h"
#include "advent/house/free_roam/decoration_set.h"
#include "advent/house/house_letterbox.h"
#include "advent/house/tree/decorate_button.h"
#include "advent/house/tree/decorate_tray.h"
#include "advent/house/visit/back_to_calendar_button.h"
#include "advent/house/visit/room_entry.h"
#include "advent/presentation/camera/camera_control.h"
#include "advent/presentation/camera/house_camera_setup.h"
#include "advent/presentation/frame/house_grid.h"
#include "advent/presentation/hud/help_button.h"
#include "advent/presentation/hud/prompt_player.h"
#include "advent/presentation/touch/drag_handler.h"
#include "advent/presentation/touch/tap_targets.h"
#include "advent/presentation/touch/tappable.h"
#include "advent/presentation/white_fade.h"
#include "advent/rooms/activity_room.h"
#include "advent/season/analytics.h"
#include "advent/season/game_data.h"
#include "engine/base/log.h"
#include "engine/camera/camera_rooms.h"
#include "engine/draw/picture.h"
#include "engine/draw/screen.h"
#include "engine/text/joined.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;
using AdventHouseRewardPlan::EVENT_DAY_COMPLETED, AdventHouseRewardPlan::PARAMETER_DAY;

static const Registered<AdventHouse_Logic> registered;

// The building, the overlay and the letterbox settings describe themselves into the same `field`,
// beside the names listed here.
void AdventHouse_Logic::Describe(Fields& field) {
    FIELDS(field, _stateMachine);
    _building.Describe(field);
    _overlay.Describe(field);
    FIELDS(field, _gameData, _eventDoItemCollected, _eventDoDayCompleted, _eventHouseReady, _eventHouseClosed,
           _roomEntryTimeoutSeconds);
    _letterboxSettings.Describe(field);
}

void AdventHouse_Logic::OnCreated() {
    // A list that was filled in by hand is kept as it is; the children are searched only when it
    // is empty.
    if (_building.Regions.empty()) {
        for (AdventHouseRegion* region : Object().GetAllInChildren<AdventHouseRegion>())
            _building.Regions.emplace_back(region);
    }
    try {
        (void)*AudioBus();  // a room that can't be heard would stop in the middle of an answer
        _roomEntry = std::make_unique<AdventHouseRoomEntry>(*this, _roomEntryTimeoutSeconds);
        _letterbox = std::make_unique<AdventHouseLetterbox>(*this, _letterboxSettings);
    } catch (...) {
        Object().SetActive(false);  // a house that lacks a part never opens, and the calendar leads the child back
        throw;
    }
}

void AdventHouse_Logic::OnPause(bool isPaused) {
    if (!isPaused) _letterbox->RequestRecapture();
}

void AdventHouse_Logic::OnFocus(bool hasFocus) {
    if (hasFocus) _letterbox->RequestRecapture();
}

// Both are released here, while the logic is still whole. The letterbox holds a reference to it,
// and if left to the member destructors it would go after later members such as _entry and
// _currentActivity.
void AdventHouse_Logic::OnDestroyed() {
    _letterbox.reset();
    _roomEntry.reset();
}

// This visit

void AdventHouse_Logic::SetEntry(const AdventHouseEntry& entry, std::optional<AdventDayEntry> day,
                                 AdventHouseRegion* region) {
    // Clearing _lastStore lets the same day be stored again in a new visit; otherwise
    // StoreSolvedDay would return the old result. The drag scale goes back to 1 because no room is
    // played yet.
    _entry = entry;
    _dayEntry = std::move(day);
    _currentRegion = region;
    _currentActivity = nullptr;
    _lastStore = {};
    SuccessLineEndSeconds = 0;
    RewardLines.clear();
    Stage().dragHandler->RoomScale = 1;
}

void AdventHouse_Logic::SetActivity(AdventActivityRoom* room) {
    // The old room is lowered while it is still the current one, and the lift is updated only
    // after the new one is set. Calling this again with the same room skips the lowering. Null
    // means that no room is played, and gives a scale of 1.
    if (_currentActivity != room) _letterbox->LowerActivity();
    _currentActivity = room;
    Stage().dragHandler->RoomScale = room ? room->RoomScale() : 1;
    _letterbox->UpdateActivityLift();
}

AdventHouseRegion* AdventHouse_Logic::RegionForDay(int day) const {
    // Empty entries in the list are skipped, and the first region with this day wins. Callers must
    // expect null for a day without a region.
    for (const auto& region : _building.Regions) {
        if (region && region->DayNumber() == day) return region.Get();
    }
    return nullptr;
}

bool AdventHouse_Logic::IsHouseLoading() const {
    // Finished scenes count wherever they are, displays only within the letterbox's relevance
    // rect.
    return _building.FinishedScenes->IsLoading() ||
           _building.ActivityDisplays->IsLoadingWithin(_letterbox->RelevanceRect());
}

float AdventHouse_Logic::WorldScale() const { return Stage().cameraControl->WorldScale(); }

Sharpness AdventHouse_Logic::SharpnessOfRooms() const {
    // Measured at the fit of the whole house, not at the present zoom, so the result stays the
    // same while the camera moves. If the screen gives half of the engine's PixelsPerUnit, the
    // ratio is 0.5.
    const float pixelsPerUnit =
        AdventTapTargets::PixelsPerUnit(Screen::Size().y, _building.CameraSetup->HouseFitHalfHeight());
    return SharpnessAt(pixelsPerUnit / PixelsPerUnit);
}

float AdventHouse_Logic::ContentScale() const {
    return _currentActivity ? _currentActivity->ContentScale() : WorldScale();
}

// What is reached

static bool MarksLastCompleted(const AdventDayStore& store) {
    // Shared by the storing and the report, so that the warning names the same step that was
    // taken.
    return AdventReplayRule::MarksLastCompleted(store.HasReward(), store.WasCompletedBefore,
                                                store.RewardCollectedBefore);
}

const AdventDayStore& AdventHouse_Logic::StoreSolvedDay(float solvedAt) {
    const int day = _entry.Day;
    // A second call in the visit ends here, before any channel is raised again.
    if (_lastStore.IsOf(day)) return _lastStore;
    const AdventItem* reward = _dayEntry ? _dayEntry->Reward() : nullptr;
    // Only a day that may lack a reward passes without one. A reward with an empty id is refused
    // on any day, since isRewardless is false as soon as a reward exists. A refusal leaves
    // _lastStore alone, so a later call tries again.
    const bool isRewardless = !reward && AdventDayEntry::MayHaveNoReward(day);
    if (!_entry.IsRegion() || day <= 0 || (!isRewardless && (!reward || reward->Id().empty()))) {
        Log::Warning(this, "[Advent] Day {0} solved but it has no reward: nothing is stored", day);
        return AdventDayStore::None;
    }

    // Whoever keeps the progress hears the channels.
    auto* profile = _gameData->Profile();
    AdventDayStore store{.Day = day, .RewardId = reward ? reward->Id() : "", .SolvedAt = solvedAt};
    // Both flags must be read before the channels are raised; afterwards the profile may already
    // hold this very solve, and a first time would look like a replay.
    store.WasCompletedBefore = profile && profile->HasCompletedDay(day);
    store.RewardCollectedBefore = profile && reward && profile->HasCollectedItem(reward->Id());
    const bool completesDay = AdventReplayRule::CompletesDay(store.WasCompletedBefore);
    // The item is told before the day. With a profile, both are raised inside one SaveAtOnce;
    // without one they are still raised, for whoever else listens.
    const auto tell = [&] {
        if (store.GivesReward()) _eventDoItemCollected->Raise(store.RewardId);
        if (completesDay) _eventDoDayCompleted->Raise(day);
    };
    if (profile) profile->SaveAtOnce(tell);
    else tell();
    if (completesDay) {
        if (MarksLastCompleted(store)) _gameData->LastCompletedDay = day;
        AdventAnalytics::LogEvent(std::string(EVENT_DAY_COMPLETED), std::string(PARAMETER_DAY), std::to_string(day));
    }
    store.CompletedDayCountAfter = profile ? profile->completedDayCount() : 0;
    // Asked anew, after the channels, so it tells what really arrived. A replay counts as recorded
    // too, as the profile has the day already. Without a profile this is false, and the count
    // above is 0.
    store.Recorded = profile && profile->HasCompletedDay(day) && (!reward || profile->HasCollectedItem(store.RewardId));
    _lastStore = store;
    // The report reads _lastStore, so the assignment must come first.
    if (!store.Recorded) ReportUnrecorded();
    return _lastStore;
}

void AdventHouse_Logic::ReportUnrecorded() const {
    const AdventDayStore& store = _lastStore;
    std::vector<std::string> steps;
    // The steps are worked out again from the flags taken before the solve. A day completed
    // earlier whose reward is not given leaves the list empty, and the warning says "nothing new".
    if (store.GivesReward()) steps.push_back("DoItemCollected(" + store.RewardId + ")");
    if (!store.WasCompletedBefore) {
        steps.push_back(Format("DoDayCompleted({0})", store.Day));
        if (MarksLastCompleted(store)) steps.push_back(Format("LastCompletedDay {0}", store.Day));
        steps.push_back(Format("{0}/{1} {2}", EVENT_DAY_COMPLETED, PARAMETER_DAY, store.Day));
    }
    const std::string_view reason =
        store.WasCompletedBefore ? "the day was already completed" : "its reward was already collected";
    Log::Warning(this,
                 "[Advent] Day {0} stored at the solve{1}{2}: {3}; the profile has the day{4}: NO; {5} of {6} days "
                 "completed{7} (the profile asset's own listeners did not record it)",
                 store.Day, store.IsReplay() ? Format(" (replay: {0}, no reward)", reason) : "",
                 store.HasReward() ? "" : " (no reward)", steps.empty() ? "nothing new" : Joined(steps),
                 store.HasReward() ? " and the item" : "", store.CompletedDayCountAfter,
                 AdventCalendarConfig::TOTAL_DAYS, _gameData->HouseForced() ? ", house forced" : "");
}

void AdventHouse_Logic::StoreTreeBaubles(Core::Profiles::AdventPlacedDecoration::List baubles) {
    // The list is moved into the profile. Without a profile it is dropped with a warning, and play
    // goes on.
    if (auto* profile = _gameData->Profile()) return profile->SaveTreeBaubles(std::move(baubles));
    Log::Warning(this, "[Advent] Day {0}'s tree not saved: no profile on the game data", _entry.Day);
}

// The view

void AdventHouse_Logic::SetView(float fitHalfHeight, float zoomMultiplier) {
    _viewFitHalfHeight = fitHalfHeight;
    _viewZoomMultiplier = zoomMultiplier;
}

// A room that could not be played is left at once.
void AdventHouse_Logic::UseHouseView() {
    // Remembered before LeaveRoom, because the refit below depends on where the camera was. If it
    // was in no room and the fit is still good, only the view's numbers are set again.
    const bool isInRoom = _building.Rooms->Current() != CameraRooms::None;
    if (isInRoom) LeaveRoom();
    if (isInRoom || _building.CameraSetup->IsFitStale()) RefitHouse();
    else SetView(_building.CameraSetup->HouseFitHalfHeight(), Stage().cameraControl->MaxZoomIn());
}

void AdventHouse_Logic::LeaveRoom() {
    CameraRooms& rooms = *_building.Rooms;
    // The camera takes restoreSeconds to leave a room. It is set to 0 for this one call and then
    // put back, so that other ways out keep their time.
    const float seconds = std::exchange(rooms.restoreSeconds, 0);
    rooms.Leave();
    rooms.restoreSeconds = seconds;
}

float AdventHouse_Logic::RefitHouse() {
    // The fit is applied before the boundaries are read, and the camera rooms get them as the home
    // to return to. User control is not given here; the caller does that.
    const float fit = _building.CameraSetup->ApplyHouseFit();
    _building.Rooms->homeBounds = _building.CameraSetup->HouseBoundaries();
    SetView(fit, Stage().cameraControl->MaxZoomIn());
    return fit;
}

void AdventHouse_Logic::EnableUserControl() {
    // The zoom comes first here but second in SetView. Both are floats, so the compiler would not
    // notice a swap.
    Stage().cameraControl->EnableUserControl(_viewZoomMultiplier, _viewFitHalfHeight);
}

float AdventHouse_Logic::FadeSeconds(float authored) const {
    const AdventDebugSettings* settings = _gameData->DebugSettings();
    // Without debug settings nothing is skipped.
    return AdventHouseHandOff::FadeSeconds(authored, settings && settings->SkipTransitions());
}

void AdventHouse_Logic::RaiseHouseReady() {
    // Listeners hear that the house is ready before the letterbox is armed, so what they change at
    // once is done before it may capture. The channel is optional, the arming is not.
    if (_eventHouseReady) _eventHouseReady->Raise();
    _letterbox->Arm();
}

void AdventHouse_Logic::RaiseHouseClosed() {
    if (_eventHouseClosed) _eventHouseClosed->Raise();
}

}  // namespace TC::World::Game::AdventCalendar
