/*
 * Checks three steps of remote configuration: parsing raw texts, reading typed values from a
 * snapshot, and building or merging snapshots. RemoteConfigSnapshot::From turns named texts with
 * their sources into a snapshot, and the readers of RemoteConfigValues look a name up there and
 * parse its text. What is absent or can't be parsed gives the caller's fallback, marked as
 * Default. Merge puts the snapshots of several backends into one, and the earlier ones take
 * precedence.
 */
#include "remoteconfig/values/remote_config_values.h"

#include <gtest/gtest.h>

namespace TC::World::RemoteConfig {
namespace {

using Values = RemoteConfigValues;
using enum RemoteConfigValueSource;

// One text and what parsing must give; an empty optional means that the text is refused.
template <class T>
struct Case {
    std::string raw;
    std::optional<T> value;
};

// Spaces and tabs around a text don't matter, nor does the letter case of a bool. Refusal is an
// empty optional and not false or 0, so that a reader can tell "0" from nonsense.
TEST(RemoteValues, TextsOfEachTypeAreUnderstoodOrRefused) {
    for (const auto& [raw, value] : std::vector<Case<bool>>{{" TRUE ", true},
                                                            {"1", true},
                                                            {"False", false},
                                                            {"\t0", false},
                                                            {"yes", {}},
                                                            {"2", {}},
                                                            {"01", {}},
                                                            {"", {}}})
        EXPECT_EQ(Values::TryParseBool(raw), value) << raw;

    // Exponents and a zero fraction are fine as long as the number is whole: "1e3" is 1000, but
    // "12.5" is refused and not rounded. 9.3e18 is whole but lies above INT64_MAX, about 9.22e18,
    // and must not wrap or be clamped.
    for (const auto& [raw, value] : std::vector<Case<std::int64_t>>{{"9223372036854775807", INT64_MAX},
                                                                    {"-9223372036854775808", INT64_MIN},
                                                                    {" +12 ", 12},
                                                                    {"1e3", 1000},
                                                                    {"-7.0", -7},
                                                                    {"9.3e18", {}},
                                                                    {"12.5", {}},
                                                                    {"0x10", {}},
                                                                    {"1,000", {}},
                                                                    {"", {}}})
        EXPECT_EQ(Values::TryParseLong(raw), value) << raw;

    // One more than INT32_MAX is refused, although it would fit a long.
    for (const auto& [raw, value] :
         std::vector<Case<int>>{{"-2147483648", INT32_MIN}, {"2147483647", INT32_MAX}, {"2147483648", {}}, {"1.5", {}}})
        EXPECT_EQ(Values::TryParseInt(raw), value) << raw;

    // A comma is no decimal point, whatever the locale. 1e40 is beyond the largest float, about
    // 3.4e38, and is refused like a written "Infinity".
    for (const auto& [raw, value] :
         std::vector<Case<float>>{{" 2.5 ", 2.5f}, {"1,5", {}}, {"NaN", {}}, {"Infinity", {}}, {"1e40", {}}, {"", {}}})
        EXPECT_EQ(Values::TryParseFloat(raw), value) << raw;
}

TEST(RemoteValues, AReadGivesTheValueWithItsSourceOrTheFallbackAsDefault) {
    const auto snapshot = RemoteConfigSnapshot::From(
        "Cloud",
        {{"on", {"1", Remote}}, {"count", {"12.0", Local}}, {"text", {" x ", Remote}}, {"empty", {"", Remote}}});

    EXPECT_EQ(Values::Bool(snapshot, "on", false), (RemoteConfigRead<bool>{true, Remote}));
    EXPECT_EQ(Values::Int(snapshot, "count", 3), (RemoteConfigRead<int>{12, Local}));
    // Strings come untrimmed, unlike the texts of the other types.
    EXPECT_EQ(Values::String(snapshot, "text", "-"), (RemoteConfigRead<std::string>{" x ", Remote}));
    EXPECT_EQ(Values::String(snapshot, "empty", "-"), (RemoteConfigRead<std::string>{"", Remote}));
    // The same empty text that counts as a String is no bool, so here the fallback comes back, and
    // with it Default in place of Remote.
    EXPECT_EQ(Values::Bool(snapshot, "empty", true), (RemoteConfigRead<bool>{true, Default}));
    EXPECT_EQ(Values::Int(snapshot, "On", 3), (RemoteConfigRead<int>{3, Default})) << "letter case counts";
    EXPECT_EQ(Values::Float(snapshot, "text", 0.5f), 0.5f);
    EXPECT_EQ(Values::Long(RemoteConfigSnapshot::Empty, "count", 7), 7);
    // Printed from the parsed value: the raw text was "1".
    EXPECT_EQ(Values::Bool(snapshot, "on", false).ToString(), "True (Remote)");
}

TEST(RemoteSnapshots, OfOneBackendTheFirstValueOfANameCounts) {
    // Five entries leave three: the second "b" and the one without a name are dropped, while "B"
    // is a name of its own. The names come sorted by their bytes, so capitals stand first.
    const auto snapshot = RemoteConfigSnapshot::From(
        "Cloud",
        {{"b", {"1", Local}}, {"a", {"2", Remote}}, {"b", {"3", Remote}}, {"", {"4", Remote}}, {"B", {"5", Remote}}});
    EXPECT_EQ(snapshot.Names(), (std::vector<std::string>{"B", "a", "b"}));
    EXPECT_EQ(snapshot.TryGet("b")->Raw, "1");
    EXPECT_EQ(snapshot.Description(), "Cloud (2 remote, 1 local)");
    EXPECT_EQ(RemoteConfigSnapshot::From("", {}).Description(), "? (0)");
}

TEST(RemoteSnapshots, MergedTheFirstBackendThatHasANameWins) {
    const auto local = RemoteConfigSnapshot::From("Local", {{"k", {"", Local}}});
    const auto cloud = RemoteConfigSnapshot::From("Cloud", {{"k", {"true", Remote}}, {"more", {"1", Remote}}});

    // Local stands before Cloud, so its empty "k" hides the "true" of the server. The empty
    // snapshot between them leaves no trace in the description.
    const auto merged = RemoteConfigSnapshot::Merge({local, RemoteConfigSnapshot::Empty, cloud});
    EXPECT_EQ(*merged.TryGet("k"), (RemoteConfigValue{"", Local})) << "an empty text is a value, too";
    EXPECT_EQ(merged.Count(), 2);
    EXPECT_TRUE(merged.HasServerValues());
    // Each backend is described with what it brought, so Cloud still counts 2 although only "more"
    // was taken from it.
    EXPECT_EQ(merged.Description(), "Local (1 local) + Cloud (2 remote)");

    EXPECT_FALSE(RemoteConfigSnapshot::Merge({local}).HasServerValues());
    EXPECT_EQ(RemoteConfigSnapshot::Merge({}).Description(), "empty");
}

}  // namespace
}  // namespace TC::World::RemoteConfig
