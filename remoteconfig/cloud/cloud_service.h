#pragma once
#include <map>
#include <memory>
#include <string>

#include "core/services/value_server.h"
#include "engine/scene/data_asset.h"
#include "remoteconfig/cloud/cloud_app.h"

namespace TC::World::RemoteConfig {

enum class CloudStatus { Available, Missing };

// The cloud service that keeps remote values for the app: the data asset "services/cloud". Its address and the app's
// own project there are settings of the user; without them it is missing.
class CloudService : public Engine::DataAsset {
public:
    static constexpr std::string_view DEFAULT_APP = "default";

    static CloudService& OfDevice();  // throws std::runtime_error when the content has none

    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;

    CloudStatus Status() const { return _address.empty() ? CloudStatus::Missing : CloudStatus::Available; }
    std::string Root() const;  // of its address, "https://values.example/"; empty when it is missing
    const std::string& BundleId() const { return _bundleId; }  // the running app, as the service knows it

    // The app instance of that name. The first who asks for it decides what it is, for the whole run of the app.
    CloudApp& App(std::string_view name, const CloudProject& project, int fetchTimeoutMs);
    CloudApp& DefaultApp(int fetchTimeoutMs) {
        return App(DEFAULT_APP, {_projectId, _bundleId, _apiKey}, fetchTimeoutMs);
    }

    // Goes with every question: the service can then answer some devices differently.
    void SetUserProperty(std::string_view name, std::string_view value) { _properties[std::string(name)] = value; }

    Engine::Task<Services::ValueServer::Texts> Ask(const CloudProject& project, float timeoutSeconds) const;

private:
    std::string _bundleId;
    std::string _address;
    std::string _projectId;
    std::string _apiKey;
    Services::ValueServer::Texts _properties;
    std::map<std::string, std::unique_ptr<CloudApp>, std::less<>> _apps;  // by name
};

}  // namespace TC::World::RemoteConfig
