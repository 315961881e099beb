/*
 * Drives a small hand with an arm and a ring through clips written as text, and reads the outcome
 * from transforms, component fields and method calls. The fixture puts the clips and the template
 * into the test app and creates one hand; a test then asks for states by SetTrigger, Play or
 * CrossFade and lets the app run in frames of a tenth of a second. A trigger waits for the next
 * update, so the old state still stands right after it.
 */
#include "engine/figure/animator.h"

#include <gtest/gtest.h>

#include "engine/data/content.h"
#include "engine/scene/template.h"
#include "tests/test_app.h"

namespace Engine {
namespace {

// A hand that shows what to do, and its owner who hears when it is through.
class Hand : public Component {
public:
    void Describe(Fields& field) override {
        FIELDS(field, force, sign, look);
        // Clips name their calls as text, so the method has to be registered under the very name
        // that stands in "calls".
        field.Method("_AnimationComplete", this, &Hand::_AnimationComplete);
    }
    void _AnimationComplete() {
        ++completed;
        if (onComplete) onComplete();
    }

    float force = 1;
    std::string sign = "none";
    Color look;
    int completed = 0;
    std::function<void()> onComplete;
};
const Registered<Hand> registered;

class Animators : public testing::Test {
protected:
    Animators() {
        app.frameTime = 0.1f;
        // No entry of "states" is called "turn", yet "then" may lead there: the clip stands in as
        // a state of its own name.
        app.Put("clips", "hand", R"({
            "clips": {
                "rise": { "curves": { "Arm:y": "0: 0, 1: 10 Linear", "Arm/Ring:active": "0: false, 0.5: true" } },
                "hand_tap": { "seconds": 1, "calls": "0.5: _AnimationComplete, 1: _AnimationComplete",
                              "curves": { "Arm:scale": "0: 1 1 1, 0.5: 3 2 Linear", "Hand.force": "0: 0, 1: 5 Linear",
                                          "Hand.sign": "0.2: tap", "Hand.look": "0: #000000, 1: #ffffff Linear" } },
                "turn": { "loops": true, "blend": 0.4, "curves": { "Arm:angle": "0: 90, 1: 90" } },
                "whirl": { "curves": { "Arm:angle": "0: 0, 0.5: 720, 1: 720" } }
            },
            "states": { "Default": {}, "tap": "hand_tap", "lift": { "clip": "rise", "then": "turn" },
                        "dance": { "clip": "whirl", "then": "turn" } } })");
        app.Put("templates", "hand", R"({ "Animator": "hand", "Hand": {}, "children": {
            "Arm": { "position": [1, 2], "children": { "Ring": {} } } } })");
        SceneObject::Create(*Content::Find<Template>("hand"));
    }
    SceneObject& Arm() { return app["hand/Arm"]; }

    TestApp app;
    Animator& animator() { return app.Get<Animator>("hand"); }
    Hand& hand() { return app.Get<Hand>("hand"); }
};

TEST_F(Animators, MoveWhatTheirClipsName) {
    EXPECT_EQ(animator().State(), "Default");
    animator().SetTrigger("tap");
    EXPECT_EQ(animator().State(), "Default");
    app.Run(0.5f);
    EXPECT_EQ(animator().State(), "tap");
    // Half a second in, the scale has reached its key "3 2", which leaves z at 1, and the force is
    // half way from 0 to 5.
    EXPECT_EQ(Arm().LocalScale(), Vec3(3, 2, 1));
    EXPECT_NEAR(hand().force, 2.5f, 1e-4f);
    EXPECT_EQ(hand().sign, "tap");
    EXPECT_NEAR(hand().look.g, 0.5f, 0.01f);

    animator().Play("Default");
    // An update of no length is enough to put back what the clip had moved: the state "Default"
    // has no clip, so the hand's own values count again.
    animator().Update(0);
    EXPECT_EQ(Arm().LocalScale(), Vec3::One);
    EXPECT_EQ(hand().force, 1);
    EXPECT_EQ(Arm().LocalPosition(), Vec3(1, 2));
}

TEST_F(Animators, GoFromStateToState) {
    animator().SetTrigger("tap");
    animator().SetTrigger("lift");
    animator().SetTrigger("turn");
    animator().ResetTrigger("turn");
    // "tap" gives way to "lift" without taking any time, as 0.4 seconds of "rise" have already
    // brought y from 0 to 4.
    app.Run(0.4f);
    EXPECT_NEAR(Arm().LocalPosition().y, 4, 1e-3f);
    EXPECT_FALSE(app["hand/Arm/Ring"].IsActive());
    app.Run(0.6f);
    EXPECT_TRUE(app["hand/Arm/Ring"].IsActive());
    app.Run(0.2f);
    EXPECT_EQ(animator().State(), "turn");
    EXPECT_NEAR(Arm().LocalAngles().z, 45, 1);  // half way through its blend
    app.Run(0.2f);
    EXPECT_EQ(Arm().LocalAngles().z, 90);
    EXPECT_EQ(Arm().LocalPosition().y, 2);

    animator().CrossFade("lift", 0.5f, 0.2f);  // half of a second, from a fifth of the clip on
    app.Run(0.5f);
    EXPECT_NEAR(Arm().LocalPosition().y, 7, 1e-3f);
    EXPECT_EQ(Arm().LocalAngles().z, 0);
}

TEST_F(Animators, TurnNothingBackByWholeTurns) {
    animator().SetTrigger("dance");
    // The whirl ends at 720 degrees, which is the same direction as 0, so the blend of 0.4 seconds
    // goes from 0 to 90 and stands at 45 after 0.2.
    app.Run(1.2f);
    EXPECT_EQ(animator().State(), "turn");
    EXPECT_NEAR(Arm().LocalAngles().z, 45, 1);  // half way through its blend
}

TEST_F(Animators, CallOnlyFromTheClipThatPlays) {
    animator().SetTrigger("tap");
    app.Run(0.5f);
    EXPECT_EQ(hand().completed, 1);
    app.Run(0.4f);
    // This comes at 0.9 seconds, before the clip's second call at 1, which must then never come.
    animator().SetTrigger("Default");
    app.Run(1);
    EXPECT_EQ(hand().completed, 1);

    hand().onComplete = [&] { animator().Play("tap"); };  // from inside the call
    animator().SetTrigger("tap");
    app.Run(1.2f);
    EXPECT_EQ(hand().completed, 3);
    // The hand goes in the middle of its animator's own update, so neither hand() nor animator()
    // may be used from here on.
    hand().onComplete = [&] { DestroyNow(&app["hand"]); };
    app.Run(1);
}

TEST_F(Animators, KeepTheirTriggersWhileTheyAreInactive) {
    app["hand"].SetActive(false);
    animator().SetTrigger("tap");
    app.Frame(3);
    app["hand"].SetActive(true);
    app.Frame();
    EXPECT_EQ(animator().State(), "tap");
    // Switching off and on starts again from "Default" at once, without a frame between.
    app["hand"].SetActive(false);
    app["hand"].SetActive(true);
    EXPECT_EQ(animator().State(), "Default");
}

TEST_F(Animators, TellWhatTheyKnow) {
    EXPECT_TRUE(animator().HasState("tap") && animator().HasState("turn"));
    EXPECT_FALSE(animator().HasState("hand_tap") || animator().HasState("hop"));
    EXPECT_EQ(animator().ClipLength("hand_tap"), 1);
    EXPECT_EQ(animator().ClipLength("hop"), std::nullopt);
    animator().SetTrigger("hop");
    EXPECT_TRUE(app.HasLogged("no state \"hop\""));
}

TEST_F(Animators, NameTheMistakesOfTheirText) {
    app.Put("clips", "bad", R"({ "clips": { "a": {
        "curves": { "Leg:y": "0: 1", "x": "0: 1, 0: 2" }, "calls": "1: Nobody" } },
        "states": { "b": "gone", "c": { "then": "d" } } })");
    for (const char* part : {"moves \"x\" by \"0: 1, 0: 2\"", "wants the clip \"gone\"", "no state \"d\"",
                             "moves \"Leg:y\", which isn't there", "calls Nobody"}) {
        app.ExpectError(part);
    }
    SceneObject& object = SceneObject::Create("Bad");
    Animator& bad = object.Add<Animator>();
    bad.clips = Content::Find<ClipBook>("bad");
    // A missing child or method shows only on an object that plays the clip, and the call is due
    // at 1 second, hence the whole second below.
    bad.Play("a");
    app.Run(1);
}

}  // namespace
}  // namespace Engine
