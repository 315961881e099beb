/*
 * Ties the advent's remote store to a loader for as long as one component lives. Creation builds
 * the loader, registers the host as the store's refresher and then boots, and the booted snapshot
 * goes out through the loader's Publish. A return to the foreground asks the store, not the
 * loader, for a refresh. A static reference names the host in charge, and destruction undoes the
 * registration only for that one.
 */
#include "advent/season/remote/remote_config_host.h"

#include "advent/season/remote/remote_config.h"
#include "engine/base/at_start.h"
#include "engine/base/log.h"
#include "engine/scene/scenes.h"
#include "engine/text/joined.h"
#include "remoteconfig/host/platform_loader.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;
using namespace RemoteConfig;

static const Registered<AdventRemoteConfigHost> registered;

static Ref<AdventRemoteConfigHost> active;
static const AtStart reset([] { active = nullptr; });

void AdventRemoteConfigHost::Describe(Fields& field) {
    FIELDS(field, _platformProfiles, _catalog, _maxAgeMinutes, _timeoutSeconds, _verboseLogging);
}

void AdventRemoteConfigHost::OnCreated() {
    if (active) {
        Log::Warning(this, "{0} A second Advent remote config host ({1}) removed itself: {2} is already loading",
                     PREFIX, Name(), active->Name());
        // The surplus host leaves before it has a loader, so _loader stays null in it; the
        // callbacks that may still reach it check for that.
        return Destroy(&Object());
    }
    active = this;
    Scenes::Keep(Object());
    _loader = MakeLoader();
    // Values that an earlier host has brought stay until the new ones are there: the menu must not flicker.
    if (!AdventRemoteConfig.IsFetchComplete()) AdventRemoteConfig.Apply(RemoteConfigSnapshot::Empty, false);
    AdventRemoteConfig.SetRefresher({this, *this});
    _loader->Boot(_maxAgeMinutes,
                  [this](const RemoteConfigSnapshot& snapshot, const std::string&) { _loader->Publish(snapshot); });
}

std::unique_ptr<RemoteConfigLoader> AdventRemoteConfigHost::MakeLoader() {
    PlatformLoader platform(_platformProfiles.Get(), _catalog);
    if (!platform.hasProfile) {
        Log::Warning(this,
                     "{0} Profile {1}: every seasonal_xmas_advent_* key reads its default (the menu button stays "
                     "hidden)",
                     PREFIX, platform.settings.profileDescription);
    }
    // The lambdas read the fields when they are called, so later changes count. They capture this,
    // so they must not be called once the host is gone.
    platform.settings.timeoutSeconds = [this] { return _timeoutSeconds; };
    platform.settings.verbose = [this] { return _verboseLogging; };
    platform.settings.prefix = PREFIX;
    platform.settings.context = this;
    return std::make_unique<RemoteConfigLoader>(AdventRemoteConfig, std::move(platform.settings));
}

Task<bool> AdventRemoteConfigHost::RefreshAsync(float maxAgeMinutes, const std::string& trigger) {
    return _loader ? _loader->RefreshAsync(maxAgeMinutes, trigger) : DoneTask(false);
}

void AdventRemoteConfigHost::OnPause(bool isPaused) {
    if (!isPaused && _loader) AdventRemoteConfig.RefreshAsync(_maxAgeMinutes, "resume");
}

void AdventRemoteConfigHost::OnDestroyed() {
    // A surplus host that removed itself ends here too, and must not clear the reference or the
    // refresher of the one in charge.
    if (active != this) return;
    active = nullptr;
    _loader->Dispose();
    AdventRemoteConfig.ClearRefresher(this);
}

std::string AdventRemoteConfigHost::Describe(const RemoteConfigSnapshot& snapshot) {
    std::vector<std::string> values;
    for (const std::string& name : snapshot.Names()) values.push_back(name + "=" + snapshot.TryGet(name)->ToString());
    return Joined(values);
}

}  // namespace TC::World::Game::AdventCalendar
