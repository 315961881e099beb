#include "engine/scene/fields.h"

#include <charconv>
#include <cmath>
#include <cstdio>

#include "engine/data/format.h"

namespace Engine {

void Fields::Value(Vec2& value) {
    float numbers[] = {value.x, value.y};
    Numbers(numbers, 2);
    value = {numbers[0], numbers[1]};
}

void Fields::Value(Vec3& value) {
    float numbers[] = {value.x, value.y, value.z};
    Numbers(numbers, 3);
    value = {numbers[0], numbers[1], numbers[2]};
}

void Fields::Value(Vec4& value) {
    float numbers[] = {value.x, value.y, value.z, value.w};
    Numbers(numbers, 4);
    value = {numbers[0], numbers[1], numbers[2], numbers[3]};
}

// As text: "#rrggbb", or "#rrggbbaa" where it isn't opaque.
void Fields::Value(Color& value) {
    const auto byte = [](float part) { return unsigned(std::lround(Clamp01(part) * 255)); };
    char written[10];
    std::snprintf(written, sizeof written, value.a < 1 ? "#%02x%02x%02x%02x" : "#%02x%02x%02x", byte(value.r),
                  byte(value.g), byte(value.b), byte(value.a));
    std::string text = written;
    Plain(text);
    if (text == written) return;

    std::uint32_t number = 0;
    const char* end = text.data() + text.size();
    const bool isHex = text.size() > 1 && std::from_chars(text.data() + 1, end, number, 16).ptr == end;
    if (text[0] != '#' || !isHex || (text.size() != 7 && text.size() != 9)) {
        return Mistake("\"" + text + "\" is no colour: write \"#rrggbb\" or \"#rrggbbaa\"");
    }
    value = text.size() == 7 ? Color::Hex(number) : Color::Hex(number >> 8, (number & 255) / 255.f);
}

// As text: "2026-12-24T18:00:00.0000000Z".
void Fields::Value(DateTime& value) {
    std::string text = Format("{0:O}", value);
    const std::string written = text;
    Plain(text);
    if (text == written) return;

    int year = 0, month = 0, day = 0, hour = 0, minute = 0, second = 0, ticks = 0;
    const int read =
        std::sscanf(text.c_str(), "%4d-%2d-%2dT%2d:%2d:%2d.%7d", &year, &month, &day, &hour, &minute, &second, &ticks);
    if (read < 6 || !DateTime::IsDate(year, month, day)) {
        return Mistake("\"" + text + "\" is no date: write \"yyyy-mm-ddThh:mm:ss\"");
    }
    value = DateTime::At(year, month, day, hour, minute, second);
    value.ticks += ticks;
}

}  // namespace Engine
