/*
 * Plays whole activity rooms: taps that are counted, pieces that are dragged into a slot, and the
 * reactions to right and wrong choices. Verdicts are collected by the app and compared as text,
 * while places, clips and visibility show what a child would see. Reactions are lists of steps
 * with their own times, so the tests run the app to moments between those steps. The last test is
 * about interrupting such a list without leaving anything in the wrong place.
 */
#include "advent/presentation/touch/draggable.h"
#include "advent/rooms/goals/drop_slot.h"
#include "advent/rooms/goals/tap_goal.h"
#include "advent/rooms/items/house_item.h"
#include "advent/rooms/lineup/lineup_poses.h"
#include "engine/draw/sprite.h"
#include "engine/figure/figure.h"
#include "tests/advent/rooms/room_app.h"

using namespace Engine;

namespace TC::World::Game::AdventCalendar {
namespace {

TEST(AdventActivityRoom, CountsTapsAndShowsAStageForEach) {
    RoomApp app(
        R"("AdventActivityRoom": {}, "children": {
        "Stages": { "children": { "0": { "Sprite": "advent/parts/moon" }, "1": { "Sprite": "advent/parts/moon" } } },)" +
        Thing("ball", "[0, 0]", "Goal", "",
              R"("AdventTapGoal": { "_requiredTaps": 2, "_stages": ["/Room/Stages/0", "/Room/Stages/1"],
                         "_stageReactions": [{ "count": 2, "steps": [{ "kind": "Hide", "target": "/Room/gift" }] }] })") +
        "," +
        Thing("gift", "[4, 0]", "Distractor", R"("_wrongReaction": [{ "kind": "Spin", "target": "/Room/Stages" }])") +
        "}");
    // Both stages are told apart by their alpha, which needs a moment to change after a tap.
    const auto shown = [&](const char* stage) { return app.Get<Sprite>("Room/Stages/" + std::string(stage)).color.a; };
    EXPECT_EQ(shown("0"), 1);
    EXPECT_EQ(shown("1"), 0);

    app.Tap("Room/ball/Visual");
    // Comes too soon after the first tap and isn't counted. That is why one more tap is needed
    // below to reach the required 2.
    app.Tap("Room/ball/Visual");
    EXPECT_EQ(app.Verdicts(), "Progress CoolingDown ");
    app.Run(0.3f);
    EXPECT_EQ(shown("0"), 0);
    EXPECT_EQ(shown("1"), 1);

    app.TapOn("gift/Visual");
    // The gift is hidden by the reaction for count 2. The count is still 1 here, and tapping the
    // gift itself doesn't raise it.
    EXPECT_TRUE(app["Room/gift"].IsActive());
    EXPECT_LT(app["Room/Stages"].LocalAngles().z, -100) << "the joke of the wrong choice";
    app.TapOn("ball/Visual");
    // Reading the verdicts empties them, so the two from above don't appear again.
    EXPECT_EQ(app.Verdicts(), "Wrong Solved ");
    EXPECT_FALSE(app["Room/gift"].IsActive());

    // A second Setup has to bring back the first stage and forget the solution, so that the room
    // can be played again.
    app.Room().Setup({});
    EXPECT_FALSE(app.Room().IsSolved());
    EXPECT_EQ(shown("0"), 1);
}

TEST(AdventActivityRoom, KeepsTheRightPieceAndSendsOthersHome) {
    RoomApp app(
        R"("AdventActivityRoom": { "_solvedReaction": [{ "kind": "Spin", "target": "/Room/gap", "atSeconds": 0.3 }] },
        "AdventLineup": { "_members": ["/Room/a", "/Room/t"] }, "children": {
        "gap": { "template": "advent/slot", "position": [0, 0], "AdventDropSlot": { "_accept": { "values": ["t"] } },
                 "children": { "Ghost": { "position": [0, 1.4], "Sprite": "advent/parts/gap" }, "Snaps": { "children": { "1": {} } } } },
        "a": { "template": "advent/letter/a", "position": [-3, 0], "AdventActivityElement": { "_role": "Fixed" },
               "AdventLineupPoses": { "_role": "Fixed" } },
        "e": { "template": "advent/letter/e", "position": [-3, -4],
               "AdventActivityElement": { "_role": "Piece", "_wrongReaction": [{ "kind": "Spin", "target": "Visual" }] },
               "AdventLineupPoses": { "_role": "Wrong" } },
        "t": { "template": "advent/letter/t", "position": [3, -4], "AdventActivityElement": { "_role": "Piece" },
               "AdventLineupPoses": {} } })");
    const auto clip = [&](const std::string& who) { return app.Get<Figure>("Room/" + who + "/Visual").Playing(); };
    // The hint is made from the slot's accepted values: t is the one piece that gap takes.
    EXPECT_EQ(app.Room().Hint().Text(), "Drag(t to gap)");

    app.DragTo("e/Visual", "gap/Ghost");
    EXPECT_EQ(app.Verdicts(), "Wrong ");
    EXPECT_EQ(app.PlaceOf("e"), Vec2(-3, -4));

    app.Press("Room/t/Visual");
    app.Move("Room/gap/Ghost");
    EXPECT_EQ(clip("t"), "hold-hands") << "from the moment when it is carried";
    app.Release();
    app.Run(0.3f);
    EXPECT_EQ(app.Verdicts(), "Solved ");
    EXPECT_EQ(app.PlaceOf("t"), Vec2(0, 0));
    // A piece that has been accepted stays in its slot and can't be pulled out again.
    EXPECT_FALSE(app.Get<AdventDraggable>("Room/t").CanDrag);
    EXPECT_EQ(clip("a"), "idle");

    // The row holds hands, then the reaction plays, then all celebrate, the wrong one too.
    const Tween payoff = app.Room().PlaySolved();
    EXPECT_FLOAT_EQ(app.Room().PayoffSeconds(), 0.65f + 0.9f);
    // 0.7 and 0.9 make 1.6 seconds, just more than the 1.55 of the payoff. So the tween must have
    // ended by itself before the finale starts.
    app.Run(0.7f);
    EXPECT_EQ(clip("a"), "hold-hands");
    app.Run(0.9f);
    EXPECT_FALSE(payoff.IsAlive());
    const Tween finale = app.Room().PlayFinale();
    app.Run(0.4f);
    for (const char* who : {"a", "e", "t"}) EXPECT_EQ(clip(who), "celebrate");
    EXPECT_TRUE(finale.IsAlive());
    app.Run(1);
    EXPECT_FALSE(finale.IsAlive());
}

// Whoever is wrong does something funny, on ways of its own. Nobody has to wait until that is over.
TEST(AdventActivityRoom, EndsAJokeForTheNextTouch) {
    RoomApp app(
        R"("AdventActivityRoom": { "_solvedReaction": [
            { "kind": "MoveAlong", "target": "/Room/e", "path": ["/Room/e"], "amount": 0.5, "atSeconds": 0.3 }] }, "children": {
        "gap": { "template": "advent/slot", "position": [0, 0], "AdventDropSlot": { "_accept": { "values": ["right"] } },
                 "children": { "Ghost": { "Sprite": "advent/parts/gap" } } },
        "Away": { "position": [-4, 3] }, "Home": { "position": [-4, -3] }, "Mouse": { "active": false }, "Duck": { "active": false },)" +
        Thing("e", "[-4, -3]", "Piece", R"("_wrongReaction": [
            { "kind": "MoveAlong", "target": "Visual", "path": ["/Room/Away"], "durationSeconds": 1 },
            { "kind": "PopIn", "target": "/Room/Mouse", "atSeconds": 1.5 }, { "kind": "Hide", "target": "/Room/Mouse", "atSeconds": 3 },
            { "kind": "MoveAlong", "target": "Visual", "path": ["/Room/Home"], "atSeconds": 3, "durationSeconds": 1 }])") +
        "," +
        Thing("n", "[4, -3]", "Piece", R"("_wrongReaction": [{ "kind": "Show", "target": "/Room/Duck" }, { "kind": "Hide", "target": "/Room/Duck", "atSeconds": 3 }])") +
        "," + Thing("right", "[4, 3]", "Piece") + "}");
    app.DragTo("e/Visual", "gap/Ghost");
    // One second into the joke its first step is done: the Visual is at Away, while the piece
    // itself stays at its home. Both are therefore checked separately below.
    app.Run(1);
    EXPECT_NEAR(app.PlaceOf("e/Visual").y, 3, 0.01f);
    app.DragTo("n/Visual", "gap/Ghost");
    EXPECT_TRUE(app["Room/Duck"].IsActive()) << "the next one has its own joke at once";
    EXPECT_NEAR(app.PlaceOf("e/Visual").y, -3, 0.01f) << "the first one has come home";
    // At least two seconds have now passed since the joke began. Mouse would have popped in at 1.5
    // and would not be hidden again before 3, so it would be seen here if the joke were still
    // running.
    app.Run(1);
    EXPECT_FALSE(app["Room/Mouse"].IsActive()) << "nothing of its joke comes later";

    app.DragTo("e/Visual", "gap/Ghost");
    app.Run(1);
    app.Press("Room/e/Visual");
    EXPECT_NEAR(app.PlaceOf("e/Visual").y, 3, 0.01f) << "it is caught where it was";
    app.Move("Room/gap/Ghost");
    EXPECT_NEAR(Distance(app.PlaceOf("e/Visual"), app.PlaceOf("gap/Ghost")), 0, 0.01f);
    app.Release();
    // It was let go on the slot, which is wrong again, so the joke starts once more. Six seconds
    // are more than its four, and afterwards both the piece and its Visual must be at home.
    app.Run(6);
    EXPECT_EQ(app.PlaceOf("e/Visual"), Vec2(-4, -3));
    EXPECT_EQ(app.PlaceOf("e"), Vec2(-4, -3));

    app.Drag("Room/e/Visual", "Room/gap/Ghost");
    // Touches another piece while e is still flying back. Ending a joke must not stop that flight
    // halfway.
    app.Room().Tap("n");
    app.Run(1);
    EXPECT_EQ(app.PlaceOf("e/Visual"), Vec2(-4, -3)) << "it still flew home itself";

    app.DragTo("e/Visual", "gap/Ghost");
    app.Run(1);
    app.DragTo("right/Visual", "gap/Ghost");
    EXPECT_TRUE(app.Room().IsSolved());
    app.Room().PlaySolved();
    // The hop starts at 0.3 and is near its top of 0.5 here. From the ground at -3 this gives
    // -2.5. Had the joke not been ended first, the hop would have started at 3.
    app.Run(0.55f);
    EXPECT_NEAR(app.PlaceOf("e/Visual").y, -2.5f, 0.05f) << "it hops from the ground";
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
