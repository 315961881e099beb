/*
 * Checks texts that are looked up by table and key, with locales that fall back on wider ones.
 * Tables are put under keys such as "de/signs", the locale first. Initialise reads them between
 * frames, or at once when that is asked for. An entry can also hold the key of an asset, which is
 * then loaded through the table.
 */
#include "engine/data/text_tables.h"

#include <filesystem>
#include <fstream>

#include "engine/data/json.h"
#include "engine/scene/template.h"
#include "tests/test_app.h"

namespace Engine {
namespace {

struct TextTablesTest : testing::Test {
    TextTablesTest() {
        app.Put("tables", "en/signs", R"({ "exit": "Way out", "lift": "Lift", "step": "Mind the step" })");
        app.Put("tables", "de/signs", R"({ "exit": "Ausgang", "lift": "Aufzug" })");
        app.Put("tables", "de-AT/signs", R"({ "lift": "Lift" })");
        app.Put("tables", "en/lines", R"({ "exit": "en/door" })");
        app.Put("templates", "en/door", "{}");
    }
    // Find gives nullptr for a missing entry, which is turned into "none" so that the tests can
    // compare plain strings.
    static std::string Text(std::string_view key) {
        const std::string* found = TextTables::Find("signs", key);
        return found ? *found : "none";
    }
    TestApp app;
};

TEST_F(TextTablesTest, TakeTheNearestLocale) {
    EXPECT_EQ(Text("exit"), "Way out");
    TextTables::SetLocale("de-AT");
    // The search goes from de-AT to de to en and stops at the first table that has the key. The
    // lift is found in de-AT, or it would be "Aufzug"; the exit comes from de and the step from
    // en.
    EXPECT_EQ(Text("lift"), "Lift");
    EXPECT_EQ(Text("exit"), "Ausgang");
    EXPECT_EQ(Text("step"), "Mind the step");
    EXPECT_EQ(Text("roof"), "none");
    EXPECT_EQ(TextTables::Find("menus", "exit"), nullptr);
}

TEST_F(TextTablesTest, AreReadBetweenFramesOrAtOnce) {
    const Task<> first = TextTables::Initialise(), second = TextTables::Initialise();
    EXPECT_FALSE(first.IsOver());
    app.Frame();
    // One frame ends both tasks, so a second call made while the first is under way must not be
    // left waiting.
    EXPECT_TRUE(first.IsDone() && second.IsDone());

    AtStart::RunAll();
    TextTables::SetSynchronous(true);
    EXPECT_TRUE(TextTables::Initialise().IsDone());
}

TEST_F(TextTablesTest, ABrokenTableFailsAloneAndIsNamed) {
    const auto folder = std::filesystem::temp_directory_path() / ("tables_test_" + std::to_string(getpid()));
    std::filesystem::create_directories(folder);
    std::ofstream(folder / "index.json") << R"({ "texts": ["tables/en/gone.json"] })";
    Content::Open(folder);
    // Open has read the index, but not the table it names. Removing the folder now is harmless to
    // the rest, and reading the table later fails.
    std::filesystem::remove_all(folder);
    app.Put("tables", "en/signs", R"({ "exit": "Way out" })");
    app.ExpectError("A table of texts can't be used: " + folder.string() + "/tables/en/gone.json");

    const Task<> initialisation = TextTables::Initialise();
    app.Frame();
    // The task reports the failure, yet the signs can be read: one broken table doesn't take the
    // others with it.
    EXPECT_TRUE(initialisation.Failure());
    EXPECT_EQ(Text("exit"), "Way out");
}

TEST_F(TextTablesTest, KeepTheAssetsOfTheirEntriesUntilReleased) {
    const LoadHandle door = TextTables::LoadAsset<Template>(nullptr, "lines", "exit");
    EXPECT_EQ(door.Get<Template>(), Content::Find<Template>("en/door"));
    TextTables::ReleaseAsset("lines", "exit");
    TextTables::ReleaseAsset("lines", "exit");
    // Releasing the entry, even twice, doesn't end the handle that the caller got.
    EXPECT_TRUE(door.IsValid());
    // The lines have no "lift", so there is no asset to load and the handle is invalid from the
    // start.
    EXPECT_FALSE(TextTables::LoadAsset<Template>(nullptr, "lines", "lift").IsValid());
}

}  // namespace
}  // namespace Engine
