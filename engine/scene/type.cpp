#include "engine/scene/type.h"

#include <map>

namespace Engine {
namespace {

// By full and by short name. A short name that several classes share leads to all of them.
std::multimap<std::string, const Type*, std::less<>>& Types() {
    static std::multimap<std::string, const Type*, std::less<>> types;
    return types;
}

}  // namespace

void Type::Register(const Type& type) {
    Types().emplace(type.name, &type);
    if (type.ShortName() != type.name) Types().emplace(type.ShortName(), &type);
}

const Type* Type::Find(std::string_view name, std::string* problem) {
    const auto [first, end] = Types().equal_range(name);
    if (first != end && std::next(first) == end) return first->second;
    for (auto it = first; it != end; ++it) {
        if (it->second->name == name) return it->second;
    }
    if (problem) {
        *problem = first == end ? "there is no type \"" : "several types share the name \"";
        *problem += std::string(name) + "\"";
        for (auto it = first; it != end; ++it) *problem += (it == first ? ": write " : " or ") + it->second->name;
    }
    return nullptr;
}

}  // namespace Engine
