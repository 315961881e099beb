#pragma once
#include <optional>

#include "remoteconfig/backends/remote_config_backend.h"

namespace TC::World::RemoteConfig {

class CloudApp;
class CloudService;

// The values of one project of the cloud service. Which one, and who the app is there, is what such backends differ in.
class CloudRemoteConfigBackend : public RemoteConfigBackend {
public:
    static constexpr int DEFAULT_FETCH_TIMEOUT_MS = 7000;  // ends before the hosts stop waiting

    void Describe(Engine::Fields& field) override;
    Engine::Task<RemoteConfigSnapshot> LoadAsync(Keys keys, float maxAgeMinutes, std::string trigger) override;
    RemoteConfigSnapshot Cached(const Keys& keys) const override;

protected:
    // Patterns of its lines in the log: {0} is its name. The service is missing: {1} is the status. A fetch has failed:
    // {1} is who asked, {2} the age in minutes up to which an answer would have served, {3} what went wrong.
    struct Lines {
        std::string_view missing, failed;
    };
    CloudRemoteConfigBackend(std::string displayName, Lines lines)
        : RemoteConfigBackend(std::move(displayName)), _lines(lines) {}

    // Asked for once in a run; an empty reference when the project doesn't know this app.
    virtual Engine::Ref<CloudApp> FindApp(CloudService& cloud) const = 0;
    virtual float MaxAge(float requestedMinutes) const { return requestedMinutes; }

    int _fetchTimeoutMs = DEFAULT_FETCH_TIMEOUT_MS;

private:
    Lines _lines;
    bool _fetchWhenDependenciesUnavailable = false;
    std::optional<Engine::Ref<CloudApp>> _app;  // from the first load on
};

}  // namespace TC::World::RemoteConfig
