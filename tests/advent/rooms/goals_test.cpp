/*
 * Builds a small room from JSON for each kind of goal, then plays it by tapping and dragging.
 * Slots take pieces or call tools, a dial is turned to an hour, a pie is cut and shared, and a
 * tree takes baubles until the room is told that it is done. Verdicts are read as text and emptied
 * by reading, so a check covers what came since the last one. Time passes when a test runs the
 * app, which lets it look at things halfway on their way.
 */
#include "advent/presentation/touch/draggable.h"
#include "advent/presentation/two_frame_fade.h"
#include "advent/rooms/goals/dial_hand.h"
#include "advent/rooms/goals/drop_slot.h"
#include "advent/rooms/goals/share.h"
#include "advent/rooms/goals/tree_area.h"
#include "advent/rooms/items/decoration.h"
#include "advent/rooms/items/house_item.h"
#include "engine/data/content.h"
#include "engine/draw/sprite.h"
#include "tests/advent/rooms/room_app.h"

using namespace Engine;

// Each kind of goal in a small room of its own.
namespace TC::World::Game::AdventCalendar {
namespace {

TEST(AdventRooms, SendTappedPiecesToTheirSlot) {
    // `_fillFrames` has one picture more than the capacity: moon for the empty basket, gift for
    // one piece, balloon for two.
    RoomApp app(R"("AdventActivityRoom": { "_tapToMove": true }, "children": {
        "basket": { "template": "advent/slot", "position": [4, 0], "AdventDropSlot": {
            "_accept": { "mode": "Tags", "values": ["fruit"] }, "_capacity": 2, "_snapScale": 0.5,
            "_fillFrames": ["advent/parts/moon", "advent/parts/gift", "advent/parts/balloon"] },
            "children": { "Ghost": { "Sprite": "advent/parts/moon" } } },)" +
                Thing("apple", "[-4, 0]", "Piece", R"("_tags": ["fruit"])") + "," +
                Thing("pear", "[-4, -3]", "Piece", R"("_tags": ["fruit"])") + "," + Thing("shoe", "[-4, 3]", "Piece") +
                "}");
    const auto picture = [&] { return app.Get<Sprite>("Room/basket/Ghost").picture->Key(); };
    // The shoe has no tag that the basket accepts, so tapping it is a wrong choice.
    app.TapOn("shoe/Visual");
    EXPECT_EQ(app.Verdicts(), "Wrong ");

    app.Tap("Room/apple/Visual");
    // Comes while the apple is on its way and is dropped, not kept for later: the pear still lies
    // at home when the apple has long arrived.
    app.Tap("Room/pear/Visual");
    app.Run(0.25f);
    EXPECT_GT(app.PlaceOf("apple").y, 0.3f) << "it flies in an arc";
    EXPECT_EQ(app.PlaceOf("pear"), Vec2(-4, -3)) << "only one travels at a time";
    // The verdict belongs to the arrival, not to the tap, so there is none in mid-air.
    EXPECT_EQ(app.Verdicts(), "");
    app.Run(0.5f);
    EXPECT_EQ(app.Verdicts(), "Progress ");
    EXPECT_EQ(app.PlaceOf("apple"), Vec2(4, 0));
    EXPECT_EQ(app["Room/apple"].LocalScale().x, 0.5f);
    EXPECT_EQ(picture(), "advent/parts/gift");
    EXPECT_FALSE(app.Get<Sprite>("Room/apple/Visual").IsEnabled()) << "the basket draws what lies in it";

    // In a room for tapping a piece may be dragged as well. It fills the second place, and the
    // full basket solves the room.
    app.DragTo("pear/Visual", "basket/Ghost");
    app.Run(0.5f);
    EXPECT_EQ(app.Verdicts(), "Solved ") << "who pulls at it means the same";
    EXPECT_EQ(picture(), "advent/parts/balloon");
}

TEST(AdventRooms, SendAPieceHomeWhoseSlotAnotherHandHasFilled) {
    RoomApp app(R"("AdventActivityRoom": { "_tapToMove": true, "_tapOrDrag": true }, "children": {
        "basket": { "template": "advent/slot", "position": [4, 0], "AdventDropSlot": {
            "_accept": { "values": ["apple", "pear"] }, "_snapScale": 0.5 },
            "children": { "Ghost": { "Sprite": "advent/parts/moon" } } },)" +
                Thing("apple", "[-4, 0]", "Piece") + "," + Thing("pear", "[0, -3]", "Piece") + "}");
    // Sends the apple off by a direct call, which leaves the app's finger free to drag the pear
    // into the same slot.
    app.Room().TapMoveOnStillPress("apple");
    app.DragTo("pear/Visual", "basket/Ghost");
    app.Run(0.5f);
    // The pear alone is judged. The apple finds its place taken and turns back without a verdict,
    // and it must also lose the 0.5 that the slot would have given it.
    EXPECT_EQ(app.Verdicts(), "Solved ");
    EXPECT_EQ(app.PlaceOf("apple"), Vec2(-4, 0));
    EXPECT_EQ(app["Room/apple"].LocalScale().x, 1);
}

TEST(AdventRooms, ShowAPieceThatAwokeOnItsWayWhereItBelongs) {
    RoomApp app(R"("AdventActivityRoom": { "_tapToMove": true }, "children": {
        "basket": { "template": "advent/slot", "position": [4, 0], "AdventDropSlot": { "_accept": { "values": ["apple"] } },
            "children": { "Ghost": { "Sprite": "advent/parts/moon", "BoxCollider": { "offset": [0, 2], "size": [2, 2] } } } },
        "apple": { "template": "advent/element", "position": [-4, 0],
            "AdventActivityElement": { "_role": "Piece", "_travelFade": "Visual" }, "children": { "Visual": {
                "Sprite": "advent/parts/moon", "AdventTwoFrameFade": { "_frameB": "advent/parts/gift" } } } } })");
    // FrameB isn't in the JSON above. It belongs to the two-frame fade and shows the second
    // picture, so it has to be lifted along with the piece.
    const auto& awake = app.Get<Sprite>("Room/apple/Visual/FrameB");
    app.Tap("Room/apple/Visual");
    app.Run(0.25f);
    EXPECT_GT(awake.order, 50) << "it flies above everything";
    app.Run(0.8f);
    EXPECT_EQ(app.Verdicts(), "Solved ");
    // The slot is at (4, 0), but the collider of its Ghost is moved up by 2. The piece aims at the
    // middle of that collider.
    EXPECT_EQ(app.PlaceOf("apple"), Vec2(4, 2)) << "the middle of the area that takes it";
    EXPECT_EQ(awake.color.a, 1);
    // The order that was raised for the flight must be taken back, or the piece would stay in
    // front of everything.
    EXPECT_EQ(awake.order, 0);
}

TEST(AdventRooms, LetAColourTouchItsThingAndGoHome) {
    // `_spots` ties the slot to a place beside it: for nose the colour goes to Spot at (2, 0) and
    // not to the slot at (4, 0).
    RoomApp app(R"("AdventActivityRoom": { "_tapToMove": true }, "children": {
        "nose": { "template": "advent/slot", "position": [4, 0], "AdventDropSlot": {
            "_mode": "Tool", "_accept": { "values": ["red"] }, "_callsTool": true,
            "_receivedVisuals": [{ "id": "red", "visual": "Red" }] },
            "children": { "Ghost": { "Sprite": "advent/parts/moon" }, "Red": { "active": false, "Sprite": "advent/parts/moon" } } },
        "Spot": { "position": [2, 0] },
        "red": { "template": "advent/character", "position": [-4, 0], "AdventActivityElement": { "_role": "Tool" },
            "AdventTintkinTouch": { "_spots": [{ "slotId": "nose", "spot": "/Room/Spot" }] },
            "children": { "Visual": { "Figure": { "figure": "tintkin", "skin": "red" } } } } })");
    // The thing is tapped here and not the colour. `_callsTool` lets the slot fetch the tool that
    // it accepts.
    app.Tap("Room/nose/Ghost");
    app.Run(0.6f);
    EXPECT_EQ(app.PlaceOf("red"), Vec2(2, 0)) << "it stands beside the thing that called it";
    EXPECT_EQ(app.Verdicts(), "");
    EXPECT_FALSE(app["Room/nose/Red"].IsActive());
    // Standing there isn't yet the touch. Just when that is done does the verdict come and the
    // visual with the id red appear in the slot.
    app.Run(0.5f);
    EXPECT_EQ(app.Verdicts(), "Solved ");
    EXPECT_TRUE(app["Room/nose/Red"].IsActive());
    // Unlike a piece, a tool isn't kept. It walks home and returns to its first frame.
    app.Run(2);
    EXPECT_EQ(app.PlaceOf("red"), Vec2(-4, 0));
    EXPECT_EQ(app.Get<AdventTwoFrameFade>("Room/red/Visual").State(), AdventTwoFrameFadeState::AtA);
}

// The hours are 30 degrees apart.
TEST(AdventRooms, TurnAClock) {
    // Step 1 is 30 degrees and the target, step 4, is 120. The marks lie in those directions seen
    // from the clock's centre: Two at (1.732, 1) is 60 degrees from the top, Four at (1.732, -1)
    // is 120.
    RoomApp app(R"("AdventActivityRoom": {}, "children": {
        "clock": { "template": "advent/clock", "AdventDial": { "_startStep": 1, "_targetStep": 4, "_wrongReactions": [
            { "from": 2, "to": 3, "steps": [{ "kind": "Hide", "target": "/Room/Duck" }, { "kind": "Show", "target": "/Room/Duck", "atSeconds": 9 }] }] } },
        "Duck": {}, "Two": { "position": [1.732, 1] }, "Four": { "position": [1.732, -1] } })");
    const auto& hand = app.Get<AdventDialHand>("Room/clock/hour-hand");
    EXPECT_EQ(hand.Degrees(), 30);
    const auto points = app.Room().TryHintPoints(app.Room().Hint());
    ASSERT_TRUE(points);
    // Compares just the direction of the hint's end, so the length of the hand doesn't matter.
    EXPECT_NEAR(points->To.y / points->To.x, -1 / 1.732f, 0.01f);

    // Letting go at 2 is wrong, and 2 lies within the range from 2 to 3 that has a reaction of its
    // own.
    app.DragTo("clock/hour-hand/Knob", "Two");
    EXPECT_EQ(hand.Degrees(), 60);
    EXPECT_EQ(app.Verdicts(), "Wrong ");
    EXPECT_FALSE(app["Room/Duck"].IsActive()) << "the joke of this hour";

    app.Press("Room/clock/hour-hand/Knob");
    app.Move("Room/Four");
    EXPECT_EQ(hand.Degrees(), 120);
    // The drag is cancelled at the right hour. This must not count as an answer, and the hand goes
    // back to 60, not to the 30 where the room began.
    app.Get<AdventDragHandler>("Drags").Cancel(app.Get<AdventDraggable>("Room/clock/hour-hand"));
    EXPECT_EQ(hand.Degrees(), 60) << "it returns to the hour where it was let go";
    app.Release();
    app.DragTo("clock/hour-hand/Knob", "Four");
    EXPECT_EQ(app.Verdicts(), "Solved ");
    // The step that shows Duck again isn't due before nine seconds. Solving has to finish the joke
    // early, or Duck would be missing from now on.
    app.Room().PlaySolved();
    EXPECT_TRUE(app["Room/Duck"].IsActive()) << "a joke doesn't last into the feast";
}

// Three plates: two cuts make a piece for each.
class PieRoom : public testing::Test {
protected:
    // Lays a row of pieces at y 0, the i-th at 2.2 * i - 5: -2.8, -0.6, 1.6. Both cuts use the
    // same places, so their pieces lie on top of each other and are told apart by their alpha. The
    // leading comma lets the result follow another child.
    static std::string Pieces(int of) {
        std::string all;
        for (int i = 1; i <= of; ++i) {
            all += "," + Thing("of" + std::to_string(of) + "-" + std::to_string(i),
                               "[" + std::to_string(2.2f * float(i) - 5) + ", 0]", "Piece");
        }
        return all;
    }
    // A plate accepts the pieces of both cuts, also those of the cut that is too small. Whether
    // the sharing was fair is thus not for the slot to say. Tear is looked up from the plate, so
    // each plate shows its own.
    static std::string Plate(int number, const char* place) {
        return ", \"plate" + std::to_string(number) + R"(": { "template": "advent/slot", "position": )" + place +
               R"(, "AdventDropSlot": { "_accept": { "values": ["of2-1", "of2-2", "of3-1", "of3-2", "of3-3"] },
                      "_leftEmptyReaction": [{ "kind": "Show", "target": "Tear" }] },
                  "children": { "Ghost": { "Sprite": "advent/parts/moon" }, "Tear": { "active": false } } })";
    }
    void Share(const std::string& piece, const std::string& plate) { app.DragTo(piece + "/Visual", plate + "/Ghost"); }
    float AlphaOf(const std::string& piece) { return app.Get<Sprite>("Room/" + piece + "/Visual").color.a; }

    // The first cut gives two pieces, the second three, which is one for each plate. The pie's
    // goal needs two taps for the same reason.
    RoomApp app{
        R"("AdventActivityRoom": {}, "AdventShare": { "_pie": "pie", "_cutter": "wheel", "_plates": ["plate1", "plate2", "plate3"],
        "_cuts": [{ "pieces": 2, "elements": ["of2-1", "of2-2"] }, { "pieces": 3, "elements": ["of3-1", "of3-2", "of3-3"] }],
        "_tooFewLine": "few", "_tooManyLine": "many", "_tooManyReaction": [{ "kind": "Show", "target": "/Room/Mouse" }] },
        "children": { "Mouse": { "active": false }, )" +
        Thing("pie", "[0, 3]", "Goal", "", R"("AdventTapGoal": { "_requiredTaps": 2 })") + "," +
        Thing("wheel", "[6, 3]", "Fixed") + Pieces(2) + Pieces(3) + Plate(1, "[-4, -3]") + Plate(2, "[0, -3]") +
        Plate(3, "[4, -3]") + "}"};
};

TEST_F(PieRoom, IsSharedFairly) {
    EXPECT_EQ(AlphaOf("of2-1"), 0);
    // Reports the wheel as let go where no target is, which counts as a cut just as a tap on the
    // pie does.
    app.Room().Away(app.Get<AdventDraggable>("Room/wheel"));  // its cutter, let go anywhere
    app.Run(0.35f);
    EXPECT_EQ(AlphaOf("of2-1"), 1);
    // Leaves a piece 0.4 beside its place, as a finger does that slips while tapping.
    const auto pull = [&](const char* piece) {
        SceneObject& object = app["Room/" + std::string(piece)];
        object.SetPosition(object.Position() + Vec3(0.4f, 0, 0));
    };
    pull("of2-1");
    // Two pieces are too few for three plates, so the tap goes through to the pie and cuts it
    // again. With three pieces the same tap below is no longer passed on.
    EXPECT_TRUE(app.Room().TapThrough("of2-1")) << "a tap on a piece cuts the pie, also one that slides";
    app.Run(0.3f);
    pull("of3-1");
    EXPECT_FALSE(app.Room().TapThrough("of3-1")) << "there is one for everybody: it was to be handed out";
    EXPECT_EQ(AlphaOf("of2-1"), 0);
    EXPECT_EQ(AlphaOf("of3-2"), 1);
    Share("of3-1", "plate1");
    Share("of3-2", "plate2");
    Share("of3-3", "plate3");
    EXPECT_TRUE(app.Room().IsSolved());
    EXPECT_EQ(app.PlaceOf("of3-3"), Vec2(4, -3));
}

TEST_F(PieRoom, BeginsAnewWhenSomebodyGetsNothing) {
    app.TapOn("pie/Visual");
    Share("of2-1", "plate1");
    // Drops the verdicts of the cut and the first plate, so that the next check sees just what the
    // last piece causes.
    app.Verdicts();
    // Both pieces are now given away and plate3 has none. That can't be made good any more, so the
    // room starts over by itself.
    Share("of2-2", "plate2");
    EXPECT_EQ(app.Verdicts(), "Reset ");
    EXPECT_EQ(
        app.Room().SupportLineFor({.Verdict = AdventActivityVerdict::Reset, .Reset = AdventShareReset::TooFew}).Key(),
        "few");
    EXPECT_EQ(app.PlaceOf("of2-2"), Vec2(0, -3)) << "it lies there for a moment";
    EXPECT_TRUE(app["Room/plate3/Tear"].IsActive());
    EXPECT_FALSE(app["Room/plate2/Tear"].IsActive()) << "it has got a piece";
    app.Run(1);
    // The pieces are back in their row and hidden again, which leaves the pie whole for the next
    // try.
    EXPECT_NEAR(app.PlaceOf("of2-2").y, 0, 0.001f);
    EXPECT_EQ(AlphaOf("of2-2"), 0);

    app.TapOn("pie/Visual");
    app.TapOn("pie/Visual");
    app.Verdicts();
    // Two cuts have already made the three pieces needed. A third tap starts over as well, this
    // time with the reaction for too many.
    app.Tap("Room/pie/Visual");
    app.Run(0.1f);
    EXPECT_EQ(app.Verdicts(), "Reset ") << "a cut too many";
    EXPECT_TRUE(app["Room/Mouse"].IsActive());
    app.Run(1);
    EXPECT_EQ(AlphaOf("of3-1"), 0);
}

TEST(AdventRooms, HangBaublesOnATree) {
    RoomApp app(R"("AdventActivityRoom": {}, "children": {
        "Tree": { "AdventTreeArea": { "_baubles": "/Room/Baubles" }, "Sprite": "advent/parts/fir",
                  "PolygonCollider": { "points": [[-2, 0], [2, 0], [0, 4]] } },
        "Baubles": { "children": { "bauble": { "template": "advent/bauble", "position": [6, 0] } } },
        "Middle": { "position": [0, 1] }, "Beside": { "position": [2.3, -0.2] } })");
    auto& tree = app.Get<AdventTreeArea>("Room/Tree");
    auto& bauble = app.Get<AdventDecoration>("Room/Baubles/bauble");
    // Gives the bauble its item from the loaded content. Its path is built afterwards from the
    // name that it then has.
    bauble.Setup(Content::Find<AdventItem>("advent/items/so-advent-item-four"));
    const std::string path = "Baubles/" + bauble.Name();

    app.DragTo(path, "Middle");
    // Refused like any drop without a target: it is back at the place where the scene put it.
    EXPECT_EQ(app.PlaceOf(path), Vec2(6, 0)) << "not before the tree takes any";
    tree.SetAccepting(true);
    app.DragTo(path, "Middle");
    EXPECT_NEAR(Distance(app.PlaceOf(path), Vec2(0, 1)), 0, 0.3f);
    // Beside lies to the right of the tree's corner at (2, 0) and a little below it. The drop
    // isn't lost: the bauble is moved until its middle is left of that corner.
    app.DragTo(path, "Beside");
    EXPECT_LT(bauble.RestWorldRect().Center().x, 2) << "it slides onto the tree";
    EXPECT_TRUE(bauble.IsPlaced());

    tree.DoneHint = [&] { ++app.prompts; };
    // With the bauble hung there is nothing left to point at. The room calls DoneHint instead,
    // which is counted here as a prompt.
    EXPECT_FALSE(app.Room().TryHintPoints(app.Room().Hint()));
    EXPECT_EQ(app.prompts, 1);
    app.Room().Done();
    EXPECT_TRUE(app.Room().IsSolved());
    // Locking the room has to reach the tree too, or baubles could still be hung after the end.
    app.Room().Lock();
    EXPECT_FALSE(tree.IsAccepting());
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
