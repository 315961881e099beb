/*
 * Checks the rules for what the child can pick up in the open house, with small made-up data. A
 * tree of named nodes stands for a finished scene and is split into stickers, whose ids are built
 * from their paths. Saved moves are then matched with those ids and brought into the order in
 * which things lie. Lastly, the season's rows decide which stickers are hidden and which can't be
 * moved.
 */
#include "advent/house/free_roam/free_play_rules.h"

#include <gtest/gtest.h>

#include <limits>

#include "advent/house/free_roam/house_move_rules.h"
#include "advent/house/free_roam/sticker_rules.h"

namespace TC::World::Game::AdventCalendar {
namespace {

using Ids = std::vector<std::string>;

// A finished scene as a text: "*" marks an object with a picture of its own.
AdventSceneNode Node(std::string name, std::vector<AdventSceneNode> children = {}) {
    const bool hasPicture = name.ends_with('*');
    if (hasPicture) name.pop_back();
    return {std::move(name), hasPicture, std::move(children)};
}

TEST(SceneStickers, AreTheGroupsOfAScene) {
    const AdventSceneNode cat = Node("Cat", {Node("Head*"), Node("Tail*")});
    // "Fixed" gives no stickers, while "fixed" is a group like any other, so capitals matter here.
    // The tree draws a picture itself and is therefore one sticker together with its star, and not
    // a group of stickers. An empty group is no problem.
    const AdventSceneNode room = Node("room", {Node("Fixed", {Node("Wall*")}), Node("fixed", {Node("Lamp*"), cat}),
                                               Node("Tree*", {Node("Star*")}), Node("Empty")});
    const auto stickers = AdventSceneStickerRules::Stickers("tc-shoe", room);
    ASSERT_EQ(stickers.size(), 3u);
    EXPECT_EQ(stickers[0], (AdventSceneStickerSpec{"scene-tc-shoe/fixed/Lamp", "fixed/Lamp", 1}));
    EXPECT_EQ(stickers[1].ToString(), "fixed/Cat (2 pictures)");
    EXPECT_EQ(stickers[2].ToString(), "Tree (2 pictures)");
    EXPECT_EQ(AdventSceneStickerRules::Problems("tc-shoe", room), Ids());
}

TEST(SceneStickers, NameWhatTheirMakersGotWrong) {
    // Three faults at once: a picture on the root, two cats with one path, and a ghost without a
    // picture. All of them are reported in one go.
    const AdventSceneNode room = Node("room*", {Node("Props", {Node("Cat*"), Node("Cat*"), Node("Ghost")})});
    const Ids problems{"the scene's root room draws a picture in no sticker: put it under a group",
                       "2 stickers share the path Props/Cat: rename one (a sticker's id is its path)",
                       "sticker Props/Ghost draws no picture (every sticker is something to see and press)"};
    EXPECT_EQ(AdventSceneStickerRules::Problems("x", room), problems);
}

TEST(HouseMoves, LieInTheOrderOfTheLastMoveOfEach) {
    using namespace AdventHouseMoveRules;
    const float nan = std::numeric_limits<float>::quiet_NaN();
    // The first entry of scene-a is overtaken by its third, which puts it above scene-b. The place
    // (1.7, -0.2) is brought back to (1, 0), the nearest point inside. A place that is no number
    // can't be mended, so scene-c is dropped.
    const Moves saved{
        {"scene-a", 0.1f, 0.1f}, {"scene-b", 1.7f, -0.2f}, {"scene-a", 0.3f, 0.4f},    {"scene-c", nan, 0},
        {"scene-A", 0, 0},       {"prop-ball", 0, 0},      {"scene-gone", 0.5f, 0.5f}, {" ", 0, 0}};
    const Ids known{"scene-a", "scene-b", "scene-c", "prop-ball"};
    const std::vector<AdventHouseObjectRestore> stack{{"scene-b", {1, 0}}, {"scene-a", {0.3f, 0.4f}}};
    EXPECT_EQ(Stack(saved, known), stack);
    // The ball is a known id, but not one of a scene, so it isn't moved. An id in other capitals
    // is a stranger. The blank one is passed over without being reported.
    EXPECT_EQ(IgnoredIds(saved, known), (Ids{"scene-c", "scene-A", "prop-ball", "scene-gone"}));
    // While a day is played things stand where they belong, and the saved moves wait for free
    // roam.
    EXPECT_TRUE(MovesToApply(saved, AdventHouseEntryMode::Region).empty());
    EXPECT_EQ(MovesToApply(saved, AdventHouseEntryMode::FreeRoam).size(), saved.size());
}

TEST(FreePlay, KeepsEachCharacterOnItsDays) {
    using namespace AdventFreePlayRules;
    // Names are compared without blanks and capitals. "go" may stay on days 5 and 9, so of its
    // stickers only the one of day 7 is hidden. The one without an id can't be hidden, and "stop"
    // isn't asked for.
    const Stickers stickers{
        {"5", "Elements/Go", 5}, {"7", "Elements/go", 7}, {"9", "GO", 9}, {"", "go", 8}, {"8", "Elements/stop", 8}};
    EXPECT_EQ(HiddenIds({{" go ", 5}, {"Go", 9}}, stickers), Ids{"7"});
    // A row with a day outside 1 to 24 or a blank name says nothing. Were it obeyed, the character
    // would be hidden everywhere.
    EXPECT_EQ(HiddenIds({{"go", 0}, {"go", 25}, {" ", 5}}, stickers), Ids());
    EXPECT_EQ(Describe(Keepers{{"go", 5}, {"go", 25}}), "go from day 5");
    EXPECT_EQ(Describe(Keepers()), "empty");
}

TEST(FreePlay, FixesPropsOfOneDay) {
    using namespace AdventFreePlayRules;
    const Stickers stickers{{"a", "Props/Clock", 21}, {"b", "Props/Clock", 20}, {"c", "Clock", 21}};
    // Blanks, capitals and outer slashes don't matter, but the whole path and the day do: b is of
    // another day, and c lies at another path. A row with nothing but a slash fixes nothing.
    EXPECT_EQ(FixedIds({{21, " /props/clock/ "}}, stickers), Ids{"a"});
    EXPECT_EQ(FixedIds({{21, " / "}}, stickers), Ids());
    // Each "a" goes, not just the first, and the others keep their order.
    EXPECT_EQ(WithoutHidden({"a", "b", "a", "c"}, {"a"}), (Ids{"b", "c"}));
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
