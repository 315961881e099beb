/*
 * Checks with plain values that the house unlock is owed from 24 finished days until it has been
 * given, and that the profile's season comes before the configured one.
 */
#include "advent/season/house_unlock.h"

#include <gtest/gtest.h>

namespace TC::World::Game::AdventCalendar {
namespace {

using namespace AdventHouseFinalePlan;

TEST(HouseUnlock, IsOwedOnceAllDaysAreDone) {
    EXPECT_FALSE(OwesHouseUnlock(23, false));
    EXPECT_TRUE(OwesHouseUnlock(24, false));
    EXPECT_FALSE(OwesHouseUnlock(24, true));
}

TEST(HouseUnlock, NamesTheSeasonOfTheChild) {
    EXPECT_EQ(Season("2025", "2026"), (AdventSeason{"2025", AdventSeasonSource::Profile}));
    EXPECT_EQ(Season("", "2026"), (AdventSeason{"2026", AdventSeasonSource::Config}));
    EXPECT_EQ(Season("", ""), (AdventSeason{"", AdventSeasonSource::None}));
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
