/*
 * Checks when clips have to start so that their words, which come after a lead-in, fall on the
 * wanted times without clips overlapping.
 */
#include "advent/spare/speech_placement.h"

#include <gtest/gtest.h>

namespace TC::World::Game::AdventCalendar {
namespace {

TEST(SuccessLine, PlacesClipsWhereTheirWordsFall) {
    using namespace AdventSuccessLinePlan;
    EXPECT_EQ(SpeechStarts({{1, 0.5f, 2}, {2, 0.2f, 1}}), (std::vector{0.5f, 2.5f}));
    // The first would start at 0.2 - 0.7 = -0.5. It starts at 0 instead, and the second moves by
    // the same 0.5, from 2 to 2.5.
    EXPECT_EQ(SpeechStarts({{0.2f, 0.7f, 1}, {2, 0, 1}}), (std::vector{0.f, 2.5f}));
    EXPECT_FLOAT_EQ(ClosingAt({}, 0.7f), 0.7f);
    EXPECT_FLOAT_EQ(ClosingAt({{1, 0.5f, 2}}, 1), 2.5f);
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
