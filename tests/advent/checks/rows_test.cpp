/*
 * Checks two kinds of rows in a room. For figures standing in line, hand tips and body centres are
 * measured from a picture's opacity and then used to space the figures and compare their
 * baselines. For the blocks of an Act Cube row, membership is read from positions, the order is
 * checked against the rule, and the run that plays them is checked against the row.
 */
#include <gtest/gtest.h>

#include "advent/checks/act_cube_row.h"
#include "advent/checks/lineup_hands.h"

namespace TC::World::Game::AdventCalendar {
namespace {

using Texts = std::vector<std::string>;

// A figure whose body is 5 pixels wide, with a thin arm to each side.
TEST(LineupHands, AreMeasuredInAPicture) {
    const std::vector<std::string> rows{
        "............",  //
        "...#####....",  //
        "...#####....",  //
        ".########...",  //
        "...#######..",  //
        "...#####....",  //
    };
    AdventLineupHands::Picture picture{.Width = 12, .Height = 6};
    // The opacities are stored row by row from the top, so the picture holds 12 * 6 values.
    for (const std::string& row : rows) {
        for (const char pixel : row) picture.Alpha.push_back(pixel == '#' ? 1.f : 0.f);
    }
    // The heights match the mean over the three outermost columns, counted from the top. On the
    // right these hold 5, 2 and 1 opaque pixels, whose centres add up to 17.5 + 8 + 4.5 = 30, and
    // 30 / 8 = 3.75. The x is the outer edge, so column 9 gives 10.
    EXPECT_EQ(AdventLineupHands::HandTips(picture)->Text(), "left (1, 3.5), right (10, 3.75)");
    // The body fills columns 3 to 7, from edge 3 to edge 8, with its middle at 5.5.
    EXPECT_EQ(AdventLineupHands::BodyCentre(picture, 2), 5.5f);
    EXPECT_FALSE(AdventLineupHands::BodyCentre(picture, 3));
    // A picture with nothing opaque has no hands, and neither has one with fewer opacities than
    // its width and height ask for.
    EXPECT_FALSE(AdventLineupHands::HandTips({.Alpha = {0, 0}, .Width = 2, .Height = 1}));
    EXPECT_FALSE(AdventLineupHands::HandTips({.Alpha = {1}, .Width = 2, .Height = 1}));
}

TEST(LineupHands, MeetInARowOnOneLine) {
    using namespace AdventLineupHands;
    const auto places = Spacing({{0, -1, 1}, {10, -1, 1}}, GAP);
    // Both figures move towards their common middle, 5. The right hand of one ends at 5.04 and the
    // left hand of the other begins at 4.96, so they overlap a little.
    EXPECT_FLOAT_EQ(places.at(0), 4.04f);
    EXPECT_FLOAT_EQ(places.at(1), 5.96f);
    EXPECT_EQ(Spacing({{7, -1, 1}}, GAP), std::vector{7.f});
    // With no neighbours there is no line to miss.
    EXPECT_TRUE(OnBaseline(1, {}, 0.03f));
    EXPECT_FALSE(OnBaseline(1, {1, 1.2f}, 0.03f));
    EXPECT_FLOAT_EQ(BaselineMove(1, {1, 3}), 1);
}

TEST(ActCubeRow, IsReadFromWhereThingsStand) {
    using namespace AdventActCubeRow;
    using enum AdventElementRole;
    const std::vector<Candidate> room{{"stop", Fixed, {4, 0}},    {"gap", AdventElementRole::Slot, {3, 0}},
                                      {"high", Fixed, {2, 0.6f}}, {"hop", Fixed, {1, 0.4f}},
                                      {"go", Fixed, {0, 0}},      {"beside", Fixed, {4, 0}}};
    // Members are sorted by x, not by their order in the list. A height of 0.4 off the line is
    // tolerated and 0.6 is not, and of two blocks in the same place only one is taken.
    EXPECT_EQ(Members(room), (Texts{"go", "hop", "gap", "stop"}));
    EXPECT_TRUE(IsRow({"go", "stop"}, {"gap"}));
    // The gap has to be a slot; a fixed block of that name does not make a row.
    EXPECT_FALSE(IsRow({"go", "stop", "gap"}, {}));
}

TEST(ActCubeRow, ReportsWhatIsOutOfOrder) {
    using namespace AdventActCubeRow;
    const struct {
        Texts row, problems;
    } rows[] = {
        {{"go", "a", "gap", "stop"}, {}},
        {{"go", "stop"}, {"the Act Cube row [go, stop] needs go, gap and stop on one line"}},
        {{"a", "go", "gap", "stop"}, {"the Act Cube row [a, go, gap, stop] starts with a, not go"}},
        {{"go", "gap", "a", "stop"},
         {"the Act Cube row [go, gap, a, stop] has something between the gap and stop (Go, [fixed blocks], the "
          "gap, Stop)"}},
        {{"go", "a", "b", "c", "d", "gap", "stop"},
         {"the Act Cube row [go, a, b, c, d, gap, stop] has 4 fixed blocks between go and the gap, more than 3"}},
    };
    for (const auto& [row, problems] : rows) EXPECT_EQ(RowProblems(row), problems);

    // The answer takes the place of the gap. Without an answer there is no run to expect.
    EXPECT_EQ(RunOrder({"go", "a", "gap", "stop"}, "x"), (Texts{"go", "a", "x", "stop"}));
    EXPECT_EQ(RunOrder({"go", "a", "gap", "stop"}, ""), Texts{});
    // x is played twice and its play at 0.50 s is the one that counts. Being level with a is not
    // being after it, so it is reported. The entry without a name draws no complaint.
    EXPECT_EQ(RunProblems({"go", "a", "x", "b", "stop"},
                          {{"go", 0}, {"a", 0.5f}, {"", 0}, {"x", 0.9f}, {"x", 0.5f}, {"stop", 1}}),
              (Texts{"the run never plays b (it plays every block in the row's order)",
                     "the run plays x at 0.50 s, not after a at 0.50 s (Go, [each fixed block], the answer, Stop)"}));
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
