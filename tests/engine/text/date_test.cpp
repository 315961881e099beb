/*
 * Reads dates from texts and compares them with moments built from numbers. ParseDate needs a
 * pattern that the text must fit to the last character, while ParseHttpDate gets the text alone
 * and finds its form itself. Both give an empty optional for what doesn't fit.
 */
#include <gtest/gtest.h>

#include "engine/text/date_text.h"

namespace Engine {
namespace {

// Fitting the pattern isn't enough: the day must exist (29 February does in 2028 but not in 2026),
// and a weekday must be the right one, as 24 December 2026 is a Thursday.
TEST(Dates, AreReadInExactlyTheirPattern) {
    const struct {
        const char *text, *pattern;
        std::optional<DateTime> date;
    } cases[] = {
        {"2026-12-01", "yyyy-MM-dd", DateTime::At(2026, 12, 1)},
        {"2026-2-29", "yyyy-M-d", {}},
        {"2028-2-29", "yyyy-M-d", DateTime::At(2028, 2, 29)},
        {"2026/12/01", "yyyy-MM-dd", {}},
        {"2026-12-01 ", "yyyy-MM-dd", {}},
        {"2026-12-1", "yyyy-MM-dd", {}},
        {"+026-12-01", "yyyy-MM-dd", {}},
        {"", "yyyy-MM-dd", {}},
        {"5 March 2026, 24:00", "d MMMM yyyy, HH:mm", {}},
        {"5 March 2026, 23:59", "d MMMM yyyy, HH:mm", DateTime::At(2026, 3, 5, 23, 59)},
        {"Thu, 24 Dec 2026 18:05:09 GMT", "R", DateTime::At(2026, 12, 24, 18, 5, 9)},
        {"Fri, 24 Dec 2026 18:05:09 GMT", "R", {}},
    };
    for (const auto& [text, pattern, date] : cases) EXPECT_EQ(ParseDate(text, pattern), date) << text;

    const DateTime precise{DateTime::At(2026, 12, 24, 18, 5, 9).ticks + 1234567};
    // Both patterns carry seven decimals of a second, so not one tick may get lost on the way to
    // text and back.
    for (const char* pattern : {"O", "yyyyMMddHHmmssfffffff"}) {
        EXPECT_EQ(ParseDate(DateText(precise, pattern), pattern), precise);
    }
}

TEST(Dates, OfServersAreReadInAllTheirForms) {
    const DateTime evening = DateTime::At(2026, 12, 6, 18, 5, 9);
    // An offset is taken off to get UTC: 19:35:09+01:30 and 16:05:09.0-02:00 are both 18:05:09.
    for (const char* text : {"Sun, 06 Dec 2026 18:05:09 GMT", "Sunday, 06-Dec-26 18:05:09 GMT",
                             "Sun Dec  6 18:05:09 2026", " 2026-12-06T18:05:09Z", "2026-12-06T18:05:09",
                             "2026-12-06T18:05:09.000Z", "2026-12-06T19:35:09+01:30", "2026-12-06T16:05:09.0-02:00"}) {
        EXPECT_EQ(ParseHttpDate(text), evening) << text;
    }
    EXPECT_EQ(ParseHttpDate("2026-12-06"), DateTime::At(2026, 12, 6));
    for (const char* text : {"", "Z", "soon", "2026", "2026-12-06T", "2026-12-06T18:05:09+", "2026-12-06T18:05:09Zulu",
                             "Sun, 06 Dec 2026 18:05:09 CET"}) {
        EXPECT_FALSE(ParseHttpDate(text)) << text;
    }
}

}  // namespace
}  // namespace Engine
