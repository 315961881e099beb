/*
 * Checks the rules behind the tree and its tray without opening the house: what is saved and
 * restored, which drags lift or scroll, and how cards and pictures are sized. Only the restoring
 * test starts an app, because it needs items from content.
 */
#include <gtest/gtest.h>

#include <limits>

#include "advent/house/tree/decorate_tray.h"
#include "advent/house/tree/picture_layout.h"
#include "advent/house/tree/tray_cell.h"
#include "advent/house/tree/tree_save.h"
#include "engine/data/content.h"
#include "tests/test_app.h"

namespace TC::World::Game::AdventCalendar {
namespace {

using namespace Engine;

constexpr float nan = std::numeric_limits<float>::quiet_NaN();

TEST(TreeSave, KeepsTheMiddleOfEachBauble) {
    const Box tree{{10, 0}, {14, 8}};
    const AdventTreeSave::Saved saved = AdventTreeSave::Entries(
        {{"a", {12, 4}}, {"b", {20, -3}}, {"a", {10, 8}}, {" ", {11, 1}}, {"c", {nan, 1}}}, tree);
    // The later "a" replaces the earlier one and so stands behind "b", whose place is clamped to
    // the tree. The blank id and the place that isn't a number are dropped.
    EXPECT_EQ(saved, (AdventTreeSave::Saved{{"b", 1, 0}, {"a", 0, 1}}));
    EXPECT_EQ(AdventTreeSave::Denormalize(tree, {0.5f, 7}), Vec2(12, 8));
    // A tree without width gives the middle, 0.5.
    EXPECT_EQ(AdventTreeSave::Normalize({{1, 1}, {1, 3}}, {5, 3}), Vec2(0.5f, 1));
}

TEST(TreeSave, SavesTheLastDayOnly) {
    EXPECT_TRUE(AdventTreeSave::SavesOnDone(24, AdventTreeSave::Saved()));
    // No list at all isn't saved, but an empty one is.
    EXPECT_FALSE(AdventTreeSave::SavesOnDone(24, {}));
    EXPECT_FALSE(AdventTreeSave::SavesOnDone(15, AdventTreeSave::Saved()));
}

TEST(TreeSave, HangsUpWhatThereStillIs) {
    TestApp app;
    const auto item = [&app](const std::string& id, const std::string& kind) {
        app.Put("data", id, R"({ "AdventItem": { "_id": ")" + id + R"(", "_kind": ")" + kind + R"(" } })");
        return Ref<AdventItem>(Content::Find<AdventItem>(id));
    };
    const auto a = item("a", "Decoration"), b = item("b", "Decoration"), keepsake = item("k", "Keepsake");
    const AdventTreeSave::Saved saved{{"a", 0.1f, 0.1f}, {"gone", 0, 0}, {"k", 0, 0}, {"b", nan, 0}, {"a", 1.5f, 0.2f}};
    const AdventTreeSave::Catalogue catalogue{a, b, keepsake};
    const auto restored = AdventTreeSave::Restore(saved, catalogue);
    ASSERT_EQ(restored.size(), 1u);
    EXPECT_EQ(restored[0], std::pair(a, Vec2(1, 0.2f)));
    // "gone" isn't in the catalogue, "k" is no decoration and "b" has no usable place. The earlier
    // "a" is only replaced, not ignored.
    EXPECT_EQ(AdventTreeSave::IgnoredIds(saved, catalogue), (std::vector<std::string>{"gone", "k", "b"}));
}

TEST(DecorateTray, LiftsUpwardsAndScrollsAside) {
    struct {
        Vec2 travel;
        AdventTrayDragKind kind;
    } const cases[]{{{0, 10}, AdventTrayDragKind::Lift},   {{20, 10}, AdventTrayDragKind::Lift},
                    {{-20, 10}, AdventTrayDragKind::Lift}, {{21, 10}, AdventTrayDragKind::Scroll},
                    {{0, -5}, AdventTrayDragKind::Scroll}, {{0, 0}, AdventTrayDragKind::Scroll}};
    // Upward travel must be at least half the sideways one: (20, 10) lifts, (21, 10) scrolls.
    for (const auto& [travel, kind] : cases) EXPECT_EQ(AdventDecorateTrayDrag::Classify(travel), kind) << travel.x;
}

TEST(DecorateTray, GrowsForSmallScreens) {
    const Vec2 card{168, 168};
    EXPECT_EQ(AdventPictureLayout::HitSize(card, 1.5f, 480, 3), card);
    // 1.5 cm at 160 dpi are 94.5 px, which at a scale of 0.5 makes 189 units. A scale of 0 keeps
    // the card.
    EXPECT_NEAR(AdventPictureLayout::HitSize(card, 1.5f, 160, 0.5f).y, 189, 0.1f);
    EXPECT_EQ(AdventPictureLayout::HitSize(card, 1.5f, 160, 0), card);
    EXPECT_NEAR(AdventPictureLayout::UnitsToCentimetres(189, 160, 0.5f), 1.5f, 0.01f);
    // 168 + 10 stays below the least height of 220, while 240 + 10 exceeds it.
    EXPECT_EQ(AdventDecorateTray::BarHeight(168, 10, 220), 220);
    EXPECT_EQ(AdventDecorateTray::BarHeight(240, 10, 220), 250);
}

TEST(DecorateTray, ShowsWhatIsDrawnOfAPicture) {
    // A picture of 4 x 4 with a drawing of 1 x 2 in its lower left corner.
    const AdventPictureFit fit = AdventPictureLayout::Fit({{0, 0}, {1, 2}}, {{0, 0}, {4, 4}}, {140, 140});
    // The drawing grows 70 times to 70 by 140, so the whole picture takes 280. Its middle lies
    // (1.5, 1) from the drawing's, hence the shift of (105, 70).
    EXPECT_EQ(fit, (AdventPictureFit{{70, 140}, {280, 280}, {105, 70}}));
    EXPECT_TRUE(AdventPictureLayout::Fit({{0, 0}, {0, 2}}, {{0, 0}, {4, 4}}, {140, 140}).IsEmpty());
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
