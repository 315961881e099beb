#include "advent/house/finished/activity_display_set.h"

#include <algorithm>

#include "advent/house/finished/activity_display.h"
#include "advent/house/house_logic.h"
#include "advent/house/visit/activity_spawn.h"
#include "advent/presentation/letterbox/blur_plan.h"
#include "advent/season/game_data.h"
#include "engine/data/log.h"
#include "engine/draw/drawable.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventActivityDisplaySet> registered;

void AdventActivityDisplaySet::BeginLoad(AdventHouse_Logic& logic, const AdventHouseEntry& entry,
                                         std::vector<Box> playedRoom, Vec2 camera) {
    _logic = logic;
    _playedRoom = std::move(playedRoom);
    ++_load;
    std::vector<int> completed;
    const auto* profile = logic.GameData().Profile();
    for (int day = 1; day <= AdventCalendarConfig::TOTAL_DAYS; ++day) {
        if (profile && profile->HasCompletedDay(day)) completed.push_back(day);
    }
    std::vector<std::pair<int, Vec2>> places;
    for (const int day : AdventActivityDisplayPlan::DisplayDays(completed, entry.Mode, entry.Day)) {
        if (const AdventHouseRegion* region = logic.RegionForDay(day))
            places.emplace_back(day, region->ActivityPosition());
        else Log::Warning(this, "[Advent] House displays: day {0} has no region; nothing shown there (D93)", day);
    }
    const std::vector<int> order = AdventActivityDisplayPlan::LoadOrder(std::move(places), camera);
    _queue.assign(order.begin(), order.end());
    Pump();
}

void AdventActivityDisplaySet::Pump() {
    while (int(_inFlight.size()) < AdventActivityDisplayPlan::CONCURRENT_LOADS && !_queue.empty()) {
        const int day = _queue.front();
        _queue.pop_front();
        const AdventDayEntry* entry = _logic->GameData().Config()->DayEntry(day);
        if (!entry || !entry->activity) continue;
        _inFlight.push_back(day);
        const auto arrived = [this, day, load = _load](LoadHandle handle) {
            if (load == _load) Arrived(day, handle);
            else handle.Release();
        };
        Load<Template>(_logic.Get(), entry->activity->RoomPrefab()).Then(Callback<LoadHandle>(this, arrived));
    }
}

void AdventActivityDisplaySet::Arrived(int day, LoadHandle load) {
    std::erase(_inFlight, day);
    try {
        if (const Template* room = load.Get<Template>()) Show(day, *room);
        else Log::Warning(this, "[Advent] House displays: day {0}'s room did not load ({1})", day, load.Problem());
    } catch (const std::exception& problem) {
        Log::Error(this, "[Advent] House displays: day {0}'s display is not shown: {1}", day, problem.what());
    }
    if (_displays.contains(day)) _logic->TrackPrefabHandle(load);
    else load.Release();
    Pump();
}

void AdventActivityDisplaySet::Show(int day, const Template& room) {
    SceneObject& display = AdventActivityDisplay::Spawn(room, Object(), Format("Display-{0:00}", day));
    const auto place =
        AdventActivitySpawn::Place(*_logic->RegionForDay(day), _logic->WorldScale(), Object(), display.LocalScale());
    display.SetPosition(place.Position);
    display.SetLocalScale(place.LocalScale);
    AdventActivityDisplay::SetSortingOrder(display, AdventActivityDisplayPlan::SORTING_ORDER);
    if (AdventActivityDisplayPlan::HiddenByOverlap(AdventActivityDisplay::Pictures(&display), _playedRoom)) {
        Destroy(&display);
        return;
    }
    _displays[day] = display;
    if (FadeInArrivals) FadeIn(display);
}

void AdventActivityDisplaySet::FadeIn(SceneObject& display) {
    for (Drawable* picture : display.GetAllInChildren<Drawable>(true)) {
        const float alpha = picture->color.a;
        picture->color.a = 0;
        _fades.push_back(Tween::Alpha(picture, alpha, AdventActivityDisplayPlan::FADE_IN_SECONDS).Unscaled());
    }
}

void AdventActivityDisplaySet::OnDisabled() {
    for (const Tween& fade : std::exchange(_fades, {})) fade.Complete();
}

bool AdventActivityDisplaySet::IsLoadingWithin(const Box& capture) const {
    const auto matters = [&](int day) {
        return AdventLetterboxBlurPlan::RelevantToCapture(_logic->RegionForDay(day)->WorldRect(), capture);
    };
    return std::ranges::any_of(_queue, matters) || std::ranges::any_of(_inFlight, matters);
}

}  // namespace TC::World::Game::AdventCalendar
