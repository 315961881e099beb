/*
 * Builds the house behind an opaque white and then moves on to the intro. It first brings the
 * camera rooms in line with the regions, then resolves what the visit is about, and starts one of
 * two coroutines: one day's room or the whole house. Both begin loading the displays, wait a
 * limited time for the finished scenes, restore what the child moved and report that the house is
 * ready. A day that can't be played turns into a visit of the whole house.
 */
#include "advent/house/visit/load_data.h"

#include <cmath>

#include "advent/house/finished/activity_display.h"
#include "advent/house/finished/activity_display_set.h"
#include "advent/house/finished/finished_scene_set.h"
#include "advent/house/free_roam/decoration_set.h"
#include "advent/house/visit/activity_spawn.h"
#include "advent/house/visit/room_entry.h"
#include "advent/house/visit/room_sync.h"
#include "advent/presentation/camera/camera_control.h"
#include "advent/presentation/camera/house_camera_setup.h"
#include "advent/presentation/camera/world_scale.h"
#include "advent/presentation/hud/hud.h"
#include "advent/presentation/white_fade.h"
#include "advent/rooms/activity_room.h"
#include "advent/season/cold_start.h"
#include "advent/season/game_data.h"
#include "engine/base/log.h"
#include "engine/text/joined.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventHouse_LoadData> registered;

void AdventHouse_LoadData::Describe(Fields& field) {
    AdventHouse_StateBase::Describe(field);
    FIELDS(field, _eventSceneReady, _openedFor);
}

void AdventHouse_LoadData::OnEnabled() {
    // Comes first, so that nothing of the building up below can be seen.
    _logic->Overlay().WhiteFade->SetOpaque();
    _logic->Overlay().Hud->Hide(true);
    DisableUserControl();
    _logic->UseHouseView();
    // The rooms are synced before their fit is checked and before ResolveEntry looks for the day's
    // room among them.
    SyncRooms();
    CheckRoomsFit();
    // A cold start copy only reports that the scene is ready; no entry is resolved and nothing is
    // built.
    if (AdventColdStart::IsColdStartCopy) return _eventSceneReady->Raise();
    const AdventHouseEntry entry = ResolveEntry();
    // Begun before the room is built, so both load side by side; WaitForFinishedScenes collects
    // the result later.
    _logic->Building().FinishedScenes->BeginLoad(*_logic, entry);
    if (entry.IsRegion()) Start(BuildRegion());
    else Start(BuildWholeHouse());
}

// The camera's places

void AdventHouse_LoadData::SyncRooms() {
    const AdventHouseBuilding& house = _logic->Building();
    const std::vector<std::string> changes =
        AdventHouseRoomSync::Sync(*house.Rooms, AdventHouseRoomSync::Specs(house.Regions));
    if (changes.empty()) return;
    Log::Warning(this,
                 "[Advent] House LoadData: {0} camera room(s) differed from their regions and were rebuilt from the "
                 "blocks (press Write Rooms on [House]/Regions to save them): {1}",
                 changes.size(), Joined(changes, "; "));
}

void AdventHouse_LoadData::CheckRoomsFit() {
    const AdventHouseBuilding& house = _logic->Building();
    const float restored = house.Rooms->HomeSize(), fit = house.CameraSetup->HouseFitHalfHeight();
    // Leaving a room goes back to the home size, which has to be the half height that shows the
    // whole house on this screen. A difference is only reported, not corrected.
    if (std::abs(restored - fit) <= AdventHouseRoomSync::TOLERANCE) return;
    const Camera& camera = _logic->Stage().cameraControl->GameCamera();
    Log::Warning(this,
                 "[Advent] The {0} camera rooms restore a half height of {1:F3}, but the whole house needs {2:F3} on "
                 "{3}x{4} (aspect {5:F3}): leaving a room would show the wrong size. They must start after the house "
                 "is fitted",
                 house.Rooms->rooms.size(), restored, fit, camera.PixelSize().x, camera.PixelSize().y, camera.Aspect());
}

// What the visit is about

AdventHouseEntry AdventHouse_LoadData::ResolveEntry() {
    const AdventGameData& data = _logic->GameData();
    // The calendar's choice counts only if the calendar is loaded; otherwise the scene was opened
    // by itself and the developer's entry is used.
    AdventHouseEntry entry = AdventHouseEntry::Choose({data.SelectedDay, data.HouseEntryMode},
                                                      AdventColdStart::IsCalendarLoaded(), DeveloperEntry());
    const AdventDayEntry* day = entry.IsRegion() && data.Config() ? data.Config()->DayEntry(entry.Day) : nullptr;
    AdventHouseRegion* region = entry.IsRegion() ? _logic->RegionForDay(entry.Day) : nullptr;
    // The camera room is looked up through the region, so without a region there is no room
    // either.
    const bool hasRoom = region && _logic->Building().Rooms->Find(region->RoomId()) != CameraRooms::None;
    if (const auto problem = AdventHouseEntry::RegionProblem(entry, day, region, hasRoom)) {
        Log::Warning(this, "[Advent] House entry {0}: {1}; showing the whole house instead", entry.ToString(),
                     *problem);
        // All three are replaced together. A day or region left over would let the intro go to the
        // day's activity although the whole house is shown.
        entry = AdventHouseEntry::WholeHouse(entry.FromDebug);
        day = nullptr;
        region = nullptr;
    }
    // The day is stored as a copy, with any other activity already put in, so later steps read the
    // activity that is really played.
    _logic->SetEntry(entry, day ? std::optional(WithOverride(*day)) : std::nullopt, region);
    return entry;
}

AdventHouseEntry AdventHouse_LoadData::DeveloperEntry() const {
    const AdventGameData& data = _logic->GameData();
    // An activity the scene was opened for goes before the debug settings. The first day that uses
    // it is taken.
    if (_openedFor) {
        for (const AdventDayEntry& day : data.Config()->Days()) {
            if (day.activity == _openedFor) return {day.dayNumber, AdventHouseEntryMode::Region};
        }
        return {1, AdventHouseEntryMode::Region};  // a room that has no day yet is a guest in the first one's
    }
    const AdventDebugSettings* settings = data.DebugSettings();
    // Without settings the first day's room is the default.
    if (!settings) return {1, AdventHouseEntryMode::Region};
    return {settings->EditorSelectedDay(), settings->EditorHouseEntryMode()};
}

AdventDayEntry AdventHouse_LoadData::WithOverride(const AdventDayEntry& day) const {
    const AdventDebugSettings* settings = _logic->GameData().DebugSettings();
    AdventActivity* other = _openedFor.Get();
    // The override from the settings is asked for only if the scene was not opened for an
    // activity.
    if (!other && settings) other = settings->ActivityOverrideFor(day.dayNumber);
    return AdventActivityLineup::IsOverridden(day.activity.Get(), other) ? day.WithActivity(other) : day;
}

// One day's room

Task<> AdventHouse_LoadData::BuildRegion() {
    // The room has to exist before its pictures are collected. If nothing was spawned, room is
    // null and the visit goes on with an empty region.
    co_await SpawnActivity();
    const AdventActivityRoom* room = _logic->CurrentActivity();
    const std::vector<Box> pictures = AdventActivityDisplay::Pictures(room ? &room->Object() : nullptr);
    _logic->Building().FinishedScenes->SetPlayedRoom(pictures);
    // Displays that arrive behind the white need no fade; the intro turns it on again.
    _logic->Building().ActivityDisplays->FadeInArrivals = false;
    // Takes the middle of the played region as the starting point, where the whole house takes the
    // middle of the camera rig.
    _logic->Building().ActivityDisplays->BeginLoad(*_logic, _logic->Entry(), pictures,
                                                   _logic->CurrentRegion()->WorldRect().Center());
    _logic->Letterbox().ShowFor(_logic->CurrentRegion());
    // Gives what was just spawned a frame before the camera enters the room.
    co_await NextFrame();
    co_await _logic->RoomEntry().EnterRegionRoom(false, true);
    co_await WaitForFinishedScenes();
    // Done before RaiseReady, so whoever waits for the house finds the moved decorations in place.
    RestoreHouse();
    RaiseReady();
    _logic->GoToIntro();
}

Task<> AdventHouse_LoadData::SpawnActivity() {
    const AdventDayEntry& day = *_logic->DayEntry();
    // Both a missing activity and one without a usable template end here with a warning, and the
    // visit continues without a room.
    if (!day.activity || !day.activity->RoomPrefab().IsValid()) {
        const std::string problem = day.activity ? Format("activity {0} has no room template", day.activity->LogName())
                                                 : "the Activity row has no activity";
        Log::Warning(this, "[Advent] Day {0}: {1}; nothing spawned", day.dayNumber, problem);
        co_return;
    }
    const LoadHandle load = Load<Template>(_logic.Get(), day.activity->RoomPrefab());
    // The logic is given the handle before the wait, so it knows of the load even if this state is
    // left meanwhile.
    _logic->TrackPrefabHandle(load);
    co_await load.WhenDone();
    if (const Template* source = load.Get<Template>()) {
        MakeRoom(*source);
    } else {
        Log::Warning(this, "[Advent] Day {0}: the room template of {1} did not load ({2}: {3}); nothing spawned",
                     day.dayNumber, day.activity->LogName(), load.Status(), load.Problem());
    }
}

void AdventHouse_LoadData::MakeRoom(const Template& source) {
    SceneObject& items = *_logic->Building().ItemsRoot;
    SceneObject& made = SceneObject::Create(source, &items);
    AdventActivityRoom* room = made.Get<AdventActivityRoom>();
    // The component must sit on the root of the template. Without it the copy is destroyed and no
    // activity is set.
    if (!room) {
        Log::Warning(this, "[Advent] Day {0}: {1} has no AdventActivityRoom on its root; not spawned",
                     _logic->Entry().Day, source.Key());
        return Destroy(&made);
    }
    const AdventHouseRegion& region = *_logic->CurrentRegion();
    // The template's own scale goes in, so this must be read before the local scale is changed
    // below.
    const auto place = AdventActivitySpawn::Place(region, _logic->WorldScale(), items, made.LocalScale());
    made.SetPosition(place.Position);
    made.SetLocalScale(place.LocalScale);
    // Particles are scaled separately, by the spawn scale alone and not by the combined local
    // scale.
    AdventWorldScale::ScaleParticles(&made, place.SpawnScale);
    // Holds the room entry and not this state, since the room may ask for its framing long after
    // loading is over.
    const auto frameRoom = [entry = &_logic->RoomEntry()](float seconds, Ease ease) {
        return entry->FrameRoomTween(seconds, ease);
    };
    room->Setup(
        {.EffectsRoot = _logic->Building().EffectsRoot, .FrameRoom = frameRoom, .RoomScale = region.ActivityScale()});
    // Set last, so CurrentActivity never returns a room that is not placed and set up.
    _logic->SetActivity(room);
}

// The whole house

Task<> AdventHouse_LoadData::BuildWholeHouse() {
    // There is no region to frame, so the letterbox gets none.
    _logic->Letterbox().ShowFor(nullptr);
    _logic->Building().ActivityDisplays->BeginLoad(*_logic, _logic->Entry(), {},
                                                   _logic->Stage().cameraControl->Rig().Center());
    co_await WaitForFinishedScenes();
    RestoreHouse();
    RaiseReady();
    // Leaves a frame between the ready event and the change of state.
    co_await NextFrame();
    _logic->GoToIntro();
}

Task<> AdventHouse_LoadData::WaitForFinishedScenes() {
    const AdventFinishedSceneSet& scenes = *_logic->Building().FinishedScenes;
    const double start = Clock::Real();
    while (scenes.IsLoading() && Clock::Real() - start < scenes.ReadyTimeoutSeconds()) co_await NextFrame();
    if (!scenes.IsLoading()) co_return;
    Log::Warning(this,
                 "[Advent] House LoadData: the finished scenes are still loading after {0:F1} s; the house shows now "
                 "and they appear when they arrive",
                 scenes.ReadyTimeoutSeconds());
}

void AdventHouse_LoadData::RestoreHouse() {
    const AdventGameData& data = _logic->GameData();
    if (!data.Profile()) {
        Log::Warning(this, "[Advent] House LoadData: no profile on the game data; nothing the child moved is restored");
    }
    // Without a profile an empty list is restored, so Restore runs in either case.
    const auto moves = data.Profile() ? data.Profile()->houseMoves() : Core::Profiles::AdventPlacedDecoration::List();
    _logic->Building().DecorationSet->Restore(moves, _logic->Entry().Mode, data.Config());
}

void AdventHouse_LoadData::RaiseReady() {
    _logic->RaiseHouseReady();
    // The event is optional here; the logic is told in any case, and first.
    if (_eventSceneReady) _eventSceneReady->Raise();
}

}  // namespace TC::World::Game::AdventCalendar
