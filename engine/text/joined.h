#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

inline std::string Joined(const std::vector<std::string>& texts, std::string_view between = ", ") {
    std::string joined;
    for (const std::string& text : texts) {
        if (&text != &texts.front()) joined += between;
        joined += text;
    }
    return joined;
}

}  // namespace Engine
