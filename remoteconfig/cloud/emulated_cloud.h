#pragma once
#include <map>
#include <memory>

#include "remoteconfig/cloud/cloud_service.h"

namespace TC::World::RemoteConfig {

// Plays the cloud service on this device: the asset says what it answers, when, and what goes wrong.
//     { "EmulatedCloud": { "projects": { "default": { "values": { "snow": "true" }, "delay": 2 } } } }
// Tests change the fields while the app runs.
class EmulatedCloud : public CloudService {
public:
    struct Project {
        std::map<std::string, std::string> values;
        float delay = 0;      // seconds until the answer comes
        std::string failure;  // what the answer says when it is none
        void Describe(Engine::Fields& field);
    };

    ~EmulatedCloud() override;
    void Describe(Engine::Fields& field) override;
    void OnDisabled() override { _end.Complete(); }

    Engine::Task<CloudStatus> CheckDependencies(bool) override { return Engine::DoneTask(status); }
    std::string BundleId() const override { return bundleId; }
    std::string DefaultAppName() const override { return "default"; }
    CloudApp& DefaultApp() override;
    CloudApp* FindApp(const std::string& name) override;
    CloudApp& CreateApp(const std::string& name, const CloudAppOptions& options) override;
    void SetUserProperty(std::string_view name, std::string_view value) override;

    // What a project answers after its delay, or after the time-out.
    Engine::Task<std::map<std::string, std::string>> Answer(std::string projectId, float timeoutSeconds);

    std::map<std::string, Project> projects;  // by id
    std::string bundleId;
    CloudStatus status = CloudStatus::Available;
    std::map<std::string, std::string> userProperties;  // what the app has told

private:
    std::map<std::string, std::unique_ptr<CloudApp>> _apps;  // by name
    Engine::TaskSource<> _end;                               // of the app: then nobody waits any more
};

}  // namespace TC::World::RemoteConfig
