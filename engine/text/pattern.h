#pragma once
#include <optional>
#include <string_view>

namespace Engine {

// Takes text off the front of a pattern that is to be written as it is: 'quoted', "quoted" or one sign after a
// backslash. Nothing when the pattern goes on otherwise.
inline std::optional<std::string_view> TakeQuoted(std::string_view& pattern) {
    if (pattern.empty()) return {};
    const char sign = pattern[0];
    if (sign != '\'' && sign != '"' && sign != '\\') return {};
    pattern.remove_prefix(1);
    const std::string_view text = pattern.substr(0, sign == '\\' ? 1 : pattern.find(sign));
    pattern.remove_prefix(text.size());
    if (sign != '\\' && !pattern.empty()) pattern.remove_prefix(1);
    return text;
}

}  // namespace Engine
