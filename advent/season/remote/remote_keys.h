/*
 * Holds the names of the remote values at compile time in two parallel arrays, one with the plain
 * names and one with the developers' names, together with the format and the default of the start
 * date. A name getter chooses the array by the development flag and then takes a fixed index, so
 * both arrays must keep the same order.
 */
#pragma once
#include <array>
#include <optional>
#include <string_view>

#include "engine/math/date_time.h"

namespace TC::World::Game::AdventCalendar {

// The names of the advent's remote values. Developers have a twin of each, with values of its own.
struct AdventRemoteKeys {
    static constexpr std::string_view DevelopmentPrefix = "seasonal_xmas_advent_dev_";
    static constexpr std::string_view StartDateFormat = "yyyy-MM-dd";

    static constexpr std::array<std::string_view, 8> All{
        "seasonal_xmas_advent_enabled",
        "seasonal_xmas_advent_season_id",
        "seasonal_xmas_advent_start_date",
        "seasonal_xmas_advent_max_unlocked_day",
        "seasonal_xmas_advent_min_unlocked_day",
        "seasonal_xmas_advent_disabled_days",
        "seasonal_xmas_advent_force_house_unlocked",
        "seasonal_xmas_advent_timezone",
    };
    static constexpr std::array<std::string_view, 8> AllDevelopment{
        "seasonal_xmas_advent_dev_enabled",
        "seasonal_xmas_advent_dev_season_id",
        "seasonal_xmas_advent_dev_start_date",
        "seasonal_xmas_advent_dev_max_unlocked_day",
        "seasonal_xmas_advent_dev_min_unlocked_day",
        "seasonal_xmas_advent_dev_disabled_days",
        "seasonal_xmas_advent_dev_force_house_unlocked",
        "seasonal_xmas_advent_dev_timezone",
    };

    // The index is a position in the arrays above: 0 for enabled, 2 for the start date, 4 for the
    // lowest unlocked day. An entry inserted before one of these would make its getter return
    // another name without any error.
    static constexpr std::string_view EnabledName(bool development) { return (development ? AllDevelopment : All)[0]; }
    static constexpr std::string_view StartDateName(bool development) {
        return (development ? AllDevelopment : All)[2];
    }
    static constexpr std::string_view MinUnlockedDayName(bool development) {
        return (development ? AllDevelopment : All)[4];
    }
    static constexpr bool EnabledDefault(bool development) { return development; }

    static std::optional<Engine::DateTime> TryParseStartDate(std::string_view text);
    // False for the date of a mistake, which counts as not sent: it would end the present season.
    static bool IsPossibleStartDate(std::string_view text);
    // The last resort, used when the app's own default text cannot be read either.
    static Engine::DateTime DefaultStartDate() { return Engine::DateTime::At(2026, 12, 1); }
};

}  // namespace TC::World::Game::AdventCalendar
