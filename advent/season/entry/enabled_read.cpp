/*
 * Reads the switch from the remote config and fills origin on both paths, so that the log can name
 * the source of the answer.
 */
#include "advent/season/entry/enabled_read.h"

#include "advent/season/remote/remote_config.h"
#include "advent/season/remote/remote_read.h"

namespace TC::World::Game::AdventCalendar {

bool AdventEnabledRead::Read(const RemoteConfig::RemoteConfigBoolKey* key, std::string& origin) {
    // Without a key there is nothing to look up, and the advent counts as switched off.
    if (!key) {
        origin = ORIGIN_NO_KEY_ASSET;
        return false;
    }
    const auto read = AdventRemoteConfig.Read(key);
    origin = AdventRemoteRead::Origin(read.Source, AdventRemoteConfig.IsFetchComplete(),
                                      AdventRemoteConfig.Snapshot().Description());
    return read.Value;
}

}  // namespace TC::World::Game::AdventCalendar
