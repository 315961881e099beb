/*
 * Chooses the backends that a store is filled from. Select turns the developer's mode and the
 * platform into a slot, takes the profile in that slot and returns its backends with a description
 * to read. The order of the profile is kept, because the first backend wins a key. Without a
 * profile the list is empty, hasProfile is false and the description tells why.
 */
#include "remoteconfig/backends/remote_config_profile.h"

#include "engine/scene/component.h"
#include "engine/text/joined.h"
#include "remoteconfig/backends/local_remote_config_backend.h"

namespace TC::World::RemoteConfig {

using namespace Engine;

static const Registered<RemoteConfigProfile, RemoteConfigPlatformProfiles> registered;

void RemoteConfigProfile::Describe(Fields& field) { FIELDS(field, _backends); }

std::vector<Ref<RemoteConfigBackend>> RemoteConfigProfile::Backends() const {
    // Works on a copy, so the asset keeps its empty slots.
    auto backends = _backends;
    std::erase(backends, nullptr);
    return backends;
}

void RemoteConfigPlatformProfiles::Describe(Fields& field) { FIELDS(field, _editor, _ios, _android, _kindle); }

RemoteConfigProfile* RemoteConfigPlatformProfiles::For(RemoteConfigPlatform platform) const {
    switch (platform) {
        case RemoteConfigPlatform::Editor: return _editor.Get();
        case RemoteConfigPlatform::Ios: return _ios.Get();
        case RemoteConfigPlatform::Kindle: return _kindle.Get();
        // Android, and also a value that the enum doesn't name.
        default: return _android.Get();
    }
}

RemoteConfigPlatform RemoteConfigEditorProfile::Slot(std::string_view mode, RemoteConfigPlatform platform) {
    // A mode that isn't known leaves the platform as it is.
    return mode == KINDLE || mode == KINDLE_LOCAL_ONLY ? RemoteConfigPlatform::Kindle : platform;
}

std::string_view RemoteConfigEditorProfile::Describe(std::string_view mode) {
    if (mode == KINDLE) return "Kindle";
    if (mode == KINDLE_LOCAL_ONLY) return "Kindle (local defaults only)";
    return "Platform default";
}

RemoteConfigProfileSelection RemoteConfigProfileSelection::Select(const RemoteConfigPlatformProfiles* profiles,
                                                                  std::string_view mode,
                                                                  RemoteConfigPlatform platform) {
    const RemoteConfigPlatform slot = RemoteConfigEditorProfile::Slot(mode, platform);
    const RemoteConfigProfile* profile = profiles ? profiles->For(slot) : nullptr;
    if (!profile) {
        return {
            {},
            Format("none: no profile for {0} (platform profiles {1})", slot, profiles ? profiles->Name() : "missing"),
            false};
    }
    auto backends = profile->Backends();
    if (mode == RemoteConfigEditorProfile::KINDLE_LOCAL_ONLY) {
        // Goes by type and not by display name. The list may end up empty while hasProfile is
        // still true.
        std::erase_if(backends, [](const auto& b) { return !dynamic_cast<LocalRemoteConfigBackend*>(b.Get()); });
    }
    std::vector<std::string> names;
    for (const auto& backend : backends) names.push_back(backend->DisplayName());
    // Names the platform that was asked for, not the slot: Android with the mode "kindle" reads
    // "Android, editor override Kindle: ...", followed by the Kindle profile.
    std::string description = EnumName(platform);
    if (!mode.empty()) description += Format(", editor override {0}", RemoteConfigEditorProfile::Describe(mode));
    description += Format(": {0} [{1}]", profile->Name(), Joined(names, ", "));
    return {std::move(backends), std::move(description), true};
}

}  // namespace TC::World::RemoteConfig
