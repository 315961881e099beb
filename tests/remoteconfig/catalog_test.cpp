/*
 * Checks the rules that look for mistakes in a list of remote config keys, conditions and
 * conditional values, and the catalog that gathers such a list from data. The rules are first
 * called on hand-made specs, then through the catalog's own Problems. Problems come back as texts
 * in a fixed order, so the tests compare whole lists.
 */
#include <gtest/gtest.h>

#include "engine/data/content.h"
#include "remoteconfig/keys/remote_config_catalog_rules.h"
#include "remoteconfig/keys/remote_config_key.h"
#include "remoteconfig/keys/remote_config_key_catalog.h"
#include "tests/test_app.h"

namespace TC::World::RemoteConfig {
namespace {

using enum RemoteConfigValueType;
using Rules = RemoteConfigCatalogRules;
using Texts = std::vector<std::string>;

// The defaults make a spec without problems, so a case has to give only what it is about.
RemoteConfigKeySpec Key(std::string name, RemoteConfigValueType type = Bool, std::string raw = "true") {
    return {std::move(name), type, std::move(raw), {}, {}};
}

TEST(RemoteCatalog, NamesWhatTheCloudWouldRejectInAKey) {
    // Messages show just the first 40 characters of a long name, while the count they give is that
    // of the whole name.
    const std::string tooLong(300, 'a'), shortened = std::string(40, 'a') + "…";
    const struct {
        RemoteConfigKeySpec key;
        Texts problems;
    } cases[] = {
        {Key("_snow_2"), {}},
        {Key("text", String, ""), {}},
        {Key(""), {"Key 7 has no name"}},
        {Key("Bad_Name"), {"'Bad_Name' must start with a-z or _ and use only a-z, 0-9 and _"}},
        {Key("2nd"), {"'2nd' must start with a-z or _ and use only a-z, 0-9 and _"}},
        {Key("k", Int, "yes"), {"'k' default 'yes' is not a Int"}},
        {Key(tooLong), {"'" + shortened + "' is 300 characters (max 256)"}},
        {Key(tooLong + "A"),
         {"'" + shortened + "' is 301 characters (max 256)",
          "'" + shortened + "' must start with a-z or _ and use only a-z, 0-9 and _"}},
    };
    for (const auto& [key, problems] : cases) {
        // The 7 is the place in the list, which stands in for a name that is empty.
        EXPECT_EQ(Rules::ProblemsOf(key, 7), problems) << key.Name;
        // The case of type Int has a good name and a bad default, so it has a problem although its
        // name is valid.
        EXPECT_EQ(Rules::IsValidName(key.Name), problems.empty() || key.Type == Int) << key.Name;
    }
    // The limit of 40 falls inside the emoji, which takes more than one byte, so it is left out
    // whole.
    EXPECT_EQ(Rules::Short(std::string(39, 'a') + "😀b"), std::string(39, 'a') + "…") << "a character isn't cut in two";
}

TEST(RemoteCatalog, FindsRepeatsAndValuesThatFitNothing) {
    // The key a is listed twice but reported once. A blank expression counts as none. For a Bool
    // \"1\" will do and \"on\" won't. The value for z is reported for its unknown key alone,
    // though its condition y is unknown too.
    const Texts problems =
        Rules::Problems({Key("a"), Key("b", Int, "1"), Key("a")}, {{"c", "x", ""}, {"", "x", ""}, {"c", " ", ""}},
                        {{"a", "c", "1"}, {"a", "c", "on"}, {"z", "y", "1"}, {"b", "y", "1"}, {"b", "c", "2"}});
    EXPECT_EQ(problems, (Texts{"'a' is listed 2 times", "Condition 1 has no name", "Condition 'c' has no expression",
                               "Condition 'c' is listed 2 times", "'a' value 'on' when c is not a Bool",
                               "Conditional value for unknown key 'z'", "'b' names unknown condition 'y'",
                               "'a' has 2 values for 'c'"}));
}

TEST(RemoteCatalog, ListsTheKeysOfItsSlots) {
    Engine::TestApp app;
    app.Put("data", "snow", R"({ "RemoteConfigBoolKey": { "_key": "snow", "_defaultValue": true, "_group": "Seasonal",
        "_conditionalValues": [{ "_condition": "testers", "_value": "false" }] } })");
    app.Put("data", "days", R"({ "RemoteConfigIntKey": { "_key": "days", "_defaultValue": -3 } })");
    // The two null slots are left out of the specs and reported together as one problem. The
    // conditional value comes from the key's own data, its condition from the catalog.
    app.Put("data", "keys", R"({ "RemoteConfigKeyCatalog": { "_keys": ["snow", null, "days", null],
        "_conditions": [{ "_name": "testers", "_expression": "x" }] } })");

    const auto& catalog = *Engine::Content::Find<RemoteConfigKeyCatalog>("keys");
    Texts specs;
    for (const RemoteConfigKeySpec& spec : catalog.Specs()) specs.push_back(spec.ToString());
    EXPECT_EQ(specs, (Texts{"snow (Bool, default 'true')", "days (Int, default '-3')"}));
    EXPECT_EQ(catalog.ConditionalValues().at(0).ToString(), "snow = 'false' when testers");
    EXPECT_EQ(catalog.Problems(), Texts{"2 empty key slot(s)"});
}

}  // namespace
}  // namespace TC::World::RemoteConfig
