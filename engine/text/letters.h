#pragma once
#include <algorithm>
#include <string>
#include <string_view>

// The letters A to Z and the digits, whatever the device's language is. Any other letter counts as a sign without
// capitals.
namespace Engine {

constexpr bool IsCapital(char c) { return c >= 'A' && c <= 'Z'; }
constexpr bool IsSmall(char c) { return c >= 'a' && c <= 'z'; }
constexpr bool IsDigit(char c) { return c >= '0' && c <= '9'; }
constexpr bool IsLetterOrDigit(char c) { return IsCapital(c) || IsSmall(c) || IsDigit(c); }

constexpr char Lower(char c) { return IsCapital(c) ? char(c - 'A' + 'a') : c; }
constexpr char Upper(char c) { return IsSmall(c) ? char(c - 'a' + 'A') : c; }
inline std::string Lower(std::string text) {
    for (char& c : text) c = Lower(c);
    return text;
}

// Whether two texts are the same but for capitals.
constexpr bool IsSameWord(std::string_view a, std::string_view b) {
    return std::ranges::equal(a, b, [](char x, char y) { return Lower(x) == Lower(y); });
}

}  // namespace Engine
