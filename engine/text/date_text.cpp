/*
 * Writes dates as text and reads them back by the same patterns. A pattern is cut into quoted text
 * and runs of one repeated letter, whose length is the width. DateText turns each run into text
 * with Part, while DateReader takes each off the front of what is left of its text. Spelt first
 * replaces the short names. ParseHttpDate tries fixed patterns in turn, then cuts one to fit an
 * ISO 8601 date.
 */
#include "engine/text/date_text.h"

#include <algorithm>
#include <span>

#include "engine/text/parse.h"
#include "engine/text/pattern.h"

namespace Engine {
namespace {

constexpr std::string_view Months[] = {"January", "February", "March",     "April",   "May",      "June",
                                       "July",    "August",   "September", "October", "November", "December"};
constexpr std::string_view Weekdays[] = {"Sunday", "Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday"};

std::string Number(int value, std::size_t width) {
    std::string digits = std::to_string(value);
    // Only fills up and never cuts: 5 with width 2 gives "05", 2026 with width 1 stays "2026".
    if (digits.size() < width) digits.insert(0, width - digits.size(), '0');
    return digits;
}

// 99 is longer than any of the names, so width 4 gives "September" and width 3 "Sep".
std::string Name(std::string_view name, std::size_t width) { return std::string(name.substr(0, width > 3 ? 99 : 3)); }

// The pattern that a short name stands for.
std::string_view Spelt(std::string_view pattern) {
    if (pattern.empty()) return "MM/dd/yyyy HH:mm:ss";
    if (pattern == "O" || pattern == "o") return "yyyy-MM-ddTHH:mm:ss.fffffffZ";
    if (pattern == "R" || pattern == "r") return "ddd, dd MMM yyyy HH:mm:ss 'GMT'";
    return pattern;
}

// One part of the date, whose letter stands `width` times in the pattern.
std::string Part(DateTime date, char letter, std::size_t width) {
    switch (letter) {
        case 'y': return Number(width > 2 ? date.Year() : date.Year() % 100, width);
        // Months count from 1 and the table from 0; weekdays count from 0, which is Sunday.
        case 'M': return width > 2 ? Name(Months[date.Month() - 1], width) : Number(date.Month(), width);
        case 'd': return width > 2 ? Name(Weekdays[date.Weekday()], width) : Number(date.Day(), width);
        case 'H': return Number(date.Hour(), width);
        case 'm': return Number(date.Minute(), width);
        case 's': return Number(date.Second(), width);
        // The fraction is filled up to seven digits before it is cut, so its leading zeros stay:
        // 500000 ticks become "0500000", and "fff" gives "050". Nothing is rounded.
        case 'f': return Number(int(date.ticks % DateTime::TicksPerSecond), 7).substr(0, width);
        default: return std::string(width, letter);
    }
}

// Takes a text apart as a pattern says.
class DateReader {
public:
    explicit DateReader(std::string_view text) : _rest(text) {}

    std::optional<DateTime> Read(std::string_view pattern) {
        while (!pattern.empty()) {
            if (const auto quoted = TakeQuoted(pattern)) {
                if (!Skip(*quoted)) return {};
                continue;
            }
            // When the rest of the pattern is a single run, the search finds nothing, and the
            // minimum makes that the run's length.
            const std::size_t width = std::min(pattern.find_first_not_of(pattern[0]), pattern.size());
            if (!Take(pattern.substr(0, width))) return {};
            pattern.remove_prefix(width);
        }
        // Text left over is a failure. The day is checked before At gets it; the time needs no
        // lower limit, as only digits are read.
        if (!_rest.empty() || !DateTime::IsDate(_year, _month, _day)) return {};
        if (_hour > 23 || _minute > 59 || _second > 59) return {};
        DateTime date = DateTime::At(_year, _month, _day, _hour, _minute, _second);
        date.ticks += _ticks;
        // A weekday that was named has to fit the date: "Thu, 24 Dec 2026" is read, "Fri, 24 Dec
        // 2026" isn't.
        if (_weekday >= 0 && _weekday != date.Weekday()) return {};
        return date;
    }

private:
    bool Take(std::string_view part) {
        const std::size_t width = part.size();
        switch (part[0]) {
            // Two digits mean 1970 to 2069: 69 gives 2069 and 70 gives 1970. The sum is never 0,
            // so the condition holds.
            case 'y': return TakeNumber(_year, width) && (width > 2 || (_year += _year < 70 ? 2000 : 1900));
            // TakeName counts from 0. The increment makes it a month from 1, which is also true as
            // a condition.
            case 'M': return width > 2 ? TakeName(_month, Months, width) && ++_month : TakeNumber(_month, width);
            case 'd': return width > 2 ? TakeName(_weekday, Weekdays, width) : TakeNumber(_day, width);
            case 'H': return TakeNumber(_hour, width);
            case 'm': return TakeNumber(_minute, width);
            case 's': return TakeNumber(_second, width);
            case 'f':
                if (!TakeNumber(_ticks, width)) return false;
                // Brings the digits to ticks: "123" under "fff" becomes 1230000.
                for (std::size_t digit = width; digit < 7; ++digit) _ticks *= 10;
                return true;
            default: return Skip(part);
        }
    }

    bool Skip(std::string_view text) {
        if (!_rest.starts_with(text)) return false;
        _rest.remove_prefix(text.size());
        return true;
    }

    // As many digits as the pattern has letters; a single letter also takes two.
    bool TakeNumber(int& value, std::size_t width) {
        const std::size_t digits = std::min(_rest.find_first_not_of("0123456789"), _rest.size());
        // "d" takes "5" as well as "24", but "dd" needs two digits. Taking no more than the width
        // lets "yyyyMMdd" be read without separators.
        const std::size_t taken = width == 1 ? std::min<std::size_t>(digits, 2) : width;
        const auto number = taken > digits ? std::nullopt : ParseInt(_rest.substr(0, taken));
        if (!number) return false;
        value = *number;
        _rest.remove_prefix(taken);
        return true;
    }

    bool TakeName(int& index, std::span<const std::string_view> names, std::size_t width) {
        for (std::size_t i = 0; i < names.size(); ++i) {
            // No name begins with another one, short or long, so the first that fits is the right
            // one. Case matters, and a failed try takes nothing off the text.
            if (!Skip(Name(names[i], width))) continue;
            index = int(i);
            return true;
        }
        return false;
    }

    std::string_view _rest;
    int _year = 1, _month = 1, _day = 1, _hour = 0, _minute = 0, _second = 0, _ticks = 0;
    // -1 while the text has named no weekday.
    int _weekday = -1;
};

}  // namespace

std::string DateText(DateTime date, std::string_view pattern) {
    pattern = Spelt(pattern);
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

std::optional<DateTime> ParseDate(std::string_view text, std::string_view pattern) {
    return DateReader(text).Read(Spelt(pattern));
}

std::optional<DateTime> ParseHttpDate(std::string_view text) {
    text = Trimmed(text);
    // GMT is quoted because its M would stand for the month. The pattern with two spaces reads a
    // day below 10 that is filled up with a space. The last one is needed for a date alone, which
    // is too short for the steps below.
    for (const auto pattern : {"R", "dddd, dd-MMM-yy HH:mm:ss 'GMT'", "ddd MMM dd HH:mm:ss yyyy",
                               "ddd MMM  d HH:mm:ss yyyy", "yyyy-MM-dd"}) {
        if (const auto date = ParseDate(text, pattern)) return date;
    }

    // "2026-12-24T18:05:09.5+01:00": the pattern is as long as the text before the zone.
    constexpr std::string_view iso = "yyyy-MM-ddTHH:mm:ss.fffffff";
    // The search starts at the T, so the hyphens of the date aren't taken for a zone.
    const std::size_t end = std::min(text.find_first_of("Z+-", iso.find('T')), text.size());
    // The seconds have to be there: "2026-12-24T18:05" gives nothing.
    if (end < iso.find('.')) return {};
    const std::string_view zone = text.substr(end);
    // The offset is read as a time on the first day of the year 1, so this relies on ticks
    // counting from there.
    const std::optional<DateTime> offset =
        zone.empty() || zone == "Z" ? DateTime() : ParseDate(zone.substr(1), "HH:mm");
    // More than seven digits of a fraction outgrow the pattern and give nothing.
    const auto date = ParseDate(text.substr(0, end), iso.substr(0, end));
    if (!date || !offset) return {};
    // A zone ahead of UTC is taken off: 18:05 at +01:00 is 17:05, and at -01:00 it is 19:05.
    return DateTime{date->ticks - (zone.starts_with('-') ? -offset->ticks : offset->ticks)};
}

}  // namespace Engine
