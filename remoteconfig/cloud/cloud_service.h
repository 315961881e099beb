#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/data/asset.h"
#include "engine/time/task.h"
#include "remoteconfig/values/remote_config_value.h"

// The cloud service that keeps remote values for the app, as much of it as the app uses. What it can't do it throws.
namespace TC::World::RemoteConfig {

enum class CloudStatus { Available, Missing, Outdated, Disabled, Other };

struct CloudFetchSettings {
    std::uint64_t timeoutMs = 0;
    std::uint64_t minimumIntervalMs = 0;
};

// Which project of the service an app instance belongs to.
struct CloudAppOptions {
    std::string projectId;
    std::string messageSenderId;
    std::string storageBucket;
    std::string appId;
    std::string apiKey;
};

struct CloudValue {
    enum class Source { Unknown, InAppDefault, Remote };
    std::string text;
    Source source = Source::Unknown;
};

// One project's values on this device. What was fetched counts from its activation on, also in later runs of the app.
class CloudApp : public Engine::Referable {
public:
    virtual Engine::Task<> EnsureInitialized() = 0;  // then the values activated in an earlier run can be read
    virtual CloudFetchSettings FetchSettings() const = 0;
    virtual Engine::Task<> SetFetchSettings(CloudFetchSettings settings) = 0;
    virtual Engine::Task<> Fetch(float maxAgeMinutes) = 0;  // asks no one while the last answer is younger
    virtual Engine::Task<> Activate() = 0;

    virtual std::vector<std::string> Keys() const = 0;
    virtual CloudValue GetValue(const std::string& name) const = 0;
};

// The service itself. Which class plays it on a device, the content says: its data asset "services/cloud".
class CloudService : public Engine::DataAsset {
public:
    static CloudService& OfDevice();  // throws std::runtime_error when the content names none

    virtual Engine::Task<CloudStatus> CheckDependencies(bool repairs) = 0;
    virtual std::string BundleId() const = 0;  // the running app, as the service knows it

    virtual std::string DefaultAppName() const = 0;
    virtual CloudApp& DefaultApp() = 0;
    virtual CloudApp* FindApp(const std::string& name) = 0;
    virtual CloudApp& CreateApp(const std::string& name, const CloudAppOptions& options) = 0;

    virtual void SetUserProperty(std::string_view name, std::string_view value) = 0;
};

}  // namespace TC::World::RemoteConfig
