/*
 * Checks how the day that a child may open is worked out from the clock, the server's values, the
 * saved profile and the debug switch. Season() gives an input that was never online; Online() and
 * Offline() add a server's time or an earlier visit, and the tests change details of it. Resolve()
 * only computes, and Persisted() turns its result into the profile for the next time. The granted
 * day is a high mark that holds within a season and falls when a server begins another.
 */
#include "advent/season/unlock/unlock_resolver.h"

#include <gtest/gtest.h>

#include "engine/text/format.h"

namespace TC::World::Game::AdventCalendar {
namespace {

using Engine::DateTime;
using Resolver = AdventUnlockResolver;
using enum AdventUnlockSource;

std::int64_t Ticks(int month, int day, int hour = 10) { return DateTime::At(2026, month, day, hour).ticks; }

// A device in the season of 2026 that a server has told its values.
AdventUnlockInput Season() {
    AdventUnlockInput input;
    input.Remote = input.Defaults = AdventRemoteValues::CodeDefaults("2026", "2026-12-01");
    input.Remote.FromServer = true;
    // The second half follows the year of the start date: a server that starts in 2027 makes it
    // "2026|2027".
    input.Profile.SeasonKey = "2026|2026";
    input.DeviceUtcNow = DateTime::At(2026, 12, 14, 10);
    return input;
}
AdventUnlockInput Online(DateTime server) {
    AdventUnlockInput input = Season();
    // The device stays at the 14th whatever the server says, so a day taken from the wrong clock
    // would show: 14 instead of 5 for the 5th.
    input.Clock = {server, AdventClockSource::Header, server, input.DeviceUtcNow};
    return input;
}
AdventUnlockInput Online(int month, int day, int hour = 10) { return Online(DateTime::At(2026, month, day, hour)); }
// Was online on the 4th, and has had day 4 since.
AdventUnlockInput Offline() {
    AdventUnlockInput input = Season();
    // Day 4, with the server's and the device's time of that moment. The device in Season() now
    // says the 14th, ten days later.
    input.Profile = {"2026|2026", 4, Ticks(12, 4), Ticks(12, 4), true};
    return input;
}

template <class Change>
AdventUnlockResult Resolve(AdventUnlockInput input, const Change& change) {
    change(input);
    return Resolver::Resolve(input);
}

TEST(UnlockResolver, FollowsTheServerAndKeepsWhatWasGranted) {
    struct Case {
        const char* what;
        AdventUnlockInput input;
        std::function<void(AdventUnlockInput&)> change;
        int day;
        AdventUnlockSource source;
    };
    const auto as = [](AdventUnlockInput&) {};
    const auto remote = [](auto member, auto value) {
        return [=](AdventUnlockInput& input) { input.Remote.*member = value; };
    };
    const auto granted = [](int day) { return [=](AdventUnlockInput& input) { input.Profile.HwmServer = day; }; };
    for (const auto& [what, input, change, day, source] : {
             // Day 1 begins at local midnight of the start date, and the count is held between 0
             // and the cap. At +14:00, ten o'clock on 30 November is exactly midnight of 1
             // December, hence day 1.
             Case{"a day", Online(12, 5), as, 5, Header},
             Case{"the evening before", Online(11, 30, 23), as, 0, Header},
             Case{"before it, with a day that was granted", Online(11, 30), granted(3), 3, Hwm},
             Case{"afterwards", Online(12, 31), as, 24, Header},
             Case{"capped", Online(12, 15), remote(&AdventRemoteValues::MaxDay, 10), 10, Header},
             Case{"the cap takes nothing away", Online(12, 15),
                  [](AdventUnlockInput& input) {
                      // The 15th is cut to 2, which is less than the 9 that was granted. The
                      // granted day wins, so the source is Hwm and not Header.
                      input.Remote.MaxDay = 2;
                      input.Profile.HwmServer = 9;
                  },
                  9, Hwm},
             Case{"raised", Online(12, 3), remote(&AdventRemoteValues::MinDay, 7), 7, Floor},
             Case{"far in the east", Online(11, 30), remote(&AdventRemoteValues::Timezone, "+14:00"), 1, Header},
             Case{"offline for ten days: one more", Offline(), as, 5, OfflineEstimate},
             Case{"offline on the same day", Offline(),
                  [](AdventUnlockInput& input) { input.DeviceUtcNow.ticks = Ticks(12, 4, 12); }, 4, OfflineEstimate},
             Case{"a clock that was set back", Offline(),
                  [](AdventUnlockInput& input) { input.DeviceUtcNow.ticks = Ticks(12, 1); }, 4, Hwm},
             Case{"a clock at the end of time", Offline(),
                  [](AdventUnlockInput& input) { input.DeviceUtcNow = DateTime::At(9999, 12, 31, 23); }, 5,
                  OfflineEstimate},
             Case{"never online", Season(), as, 0, NeverAnchored},
             Case{"never online, but open for all", Season(), remote(&AdventRemoteValues::MinDay, 24), 24, Floor},
             Case{"no start date", Online(12, 9), remote(&AdventRemoteValues::StartDate, "2026-12-1"), 0, Hwm},
             Case{"a server that is years ahead", Online(DateTime::At(2028, 2, 1)), granted(6), 6, Hwm},
             Case{"400 days away", Online(DateTime::At(2028, 1, 5)), as, 24, Header},
             Case{"for developers", Online(12, 2), [](AdventUnlockInput& input) { input.Debug.UnlockAll = true; }, 24,
                  Debug},
         }) {
        // An offline device earns one day above the granted one, however far its clock has run: 4
        // becomes 5 after ten days and also in the year 9999. Set back before the last visit, it
        // earns nothing. A server's time can be too far from the start as well: 5 January 2028 is
        // 400 days after it and counts, 1 February is 427 and leaves only what was granted.
        const AdventUnlockResult result = Resolve(input, change);
        EXPECT_EQ(result.UnlockedDay, day) << what << ": " << result.Detail;
        EXPECT_EQ(result.Source, source) << what << ": " << result.Detail;
    }
}

// Days begin at midnight where the child is, also when the clocks change in between.
TEST(UnlockResolver, CountsLocalDaysAcrossSummerTime) {
    const DateTime change = DateTime::At(2026, 10, 25, 1);
    AdventUnlockInput input = Online(10, 1);
    input.Remote.StartDate = "2026-10-20";
    input.DeviceZone = [&](DateTime utc) { return utc.PlusSeconds(utc < change ? 7200 : 3600); };
    for (int day = 1; day <= 12; ++day) {
        // Day 6 is 25 October, whose midnight is still in summer time: 22:00 UTC on the 24th. Day
        // 7 begins at 23:00 UTC on the 25th, 25 hours later, so counting in steps of 24 hours
        // would begin it an hour early.
        const int hour = day <= 6 ? 22 : 23;  // of the evening before, in UTC
        const DateTime midnight = DateTime::At(2026, 10, 19 + day - 1, hour);
        input.Clock.UtcNow = midnight;
        EXPECT_EQ(Resolver::Resolve(input).UnlockedDay, day);
        // Nothing is persisted between the calls. Otherwise the day just granted would hold, and
        // the count couldn't be day - 1 here.
        input.Clock.UtcNow = midnight.PlusSeconds(-1);
        EXPECT_EQ(Resolver::Resolve(input).UnlockedDay, day - 1);
    }
}

TEST(UnlockResolver, ANewSeasonBeginsFromNothing) {
    AdventUnlockInput input = Online(12, 2);
    input.Profile = {"2025|2025", 24, Ticks(12, 30), Ticks(12, 30), true};
    AdventUnlockResult result = Resolver::Resolve(input);
    EXPECT_TRUE(result.SeasonChanged);
    EXPECT_EQ(result.UnlockedDay, 2);
    EXPECT_EQ(Resolver::Persisted(input.Profile, result),
              (AdventProfileReading{"2026|2026", 2, Ticks(12, 2), input.DeviceUtcNow.ticks, true}));

    // The profile is still the old one, since Persisted() returned a new reading. With values that
    // no server sent, its older key doesn't count as a change, and 24 stays.
    input.Remote.FromServer = false;
    result = Resolver::Resolve(input);
    EXPECT_FALSE(result.SeasonChanged || result.ShouldEnsureSeason) << "only a server can begin one";
    EXPECT_EQ(result.UnlockedDay, 24);
    EXPECT_EQ(Resolver::Persisted(input.Profile, result), input.Profile);
}

// A server that begins the next season must find out that the progress is older, also when it never named that season.
TEST(UnlockResolver, WhatIsReachedWithoutAServerBelongsToTheAppsOwnSeason) {
    // `own` is the key that progress without a season is given, from the app's defaults, and
    // `after` the one that is saved. With windows opened and a server that starts in 2027 the two
    // differ, and the season changes. With none opened `own` is empty, and the server's key is
    // taken without a change.
    const struct {
        const char* what;
        bool hasOpenedWindows, isFromServer;
        std::string startDate, own, after;
    } cases[] = {
        {"offline, before anything is reached", false, false, "2026-12-01", "2026|2026", "2026|2026"},
        {"offline, with progress of an older version", true, false, "2026-12-01", "2026|2026", "2026|2026"},
        {"the first server, before anything is reached", false, true, "2027-12-01", "", "2026|2027"},
        {"the first server, another season", true, true, "2027-12-01", "2026|2026", "2026|2027"},
        {"the first server, the same season", true, true, "2026-12-24", "2026|2026", "2026|2026"},
        {"a server with a date that nobody can read", true, true, "2026-12-1", "", ""},
    };
    for (const auto& [what, hasOpenedWindows, isFromServer, startDate, own, after] : cases) {
        AdventUnlockInput input = Season();
        input.Profile.SeasonKey.clear();
        input.Profile.HasOpenedWindows = hasOpenedWindows;
        input.Remote.FromServer = isFromServer;
        input.Remote.StartDate = startDate;
        const AdventUnlockResult result = Resolver::Resolve(input);
        EXPECT_EQ(result.OwnSeasonKey, own) << what;
        EXPECT_EQ(result.SeasonChanged, !own.empty() && own != after) << what;
        EXPECT_EQ(Resolver::Persisted(input.Profile, result).SeasonKey, after) << what;
    }
}

TEST(UnlockResolver, ExplainsItself) {
    // The whole text is compared, so its parts and their order are fixed. The hwm is the one after
    // resolving: it was 0, and day 5 raised it.
    EXPECT_EQ(
        Resolver::Resolve(Online(12, 5)).Detail,
        "day 5 (Header) | online (Header): server 2026-12-05T10:00:00Z is day 5 | cap 24, floor 0, hwm 5 (raised) "
        "| start 2026-12-01, season \"2026|2026\"");
    AdventUnlockInput input = Season();
    input.Remote.FromServer = false;
    input.Remote.Timezone = "+15:00";
    input.Debug.UnlockAll = true;
    EXPECT_EQ(Resolver::Resolve(input).Detail,
              "day 24 (Debug) | never anchored | cap 24, floor 0, hwm 0 | start 2026-12-01, season \"2026|2026\", code "
              "defaults, timezone \"+15:00\" unreadable: device zone used | debug: all windows unlocked");
}

TEST(UnlockResolver, ReadsTimeZonesAndDays) {
    // Shared by the loops: it still holds the seconds of an earlier text when the blank ones are
    // read, so `!offset` shows that they clear it.
    std::optional<int> offset;
    // The sign goes for the minutes too: -05:30 is -(5 * 3600 + 30 * 60) = -19800.
    for (const auto& [text, seconds] :
         std::map<std::string, int>{{"+01:00", 3600}, {"-05:30", -19800}, {" +5:30 ", 19800}, {"+14:59", 53940}}) {
        EXPECT_TRUE(Resolver::TryParseTimezone(text, offset)) << text;
        EXPECT_EQ(offset, seconds) << text;
    }
    for (const char* text : {"", " ", "device", "Device"}) {
        EXPECT_TRUE(Resolver::TryParseTimezone(text, offset) && !offset) << text;
    }
    for (const char* text : {"+15:00", "+01", "01:00", "UTC", "+ 1:00", "+1:60", "+", "+:", "+1:00:00", "+1:-5"}) {
        EXPECT_FALSE(Resolver::TryParseTimezone(text, offset)) << text;
    }
    // The x can't be read, 30 and 0 are no days from 1 to 24, and the second 3 is a repetition.
    EXPECT_EQ(Resolver::ParseDisabledDays("3, 5,x , 30,3,0,+24"), (std::vector{3, 5, 24}));
    EXPECT_TRUE(Resolver::ParseDisabledDays(" ").empty());
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
