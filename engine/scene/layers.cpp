#include "engine/scene/layers.h"

#include <algorithm>
#include <string>
#include <vector>

namespace Engine {
namespace {

std::vector<std::string> names{"Default"};

}  // namespace

int Layers::Find(std::string_view name) {
    const auto found = std::find(names.begin(), names.end(), name);
    return found == names.end() ? -1 : int(found - names.begin());
}

int Layers::Named(std::string_view name) {
    const int known = Find(name);
    if (known >= 0) return known;
    names.emplace_back(name);
    return int(names.size()) - 1;
}

}  // namespace Engine
