#pragma once
#include <memory>

#include "engine/scene/component.h"
#include "remoteconfig/host/remote_config_loader.h"
#include "remoteconfig/store/remote_config_store.h"

namespace TC::World::RemoteConfig {
class RemoteConfigKeyCatalog;
class RemoteConfigPlatformProfiles;
}  // namespace TC::World::RemoteConfig

namespace TC::World::Game::AdventCalendar {

// Fetches the remote values of the advent when the app starts, and again when it comes back to the front. There is one
// for the whole run of the app.
class AdventRemoteConfigHost : public Engine::Component, public RemoteConfig::RemoteConfigRefresher {
public:
    static constexpr std::string_view PREFIX = "[Advent] [RemoteConfig]";

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnPause(bool isPaused) override;
    void OnDestroyed() override;

    Engine::Task<bool> RefreshAsync(float maxAgeMinutes, const std::string& trigger) override;
    static std::string Describe(const RemoteConfig::RemoteConfigSnapshot& snapshot);

private:
    std::unique_ptr<RemoteConfig::RemoteConfigLoader> MakeLoader();

    Engine::Ref<RemoteConfig::RemoteConfigPlatformProfiles> _platformProfiles;
    Engine::Ref<RemoteConfig::RemoteConfigKeyCatalog> _catalog;
    float _maxAgeMinutes = 0;  // older values are fetched anew; 0: the backend decides
    float _timeoutSeconds = 8;
    bool _verboseLogging = false;

    std::unique_ptr<RemoteConfig::RemoteConfigLoader> _loader;
};

}  // namespace TC::World::Game::AdventCalendar
