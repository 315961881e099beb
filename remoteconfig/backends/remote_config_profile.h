#pragma once
#include "remoteconfig/backends/remote_config_backend.h"
#include "remoteconfig/backends/remote_config_platforms.h"

namespace TC::World::RemoteConfig {

// The backends of one platform. The first one wins every key that it has.
class RemoteConfigProfile : public Engine::DataAsset {
public:
    void Describe(Engine::Fields& field) override;
    std::vector<Engine::Ref<RemoteConfigBackend>> Backends() const;  // without empty slots

private:
    std::vector<Engine::Ref<RemoteConfigBackend>> _backends;
};

class RemoteConfigPlatformProfiles : public Engine::DataAsset {
public:
    void Describe(Engine::Fields& field) override;
    RemoteConfigProfile* For(RemoteConfigPlatform platform) const;

private:
    Engine::Ref<RemoteConfigProfile> _editor, _ios, _android, _kindle;
};

// A developer's wish to run with the profile of another platform.
struct RemoteConfigEditorProfile {
    static constexpr std::string_view PLATFORM_DEFAULT = "";
    static constexpr std::string_view KINDLE = "kindle";
    static constexpr std::string_view KINDLE_LOCAL_ONLY = "kindle-local";

    static RemoteConfigPlatform Slot(std::string_view mode, RemoteConfigPlatform platform);
    static std::string_view Describe(std::string_view mode);
};

// The backends that a store is to be filled from.
struct RemoteConfigProfileSelection {
    std::vector<Engine::Ref<RemoteConfigBackend>> backends;
    std::string description;  // "Android: profile [Cloud, Local]"
    bool hasProfile = false;

    static std::string_view EditorProfileMode() { return RemoteConfigEditorProfile::PLATFORM_DEFAULT; }
    static RemoteConfigProfileSelection Select(const RemoteConfigPlatformProfiles* profiles, std::string_view mode,
                                               RemoteConfigPlatform platform);
};

}  // namespace TC::World::RemoteConfig
