/*
 * Checks the sharing of a pie, from the first cut to a piece on every plate, and the two ways in
 * which it begins anew: one cut too many, or too few pieces for the plates. Most tests play a
 * table of inputs through the activity rules, where each row starts from the state the row before
 * it left, so the order of rows matters. The last two tests look at the show instead: how long a
 * reset lasts, what has to wait for it and which picture of the pie it uses.
 */
#include "advent/activity/show/share_reset.h"

#include "tests/advent/activity/playing.h"

namespace TC::World::Game::AdventCalendar {
namespace {

// A pie for three: two cuts make thirds.
AdventActivityModel PieForThree() {
    const std::vector<std::string> plates{"ann", "ben", "cat"};
    std::vector<Goal> goals{Goal::Tap("pie", 2)};
    for (const std::string& plate : plates) goals.push_back(KeepSlot(plate, Rule::Tags({"pie"})));
    std::vector<AdventElementModel> elements{{"pie"}};
    // The number is how many parts the pie is in when that piece exists: halves after one cut,
    // thirds after two. The elements below take over the ids, so both lists name the same pieces.
    std::vector<AdventSharePiece> pieces{{"half1", 2}, {"half2", 2}, {"third1", 3}, {"third2", 3}, {"third3", 3}};
    for (const AdventSharePiece& piece : pieces) elements.push_back({piece.Id, Role::Piece, {"pie"}});
    return {goals, elements, {.Share = {{"pie", plates, pieces}}}};
}

TEST(Share, IsSolvedWithAPieceOnEveryPlate) {
    // A piece is ignored until the cuts match it: third1 does nothing after one cut and is taken
    // after two. With a piece on a plate, another tap on the pie is AlreadyDone and no longer a
    // reset.
    const std::vector<Row> rows = {
        {Input::Drop("half1", "ann"), "Ignored goal 1 stage 0"},
        {Input::Tap("pie", 1), "Progress goal 0 stage 1"},
        {Input::Drop("third1", "ann"), "Ignored goal 1 stage 0"},
        {Input::Tap("pie", 2), "GoalComplete goal 0 stage 2"},
        {Input::Drop("third1", "ann"), "GoalComplete goal 1 stage 1"},
        {Input::Tap("pie", 3), "AlreadyDone goal 0 stage 2"},
        {Input::Drop("third2", "ann"), "Wrong goal 1 stage 1 (Full), miss"},
        {Input::Drop("third2", "ben"), "GoalComplete goal 2 stage 1"},
        {Input::Drop("third3", "cat"), "Solved goal 3 stage 1"},
    };
    Play(PieForThree(), rows);
}

TEST(Share, BeginsAnewAfterOneCutTooMany) {
    // With no piece handed out, the tap at 3 is one cut too many. It starts a cooldown like any
    // other tap, so 3.1 is refused and 3.4 counts as the first new cut.
    const std::vector<Row> rows = {
        {Input::Tap("pie", 1), "Progress goal 0 stage 1"},
        {Input::Drop("pie", "ann"), "Wrong goal 1 stage 0 (WrongItem), miss"},
        {Input::Tap("pie", 2), "GoalComplete goal 0 stage 2"},
        {Input::Tap("pie", 2.1f), "CoolingDown goal 0 stage 2"},
        {Input::Tap("pie", 3), "Reset goal 0 stage 0 (TooMany)"},
        {Input::Tap("pie", 3.1f), "CoolingDown goal 0 stage 0"},
        {Input::Tap("pie", 3.4f), "Progress goal 0 stage 1"},
    };
    const auto end = Play(PieForThree(), rows);
    // The miss from dropping the whole pie outlives the reset, and the reset itself adds none.
    EXPECT_EQ(end.Text(), "0/4 goals, 0 placed, 1 misses");
}

TEST(Share, BeginsAnewWhenThePiecesRunOut) {
    // One cut gives two halves for three plates. The second half leaves ben served and cat with
    // nothing to come, so that drop triggers the reset.
    const std::vector<Row> rows = {
        {Input::Tap("pie", 1), "Progress goal 0 stage 1"},
        {Input::Drop("half1", "ann"), "GoalComplete goal 1 stage 1"},
        {Input::Drop("half2", "ben"), "Reset goal 2 stage 1 (TooFew)"},
    };
    const auto end = Play(PieForThree(), rows);
    // Compares whole states: nothing of the cut, the placed halves or a miss may remain.
    EXPECT_EQ(end, AdventActivityRules::Start(PieForThree()));
}

TEST(Share, WithOnePlateCanOnlyBeginAnew) {
    const AdventActivityModel room({Goal::Tap("pie", 1), KeepSlot("ann", Rule::Ids({"a"}))},
                                   {{"pie"}, {"a", Role::Piece}}, {.Share = {{"pie", {"ann"}, {{"a", 2}}}}});
    // One cut already makes two parts, which is too many for a single plate.
    Play(room, {{Input::Tap("pie", 1), "Reset goal 0 stage 0 (TooMany)"}});
}

TEST(Share, PlaysAResetToItsEndBeforeAnythingNewShows) {
    using namespace AdventShareRules;
    // TooFew takes the 2 and adds 0.5. TooMany leaves the 2 out and counts its -1 as 0, so 0.5
    // remains.
    EXPECT_FLOAT_EQ(ResetSeconds(AdventShareReset::TooFew, 1, 2, 0.5f), 2.5f);
    EXPECT_FLOAT_EQ(ResetSeconds(AdventShareReset::TooMany, -1, 2, 0.5f), 0.5f);
    EXPECT_FLOAT_EQ(ResetSeconds(AdventShareReset::None, 1, 2, 0.5f), 0);

    const AdventActivityModel room = PieForThree();
    const AdventActivityState start = AdventActivityRules::Start(room);
    // Applies every input to the same untouched start, so the checks do not influence each other.
    const auto changes = [&](const Input& input) {
        return ChangesShare(room, start, AdventActivityRules::Apply(room, start, input, 0));
    };
    EXPECT_TRUE(changes(Input::Tap("pie", 0)));
    EXPECT_FALSE(changes(Input::Drop("pie", "ann")));
    EXPECT_TRUE(SettlesFirst(true, false, 0.4f, 0.5f));
    // The end is exclusive: at exactly 0.5 s the reset is over and nothing has to wait.
    EXPECT_FALSE(SettlesFirst(true, false, 0.5f, 0.5f));
    EXPECT_FALSE(SettlesFirst(false, true, 0.4f, 0.5f));
}

TEST(Share, ShowsThePieWithoutThePiecesThatAreGone) {
    using AdventShareRules::TakenFrameWhileResetting;
    const std::vector<AdventShareRules::Whereabouts> pieces{{.HandedOut = true}, {.AwayFromHome = true}, {}};
    // TooMany gives 2, one for each piece that is handed out or away from home. TooFew gives 3,
    // the number of all pieces, held to the last frame: 2 when there are three frames, and -1 when
    // there are none.
    EXPECT_EQ(TakenFrameWhileResetting(AdventShareReset::TooMany, pieces, 4), 2);
    EXPECT_EQ(TakenFrameWhileResetting(AdventShareReset::TooFew, pieces, 4), 3);
    EXPECT_EQ(TakenFrameWhileResetting(AdventShareReset::TooFew, pieces, 3), 2);
    EXPECT_EQ(TakenFrameWhileResetting(AdventShareReset::TooFew, pieces, 0), -1);
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
