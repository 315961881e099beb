/*
 * Tests the hand that shows a child what to do, following it through waiting, showing, being
 * interrupted and starting again. The fixture writes each event as one letter into a string, so a
 * single comparison checks both which events came and in which order. Time is the other measure:
 * the hand waits about ten seconds, shows a sign of less than three, and waits again. The app's
 * clock must be run forward for any of this to happen.
 */
#include "hub/help_controller.h"

#include "tests/hub/hub_app.h"

using namespace Engine;
using Animation = HelpController::AnimationStates;
using State = HelpController::HelpState;

class HelpingHand : public testing::Test {
protected:
    HelpingHand() {
        app.frameTime = 0.1f;
        // s stands for started, c for complete and x for cancelled; some tests add d for the
        // callback of a single sign.
        help.EventHelpStarted.Add(Callback<>(&app, [this] { told += 's'; }));
        help.EventHelpComplete.Add(Callback<>(&app, [this] { told += 'c'; }));
        help.EventHelpCanceled.Add(Callback<>(&app, [this] { told += 'x'; }));
        help.Setup({.positions = std::vector{Vec3(2, 1)}, .scale = 0.5f});
    }
    bool IsSeen() { return app["help/Hand"].IsActive(); }

    Hub::HubApp app;
    HelpController& help = *app.Make("hand/help").Get<HelpController>();
    std::string told;
};

TEST_F(HelpingHand, ComesAgainAndAgainWhileNobodyTouches) {
    help.StartHelp();
    // The wait is about ten seconds: nothing after 9.8, the hand after 10.2. By 12.8 the sign is
    // over, and the 9.4 seconds at the end of the round bring the next one close.
    app.Run(9.8f);
    EXPECT_FALSE(IsSeen());
    for (const char* soFar : {"sc", "scsc"}) {
        app.Run(0.4f);
        EXPECT_TRUE(IsSeen());
        EXPECT_EQ(help.Object().Position(), Vec3(2, 1));
        EXPECT_EQ(app["help/Hand/Size"].LocalScale().x, 0.5f);
        app.Run(2.6f);
        EXPECT_FALSE(IsSeen());
        EXPECT_EQ(told, soFar);
        app.Run(9.4f);
    }
}

TEST_F(HelpingHand, GoesWhenAFingerComes) {
    help.ShowHelp();
    app.Frame();
    app.Press({100, 100});
    EXPECT_FALSE(IsSeen());
    EXPECT_EQ(told, "x");
    // A finger that stays down holds the hand back however long it lasts. The wait starts with the
    // release, so nothing shows 9.5 seconds later, but the hand is there after 10.5.
    app.Run(15);
    app.Release();
    app.Run(9.5f);
    EXPECT_FALSE(IsSeen());
    app.Run(1);
    EXPECT_TRUE(IsSeen());
}

TEST_F(HelpingHand, ReturnsAfterItWasSwitchedOff) {
    help.StartHelp();
    // Being switched on again starts a full new wait in both cases, without a new call of
    // StartHelp.
    for (const float until : {5.f, 11.f}) {  // while it waits, and while it shows
        app.Run(until);
        help.Object().SetActive(false);
        app.Run(1);
        help.Object().SetActive(true);
        app.Run(9.5f);
        EXPECT_FALSE(IsSeen());
        app.Run(1);
        EXPECT_TRUE(IsSeen());
        app.Run(3);
    }
    EXPECT_TRUE(help.Get<Animator>()->HasState("Default"));
}

TEST_F(HelpingHand, DragsToItsGoalInEverySize) {
    for (const float scale : {0.5f, 1.f}) {
        for (const auto& [sign, goal] :
             {std::pair(Animation::default_clickDragUp, Vec3(2, 4)), {Animation::default_clickDragRight, Vec3(5, 1)}}) {
            // The position from the fixture stays when just the scale is given. From (2, 1) both
            // goals lie three units away, and that distance must be the same for the small hand
            // and the large one.
            help.Setup({.scale = scale});
            help.StopHelp();
            help.PlayState(sign, {});
            app.Run(1.85f);
            EXPECT_LT(Distance(app["help/Hand/Size/Finger"].Position(), goal), 0.15f) << EnumName(sign) << scale;
        }
    }
}

TEST_F(HelpingHand, DragsToAGoalThatIsNamed) {
    const auto finger = [&](float after) {
        help.StopHelp();
        help.ShowHelp();
        app.Run(after);
        return app["help/Hand/Size/Finger"].Position();
    };
    const Vec3 goal(-3, 2);
    help.Setup({.animation = Animation::default_clickDragUp, .positions = std::vector{Vec3(2, 1)}, .goal = goal});
    EXPECT_LT(Distance(finger(0.8f), Vec3(2, 1)), 0.15f);
    EXPECT_LT(Distance(finger(1.85f), goal), 0.15f);
    // A Setup without a goal forgets the earlier one, while the upward animation stays, so the
    // finger again ends three units above (2, 1).
    help.Setup({.positions = std::vector{Vec3(2, 1)}});
    EXPECT_LT(Distance(finger(1.85f), Vec3(2, 4)), 0.15f) << "its own way again";
}

TEST_F(HelpingHand, WaitsForTheActivityWhenThatWantsIt) {
    help.Setup({.autoPlay = false});
    help.StartHelp();
    app.Run(12);
    // Without autoPlay the start is announced after the wait, but the hand stays hidden and the
    // state remains Trigger.
    EXPECT_EQ(told, "s");
    EXPECT_FALSE(IsSeen());
    EXPECT_EQ(help.State(), State::Trigger);
}

TEST_F(HelpingHand, TellsWhoAskedForOneSign) {
    for (const Animation sign :
         {Animation::default_click, Animation::default_clickDragUp, Animation::default_clickDragRight}) {
        told.clear();
        help.StopHelp();
        help.PlayState(sign, Callback<>(&app, [this] { told += 'd'; }));
        app.Run(2.8f);
        // The caller's own callback comes before the general completion event, and a sign asked
        // for directly sends no start event.
        EXPECT_EQ(told, "dc") << EnumName(sign);
    }
    help.PlayState(Animation::default_click, Callback<>(&app, [this] { told += 'd'; }));
    app.Run(1);
    help.StopHelp();
    app.Run(20);
    // Stopping in the middle adds neither d nor c nor x; the "dc" is left from the last round
    // above. The 20 seconds show that no new wait has begun either.
    EXPECT_EQ(told, "dc");
    EXPECT_FALSE(IsSeen());
}

// Asked for in the middle of another sign, the hand begins anew, and nobody waits for the old one.
TEST_F(HelpingHand, DropsItsCallWhenItIsInterrupted) {
    help.ShowHelp();
    app.Run(0.5f);
    // Breaking off the running sign gives the x, and the end of the new one gives the c. The
    // callback passed here isn't called, so no d appears.
    help.PlayState(Animation::default_click, Callback<>(&app, [this] { told += 'd'; }));
    EXPECT_TRUE(IsSeen());
    EXPECT_EQ(help.State(), State::Waiting);
    app.Run(3);
    EXPECT_EQ(told, "xc");
}
