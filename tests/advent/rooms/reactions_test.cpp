/*
 * Plays reactions, a fade between two pictures and a bauble's swing, and checks how things look in
 * the middle as well as at the end. The room tests describe a small room as text, set off its
 * reactions by tapping or by solving it, and let a chosen time pass before each look. These times
 * add up, since each Run goes on from where the last one stopped, so a changed wait also shifts
 * the checks after it.
 */
#include "advent/presentation/bauble_swing.h"
#include "advent/presentation/two_frame_fade.h"
#include "advent/rooms/items/house_item.h"
#include "engine/draw/sprite.h"
#include "tests/advent/rooms/room_app.h"

using namespace Engine;

namespace TC::World::Game::AdventCalendar {
namespace {

using Kind = AdventReactionKind;

TEST(AdventReactions, KnowHowLongTheyAreAndWhatComesFirst) {
    // The PopIn sets the length: it begins at 0.5, and 0.85 leaves it 0.35 seconds. A loop has no
    // end to wait for. The Sfx doesn't count either, or its nine seconds from -1 would give 8.
    const AdventReactionPlayer::Steps steps{{.kind = Kind::PopIn, .atSeconds = 0.5f},
                                            {.kind = Kind::Show, .atSeconds = 0.5f},
                                            {.kind = Kind::SpinLoop, .atSeconds = 0.7f},
                                            {.kind = Kind::Sfx, .atSeconds = -1, .durationSeconds = 9}};
    EXPECT_FLOAT_EQ(AdventReactionPlayer::Seconds(steps), 0.85f);
    EXPECT_EQ(AdventReactionPlayer::Seconds({}), 0);
    // The order is by time, but at the same 0.5 the Show goes ahead of the PopIn that was written
    // before it.
    std::string order;
    for (const auto& step : AdventReactionPlayer::InPlayOrder(steps)) order += EnumName(step.kind) + " ";
    EXPECT_EQ(order, "Sfx Show PopIn SpinLoop ");
    EXPECT_FALSE(AdventReactionPlayer::Play({}, {}).IsAlive());
}

// Each tap also lets the thing bounce, in the middle of what it does by itself.
TEST(AdventReactions, LeaveAThingAsItWasHoweverImpatientTheTaps) {
    // Both steps of the joke last from 0.1 to 0.7 seconds, while TapOn lets only 0.35 pass. So the
    // next tap finds scale and angle away from their rest, and a joke that took these as its start
    // would leave the thing changed.
    RoomApp app(R"("AdventActivityRoom": {}, "children": { )" +
                Thing("goal", "[4, 0]", "Goal", "", R"("AdventTapGoal": {})") + "," +
                Thing("joker", "[-4, 0]", "Distractor", R"("_wrongReaction": [
                    { "kind": "Punch", "target": "Visual", "amount": 0.3, "atSeconds": 0.1, "durationSeconds": 0.6 },
                    { "kind": "Shake", "target": "Visual", "amount": 20, "atSeconds": 0.1, "durationSeconds": 0.6 } ])") +
                "}");
    const auto& joker = app.Get<AdventHouseItem>("Room/joker");
    EXPECT_TRUE(joker.IsIdleMoving());
    app.TapOn("joker/Visual");
    EXPECT_FALSE(joker.IsIdleMoving()) << "it would hop away from where its joke has taken it";
    for (int taps = 0; taps < 7; ++taps) app.TapOn("joker/Visual");
    // A second is enough for the last joke to end at 0.7. Scale and angles must then equal those
    // of the start exactly, not just nearly.
    app.Run(1);
    EXPECT_TRUE(joker.IsIdleMoving());
    EXPECT_EQ(app["Room/joker/Visual"].LocalScale(), Vec3::One);
    EXPECT_EQ(app["Room/joker/Visual"].LocalAngles(), Vec3());
}

// The next tap comes before the walker is home from the last one.
TEST(AdventReactions, WalkWithoutAJumpHoweverImpatientTheTaps) {
    constexpr auto walk = R"({ "kind": "MoveAlong", "target": "/Room/Walker", "path": ["/Room/Far", "/Room/Home"],
                               "durationSeconds": 0.8 })";
    RoomApp app(R"("AdventActivityRoom": {}, "children": { "Walker": {}, "Home": {}, "Far": { "position": [0, 4] }, )" +
                Thing("pie", "[4, 0]", "Goal", "",
                      Format(R"("AdventTapGoal": {{ "_requiredTaps": 3, "_stageReactions": [
                          {{ "count": 1, "steps": [{0}] }}, {{ "count": 2, "steps": [{0}] }} ] }})",
                             walk)) +
                "}");
    // TapOn leaves the walker about 0.35 seconds into a walk of 0.8, close to Far, and the bare
    // Tap starts the second walk at once. Two taps of the three required keep the goal unsolved.
    app.TapOn("pie/Visual");
    app.Tap("Room/pie/Visual");
    Vec2 before = app.PlaceOf("Walker");
    for (int frame = 0; frame < 60; ++frame) {
        app.Frame();
        // A second walk that began from Home again would show here as a leap of several units
        // within one frame.
        EXPECT_LT(Distance(before, app.PlaceOf("Walker")), 0.5f) << frame;
        before = app.PlaceOf("Walker");
    }
    EXPECT_EQ(before, Vec2());
}

// All of it within one reaction, at times that don't disturb each other.
TEST(AdventReactions, MoveShowAndFadeThings) {
    // Several steps share a target one after the other, such as A's turns from 0 to 0.3 and from
    // 0.4 to 0.7. The last three steps lack a target, a path or a prefab: they are logged, and the
    // others play on.
    RoomApp app(R"("AdventActivityRoom": { "_solvedReaction": [
            { "kind": "ScaleTo", "target": "/Room/A", "value": [2, 2, 1] },
            { "kind": "ScaleTo", "target": "/Room/A", "value": [3, 3, 1], "atSeconds": 0.4 },
            { "kind": "PopIn", "target": "/Room/Hidden", "atSeconds": 0.2 },
            { "kind": "SwapStage", "target": "/Room/B", "path": ["/Room/Next"], "atSeconds": 0.2 },
            { "kind": "MoveAlong", "target": "/Room/Walker", "path": ["/Room/A", "/Room/Walker", "/Room/B"], "durationSeconds": 0.9, "amount": 0.2 },
            { "kind": "MoveAlong", "target": "/Room/Walker", "path": ["/Room/A"], "atSeconds": 1 },
            { "kind": "SwayLoop", "target": "/Room/Next" },
            { "kind": "Spin", "target": "/Room/A", "durationSeconds": 0.3 }, { "kind": "Spin", "target": "/Room/A", "atSeconds": 0.4, "durationSeconds": 0.3 },
            { "kind": "Punch" }, { "kind": "SwapStage", "target": "/Room/A" }, { "kind": "Particles" }
        ] }, "children": {
        "A": { "position": [4, 0], "Sprite": "advent/parts/moon" }, "B": { "position": [0, 0], "Sprite": "advent/parts/moon" },
        "Next": { "active": false, "Sprite": { "picture": "advent/parts/moon", "color": "#ffffff10" } },
        "Hidden": { "active": false, "scale": 0.5 },
        "Walker": { "position": [-4, 0], "children": { "Picture": {} } } })");
    const auto scale = [&](const char* path) { return app["Room/" + std::string(path)].LocalScale(); };
    const Tween payoff = app.Room().PlaySolved();
    app.Run(0.31f);
    EXPECT_EQ(scale("A").x, 2);
    EXPECT_TRUE(app["Room/Hidden"].IsActive());
    // The three points share the 0.9 seconds equally, 0.3 for each leg whatever its length. At
    // 0.31 the walker has therefore done the 8 units from -4 to A.
    EXPECT_EQ(app.PlaceOf("Walker"), Vec2(4, 0));
    EXPECT_EQ(app["Room/A"].LocalAngles().z, -360);
    // This leads to 0.56 seconds, 0.16 into the second turn, which starts from 0 again and not
    // from -360. The swap begun at 0.2 is over, and Next is opaque though its colour started
    // almost transparent.
    app.Run(0.25f);
    EXPECT_GT(app["Room/A"].LocalAngles().z, -300) << "it turns a second time";
    EXPECT_EQ(app.PlaceOf("Walker"), Vec2(4, 0)) << "a point that is the walker itself is a rest";
    EXPECT_EQ(app.Get<Sprite>("Room/B").color.a, 0);
    EXPECT_EQ(app.Get<Sprite>("Room/Next").color.a, 1);
    // At 0.94 the first walk has ended at B, and the second one, due at 1, keeps the payoff alive.
    // The last leg led left, from 4 to 0, so the picture is mirrored. Hidden has popped in to its
    // own scale of 0.5, not to 1.
    app.Run(0.38f);
    EXPECT_EQ(app.PlaceOf("Walker"), Vec2(0, 0));
    EXPECT_EQ(scale("Walker/Picture").x, -1) << "it has turned about";
    EXPECT_NEAR(app["Room/Walker/Picture"].LocalPosition().y, 0, 0.001f);
    EXPECT_EQ(scale("A").x, 3);
    EXPECT_FLOAT_EQ(scale("Hidden").x, 0.5f);
    EXPECT_TRUE(payoff.IsAlive());
    app.Run(0.7f);
    // The payoff is over at 1.64 although Next still sways: a loop doesn't lengthen it, and goes
    // on until the room is switched off below.
    EXPECT_FALSE(payoff.IsAlive());
    EXPECT_EQ(app.PlaceOf("Walker"), Vec2(4, 0));

    EXPECT_NE(app["Room/Next"].LocalAngles().z, 0);
    app["Room"].SetActive(false);
    EXPECT_EQ(app["Room/Next"].LocalAngles().z, 0) << "a stopped loop gives back the angle";
    for (const char* said :
         {"Punch at 0.00 s has no target", "SwapStage on A at 0.00 s has no path[0]", "have no prefab"}) {
        EXPECT_TRUE(app.HasLogged(said)) << said;
    }
}

TEST(AdventTwoFrameFade, FadesThereAndBack) {
    TestApp app(R"({ "children": { "Door": { "Sprite": { "picture": "advent/parts/moon", "flipX": true, "order": 4 },
        "AdventTwoFrameFade": { "_frameB": "advent/parts/gift", "_frameBOffset": [1, 0], "_fadeSeconds": 0.4 } } } })",
                "content");
    auto& fade = app.Get<AdventTwoFrameFade>("Door");
    const auto& a = app.Get<Sprite>("Door");
    const auto& b = app.Get<Sprite>("Door/FrameB");
    EXPECT_EQ(app["Door/FrameB"].LocalPosition().x, -1) << "mirrored with the door";
    EXPECT_EQ(b.color.a, 0);

    // Half of the 0.4 seconds brings the second frame to half. The first stays opaque beneath it,
    // order 4 under 5, so the door doesn't turn see-through on the way.
    fade.OneShotTween(0);
    app.Run(0.2f);
    EXPECT_NEAR(b.color.a, 0.5f, 0.05f);
    EXPECT_EQ(a.color.a, 1);
    EXPECT_EQ(b.order, 5);
    app.Run(0.25f);
    EXPECT_EQ(fade.State(), AdventTwoFrameFadeState::AtB);
    EXPECT_EQ(a.color.a, 0);
    // At B there is nothing left to fade to, so the tween that comes back is already over.
    EXPECT_FALSE(fade.OneShotTween(1).IsAlive());

    fade.ReleaseTween(0.01f);
    app.Run(0.1f);
    EXPECT_EQ(fade.State(), AdventTwoFrameFadeState::AtA);
    EXPECT_EQ(b.color.a, 0);

    // A loop that is cut off must not leave the fade between its states; Settle brings it to a
    // definite one, here A.
    fade.PlayLoop().Stop();
    fade.Settle();
    EXPECT_EQ(fade.State(), AdventTwoFrameFadeState::AtA);
}

TEST(AdventBaubleSwing, SwingsAndComesToRest) {
    using namespace AdventBaubleSwing;
    // The phase matches the fraction of 2 x 1.618034 = 3.236068, a golden ratio step, which keeps
    // neighbours out of time with each other. The sway reaches its full 8 at 0.6, half of 1.2. The
    // damped swing sets off from the given 5 and is at rest at 1.
    EXPECT_NEAR(SwayPhase(2), 0.236068f, 1e-5f);
    EXPECT_NEAR(SwayDegrees(0.6f, 8, 1.2f, 0), 8, 1e-4f);
    EXPECT_NEAR(DampedSwingDegrees(0, 8, 2, 5), 5, 1e-4f);
    EXPECT_NEAR(DampedSwingDegrees(1, 8, 2, 5), 0, 1e-4f);
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
