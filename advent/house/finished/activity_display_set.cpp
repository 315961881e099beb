/*
 * Fills the house around the played room with still displays of days that are not completed.
 * BeginLoad picks the days and queues them, nearest to the camera first; Pump keeps up to three
 * loads running. Each arrival is spawned, dropped again if it covers the played room, and
 * otherwise faded in, after which Pump starts the next. The queue, the loads in flight and the
 * load number are shared between these steps.
 */
#include "advent/house/finished/activity_display_set.h"

#include <algorithm>

#include "advent/house/finished/activity_display.h"
#include "advent/house/finished/activity_display_plan.h"
#include "advent/house/finished/finished_scene_plan.h"
#include "advent/house/finished/finished_scene_set.h"
#include "advent/house/house_logic.h"
#include "advent/house/visit/activity_spawn.h"
#include "advent/presentation/frame/room_frame.h"
#include "advent/presentation/letterbox/blur_plan.h"
#include "advent/season/game_data.h"
#include "engine/base/log.h"
#include "engine/draw/drawable.h"
#include "engine/time/clock.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;
namespace Plan = AdventActivityDisplayPlan;

namespace {

const Registered<AdventActivityDisplaySet> registered;

// Why nothing can be loaded for a day; empty when something can.
std::string Lack(const AdventDayRequest& request) {
    if (!request.Region) return "has no region";
    if (!request.Activity) return "has no activity";
    if (request.Activity->RoomPrefab().IsValid()) return "";
    return Format("has activity {0}, which has no room template", request.Activity->LogName());
}

// All that the widest and the narrowest screen show around a day's room.
bool IsSeenAround(const Box& played, const Box& block) {
    constexpr float narrowest = 1;
    // Overlapping one of the two views is enough for a block to count as seen.
    return std::ranges::any_of(std::array{AdventRoomFrame::SUPPORTED_ASPECTS.back(), narrowest}, [&](float aspect) {
        return AdventFinishedScenePlan::Overlaps(AdventRoomFrame::View(played, aspect), block);
    });
}

}  // namespace

void AdventActivityDisplaySet::BeginLoad(AdventHouse_Logic& logic, const AdventHouseEntry& entry,
                                         std::vector<Box> playedRoom, Vec2 camera) {
    // Clears what an earlier call left before the new state is written.
    Clear();
    _logic = logic;
    _playedRoom = std::move(playedRoom);
    _startedAt = Clock::Real();
    _loadSeconds = 0;
    // Loads still running from an earlier call carry the old number; when they arrive, they are
    // released and not spawned.
    ++_load;
    const AdventGameData& data = logic.GameData();
    if (!data.Config()) {
        Log::Warning(this, "[Advent] House displays: no config on the game data; no display is shown");
        return;
    }
    if (data.DebugSettings() && data.DebugSettings()->HideActivityDisplays()) return;
    // Without a room to play in, the child goes on into the whole house.
    const AdventHouseRegion* played = _playedRoom.empty() ? nullptr : logic.RegionForDay(entry.Day);
    std::vector<std::pair<int, Vec2>> places;
    for (const int day :
         Plan::DisplayDays(AdventFinishedSceneSet::CompletedDays(data.Profile()), entry.Mode, entry.Day)) {
        // Lack comes first, because the branch below and all later steps use the request's region
        // and activity without checking them. With no played region, every day that lacks nothing
        // is queued.
        const AdventDayRequest request = AdventDayRequest::Of(day, logic);
        if (const std::string lack = Lack(request); !lack.empty()) {
            Log::Warning(this, "[Advent] House displays: day {0} {1}; nothing shown there", day, lack);
        } else if (!played || IsSeenAround(played->WorldRect(), request.Region->WorldRect())) {
            places.emplace_back(day, request.Region->ActivityPosition());
        }
    }
    // LoadOrder returns only days, so each request is made anew from its day.
    for (const int day : Plan::LoadOrder(std::move(places), camera)) _queue.push_back(AdventDayRequest::Of(day, logic));
    Pump();
}

void AdventActivityDisplaySet::Clear() {
    // Fades end before their displays are destroyed.
    StopFades();
    for (const auto& [day, display] : _displays) Destroy(display);
    _displays.clear();
    _hidden.clear();
    _queue.clear();
    _inFlight.clear();
}

// Called at the start and after each arrival, so that a freed place is filled until the queue is
// empty.
void AdventActivityDisplaySet::Pump() {
    while (int(_inFlight.size()) < Plan::CONCURRENT_LOADS && !_queue.empty()) {
        const AdventDayRequest request = _queue.front();
        _queue.pop_front();
        // Noted before the load starts, so that an arrival finds its entry to erase, however soon
        // it comes.
        _inFlight.push_back(request);
        const auto arrived = [this, request, load = _load](const LoadHandle& handle) {
            if (load == _load) Arrived(request, handle);
            else handle.Release();
        };
        Load<Template>(_logic.Get(), request.Activity->RoomPrefab(), _logic->SharpnessOfRooms())
            .Then(Callback<LoadHandle>(this, arrived));
    }
    // Also reached when nothing was queued, so the time is then set at once. It counts from
    // BeginLoad.
    if (!IsLoading()) _loadSeconds = float(Clock::Real() - _startedAt);
}

// One that can't be shown costs no other.
void AdventActivityDisplaySet::Arrived(const AdventDayRequest& request, const LoadHandle& load) {
    // Frees the place first, whatever becomes of the room, so that the Pump at the end can use it.
    // A day is queued once, so its number is enough to find it.
    std::erase_if(_inFlight, [&](const AdventDayRequest& other) { return other.Day == request.Day; });
    try {
        if (const Template* room = load.Get<Template>()) {
            Spawn(request, *room);
        } else {
            Log::Warning(this, "[Advent] House displays: day {0}'s room ({1}) did not load ({2}); nothing shown there",
                         request.Day, request.Activity->LogName(), load.Problem());
        }
    } catch (const std::exception& problem) {
        Log::Error(
            this,
            "[Advent] House displays: day {0}'s display ({1}) threw while it was spawned, so it is not shown and "
            "its room's handle is released: {2}",
            request.Day, request.Activity->LogName(), problem.what());
    }
    // Being in _displays is the one sign that a display stands. Its template's handle is then
    // handed to the logic; for a room that failed, is seen from above or was hidden, it is
    // released here.
    if (_displays.contains(request.Day)) _logic->TrackPrefabHandle(load);
    else load.Release();
    Pump();
}

void AdventActivityDisplaySet::Spawn(const AdventDayRequest& request, const Template& room) {
    const auto place = AdventActivitySpawn::Place(*request.Region, _logic->WorldScale(), Object(), Vec3::One);
    // Drops the key up to its first hyphen: for day 5, "a-b-c" gives "Display-05-b-c". Without a
    // hyphen, find returns npos, adding 1 wraps to 0, and the whole key stays.
    const std::string name = Format("Display-{0:00}-{1}", request.Day, room.Key().substr(room.Key().find('-') + 1));
    SceneObject* display = AdventActivityDisplay::Spawn(room, Object(), name, {place.Position, place.LocalScale});
    if (!display) return;
    AdventActivityDisplay::SetSortingOrder(*display, AdventFinishedScenePlan::SORTING_ORDER);
    AdventActivityDisplay::LeaveOutSharedTree(*display, request.Day);
    // Measured after the shared tree was left out, and before FadeIn, which sets every alpha to 0
    // and would leave no picture to compare.
    if (Plan::HiddenByOverlap(AdventActivityDisplay::Pictures(display), _playedRoom)) {
        _hidden.push_back(request.Day);
        // Destroyed at once, because Arrived releases the template's handle right after this
        // returns.
        return DestroyNow(display);
    }
    _displays[request.Day] = display;
    if (FadeInArrivals) FadeIn(*display);
}

void AdventActivityDisplaySet::FadeIn(const SceneObject& display) {
    // Remembers each picture's own alpha, so that the fade ends there and not at 1: one of 0.8
    // stands at 0.2 after 0.05 of the 0.2 seconds.
    std::vector<std::pair<Ref<Drawable>, float>> pictures;
    for (Drawable* picture : display.GetAllInChildren<Drawable>(true)) pictures.emplace_back(picture, picture->color.a);
    const auto show = [pictures](float elapsed) {
        const float part = Plan::FadeInAlpha(elapsed, Plan::FADE_IN_SECONDS);
        for (const auto& [picture, alpha] : pictures) {
            // A picture may be gone before the fade is over, hence the test.
            if (picture) picture->color.a = alpha * part;
        }
    };
    // Hides the display right away, so that it isn't seen at full strength before the tween's
    // first step.
    show(0);
    _fades.push_back(
        Tween::Value(&display, 0, Plan::FADE_IN_SECONDS, Plan::FADE_IN_SECONDS, show).Ease(Ease::Linear).Unscaled());
}

void AdventActivityDisplaySet::StopFades() {
    // Completing brings the pictures to their own alpha, where merely dropping a fade would leave
    // them half faint. The list is emptied before the loop begins.
    for (const Tween& fade : std::exchange(_fades, {})) fade.Complete();
}

// Counts waiting days as well as running loads, since both can still change what the capture
// shows. Lack has made sure that each request here has a region.
bool AdventActivityDisplaySet::IsLoadingWithin(const Box& capture) const {
    const auto isWithin = [&capture](const AdventDayRequest& request) {
        return AdventLetterboxBlurPlan::RelevantToCapture(request.Region->WorldRect(), capture);
    };
    return std::ranges::any_of(_queue, isWithin) || std::ranges::any_of(_inFlight, isWithin);
}

}  // namespace TC::World::Game::AdventCalendar
