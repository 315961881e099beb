#pragma once
#include <string>

#include "engine/base/event.h"
#include "engine/time/task.h"
#include "remoteconfig/values/remote_config_snapshot.h"

namespace TC::World::RemoteConfig {

// Brings a store fresh values when somebody asks for them: the host that fills it.
class RemoteConfigRefresher {
public:
    virtual ~RemoteConfigRefresher() = default;
    // True when new values were published. `trigger` says in the log why this was asked for.
    virtual Engine::Task<bool> RefreshAsync(float maxAgeMinutes, const std::string& trigger) = 0;
};

// The remote values that readers see now. A host publishes them; until then every key reads its default.
class RemoteConfigStore {
public:
    explicit RemoteConfigStore(std::string name) : _name(name.empty() ? "?" : std::move(name)) {}

    const std::string& Name() const { return _name; }
    const RemoteConfigSnapshot& Snapshot() const { return _snapshot; }
    bool IsFetchComplete() const { return _isFetchComplete; }
    Engine::Event<RemoteConfigSnapshot> SnapshotChanged;

    // The value of a key asset, or its default; without a key the type's neutral value.
    template <class Key>
    auto Read(const Key* key) const {
        return key ? key->ReadFrom(_snapshot) : decltype(key->ReadFrom(_snapshot))();
    }

    // False at once when there is nobody to ask.
    Engine::Task<bool> RefreshAsync(float maxAgeMinutes, const std::string& trigger);

    // For hosts
    void Apply(RemoteConfigSnapshot snapshot, bool fetchComplete);
    void SetRefresher(Engine::Ref<RemoteConfigRefresher> refresher) { _refresher = std::move(refresher); }
    void ClearRefresher(const RemoteConfigRefresher* refresher);  // a newer one stays
    void Reset();                                                 // forgets its subscribers, too

private:
    std::string _name;
    RemoteConfigSnapshot _snapshot;
    Engine::Ref<RemoteConfigRefresher> _refresher;
    bool _isFetchComplete = false;
};

// The store of the app itself. RemoteConfigHost fills it.
extern RemoteConfigStore AppRemoteConfig;

}  // namespace TC::World::RemoteConfig
