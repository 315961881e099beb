#include "engine/base/found.h"

#include <set>
#include <stdexcept>
#include <string>

#include "engine/base/log.h"

namespace Engine {

// The name may belong to a text that is gone when somebody uses what wasn't found.
Sought::Sought(const void* found, std::string_view name) {
    if (found) return;
    static std::set<std::string, std::less<>> names;
    auto known = names.find(name);
    if (known == names.end()) known = names.emplace(name).first;
    _name = known->c_str();
}

void Sought::ThrowMissing(const std::type_info& type) const {
    throw std::runtime_error("there is no " + (_name ? "\"" + std::string(_name) + "\"" : Log::NameOf(type)) +
                             " here, and it was used");
}

}  // namespace Engine
