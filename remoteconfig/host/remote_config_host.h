#pragma once
#include <memory>

#include "core/voruziv/events/game_events.h"
#include "core/voruziv/remote_config_bus.h"
#include "engine/scene/component.h"
#include "remoteconfig/host/remote_config_bus_queue.h"
#include "remoteconfig/host/remote_config_loader.h"
#include "remoteconfig/store/remote_config_store.h"

namespace TC::World::RemoteConfig {

class RemoteConfigKeyCatalog;
class RemoteConfigPlatformProfiles;

// Fills the app's store when the app starts, and answers the remote-configuration bus from it. Readers who ask before
// the values are there get their answer when they are; a value that never comes is answered with a neutral one.
class RemoteConfigHost : public Engine::Component, public RemoteConfigRefresher {
public:
    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnDestroyed() override;

    float BootTimeoutSeconds() const { return _bootTimeoutSeconds; }
    Engine::Task<bool> RefreshAsync(float maxAgeMinutes, const std::string& trigger) override;

private:
    using Bus = Tidewell::VorUziv::RemoteConfigBus;

    std::unique_ptr<RemoteConfigLoader> MakeLoader();
    void CompleteBoot(const RemoteConfigSnapshot& snapshot);

    template <class T, T (*Read)(const RemoteConfigSnapshot&, const std::string& key)>
    void HandleGet(std::string key, Bus::Answer<T> callback);

    Engine::Ref<Bus> _eventConfigBus;
    Engine::Ref<Tidewell::VorUziv::Core::GameEvents::GameEvent_Bool> _eventRemoteConfigFetched;
    Engine::Ref<RemoteConfigPlatformProfiles> _platformProfiles;
    Engine::Ref<RemoteConfigKeyCatalog> _catalog;
    float _bootMaxAgeMinutes = RemoteConfigBootRules::DEFAULT_BOOT_MAX_AGE_MINUTES;
    float _bootTimeoutSeconds = RemoteConfigBootRules::DEFAULT_BOOT_TIMEOUT_SECONDS;  // of every refresh, too
    bool _verboseLogging = false;  // each read on the bus, and what each backend has brought

    RemoteConfigBusQueue _queue;
    std::unique_ptr<RemoteConfigLoader> _loader;
};

}  // namespace TC::World::RemoteConfig
