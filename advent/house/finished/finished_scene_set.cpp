#include "advent/house/finished/finished_scene_set.h"

#include <algorithm>

#include "advent/house/finished/activity_display.h"
#include "advent/house/finished/finished_scene.h"
#include "advent/house/free_roam/decoration_set.h"
#include "advent/house/house_logic.h"
#include "advent/house/tree/tree_save.h"
#include "advent/house/visit/activity_spawn.h"
#include "advent/season/game_data.h"
#include "engine/data/log.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;
namespace Plan = AdventActivityDisplayPlan;

static const Registered<AdventFinishedSceneSet> registered;

std::vector<int> AdventFinishedSceneSet::CompletedDays() const {
    std::vector<int> days;
    const auto* profile = _logic->GameData().Profile();
    for (int day = 1; day <= AdventCalendarConfig::TOTAL_DAYS; ++day) {
        if (profile && profile->HasCompletedDay(day)) days.push_back(day);
    }
    return days;
}

void AdventFinishedSceneSet::BeginLoad(AdventHouse_Logic& logic, const AdventHouseEntry& entry) {
    _logic = logic;
    _awaitsRoom = entry.IsRegion();
    for (const int day : Plan::FinishedDays(CompletedDays(), entry.Mode, entry.Day)) Request(day);
}

void AdventFinishedSceneSet::Request(int day) {
    const AdventDayEntry* entry = _logic->GameData().Config()->DayEntry(day);
    if (!entry || !entry->activity || !entry->activity->FinishedScene().IsValid() || !_logic->RegionForDay(day)) {
        Log::Warning(this,
                     "[Advent] House scenes: day {0} is completed but has no finished scene; nothing shown there (D68)",
                     day);
        return;
    }
    ++_pending;
    const auto arrived = [this, day](const LoadHandle& load) { Arrived(day, load); };
    Load<Template>(this, entry->activity->FinishedScene()).Then(Callback<LoadHandle>(this, arrived));
}

void AdventFinishedSceneSet::Arrived(int day, const LoadHandle& load) {
    if (_awaitsRoom) {
        _waiting.emplace_back(day, load);
        return;
    }
    --_pending;
    if (const Template* source = load.Get<Template>()) return Spawn(day, *source);
    Log::Warning(this, "[Advent] House scenes: day {0}'s finished scene did not load ({1}); nothing shown there", day,
                 load.Problem());
}

// One that can't be made costs no other.
void AdventFinishedSceneSet::SetPlayedRoom(std::vector<Box> pictures) {
    _playedRoom = std::move(pictures);
    _awaitsRoom = false;
    for (const auto& [day, load] : std::exchange(_waiting, {})) {
        try {
            Arrived(day, load);
        } catch (const std::exception& problem) {
            Log::Error(this, "[Advent] House scenes: day {0}'s finished scene is not shown: {1}", day, problem.what());
        }
    }
}

void AdventFinishedSceneSet::Spawn(int day, const Template& source) {
    SceneObject& made = SceneObject::Create(source, &Object());
    const auto place =
        AdventActivitySpawn::Place(*_logic->RegionForDay(day), _logic->WorldScale(), Object(), made.LocalScale());
    made.SetPosition(place.Position);
    made.SetLocalScale(place.LocalScale);
    AdventFinishedScene* scene = made.Get<AdventFinishedScene>();
    if (!scene) {
        Log::Warning(this, "[Advent] House scenes: {0} has no AdventFinishedScene on its root; not shown (D68)",
                     source.Key());
        return Destroy(&made);
    }
    scene->PlayToItsEnd();
    if (day == Plan::SHARED_TREE_DAY) {
        if (const auto tree = made.Find(Plan::SHARED_TREE_PATH)) DestroyNow(tree);
    }
    if (!Plan::HiddenByOverlap(AdventActivityDisplay::Pictures(&made), _playedRoom)) return Show(day, *scene);
    made.SetActive(false);
    _hidden[day] = scene;
}

void AdventFinishedSceneSet::Show(int day, AdventFinishedScene& scene) {
    _scenes[day] = scene;
    AdventActivityDisplay::SetSortingOrder(scene.Object(), Plan::SORTING_ORDER);
    if (scene.HasTree()) DressTree(scene);
    const std::string& slug = _logic->GameData().Config()->DayEntry(day)->activity->Slug();
    _logic->Building().DecorationSet->AddStickers(day, scene.MakeStickers(slug, day));
}

void AdventFinishedSceneSet::DressTree(AdventFinishedScene& scene) {
    const AdventGameData& data = _logic->GameData();
    if (data.Profile())
        scene.ShowBaubles(AdventTreeSave::Restore(data.Profile()->treeBaubles(), data.Config()->AllItems()));
}

void AdventFinishedSceneSet::RevealWholeHouse(int playedDay, bool roomLeaves) {
    _playedRoom.clear();
    for (const auto& [day, scene] : std::exchange(_hidden, {})) {
        scene->Object().SetActive(true);
        Show(day, *scene);
    }
    for (const int day : CompletedDays()) {
        if (!_scenes.contains(day) && (day != playedDay || roomLeaves)) Request(day);
    }
}

}  // namespace TC::World::Game::AdventCalendar
