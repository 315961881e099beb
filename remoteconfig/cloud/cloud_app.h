#pragma once
#include <cstdint>
#include <map>
#include <string>

#include "engine/time/task.h"
#include "remoteconfig/values/remote_config_snapshot.h"

namespace Engine {
class Fields;
}

namespace TC::World::RemoteConfig {

class CloudService;

// A project of the cloud service, and who the app is there.
struct CloudProject {
    std::string id;
    std::string appId;
    std::string apiKey;
};

// What this device knows of one project's values. They stay until newer ones come, also in later runs of the app.
class CloudApp : public Engine::Referable {
public:
    CloudApp(const CloudService& service, std::string name, CloudProject project, int fetchTimeoutMs);

    // Asks no one while the last answer is younger. Without an answer it throws, and the values stay.
    Engine::Task<> Fetch(float maxAgeMinutes);
    RemoteConfigSnapshot Snapshot(std::string_view backend) const;

private:
    struct Memory {
        std::string projectId;
        std::map<std::string, std::string> values;
        std::int64_t fetchedAt = 0;  // ticks, UTC
        void Describe(Engine::Fields& field);
    };

    const CloudService& _service;
    std::string _name;
    CloudProject _project;
    float _timeoutSeconds;
    Memory _memory;
};

}  // namespace TC::World::RemoteConfig
