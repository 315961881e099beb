#include "engine/text/date_text.h"

#include <algorithm>

#include "engine/text/pattern.h"

namespace Engine {
namespace {

constexpr std::string_view Months[] = {"January", "February", "March",     "April",   "May",      "June",
                                       "July",    "August",   "September", "October", "November", "December"};
constexpr std::string_view Weekdays[] = {"Sunday", "Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday"};

std::string Number(int value, std::size_t width) {
    std::string digits = std::to_string(value);
    if (digits.size() < width) digits.insert(0, width - digits.size(), '0');
    return digits;
}

std::string Name(std::string_view name, std::size_t width) { return std::string(name.substr(0, width > 3 ? 99 : 3)); }

// One part of the date, whose letter stands `width` times in the pattern.
std::string Part(DateTime date, char letter, std::size_t width) {
    switch (letter) {
        case 'y': return Number(width > 2 ? date.Year() : date.Year() % 100, width);
        case 'M': return width > 2 ? Name(Months[date.Month() - 1], width) : Number(date.Month(), width);
        case 'd': return width > 2 ? Name(Weekdays[date.Weekday()], width) : Number(date.Day(), width);
        case 'H': return Number(date.Hour(), width);
        case 'm': return Number(date.Minute(), width);
        case 's': return Number(date.Second(), width);
        case 'f': return Number(int(date.ticks % DateTime::TicksPerSecond), 7).substr(0, width);
        default: return std::string(width, letter);
    }
}

}  // namespace

std::string DateText(DateTime date, std::string_view pattern) {
    if (pattern.empty()) pattern = "MM/dd/yyyy HH:mm:ss";
    if (pattern == "O" || pattern == "o") pattern = "yyyy-MM-ddTHH:mm:ss.fffffffZ";
    if (pattern == "R" || pattern == "r") pattern = "ddd, dd MMM yyyy HH:mm:ss 'GMT'";

    std::string text;
    while (!pattern.empty()) {
        if (const auto quoted = TakeQuoted(pattern)) {
            text += *quoted;
            continue;
        }
        const std::size_t width = std::min(pattern.find_first_not_of(pattern[0]), pattern.size());
        text += Part(date, pattern[0], width);
        pattern.remove_prefix(width);
    }
    return text;
}

}  // namespace Engine
