/*
 * Checks the rules by which baubles are offered, ordered, stacked and kept on the tree. The
 * Baubles tests first put small records into the app's data and get them back as items, because
 * those rules compare ids and kinds. The Tree tests need no app: they call plain functions with
 * numbers and points.
 */
#include "advent/activity/tree/tree_rules.h"

#include "advent/activity/tree/decoration_plan.h"
#include "advent/season/item.h"
#include "engine/data/content.h"
#include "tests/test_app.h"

namespace TC::World::Game::AdventCalendar {
namespace {

using Engine::Ref;
using Engine::Vec2;
using namespace AdventTreeRules;
using namespace AdventDecorationPlan;
using Items = AdventDecorationPlan::Items<AdventItem>;

class Baubles : public testing::Test {
protected:
    // The key finds the record and the id is what the rules compare, so "other" can be a second
    // item with the id "a".
    Ref<AdventItem> Item(const std::string& key, const std::string& id, const std::string& kind = "Decoration") {
        app.Put("data", key, R"({ "AdventItem": { "_id": ")" + id + R"(", "_kind": ")" + kind + R"(" } })");
        return Engine::Content::Find<AdventItem>(key);
    }

    // Stays above the items: members are initialised in this order, and Item() already uses the
    // app.
    Engine::TestApp app;
    Ref<AdventItem> a = Item("a", "a"), b = Item("b", "b"), c = Item("c", "c"), otherA = Item("other", "a"),
                    keepsake = Item("keepsake", "k", "Keepsake"), blank = Item("blank", "   ");
};

TEST_F(Baubles, AreOfferedInTheOrderOfTheirDays) {
    const Items catalogue{a, keepsake, nullptr, b, otherA, c, blank};
    const std::vector<DayReward<AdventItem>> rewards{{3, c}, {1, otherA}, {5, b}, {2, a}, {4, nullptr}, {6, keepsake}};
    const auto hasAllButB = [](const std::string& id) { return id != "b"; };
    // By day the rewards run otherA, a, c, nothing, b, keepsake. The first two share an id and
    // become one entry, the catalogue's first item with it. b is not had and the keepsake is no
    // decoration.
    EXPECT_EQ(TrayItems(rewards, catalogue, hasAllButB), (Items{a, c}));
    EXPECT_EQ(TrayItems(rewards, catalogue, {}), Items{});
}

TEST_F(Baubles, ComeBackToTheirPlaceInTheTray) {
    const Items order{a, nullptr, otherA, b, c};
    const struct {
        std::vector<std::string> cells;
        const char* item;
        int index;
    } rows[] = {{{"a", "c"}, "b", 1}, {{"c"}, "a", 0}, {{"a", "x"}, "b", 1}, {{"a", "c"}, "x", 2}, {{}, "a", 0}};
    // An unknown cell such as "x" ranks behind the known ones, so b goes before it, at 1; an
    // unknown item goes to the end.
    for (const auto& [cells, item, index] : rows) EXPECT_EQ(TrayInsertIndex(order, cells, item), index) << item;
}

TEST_F(Baubles, AreDrawnInTheOrderInWhichTheyWerePlaced) {
    EXPECT_EQ(BringToTop(Items{a, b, c}, a), (Items{b, c, a}));
    // Without an item to raise, the empty places are still dropped.
    EXPECT_EQ(BringToTop(Items{a, nullptr, b}, {}), (Items{a, b}));
    EXPECT_EQ(BringToTop(Items{}, a), Items{a});
    EXPECT_EQ(StackSortingOrder(-3), 0);
}

TEST(Tree, LetsAnyChildFinish) {
    EXPECT_TRUE(DoneShows(0, 0));
    EXPECT_TRUE(DoneShows(1, 5));
    EXPECT_FALSE(DoneShows(0, 3));
}

TEST(Tree, ScrollsItsTrayToAnItem) {
    // 500 of content in a view of 400 leaves 100 to scroll, so 50 is half of the way and 150 stops
    // at 1. Content that fits stays at 0.
    EXPECT_FLOAT_EQ(ScrollToShow(150, 500, 400), 1);
    EXPECT_FLOAT_EQ(ScrollToShow(50, 500, 400), 0.5f);
    EXPECT_FLOAT_EQ(ScrollToShow(-10, 500, 400), 0);
    EXPECT_FLOAT_EQ(ScrollToShow(50, 300, 400), 0);
}

TEST(Tree, KeepsBaublesInsideItsOutline) {
    const Polygon square{{0, 0}, {1, 0}, {1, 1}, {0, 1}}, line{{0, 0}, {1, 0}};
    const Polygon thin{{0, 0}, {10, 0}, {10, 0.01f}, {0, 0.01f}};
    const struct {
        Polygon outline;
        Vec2 dropped, ends;
    } rows[] = {
        {square, {0.2f, 0.9f}, {0.2f, 0.9f}}, {square, {1.5f, 0.5f}, {0.95f, 0.5f}},
        {square, {0.5f, -3}, {0.5f, 0.05f}},  {line, {3, 3}, {3, 3}},
        {thin, {5, 1}, {5, 0.005f}},
    };
    // Baubles stop 0.05 inside the edge: 1.5 becomes 0.95. The thin outline has no room for that
    // on both sides, so its middle is taken, and a line without an area leaves the point where it
    // was.
    for (const auto& [outline, dropped, ends] : rows) {
        EXPECT_LT(Distance(ClampInside(outline, dropped), ends), 1e-5f) << dropped.x << ", " << dropped.y;
    }
    EXPECT_FALSE(AdventTreeRules::Contains(line, {0.5f, 0}));
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
