/*
 * Loads the finished scenes of completed days and stands them in their regions. BeginLoad starts
 * the loads, and each result comes to Arrived, which on a day's visit keeps it back until
 * SetPlayedRoom is called. Make then places the scene and plays it to its end; it goes into
 * _scenes, or inactive into _hidden if it would cover the played room. RevealWholeHouse later
 * shows the hidden ones it is told to and loads those that are not held.
 */
#include "advent/house/finished/finished_scene_set.h"

#include <algorithm>

#include "advent/house/finished/activity_display.h"
#include "advent/house/finished/activity_display_plan.h"
#include "advent/house/finished/finished_scene.h"
#include "advent/house/finished/finished_scene_plan.h"
#include "advent/house/free_roam/decoration_set.h"
#include "advent/house/free_roam/finale_plan.h"
#include "advent/house/house_logic.h"
#include "advent/house/tree/tree_save.h"
#include "advent/house/visit/activity_spawn.h"
#include "advent/season/game_data.h"
#include "engine/base/log.h"
#include "engine/text/joined.h"
#include "engine/time/clock.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;
namespace Plan = AdventFinishedScenePlan;

namespace {

const Registered<AdventFinishedSceneSet> registered;

// Why nothing can be loaded for a day; empty when something can.
std::string Lack(const AdventDayRequest& request, std::string_view noRegion) {
    // The order matters: the activity must be known to exist before it is asked for its scene.
    if (!request.Region) return std::string(noRegion);
    if (!request.Activity) return "its row has no activity";
    if (request.Activity->FinishedScene().IsValid()) return "";
    return Format("activity {0} has no finished scene", request.Activity->LogName());
}

template <class Map>
AdventFinishedSceneSet::Days DaysOf(const Map& scenes) {
    AdventFinishedSceneSet::Days days;
    // The maps go through their keys in ascending order, so the days come out sorted.
    for (const auto& scene : scenes) days.push_back(scene.first);
    return days;
}

}  // namespace

AdventFinishedSceneSet::Days AdventFinishedSceneSet::ShownDays() const { return DaysOf(_scenes); }
AdventFinishedSceneSet::Days AdventFinishedSceneSet::HiddenDays() const { return DaysOf(_hidden); }

AdventFinishedSceneSet::Days AdventFinishedSceneSet::CompletedDays(const Core::Profiles::SOProfileAdventData* profile) {
    Days days;
    for (int day = 1; day <= AdventCalendarConfig::TOTAL_DAYS; ++day) {
        // A null profile gives an empty list, so callers need no check of their own.
        if (profile && profile->HasCompletedDay(day)) days.push_back(day);
    }
    return days;
}

// Loading

void AdventFinishedSceneSet::BeginLoad(AdventHouse_Logic& logic, const AdventHouseEntry& entry) {
    // Before _logic is replaced, because Clear has the stickers forgotten by the house that they
    // were added to.
    Clear();
    _logic = logic;
    _loadSeconds = 0;
    _startedAt = Clock::Real();
    // From here on, callbacks of earlier loads carry an old number and do nothing.
    ++_load;
    _awaitsRoom = entry.IsRegion();
    const AdventGameData& data = logic.GameData();
    if (!data.Profile() || !data.Config()) {
        // The work goes on after this: without a profile no day counts as completed, and without a
        // config Lack turns down each day in the loop.
        Log::Warning(this, "[Advent] House scenes: no {0} on the game data; no finished scene is shown",
                     data.Profile() ? "config" : "profile");
    }
    std::vector<AdventDayRequest> loads;
    for (const int day : Plan::DaysToShow(CompletedDays(data.Profile()), entry.Mode, entry.Day)) {
        const AdventDayRequest request = AdventDayRequest::Of(day, logic);
        if (const std::string lack = Lack(request, "has no region"); lack.empty()) {
            loads.push_back(request);
        } else {
            Log::Warning(this, "[Advent] House scenes: day {0} is completed but {1}; nothing shown there", day, lack);
        }
    }
    // Set in full before the first load starts, so that no arrival can bring it to 0 while others
    // are still to be asked for. With no loads it is 0 at once, and LoadSeconds stays 0.
    _pending = int(loads.size());
    for (const AdventDayRequest& request : loads) Load(request, &AdventFinishedSceneSet::Arrived);
}

void AdventFinishedSceneSet::Clear() {
    // The stickers belong to the scenes destroyed below, so the decorations let go of them first.
    if (_logic && _logic->Building().DecorationSet) _logic->Building().DecorationSet->ForgetStickers();
    for (const auto* scenes : {&_scenes, &_hidden}) {
        for (const auto& [day, scene] : *scenes) {
            if (scene) Destroy(&scene->Object());
        }
    }
    _scenes.clear();
    _hidden.clear();
    _waiting.clear();
    _requested.clear();
    _playedRoom.clear();
    _pending = 0;
}

void AdventFinishedSceneSet::Load(const AdventDayRequest& request,
                                  void (AdventFinishedSceneSet::*arrived)(const Arrival&)) {
    // Noted when the load starts, whether or not it succeeds. RevealWholeHouse takes each
    // requested day that isn't hidden for one already shown.
    _requested.push_back(request.Day);
    Await({request, Engine::Load<Template>(this, request.Activity->FinishedScene(), _logic->SharpnessOfRooms())},
          arrived);
}

void AdventFinishedSceneSet::Await(const Arrival& arrival, void (AdventFinishedSceneSet::*arrived)(const Arrival&)) {
    // Request and load number are captured by value, since the arrival passed in may be gone when
    // the callback runs. A load begun under number 4 that ends when _load is 5 is dropped.
    const auto arrive = [this, request = arrival.request, arrived, load = _load](const LoadHandle& handle) {
        if (load == _load) (this->*arrived)({request, handle});
    };
    arrival.load.Then(Callback<LoadHandle>(this, arrive));
}

void AdventFinishedSceneSet::Arrived(const Arrival& arrival) {
    // A waiting arrival is not taken off _pending, so IsLoading stays true until the played room
    // is known and the scene has been dealt with.
    if (_awaitsRoom) return _waiting.push_back(arrival);
    const auto& [request, load] = arrival;
    if (const Template* source = load.Get<Template>()) {
        Spawn(request, *source);
    } else {
        Log::Warning(this,
                     "[Advent] House scenes: day {0}'s finished scene ({1}) did not load ({2}); nothing shown there",
                     request.Day, request.Activity->LogName(), load.Problem());
    }
    // Failed loads count down too, or IsLoading would never end. The time is taken at the last
    // arrival and includes any wait for the played room.
    if (--_pending == 0) _loadSeconds = float(Clock::Real() - _startedAt);
}

void AdventFinishedSceneSet::SetPlayedRoom(std::vector<Box> pictures) {
    _playedRoom = std::move(pictures);
    // Must be false before the waiting ones are sent round again, or Arrived would put them
    // straight back.
    _awaitsRoom = false;
    // One after the other: to make them all takes longer than a frame.
    for (const Arrival& arrival : std::exchange(_waiting, {})) Await(arrival, &AdventFinishedSceneSet::Arrived);
}

// The whole house

void AdventFinishedSceneSet::RevealWholeHouse(int playedDay, bool roomLeaves) {
    if (!_logic) {
        Log::Warning(this,
                     "[Advent] House scenes: the finale's pull-out started before any scene load; no scene is brought "
                     "back");
        return;
    }
    // Scenes made from now on have no played room to keep free, so Make doesn't hide them for it.
    _playedRoom.clear();
    // Kept for Revealed, whose warning differs for the day that was played.
    _playedDay = playedDay;
    Days shown = _requested;
    // Hidden scenes were requested but can't be seen. With 1, 2 and 5 requested and 2 hidden, 1
    // and 5 count as shown.
    std::erase_if(shown, [this](int day) { return _hidden.contains(day); });
    const Days completed = CompletedDays(_logic->GameData().Profile());
    for (const int day : AdventHouseFinalePlan::ScenesRevealedAtPullOut(completed, playedDay, roomLeaves, shown)) {
        Reveal(day);
    }
}

void AdventFinishedSceneSet::Reveal(int day) {
    const AdventDayRequest request = AdventDayRequest::Of(day, *_logic);
    if (const std::string lack = Lack(request, "it has no region"); !lack.empty()) {
        Log::Warning(
            this, "[Advent] House scenes: day {0}'s scene should show in the whole house but {1}; nothing shown there",
            day, lack);
        return;
    }
    const auto held = _hidden.find(day);
    // This load goes to Revealed, past _waiting and _pending, so IsLoading doesn't tell of it.
    if (held == _hidden.end()) return Load(request, &AdventFinishedSceneSet::Revealed);
    // Copied out first, because erasing the entry ends the life of what held points to.
    const Ref<AdventFinishedScene> scene = held->second;
    _hidden.erase(held);
    if (!scene) return;
    scene->Object().SetActive(true);
    // Only Show is left to do: Make has already placed the scene and played it to its end before
    // it was hidden.
    Guarded(request, scene->Object(), [&] { Show(request, *scene); });
}

// Leaves _pending alone, since Reveal never added to it.
void AdventFinishedSceneSet::Revealed(const Arrival& arrival) {
    const auto& [request, load] = arrival;
    if (const Template* source = load.Get<Template>()) return Spawn(request, *source);
    Log::Warning(this, "[Advent] House scenes: day {0}'s finished scene ({1}) did not load ({2}); {3}", request.Day,
                 request.Activity->LogName(), load.Problem(),
                 request.Day == _playedDay ? "the room's own art shows there" : "nothing shown there");
}

// One scene

void AdventFinishedSceneSet::Spawn(const AdventDayRequest& request, const Template& source) {
    SceneObject& made = SceneObject::Create(source, &Object());
    Guarded(request, made, [&] { Make(request, made); });
}

// Whatever goes wrong with one scene, the others come, and so does the child.
void AdventFinishedSceneSet::Guarded(const AdventDayRequest& request, SceneObject& scene,
                                     const std::function<void()>& make) {
    try {
        make();
    } catch (const std::exception& problem) {
        Log::Error(this, "[Advent] House scenes: day {0}'s finished scene ({1}) is not shown: {2}", request.Day,
                   request.Activity->LogName(), problem.what());
        // Show enters the scene in _scenes before the steps that may fail, so the entry has to go
        // along with the object. For a scene that fails earlier there is nothing to erase.
        _scenes.erase(request.Day);
        DestroyNow(&scene);
    }
}

void AdventFinishedSceneSet::Make(const AdventDayRequest& request, SceneObject& made) {
    const std::string source = made.Name();  // "Scene-" and the slug
    const auto place = AdventActivitySpawn::Place(*request.Region, _logic->WorldScale(), Object(), made.LocalScale());
    // Placed before the overlap test below, which needs the pictures where they will stand.
    made.SetPosition(place.Position);
    made.SetLocalScale(place.LocalScale);
    // Day 7 makes "Scene-07-snow-globe" of "Scene-snow-globe": the cut is at the first hyphen, so
    // those in the slug stay. Without a hyphen, npos + 1 wraps to 0 and the whole name is kept.
    made.Rename(Format("Scene-{0:00}-{1}", request.Day, source.substr(source.find('-') + 1)));
    AdventFinishedScene* scene = made.Get<AdventFinishedScene>();
    if (!scene) {
        Log::Warning(this, "[Advent] House scenes: {0} has no AdventFinishedScene on its root; not shown", source);
        return Destroy(&made);
    }
    scene->PlayToItsEnd();
    // Before the overlap test, so that a tree that is left out can't be the reason for hiding the
    // scene.
    DropSharedTree(request.Day, made);
    // A hidden scene gets no sorting order, baubles or stickers yet; those come with Show when
    // Reveal brings it back.
    if (AdventActivityDisplayPlan::HiddenByOverlap(AdventActivityDisplay::Pictures(&made), _playedRoom)) {
        made.SetActive(false);
        _hidden[request.Day] = scene;
    } else {
        Show(request, *scene);
    }
}

void AdventFinishedSceneSet::Show(const AdventDayRequest& request, AdventFinishedScene& scene) {
    // Entered first; if a later step throws, Guarded takes it out again.
    _scenes[request.Day] = scene;
    scene.SetSortingOrder(Plan::SORTING_ORDER);
    if (scene.HasTree()) DressTree(request.Day, scene);
    _logic->Building().DecorationSet->AddStickers(request.Day,
                                                  scene.MakeStickers(request.Activity->Slug(), request.Day));
}

void AdventFinishedSceneSet::DropSharedTree(int day, const SceneObject& scene) const {
    if (!AdventActivityDisplayPlan::LeavesOutSharedTree(day)) return;
    // Destroyed at once, because Make asks for the scene's pictures right after this.
    if (const auto tree = scene.Find(Plan::SHARED_TREE_PATH)) return DestroyNow(tree);
    Log::Warning(this, "[Advent] House scenes: day {0}'s scene has no {1} to leave out for day {2}'s tree", day,
                 Plan::SHARED_TREE_PATH, Plan::DRESSED_TREE_DAY);
}

void AdventFinishedSceneSet::DressTree(int day, AdventFinishedScene& scene) const {
    const AdventGameData& data = _logic->GameData();
    // Without a profile or a config the lists are empty, and the tree is shown plain.
    const auto saved = data.Profile() ? data.Profile()->treeBaubles() : AdventTreeSave::Saved();
    const auto catalogue = data.Config() ? data.Config()->AllItems() : AdventTreeSave::Catalogue();
    const auto baubles = AdventTreeSave::Restore(saved, catalogue);
    const int shown = scene.ShowBaubles(baubles);

    const std::vector<std::string> ignored = AdventTreeSave::IgnoredIds(saved, catalogue);
    // What follows only serves the warning, so a tree whose saved ids were all usable ends here.
    if (ignored.empty()) return;
    std::vector<std::string> entries;
    for (const auto& [item, place] : baubles) {
        // Lists what was restored; the number shown can be smaller, because ShowBaubles passes
        // over items without a picture.
        entries.push_back(Format("{0} at ({1:F3}, {2:F3})", item->Id(), place.x, place.y));
    }
    Log::Warning(
        this,
        "[Advent] House scenes: day {0}'s tree shows the child's own tree: {1} saved bauble(s){2}; ignored {3} "
        "saved id(s) that are not a placeable item or whose point is not finite ({4})",
        day, shown, shown ? Format(" ({0})", Joined(entries, ", ")) : ", the plain tree", ignored.size(),
        Joined(ignored, ", "));
}

}  // namespace TC::World::Game::AdventCalendar
