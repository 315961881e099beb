#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/time/task.h"
#include "remoteconfig/backends/remote_config_backend.h"
#include "remoteconfig/host/remote_config_boot_rules.h"

namespace TC::World::RemoteConfig {

class RemoteConfigStore;

struct RemoteConfigLoaderSettings {
    std::vector<Engine::Ref<RemoteConfigBackend>> backends;  // the first one wins every key that it has
    std::function<RemoteConfigBackend::Keys()> keys = [] { return RemoteConfigBackend::Keys(); };
    std::function<float()> timeoutSeconds = [] { return RemoteConfigBootRules::DEFAULT_BOOT_TIMEOUT_SECONDS; };
    std::function<bool()> verbose = [] { return false; };  // logs what each backend has brought
    std::string prefix = "[RemoteConfig]";
    std::string profileDescription = "none";
    Engine::Ref<const Engine::Referable> context;  // whom the log lines are about
};

// Fills a store from its backends, which all load at the same time. The app never waits longer than the time-out: a
// backend that is late at the boot first takes part with what it knows from earlier, and its new values follow when
// they come. A refresh publishes all or nothing.
class RemoteConfigLoader {
public:
    // Gets the values, and a line for the log that sums up the boot. It publishes them.
    using Completion = std::function<void(const RemoteConfigSnapshot&, const std::string& summary)>;

    RemoteConfigLoader(RemoteConfigStore& store, RemoteConfigLoaderSettings settings);
    ~RemoteConfigLoader();
    RemoteConfigLoader(const RemoteConfigLoader&) = delete;
    RemoteConfigLoader& operator=(const RemoteConfigLoader&) = delete;

    const std::vector<Engine::Ref<RemoteConfigBackend>>& Backends() const { return _settings.backends; }
    const std::string& ProfileDescription() const { return _settings.profileDescription; }

    // Calls `complete` exactly once, unless the loader is disposed first; inside this call when all backends answer at
    // once. True when they all were in time.
    Engine::Task<bool> Boot(float maxAgeMinutes, Completion complete);

    // True when new values were published. While another load is under way this one joins it.
    Engine::Task<bool> RefreshAsync(float maxAgeMinutes, const std::string& trigger);

    void Publish(const RemoteConfigSnapshot& snapshot);

    // Ends every wait. Nothing is called or published after it.
    void Dispose();

private:
    using Load = Engine::Task<RemoteConfigSnapshot>;

    Engine::Task<bool> LoadAtBoot(float maxAgeMinutes, Completion complete);
    Engine::Task<bool> LoadAgain(float maxAgeMinutes, std::string trigger);
    Engine::Task<bool> Join(Engine::Task<bool> running);
    Engine::Task<bool> FinishesWithinTimeout(Engine::Task<> operation);

    std::vector<Load> StartLoads(const RemoteConfigBackend::Keys& keys, float maxAgeMinutes,
                                 const std::string& trigger) const;
    std::vector<RemoteConfigBackendState> StatesOf(const std::vector<Load>& loads,
                                                   const RemoteConfigBackend::Keys& keys) const;
    std::string SummaryOf(const std::vector<RemoteConfigBackendState>& states, double start) const;
    template <class... T>
    void Warn(std::string_view pattern, const T&... values) const;

    RemoteConfigStore& _store;
    RemoteConfigLoaderSettings _settings;
    Engine::TaskSource<> _lifetime;
    Engine::Task<bool> _inFlight;  // the last boot or refresh
    int _generation = 0;           // counts what was published
    bool _disposed = false;
};

}  // namespace TC::World::RemoteConfig
