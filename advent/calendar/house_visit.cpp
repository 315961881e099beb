/*
 * Runs a visit to the house through events: it raises the load, hides the calendar once the house
 * reports ready, and brings the calendar back when the house closes, fails to come or can't be
 * loaded. The calendar's state decides whether an event still matters, since a house can arrive
 * after the wait for it has ended. Every way back goes through ReturnToCalendar, which covers the
 * screen in white before anything is shown again.
 */
#include "advent/calendar/house_visit.h"

#include <algorithm>

#include "advent/calendar/calendar.h"
#include "advent/presentation/camera/camera_control.h"
#include "advent/presentation/white_fade.h"
#include "core/voruziv/loading/scene_loader.h"
#include "engine/base/log.h"
#include "engine/time/clock.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;
using namespace Tidewell::VorUziv::Core::Loading;

static const Registered<AdventHouseVisit> registered;

void AdventHouseVisit::Describe(Fields& field) {
    FIELDS(field, _logic, _houseScene, _eventSceneLoad, _eventSceneUnload, _worldRoots, _sceneCanvases);
    field.Method("E_OnHouseReady", this, &AdventHouseVisit::E_OnHouseReady);
    field.Method("E_OnHouseClosed", this, &AdventHouseVisit::E_OnHouseClosed);
}

bool AdventHouseVisit::IsVisiting() const { return _logic->IsInState("WindowTransitionOut"); }

// Being loaded, or there and about to be ready.
bool AdventHouseVisit::IsHouseOnItsWay() const {
    return std::ranges::any_of(Scenes::FindAll<SceneLoader>(), [this](const SceneLoader* loader) {
        return loader->sceneAssetReference() == _houseScene && loader->state() != SceneLoaderState::Destroyed;
    });
}

bool AdventHouseVisit::CanLoadHouse() const {
    // Abandoned at 100 s, a try at 130 s is refused and one at 161 s goes ahead. Unscaled time
    // keeps the wait independent of the game's time scale.
    return HasHouseScene() &&
           (!_houseAbandoned || Clock::Unscaled() - _houseAbandonedAt > ABANDONED_HOUSE_RETRY_SECONDS);
}

void AdventHouseVisit::LoadHouse() {
    if (!CanLoadHouse()) {
        return ReturnWithoutHouse(HasHouseScene() ? "An earlier house load is still pending"
                                                  : "No house scene is assigned");
    }
    _houseAbandoned = false;
    _eventSceneLoad->Raise(_houseScene, SceneLoadOptions(false, true, false, false));
}

void AdventHouseVisit::ReturnWithoutHouse(std::string_view reason) {
    Log::Warning(this, "[Advent] {0}: back to the calendar", reason);
    ReturnToCalendar(false);
}

// One that is there but never gets ready would lie white over the calendar.
void AdventHouseVisit::HouseLoadTimedOut() {
    // A timeout that comes after the house was shown, or after the visit ended, changes nothing.
    if (_houseShown || !IsVisiting()) return;
    Log::Warning(this, "[Advent] Advent-HouseReady did not arrive in time: back to the calendar");
    // Asked before the unload is raised below, which could change what the loaders report. Only a
    // house that no loader is bringing counts as abandoned and blocks the next tries.
    _houseAbandoned = !IsHouseOnItsWay();
    _houseAbandonedAt = Clock::Unscaled();
    ReturnToCalendar(true);
}

void AdventHouseVisit::E_OnHouseReady() {
    if (_houseAbandoned || !IsVisiting()) {
        Log::Warning(this, "[Advent] A house arrived that the calendar is no longer waiting for: unloading it");
        // The late house has turned up after all, so the next visit needn't sit out the rest of
        // the wait.
        _houseAbandoned = false;
        return UnloadHouse();
    }
    if (std::exchange(_houseShown, true)) return;
    SetSceneShown(false);
    _logic->WhiteFade().SetClear();  // the house has a white of its own
}

void AdventHouseVisit::E_OnHouseClosed() {
    if (IsVisiting()) ReturnToCalendar(true);
}

void AdventHouseVisit::ReturnToCalendar(bool unloadsHouse) {
    _logic->WhiteFade().SetOpaque();
    // The calendar was hidden only if the house got as far as being shown; otherwise there is
    // nothing to restore.
    if (std::exchange(_houseShown, false)) SetSceneShown(true);
    if (unloadsHouse) UnloadHouse();
    _logic->GoToReturnFromHouse();
}

void AdventHouseVisit::UnloadHouse() {
    if (HasHouseScene()) _eventSceneUnload->Raise(_houseScene);
}

// What was hidden before stays so afterwards.
void AdventHouseVisit::SetSceneShown(bool isShown) {
    _logic->CameraControl().GameCamera().SetEnabled(isShown);
    if (!isShown) {
        for (const auto& root : _worldRoots) {
            // Only roots that are on now are remembered. One that was already off isn't in the
            // list, so the way back doesn't switch it on.
            if (root && root->IsSwitchedOn()) _rootsHiddenForHouse.push_back(root);
        }
        for (const auto& canvas : _sceneCanvases) {
            if (canvas && canvas->IsSwitchedOn()) _canvasesHiddenForHouse.push_back(canvas);
        }
    }
    for (const auto& root : _rootsHiddenForHouse) {
        // The same list serves both directions; a root that has gone during the visit is skipped.
        if (root) root->SetActive(isShown);
    }
    for (const auto& canvas : _canvasesHiddenForHouse) {
        if (canvas) canvas->SetEnabled(isShown);
    }
    if (!isShown) return;
    // Emptied after showing, so that the next visit gathers afresh what is on by then.
    _rootsHiddenForHouse.clear();
    _canvasesHiddenForHouse.clear();
}

}  // namespace TC::World::Game::AdventCalendar
