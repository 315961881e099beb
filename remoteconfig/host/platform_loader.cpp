/*
 * Turns the profile selected for the current platform into loader settings; time-out, verbosity
 * and log context keep their defaults until the host sets them.
 */
#include "remoteconfig/host/platform_loader.h"

namespace TC::World::RemoteConfig {

PlatformLoader::PlatformLoader(const RemoteConfigPlatformProfiles* profiles,
                               Engine::Ref<RemoteConfigKeyCatalog> catalog) {
    auto selection = RemoteConfigProfileSelection::Select(profiles, RemoteConfigProfileSelection::EditorProfileMode(),
                                                          RemoteConfigPlatforms::Current());
    hasProfile = selection.hasProfile;
    settings.backends = std::move(selection.backends);
    settings.profileDescription = std::move(selection.description);
    // Asks the catalogue anew at each load and holds a reference to it; without a catalogue there
    // are no keys.
    settings.keys = [catalog] { return catalog ? catalog->Specs() : RemoteConfigBackend::Keys(); };
}

}  // namespace TC::World::RemoteConfig
