/*
 * Picks the channel of a build and writes the cloud condition that matches it.
 */
#include "remoteconfig/backends/remote_config_platforms.h"

#include "engine/text/format.h"

namespace TC::World::RemoteConfig {

std::optional<std::string_view> RemoteConfigBuildChannel::For(bool isEditor, bool isDebugBuild, bool isAdventTest) {
    // Checked first, so a debug build for the advent test still gets ADVENT_TEST.
    if (isAdventTest) return ADVENT_TEST;
    if (isEditor || isDebugBuild) return DEVELOPMENT;
    return {};
}

std::string RemoteConfigBuildChannel::ConditionExpression(std::string_view channel) {
    return Engine::Format("app.userProperty['{0}'].exactlyMatches(['{1}'])", USER_PROPERTY, channel);
}

}  // namespace TC::World::RemoteConfig
