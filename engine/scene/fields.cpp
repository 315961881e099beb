/*
 * Turns points, colours and dates into the few plain forms that a Fields handles, and back again.
 * Points pass through Numbers as a float array; colours and dates pass through Plain as text. Text
 * that can't be read ends in Mistake and leaves the value as it was.
 */
#include "engine/scene/fields.h"

#include <algorithm>

#include "engine/text/format.h"
#include "engine/text/parse.h"

namespace Engine {

std::string_view Fields::TakeName(std::string_view& names) {
    // From "speed, _wheel" this takes "speed" and leaves "_wheel". The last name has no comma, so
    // find gives npos, substr takes all of it, and min keeps the removal within the text.
    const std::string_view name = names.substr(0, names.find(','));
    names.remove_prefix(std::min(names.size(), name.size() + 2));  // the comma and a blank
    return name;
}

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

void Fields::Value(Color& value) {
    const std::string written = ColorText(value);
    std::string text = written;
    Plain(text);
    // Unchanged text means nothing to take over, so the value isn't parsed back from its own text.
    if (text == written) return;

    const auto color = ParseColor(text);
    if (!color) return Mistake("\"" + text + "\" is no colour: write \"#rrggbb\" or \"#rrggbbaa\"");
    value = *color;
}

// As text: "2026-12-24T18:00:00.0000000". Only who stores it knows of which time zone it is.
void Fields::Value(DateTime& value) {
    std::string text = Format("{0:yyyy-MM-ddTHH:mm:ss.fffffff}", value);
    const std::string written = text;
    Plain(text);
    if (text == written) return;

    int year = 0, month = 0, day = 0, hour = 0, minute = 0, second = 0, ticks = 0;
    const int read =
        std::sscanf(text.c_str(), "%4d-%2d-%2dT%2d:%2d:%2d.%7d", &year, &month, &day, &hour, &minute, &second, &ticks);
    // Six numbers are enough: without a fraction ticks stays 0.
    if (read < 6 || !DateTime::IsDate(year, month, day)) {
        return Mistake("\"" + text + "\" is no date: write \"yyyy-mm-ddThh:mm:ss\"");
    }
    value = DateTime::At(year, month, day, hour, minute, second);
    value.ticks += ticks;
}

}  // namespace Engine
