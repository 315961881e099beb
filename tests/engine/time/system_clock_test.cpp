/*
 * Checks the real clock of the system against the C library: the time of day, waiting, and the
 * offset from UTC. These tests really wait and change the environment of the process, so the zone
 * has to be put back at the end.
 */
#include "engine/time/system_clock.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <ctime>
#include <string>

namespace Engine {
namespace {

TEST(SystemClock, KnowsTheTimeAndWaitsForALaterOne) {
    const auto clock = SystemClock();
    const DateTime utc = clock->Utc();
    // std::time counts whole seconds, so the two may differ by up to a second even when both are
    // right.
    EXPECT_NEAR(utc.SecondsSince(DateTime::At(1970, 1, 1)), double(std::time(nullptr)), 2);

    const double start = clock->Seconds();
    clock->WaitUntil(start + 0.03);
    const double passed = clock->Seconds() - start;
    EXPECT_GE(passed, 0.03);
    EXPECT_NEAR(clock->Utc().SecondsSince(utc), passed, 0.02);
    clock->WaitUntil(start);  // long ago: returns at once
}

TEST(SystemClock, KnowsTheSummerTimeOfEachMoment) {
    // The rule itself in place of a zone's name, which needs the zone files of the system.
    const char* before = std::getenv("TZ");
    // Copied because setenv may overwrite what getenv points to.
    const std::string old = before ? before : "";
    // Summer time runs from the last Sunday of March, 2:00, to that of October, 3:00 local time.
    // Both are 01:00 UTC, hence the pairs around that second.
    setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", 1);
    const struct {
        DateTime utc;
        double hours;
    } cases[] = {
        {DateTime::At(2026, 12, 1), 1},
        {DateTime::At(2026, 7, 1), 2},
        {DateTime::At(2026, 3, 29, 0, 59, 59), 1},
        {DateTime::At(2026, 3, 29, 1), 2},
        {DateTime::At(2026, 10, 25, 0, 59, 59), 2},
        {DateTime::At(2026, 10, 25, 1), 1},
        {DateTime::At(1960, 1, 1), 1},
    };
    for (const auto& [utc, hours] : cases) {
        EXPECT_EQ(SystemClock()->UtcOffset(utc), hours * 3600) << utc.Month() << "/" << utc.Year();
    }
    before ? setenv("TZ", old.c_str(), 1) : unsetenv("TZ");
}

}  // namespace
}  // namespace Engine
