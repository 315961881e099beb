/*
 * Numbers layers by their place in a list that is filled from the content on first use.
 */
#include "engine/scene/layers.h"

#include <algorithm>
#include <string>
#include <vector>

#include "engine/base/at_start.h"
#include "engine/data/content.h"

namespace Engine {
namespace {

std::vector<std::string> names;  // empty until somebody asks

const AtStart reset([] { names.clear(); });

std::vector<std::string>& Names() {
    if (names.empty()) {
        names = Content::Names("layers");
        std::erase(names, "Default");
        names.insert(names.begin(), "Default");
    }
    return names;
}

}  // namespace

int Layers::Find(std::string_view name) {
    const auto& all = Names();
    const auto found = std::find(all.begin(), all.end(), name);
    return found == all.end() ? -1 : int(found - all.begin());
}

int Layers::Named(std::string_view name) {
    const int known = Find(name);
    if (known >= 0) return known;
    // Adding at the end leaves the earlier numbers as they are. With "Default" and "Water" known,
    // "Fog" becomes 2, and Find gives 2 from then on.
    names.emplace_back(name);
    return int(names.size()) - 1;
}

}  // namespace Engine
