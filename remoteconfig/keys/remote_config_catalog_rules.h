#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "remoteconfig/keys/remote_config_specs.h"

namespace TC::World::RemoteConfig {

// Finds, for authors, everything in a catalogue that the cloud would reject or the app could not read. No problems: the
// catalogue is sound.
struct RemoteConfigCatalogRules {
    static constexpr int MAX_NAME_LENGTH = 256;  // in 16-bit units, as the cloud counts

    static bool IsValidName(std::string_view name);  // a-z, 0-9 and _, with no digit in front
    static std::string Short(std::string_view name);

    static std::vector<std::string> ProblemsOf(const RemoteConfigKeySpec& spec, int index);
    static std::vector<std::string> Problems(const std::vector<RemoteConfigKeySpec>& keys);
    static std::vector<std::string> Problems(const std::vector<RemoteConfigKeySpec>& keys,
                                             const std::vector<RemoteConfigCondition>& conditions,
                                             const std::vector<RemoteConfigConditionalValueSpec>& conditionalValues);
};

}  // namespace TC::World::RemoteConfig
