/*
 * Feeds hand-made elements to the checks of a room's layout and compares the exact complaints: tap
 * areas that are too small, elements too close together or out of place, and pieces too small to
 * see. Exemptions can lower a limit for a named element or pair, and an exemption without a use is
 * itself reported.
 */
#include "advent/checks/activity_layout.h"

#include <gtest/gtest.h>

namespace TC::World::Game::AdventCalendar::AdventActivityLayout {
namespace {

using Engine::Box;
using Engine::Vec2;
using Texts = std::vector<std::string>;
using enum AdventElementRole;

constexpr std::string_view room = "Activity-lw-bed";

// Elements stand on one horizontal line, so the difference in x is their distance. Only the width
// of the tap area varies; its height stays 3.
Element At(const char* id, float x, float tapSize = 3, AdventElementRole role = Goal, const char* group = "") {
    return {id, role, Box::Around({x, 0}, {1, 1}), {tapSize, 3}, true, group};
}

TEST(ActivityLayout, FindsWhatFingersMiss) {
    EXPECT_EQ(Problems({At("a", 0, 1.7f)}, room), Texts{});
    // The room's scale counts: 1.7 passes at full size, but 1.7 * 0.8 = 1.36 is below 1.68.
    EXPECT_EQ(Problems({At("a", 0, 1.7f)}, room, 0.8f),
              Texts{"a's tap size is 1.360 on screen (room-local x 0.800), below 1.68 units (1.5 cm on a 5.5 in 16:9 "
                    "phone)"});
    EXPECT_EQ(Problems({At("a", 0), At("b", 1)}, room), Texts{"a and b are 1.00 apart, closer than 1.68"});
    // Elements of one group may be close together, and so may a goal and a slot. Two slots are
    // held to the spacing again.
    EXPECT_EQ(Problems({At("a", 0, 3, Goal, "pair"), At("b", 1, 3, Goal, "pair")}, room), Texts{});
    EXPECT_EQ(Problems({At("a", 0), At("b", 1, 3, Slot)}, room), Texts{});
    EXPECT_EQ(Problems({At("a", 0, 3, Slot), At("b", 1, 3, Slot)}, room).size(), 1u);
    EXPECT_EQ(Problems({{"back", Goal, Box::Around({-6, 4.6f}, {1, 1}), {3, 3}}}, room).size(), 2u)
        << "out of the block, and under a button";
    // The smaller side decides: 0.64 units make 90 px, while the side of 2 is not mentioned.
    EXPECT_EQ(PieceSizeProblems({{"crumb", Box::Around({}, {0.64f, 2})}}, room),
              Texts{"crumb is 90 px on its smallest side at the region fit, below 120 px"});
}

TEST(ActivityLayout, ExemptsOnlyWhatNeedsIt) {
    // The entries are limits for tap size, spacing and piece size, in this order. Below, 0.8
    // passes a limit of 0.7 and a distance of 1 passes 0.9, with the pair listed in the other
    // order.
    const Exemptions exemptions{{{room, "a", 0.7f}}, {{room, "a", 0.9f, "b"}}, {{room, "crumb", 80}}};
    EXPECT_EQ(Problems({At("b", 0), At("a", 1, 0.8f)}, room, 1, {}, exemptions), Texts{});
    EXPECT_EQ(Problems({At("b", 0), At("a", 5)}, room, 1, {}, exemptions),
              (Texts{"a reaches 1.68 units: its tap-size exemption is no longer needed",
                     "a and b are 1.68 apart: their spacing exemption is no longer needed"}));
    EXPECT_EQ(PieceSizeProblems({}, room, 1, exemptions),
              Texts{"the piece-size exemption for crumb names no piece or tool of this room"});
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar::AdventActivityLayout
