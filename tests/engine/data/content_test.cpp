/*
 * Checks how assets are made from JSON, found by key and reported when they are wrong. Two small
 * kinds serve for this: a data asset whose fields are read from a file, and an asset built
 * straight from its entry in the index. The first tests put texts into a test app, while the last
 * one opens a real folder and must close and remove it itself. Assets are made when they are
 * looked up, so errors show at the lookup.
 */
#include "engine/data/content.h"

#include <filesystem>
#include <fstream>

#include "engine/data/json.h"
#include "engine/scene/component.h"
#include "engine/scene/template.h"
#include "tests/test_app.h"

namespace Engine {
namespace {

// A step of a dance, which names the one that follows.
class DanceStep : public DataAsset {
public:
    void Describe(Fields& field) override { FIELDS(field, beats, next); }
    // Records what the next step looks like at this moment. -1 means never enabled, 0 means no
    // next step, and 1 would be the default of a step that isn't filled yet.
    void OnEnabled() override { beatsOfNextWhenEnabled = next ? next->beats : 0; }
    void OnDisabled() override { ++disabled; }

    int beats = 1;
    Ref<DanceStep> next;
    int beatsOfNextWhenEnabled = -1;
    // Static, so that the count can still be read when the app and its assets are gone. A test
    // that uses it has to set it back to 0 first.
    static inline int disabled = 0;
};
const Registered<DanceStep> registered;

// An entry of the index.
class Drum : public Asset {
public:
    static constexpr std::string_view Folder = "drums";
    // The entry is an array such as ["band/snare", 14]: the key comes first and the size second.
    explicit Drum(const Json& entry) : size(int(entry.items[1].integer)) {}
    int size;
};

TEST(Content, FillsDataAssetsThatNameEachOtherBeforeAnyIsEnabled) {
    DanceStep::disabled = 0;
    {
        // The app lives in a block of its own, because its end is what disables the assets counted
        // below.
        TestApp app;
        app.Put("data", "dance/hop", R"({ "DanceStep": { "beats": 2, "next": "dance/turn" } })");
        app.Put("data", "dance/turn", R"({ "DanceStep": { "beats": 3, "next": "dance/hop" } })");

        auto* hop = Content::Find<DanceStep>("dance/hop");
        ASSERT_TRUE(hop && hop->next);
        EXPECT_EQ(hop->next->next, hop);
        // Hop and turn name each other, so neither could be enabled with a complete neighbour if
        // assets were filled and enabled one at a time. The 3 and the 2 show that both were filled
        // first.
        EXPECT_EQ(hop->beatsOfNextWhenEnabled, 3);
        EXPECT_EQ(hop->next->beatsOfNextWhenEnabled, 2);
        EXPECT_EQ(hop->Name(), "hop");

        hop->beats = 7;  // what the app changes stays, however the asset is reached
        EXPECT_EQ(Content::Find<DanceStep>("dance/turn")->next->beats, 7);
        EXPECT_EQ(Content::FindMade<DanceStep>(), (std::vector{hop, hop->next.Get()}));
    }
    EXPECT_EQ(DanceStep::disabled, 2);
}

TEST(Content, NamesWhatCantBeMadeAndGoesOn) {
    TestApp app;
    app.Put("data", "typo", R"({ "DanceStpe": {} })");
    app.Put("data", "half", R"({ "DanceStep": { "beats": "two", "next": "dance/none" } })");
    app.ExpectError("data/typo can't be used: there is no type \"DanceStpe\"");
    app.ExpectError("data/half.json:1: DanceStep.beats: a whole number is wanted here");
    app.ExpectError("data/half.json:1: DanceStep.next: there is no \"dance/none\" in data");

    EXPECT_EQ(Content::Find<DanceStep>("typo"), nullptr);
    EXPECT_EQ(Content::Find<DanceStep>("typo"), nullptr);
    // A wrong value costs the field and not the asset: beats keeps its default of 1. A name that
    // can't be found is reported as well, while an unknown type makes no asset at all.
    EXPECT_EQ(Content::Find<DanceStep>("half")->beats, 1);
    EXPECT_EQ(Content::Find<DanceStep>("../half"), nullptr);
}

TEST(Content, ReadsTheIndexAndTextsOfItsFolder) {
    Content::AddKind("drums", [](const Json& entry) { return std::make_unique<Drum>(entry); });
    // The process number keeps test runs that go on at the same time out of each other's folders.
    const auto folder = std::filesystem::temp_directory_path() / ("content_test_" + std::to_string(getpid()));
    std::filesystem::create_directories(folder / "templates/band");
    // The stream is a temporary, so the file is written and closed at the end of this statement,
    // before Open reads it.
    std::ofstream(folder / "templates/band/singer.json") << R"({ "tag": "Singer" })";
    std::filesystem::create_directories(folder / "data");
    std::ofstream(folder / "data/hop.json") << R"({ "DanceStep": { "beats": "two" } })";
    std::ofstream(folder / "index.json") << R"({
        "rooms": [["hall", 3]], "drums": [["band/snare", 14], ["band/bass", 22]],
        "texts": ["templates/band/singer.json", "templates/gone.json", "data/hop.json"],
        "rows": { "data/hop.json": "lists/step.json:7" } })";
    Log::SetEcho(false);
    std::string heard;
    Referable listener;
    // Keeps the last line alone, so what the missing template may have logged is overwritten by
    // the mistake in hop.
    Log::Event_Written().Add(&listener, [&](const Log::Line& line) { heard = line.text; });

    Content::Open(folder);
    EXPECT_EQ(Content::Find<Drum>("band/bass")->size, 22);
    // Keys come sorted, not in the order of the index, which names the snare first.
    EXPECT_EQ(Content::KeysIn("drums"), (std::vector<std::string>{"band/bass", "band/snare"}));
    EXPECT_EQ(Content::Listed("rooms").items[0].items[0].text, "hall");
    const Template* singer = Content::Find<Template>("band/singer");
    EXPECT_EQ(singer->Text()["tag"].text, "Singer");
    EXPECT_EQ(singer->Key(), "band/singer");
    // For the same missing file Text throws, but Find gives nullptr.
    EXPECT_THROW(Content::Text("templates", "gone"), JsonError);
    EXPECT_EQ(Content::Find<Template>("gone"), nullptr);
    Content::Find<DanceStep>("hop");
    EXPECT_EQ(heard, "lists/step.json:7: data/hop.json:1: DanceStep.beats: a whole number is wanted here");

    Content::Close();
    EXPECT_TRUE(Content::KeysIn("drums").empty());
    EXPECT_THROW(Content::Open(folder / "elsewhere"), JsonError);
    std::filesystem::remove_all(folder);
}

}  // namespace
}  // namespace Engine
