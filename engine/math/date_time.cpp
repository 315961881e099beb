/*
 * Turns calendar dates into ticks and back through the day counts of std::chrono. At adds whole
 * days and the time of day to the start of year 1; the getters divide ticks down to a day and let
 * chrono name its parts.
 */
#include "engine/math/date_time.h"

#include <algorithm>
#include <chrono>
#include <cmath>

namespace Engine {
namespace {

using namespace std::chrono;

constexpr sys_days Start = year(1) / January / 1;
constexpr std::int64_t Last = (sys_days(year(10000) / January / 1) - Start).count() * DateTime::TicksPerDay - 1;

sys_days DayOf(DateTime time) { return Start + days(time.ticks / DateTime::TicksPerDay); }
year_month_day DateOf(DateTime time) { return DayOf(time); }

}  // namespace

DateTime DateTime::At(int y, int month, int day, int hour, int minute, int second) {
    // Months carry into the year: month 14 of 2023 becomes February 2024.
    const sys_days firstOfMonth = (year(y) / January + months(month - 1)) / 1;
    const std::int64_t days = (firstOfMonth - Start).count() + day - 1;
    return {days * TicksPerDay + (hour * 3600LL + minute * 60LL + second) * TicksPerSecond};
}

DateTime DateTime::PlusSeconds(double seconds) const {
    if (std::isnan(seconds)) return *this;
    const double most = double(Last) / TicksPerSecond;
    // Limited before the cast, as a double beyond the range of int64 has no defined conversion.
    // Both addends below are at most about 3.2e18, so their sum fits.
    const auto more = std::int64_t(std::clamp(seconds, -most, most) * TicksPerSecond);
    return {std::clamp<std::int64_t>(std::clamp<std::int64_t>(ticks, 0, Last) + more, 0, Last)};
}

bool DateTime::IsDate(int y, int month, int day) {
    if (y < 1 || y > 9999 || month < 1 || month > 12 || day < 1 || day > 31) return false;
    return (year(y) / month / day).ok();
}

int DateTime::Year() const { return int(DateOf(*this).year()); }
int DateTime::Month() const { return int(unsigned(DateOf(*this).month())); }
int DateTime::Day() const { return int(unsigned(DateOf(*this).day())); }
int DateTime::Weekday() const { return int(weekday(DayOf(*this)).c_encoding()); }

}  // namespace Engine
