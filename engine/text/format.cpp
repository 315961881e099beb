/*
 * Fills arguments into the places of a text, and writes colours in hexadecimal. FormatList walks
 * through the pattern and gives each place to Filled, which finds the argument and asks for its
 * text. FormatArgument::Text then lets Writer choose by the type that is held. What isn't a valid
 * place stays in the text as it stands.
 */
#include "engine/text/format.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdio>
#include <optional>

#include "engine/text/date_text.h"
#include "engine/text/number_text.h"

namespace Engine {
namespace {

// Writes an argument under the pattern that its place in the text asks for.
struct Writer {
    std::string_view pattern;

    std::string operator()(std::string_view text) const { return std::string(text); }
    std::string operator()(char letter) const { return std::string(1, letter); }
    std::string operator()(DateTime date) const { return DateText(date, pattern); }
    std::string operator()(Vec2 p) const { return '(' + Part(p.x) + ", " + Part(p.y) + ')'; }
    std::string operator()(Vec3 p) const { return '(' + Part(p.x) + ", " + Part(p.y) + ", " + Part(p.z) + ')'; }
    // Fits any type exactly, so it wins over an overload that needs a conversion: a std::string
    // would come here, not to the std::string_view above.
    std::string operator()(auto number) const { return NumberText(number, pattern); }

    std::string Part(float value) const { return NumberText(value, pattern.empty() ? "F2" : pattern); }
};

// The text of the argument that a place such as "{1:F2}" asks for. Nothing when `place` isn't one or has no argument.
std::optional<std::string> Filled(std::string_view place, const FormatArgument* arguments, std::size_t count) {
    if (place.size() < 3 || place.front() != '{') return {};
    const std::string_view inner = place.substr(1, place.size() - 2);
    // Stays at `count`, which is no argument, when from_chars finds no number or one too large.
    std::size_t index = count;
    const char* const end = std::from_chars(inner.data(), inner.data() + inner.size(), index).ptr;
    const std::string_view rest = inner.substr(end - inner.data());
    // "{1:F2}" leaves ":F2", of which the argument gets "F2"; "{1x}" is refused.
    if (index >= count || (!rest.empty() && rest[0] != ':')) return {};
    return arguments[index].Text(rest.empty() ? rest : rest.substr(1));
}

}  // namespace

std::string FormatArgument::Text(std::string_view pattern) const { return std::visit(Writer{pattern}, _value); }

std::string FormatList(std::string_view pattern, const FormatArgument* arguments, std::size_t count) {
    std::string text;
    while (!pattern.empty()) {
        std::size_t taken = pattern.find_first_of("{}");
        if (taken != 0) {
            text += pattern.substr(0, taken);
        } else if (pattern.starts_with("{{") || pattern.starts_with("}}")) {
            text += pattern[0];
            taken = 2;
        } else {
            // Without a closing brace npos + 1 is 0, and Filled refuses the empty place. Then just
            // the brace is written and the walk goes on behind it, so "{5}" with two arguments
            // comes out unchanged.
            taken = pattern.find('}') + 1;
            const auto filled = Filled(pattern.substr(0, taken), arguments, count);
            if (!filled) taken = 1;
            text += filled ? *filled : std::string(1, pattern[0]);
        }
        // `taken` is npos when no brace is left.
        pattern.remove_prefix(std::min(taken, pattern.size()));
    }
    return text;
}

std::string ColorText(Color color) {
    // The limits keep each part to two digits: 0.5 gives 127.5, rounded to 128, which is "80".
    const auto byte = [](float part) { return unsigned(std::lround(Clamp01(part) * 255)); };
    // Room for "#", eight digits and the closing zero.
    char text[10];
    // The short format leaves the last argument unused, which printf allows.
    std::snprintf(text, sizeof text, color.a < 1 ? "#%02x%02x%02x%02x" : "#%02x%02x%02x", byte(color.r), byte(color.g),
                  byte(color.b), byte(color.a));
    return text;
}

}  // namespace Engine
