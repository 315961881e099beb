#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/scene/data_asset.h"
#include "remoteconfig/backends/remote_config_platforms.h"

namespace TC::World::RemoteConfig {

enum class FirebaseAppPlatform { Android = 0, Ios = 1 };

// One of the maker's apps, as the shared project knows it.
struct FirebaseNamedAppRow {
    std::string BundleId;
    std::string AndroidAppId;
    std::string IosAppId;
    void Describe(Engine::Fields& field);
};

// Whom the app is for the shared project.
struct FirebaseNamedAppTarget {
    std::string BundleId;
    FirebaseAppPlatform Platform = FirebaseAppPlatform::Android;
    std::string AppId;
    std::string ApiKey;

    std::string ToString() const;
    bool operator==(const FirebaseNamedAppTarget&) const = default;
};

// The second project in the cloud, which several of the maker's apps share. Its ids and keys are settings of the user.
class FirebaseNamedAppOptions : public Engine::DataAsset {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;

    const std::string& AppName() const { return _appName; }
    const std::string& ProjectId() const { return _projectId; }

    std::optional<FirebaseNamedAppTarget> Resolve(std::string_view bundleId, FirebaseAppPlatform platform) const {
        return Resolve(_apps, _androidApiKey, _iosApiKey, bundleId, platform);
    }
    std::vector<std::string> Problems() const;  // for whoever fills it in

    static std::optional<FirebaseNamedAppTarget> Resolve(const std::vector<FirebaseNamedAppRow>& rows,
                                                         std::string_view androidApiKey, std::string_view iosApiKey,
                                                         std::string_view bundleId, FirebaseAppPlatform platform);
    static bool IsUsableAppName(std::string_view name, std::string_view defaultAppName);
    static FirebaseAppPlatform PlatformFor(RemoteConfigPlatform platform);

private:
    std::string _appName = "Kinfold";
    std::string _projectId;
    std::string _messageSenderId;
    std::string _storageBucket;  // may stay empty
    std::string _androidApiKey;
    std::string _iosApiKey;
    std::vector<FirebaseNamedAppRow> _apps;
};

}  // namespace TC::World::RemoteConfig
