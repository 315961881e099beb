/*
 * Exercises small helpers one by one: random draws from lists, rounding, dictionaries stored as
 * lists, searches among children, a button guard, JSON files, a mark for viewed activities and the
 * trimming of cells. The tests share no state of their own, and those that need scenes, data or
 * files create a fresh test app first. Many of the expectations pin down edge cases that callers
 * may lean on, such as empty lists, repeated keys and files that do not exist.
 */
#include <set>

#include "core/spare/activity_data.h"
#include "core/spare/json_files.h"
#include "core/spare/min_max.h"
#include "core/spare/object_extensions.h"
#include "core/spare/single_click.h"
#include "core/utilities/list_extensions.h"
#include "core/utilities/serialized_dictionary.h"
#include "core/utilities/spreadsheet_cells.h"
#include "engine/data/content.h"
#include "engine/scene/text/json_fields.h"
#include "tests/test_app.h"

using namespace Engine;

namespace Tidewell {
namespace {

TEST(ListExtensionsTest, DrawFairly) {
    std::vector<int> none, list{1, 2, 3};
    EXPECT_THROW(ListExtensions::RandomItem(none), std::out_of_range);
    EXPECT_THROW(ListExtensions::RemoveRandom(none), std::out_of_range);
    std::set<std::vector<int>> orders;
    std::set<int> picked;
    // Three items have 3! = 6 orders. With fair, independent shuffles the chance that 200 of them
    // miss any order is about 6 * (5/6)^200, or 1 in 10^15, so a failure here points to the
    // shuffle and not to bad luck.
    for (int i = 0; i < 200; ++i) {
        ListExtensions::Shuffle(list);
        orders.insert(list);
        picked.insert(ListExtensions::RandomItem(list));
    }
    EXPECT_EQ(orders.size(), 6u);
    EXPECT_EQ(picked.size(), 3u);
    const int removed = ListExtensions::RemoveRandom(list);
    EXPECT_EQ(list.size(), 2u);
    // 1 + 2 + 3 = 6, so the sum holds only if the item handed back is the one that left the list.
    EXPECT_EQ(removed + list[0] + list[1], 6);
}

TEST(Utilities, MinMaxRoundsHalvesToEven) {
    MinMax bounds(2, 3);
    EXPECT_EQ(bounds.ToString(), "(min=2, max=3)");
    bounds = {};
    bounds.Min = 2.5f;
    bounds.Max = 3.5f;
    // 2.5 goes down to 2 and 3.5 up to 4. Rounding halves up would give 3 and 4, and cutting them
    // off 2 and 3.
    EXPECT_EQ(bounds.MinInt(), 2);
    EXPECT_EQ(bounds.MaxInt(), 4);
}

TEST(Utilities, DictionariesAreStoredAsTwoLists) {
    const Json text = Json::Parse(R"({ "keyData": ["Linear", "InSine", "Linear"], "valueData": [1, 2, 3, 4] })", "");
    SerializedDictionary<Ease, int> map;
    EXPECT_TRUE(FromJson(text, map, "test"));
    // "Linear" comes twice, and its later value 3 replaces the 1. The fourth value has no key and
    // is dropped.
    EXPECT_EQ(map, (std::map<Ease, int>{{Ease::Linear, 3}, {Ease::InSine, 2}}));
    EXPECT_EQ(ToJson(map).Write(false), R"({"keyData":["Linear","InSine"],"valueData":[3,2]})");
}

TEST(Utilities, FindAndRemoveChildren) {
    TestApp app(R"({ "children": { "A": { "children": {
        "B": { "active": false, "children": { "C": { "tag": "deep" } } }, "C": { "tag": "near" } } } } })");
    SceneObject& a = app["A"];
    // The search goes depth first and enters inactive objects: it finds the C below B before the C
    // directly below A. The object it starts from is not a candidate.
    EXPECT_EQ(Extensions::FindChildRecursive(a, "C"), &app["A/B/C"]);
    EXPECT_EQ(Extensions::FindChildRecursive(a, "A"), nullptr);
    EXPECT_EQ(Extensions::FindChildWithTag(a, "near"), &app["A/C"]);
    EXPECT_EQ(Extensions::GetChildWithName(a, "C"), &app["A/B/C"]) << "not a child itself";
    // One entry for each direct child, null where the component is missing, so the result lines up
    // with the children.
    EXPECT_EQ(Extensions::GetChildrenComponent<SingleClick>(a), (std::vector<SingleClick*>{nullptr, nullptr}));
    Extensions::RemoveAllChildren(a);
    EXPECT_EQ(a.Children().size(), 2u) << "until the end of the frame";
    Extensions::RemoveAllChildren(a, true);
    EXPECT_TRUE(a.Children().empty());
}

TEST(Utilities, ASingleClickCountsOnceInAWhile) {
    TestApp app(R"({ "children": { "Go": {
        "Button": "OnInteraction", "SingleClick": { "delayEnable": 1 } } } })");
    Button& button = app.Get<Button>("Go");
    // The presses come at 0, 0.6 and 1.2 seconds, with a delay of 1. The second falls into the
    // delay and changes nothing; the third makes the size 1.1 * 1.1 = 1.21. Had the second press
    // restarted the delay, it would last until 1.6 and the third would be lost.
    for (const auto& [isInteractable, size] : {std::pair(true, 1.1f), {false, 1.1f}, {true, 1.21f}}) {
        EXPECT_EQ(button.isInteractable, isInteractable);
        button.onClick.Raise();
        app.Run(0.6f);
        EXPECT_NEAR(app["Go"].LocalScale().x, size, 0.001f) << "it grows with each press";
    }
}

TEST(Utilities, JsonFilesAreReadAsTheyStand) {
    TestApp app;
    using Files = JsonFileUtility;
    app.Put("data", "cities", R"({ "Items": [1, 2] })");
    EXPECT_EQ(Files::LoadJsonFromResources("cities.json"), R"({"Items":[1,2]})");
    EXPECT_EQ(Extensions::JsonHelper::FromJson<int>(*Files::LoadJsonFromResources("cities")), (std::vector{1, 2}));
    EXPECT_EQ(Extensions::JsonHelper::ToJson(std::vector{1, 2}), R"({"Items":[1,2]})");
    Files::SaveJsonToExternalFile("{\n  \"a\": 1\r\n}", "notes");
    // Line breaks, \r as well as \n, are gone after the round trip, while the spaces of the
    // indentation stay.
    EXPECT_EQ(Files::LoadJsonFromExternalFile("notes"), R"({  "a": 1})");

    app.ExpectError("[JsonFileReader] Failed to load file correctly. resourcePath=lost.json, final path=lost");
    EXPECT_EQ(Files::LoadJsonFromResources("lost.json"), std::nullopt);
    app.ExpectError("LoadJsonFromExternalFile: File does not exist. Path=lost");
    EXPECT_EQ(Files::LoadJsonFromExternalFile("lost"), std::nullopt);
    app.ExpectError("SaveJsonToExternalFile: json file is empty.");
    Files::SaveJsonToExternalFile("", "lost");
}

TEST(Utilities, AnActivityStaysViewed) {
    TestApp app;
    app.Put("data", "quiz", R"({ "Tidewell.Tools.ActivityDataImporter.ActivityConfigExample": { "m_label": "L1" } })");
    auto& quiz = *Content::Find<Tools::ActivityDataImporter::ActivityConfigExample>("quiz");
    EXPECT_FALSE(quiz.Viewed());
    quiz.SetViewed();
    AtStart::RunAll();
    EXPECT_TRUE(quiz.Viewed());
}

TEST(Utilities, CellsOfASpreadsheetAreTrimmed) {
    using Tools::ActivityDataImporter::ActivityConfigUtils;
    // TrimString takes out inner spaces too, whereas TrimStrings below keeps the one in "y z".
    EXPECT_EQ(ActivityConfigUtils::TrimString(" x y "), "xy");
    std::vector<std::string> texts{" x ", " y z"}, empty{"", " y "};
    EXPECT_EQ(ActivityConfigUtils::TrimStrings(texts), &texts);
    EXPECT_EQ(texts, (std::vector<std::string>{"x", "y z"}));
    // An empty text in the list gives null, and the other texts are left as they were; otherwise
    // the list is trimmed in place and its own address comes back.
    EXPECT_EQ(ActivityConfigUtils::TrimStrings(empty), nullptr);
    EXPECT_EQ(empty[1], " y ");
}

}  // namespace
}  // namespace Tidewell
