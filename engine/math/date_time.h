#pragma once
#include <compare>
#include <cstdint>

namespace Engine {

// A moment in the calendar, counted in ticks of 100 ns since the start of year 1. It knows nothing of time zones:
// Clock::UtcNow() and Clock::LocalNow() say which one they speak of.
struct DateTime {
    static constexpr std::int64_t TicksPerSecond = 10'000'000;
    static constexpr std::int64_t TicksPerDay = 86'400 * TicksPerSecond;

    std::int64_t ticks = 0;

    // Parts beyond their range carry over: the 30th of February is the 1st or 2nd of March.
    static DateTime At(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);
    static bool IsDate(int year, int month, int day);  // whether the calendar has that day, in the years 1 to 9999

    int Year() const;
    int Month() const;    // 1 to 12
    int Day() const;      // 1 to 31
    int Weekday() const;  // 0 (Sunday) to 6
    int Hour() const { return int(ticks / (3600 * TicksPerSecond) % 24); }
    int Minute() const { return int(ticks / (60 * TicksPerSecond) % 60); }
    int Second() const { return int(ticks / TicksPerSecond % 60); }
    int Millisecond() const { return int(ticks / (TicksPerSecond / 1000) % 1000); }

    DateTime PlusSeconds(double seconds) const;  // what lies beyond the years 1 to 9999 is their first or last moment
    double SecondsSince(DateTime earlier) const { return double(ticks - earlier.ticks) / TicksPerSecond; }

    auto operator<=>(const DateTime&) const = default;
};

}  // namespace Engine
