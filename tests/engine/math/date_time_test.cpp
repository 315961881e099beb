/*
 * Checks DateTime against a calendar added up month by month from year 1 to 9999, then its parts,
 * its carrying over and its limits on single dates. Ticks count from 0 at the start of year 1.
 */
#include "engine/math/date_time.h"

#include <gtest/gtest.h>

using Engine::DateTime;

TEST(DateTime, CountsEveryDayOfTheCalendar) {
    EXPECT_EQ(DateTime::At(1, 1, 1).ticks, 0);
    EXPECT_EQ(DateTime::At(1970, 1, 1).ticks, 621'355'968'000'000'000);
    EXPECT_EQ(DateTime::At(9999, 12, 31, 23, 59, 59).ticks, 3'155'378'975'990'000'000);

    std::int64_t ticks = 0;
    const int lengths[] = {31, 28, 31, 30, 31, 30, 31, 31, 30, 31, 30, 31};
    for (int year = 1; year <= 9999; ++year) {
        const bool isLeap = year % 4 == 0 && (year % 100 != 0 || year % 400 == 0);
        for (int month = 1; month <= 12; ++month) {
            const int last = lengths[month - 1] + (month == 2 && isLeap);
            ASSERT_EQ(DateTime::At(year, month, 1).ticks, ticks);
            ticks += last * DateTime::TicksPerDay;
            // One tick before the next month still belongs to this one, so it must report the last
            // day, such as 29 for February 2000.
            const DateTime end{ticks - 1};
            ASSERT_TRUE(end.Year() == year && end.Month() == month && end.Day() == last) << year << ' ' << month;
            ASSERT_TRUE(DateTime::IsDate(year, month, last) && !DateTime::IsDate(year, month, last + 1));
        }
    }
}

TEST(DateTime, KnowsItsPartsAndCarriesOver) {
    const DateTime time = DateTime::At(2026, 12, 24, 18, 5, 9).PlusSeconds(0.25);
    EXPECT_EQ(time.Hour(), 18);
    EXPECT_EQ(time.Minute(), 5);
    EXPECT_EQ(time.Second(), 9);
    EXPECT_EQ(time.Millisecond(), 250);
    EXPECT_EQ(time.Weekday(), 4);
    // Month 14 of 2026 is February 2027, whose 28 days put day 30 on March 2.
    EXPECT_EQ(DateTime::At(2026, 14, 30), DateTime::At(2027, 3, 2));
    // Steps too large for the calendar stop at its ends instead of overflowing.
    EXPECT_EQ(time.PlusSeconds(1e300).Year(), 9999);
    EXPECT_EQ(time.PlusSeconds(-1e12).ticks, 0);
    EXPECT_EQ(DateTime::At(2027, 1, 1).SecondsSince(DateTime::At(2026, 12, 31, 23, 59)), 60);
}
