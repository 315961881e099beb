/*
 * Joins texts in their order; the separator is left out as long as the result is still empty.
 */
#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace TC::World::RemoteConfig {

inline std::string Joined(const std::vector<std::string>& texts, std::string_view between) {
    std::string all;
    for (const std::string& text : texts) all.append(all.empty() ? "" : between).append(text);
    return all;
}

}  // namespace TC::World::RemoteConfig
