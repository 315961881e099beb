#include "engine/text/parse.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include "engine/text/letters.h"

namespace Engine {

std::string_view Trimmed(std::string_view text) {
    constexpr std::string_view space = " \t\r\n\v\f";
    const auto first = text.find_first_not_of(space);
    if (first == std::string_view::npos) return {};
    return text.substr(first, text.find_last_not_of(space) - first + 1);
}

std::vector<std::string_view> Split(std::string_view text, char at) {
    std::vector<std::string_view> parts;
    while (!text.empty()) {
        const auto end = std::min(text.find(at), text.size());
        if (const auto part = Trimmed(text.substr(0, end)); !part.empty()) parts.push_back(part);
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return parts;
}

namespace {

template <class T>
std::optional<T> ParseNumber(std::string_view text) {
    text = Trimmed(text);
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    T value{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc() || end != text.data() + text.size()) return {};
    return value;
}

template <class T>
std::optional<T> ParseReal(std::string_view text) {
    const auto value = ParseNumber<T>(text);
    return value && std::isfinite(*value) ? value : std::nullopt;
}

}  // namespace

std::optional<int> ParseInt(std::string_view text) { return ParseNumber<int>(text); }
std::optional<std::int64_t> ParseLong(std::string_view text) { return ParseNumber<std::int64_t>(text); }
std::optional<float> ParseFloat(std::string_view text) { return ParseReal<float>(text); }
std::optional<double> ParseDouble(std::string_view text) { return ParseReal<double>(text); }

std::optional<bool> ParseBool(std::string_view text) {
    text = Trimmed(text);
    if (IsSameWord(text, "true")) return true;
    if (IsSameWord(text, "false")) return false;
    return {};
}

std::optional<Color> ParseColor(std::string_view text) {
    std::uint32_t number = 0;
    const char* end = text.data() + text.size();
    if ((text.size() != 4 && text.size() != 7 && text.size() != 9) || text[0] != '#') return {};
    if (std::from_chars(text.data() + 1, end, number, 16).ptr != end) return {};
    if (text.size() == 4) return Color::Hex(0x11 * ((number & 0xf00) << 8 | (number & 0xf0) << 4 | (number & 0xf)));
    return text.size() == 7 ? Color::Hex(number) : Color::Hex(number >> 8, float(number & 255) / 255);
}

}  // namespace Engine
