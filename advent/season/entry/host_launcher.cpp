/*
 * Brings the calendar in from the host scene, one frame after the host's first. It does nothing
 * when one of the advent's scenes is already there, and only warns when the calendar scene or the
 * load event is not usable. The load itself is left to the listeners of the event.
 */
#include "advent/season/entry/host_launcher.h"

#include <algorithm>

#include "advent/season/log.h"
#include "advent/season/state_base.h"
#include "engine/scene/scenes.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;
using Tidewell::VorUziv::Core::Loading::SceneLoadOptions;

static const Registered<AdventHostLauncher> registered;

// Empty names are passed over without asking isLoaded, and an empty list gives false.
bool AdventHostLauncherRules::AnyLoaded(const std::vector<std::string>& sceneNames,
                                        const std::function<bool(const std::string&)>& isLoaded) {
    return std::ranges::any_of(sceneNames, [&](const std::string& name) { return !name.empty() && isLoaded(name); });
}

void AdventHostLauncher::Describe(Fields& field) {
    FIELDS(field, _eventSceneDoLoad, _calendarScene, _adventSceneNames);
}

Task<> AdventHostLauncher::Open() {
    // The scenes are looked up a frame later, so one that appears in the meantime still counts as
    // loaded.
    co_await NextFrame();
    if (AdventHostLauncherRules::AnyLoaded(_adventSceneNames,
                                           [](const std::string& name) { return Scenes::Find(name) != nullptr; })) {
        AdventLog::Load(this, "Host scene started with an Advent scene already loaded: nothing to open");
    } else if (AdventExitRules::CanLoad(true, _calendarScene.IsValid(), bool(_eventSceneDoLoad))) {
        AdventLog::Load(this, "Host scene started: asking its scene loader for the calendar (Event_SceneDoLoad)");
        // No outcome comes back here. AdventLoadMonitor notices the calendar's arrival by looking
        // for its scene.
        _eventSceneDoLoad->Raise(_calendarScene, SceneLoadOptions(true, false, true, true));
    } else {
        Log::Warning(this, "[Advent] [Host] No valid calendar scene or load event: nothing to open");
    }
}

}  // namespace TC::World::Game::AdventCalendar
