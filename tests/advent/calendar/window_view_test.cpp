/*
 * Puts an advent window into a small scene and checks what it shows, where it lies and how its
 * animations run, end and are broken off. The fixture builds the window from its template under an
 * inactive wall, furnishes it from a parsed layout and only then switches the wall on, so its
 * tests start with a furnished window that has run one frame. They change it through the view's
 * calls, let the app's clock run and read the result from child objects by path. The last test
 * brings a bare scene of its own instead.
 */
#include "advent/calendar/window/window_view.h"

#include "advent/calendar/front/exterior_layout.h"
#include "advent/calendar/window/hanging_item.h"
#include "advent/presentation/camera/camera_fit.h"
#include "advent/season/item.h"
#include "engine/data/content.h"
#include "engine/scene/template.h"
#include "tests/test_app.h"

namespace TC::World::Game::AdventCalendar {
namespace {

using namespace Engine;
using State = AdventWindowState;

// One window of the app's own, at a place where it is half as large as it was made.
class Window : public testing::Test {
protected:
    // The scale of 0.5 makes local and world sizes differ, so a mix-up of the two shows in the
    // numbers. The wall starts inactive so that the window can be furnished before it is switched
    // on.
    static constexpr const char* Scene = R"({ "children": {
        "Camera": { "position": [0, 0, -10], "Camera": {} },
        "Wall": { "active": false, "position": [3, 1], "scale": 0.5 } } })";

    Window() {
        // The new object is renamed because the helpers below look it up by the path Wall/Window.
        SceneObject::Create(*Content::Find<Template>("advent/window"), &app["Wall"]).Rename("Window");
        const auto plan = AdventExteriorLayout::Parse(R"({ "spots": [{ "closed": "door", "open": "door-open",
            "spotSize": [2, 3], "opening": [0, 0.25, 1, 1.5], "shadow": "home-1" }] })");
        View().Furnish(plan->Spots().front(), 7, 0.6f);
        app["Wall"].SetActive(true);
        app.Frame();
    }
    AdventWindowView& View() { return app.Get<AdventWindowView>("Wall/Window"); }
    SceneObject& Part(const std::string& name) { return app["Wall/Window/" + name]; }
    // Either an inactive object or a disabled Drawable hides a part, so both are asked. The part
    // must have a Drawable, as the result of Get is used unchecked.
    bool Shows(const std::string& name) { return Part(name).IsActive() && Part(name).Get<Drawable>()->IsEnabled(); }
    // Passes the same bauble whatever the state, even for a locked window, so the state alone has
    // to decide whether it is seen. A day without a bauble has to call SetState itself.
    void Set(State state, bool isToday = false) { View().SetState(state, isToday, Reward(), nullptr); }
    static AdventItem* Reward() { return Content::Find<AdventItem>("advent/items/so-advent-item-one"); }
    float Angle() { return Part("Hanger").LocalAngles().z; }

    TestApp app{Scene, "content"};
};

TEST_F(Window, ShowsHowFarItsDayHasCome) {
    // Joins the names of the visible parts in the fixed order of the list, so one string
    // comparison catches both a part that is missing and one that should be hidden.
    const auto seen = [this] {
        std::string seen;
        for (const char* part : {"Closed", "Open", "At home", "Number", "Lamp", "Hanger/Item", "Hanger/String"}) {
            if (Shows(part)) seen += std::string(seen.empty() ? "" : ", ") + part;
        }
        return seen + (app.Get<Particles>("Wall/Window/Today").IsEmitting() ? ", twinkles" : "");
    };
    // Nothing has set a state yet: a freshly furnished window looks like a locked one.
    EXPECT_EQ(seen(), "Closed, At home, Number");
    EXPECT_EQ(app.Get<Text>("Wall/Window/Number").text, "7");
    struct Case {
        State state;
        bool isToday;
        const char* expected;
    };
    // Being today adds nothing to a locked window. An unlocked one has its lamp on any day, a
    // completed one only today, and the twinkles need both today and a window that is no longer
    // locked.
    for (const auto& [state, isToday, expected] : std::vector<Case>{
             {State::Locked, true, "Closed, At home, Number"},
             {State::Unlocked, false, "Closed, At home, Number, Lamp"},
             {State::Unlocked, true, "Closed, At home, Number, Lamp, twinkles"},
             {State::Completed, true, "Open, Lamp, Hanger/Item, Hanger/String, twinkles"},
             {State::Completed, false, "Open, Hanger/Item, Hanger/String"},
         }) {
        Set(state, isToday);
        app.Frame();
        EXPECT_EQ(seen(), expected);
    }
    // The last case left the window open with its bauble out, so ShowClosed has to undo all of
    // that, and without a frame in between.
    View().ShowClosed();
    EXPECT_EQ(seen(), "Closed, At home, Number");
}

TEST_F(Window, IsMeasuredInTheWorld) {
    EXPECT_EQ(View().Position(), Vec2(3, 1));
    // The spot is 3 high, which is 1.5 in the world at scale 0.5, and 1.5 times the 0.6 given to
    // Furnish is 0.9.
    EXPECT_FLOAT_EQ(View().ZoomHalfHeight(), 0.9f);
    EXPECT_EQ(View().AuthoredTapRect(), Box::Around({3, 1}, {1, 1.5f}));
    // The tap size is given in world units: the collider measures 2 by 2 there although its parent
    // halves it. The authored rect keeps the size of the spot, 2 by 3 halved to 1 by 1.5, whatever
    // is set here.
    View().SetTapSize({2, 2});
    EXPECT_EQ(AdventCameraFit::WorldBounds(app.Get<BoxCollider>("Wall/Window")), Box::Around({3, 1}, {2, 2}));
    EXPECT_EQ(View().AuthoredTapRect(), Box::Around({3, 1}, {1, 1.5f}));

    const Box opening = View().Hanger().OpeningWorldRect();
    // The layout's opening is centre (0, 0.25) and size (1, 1.5). Halved and moved to the wall,
    // this gives the centre (3, 1 + 0.125) and the size (0.5, 0.75).
    EXPECT_EQ(opening, Box::Around({3, 1.125f}, {0.5f, 0.75f}));
    const auto bauble = Reward()->Bauble().Shape();
    const Box drawn = View().Hanger().BaubleWorldRectFor(bauble.Get());
    // With both corners inside, the whole bauble lies in the opening, as the boxes are parallel to
    // the axes.
    EXPECT_TRUE(opening.Contains(drawn.min) && opening.Contains(drawn.max));
    EXPECT_NEAR(drawn.Center().y, opening.Center().y, 0.001f);
}

TEST_F(Window, NothingJumpsWhenItIsToldTheSameAgain) {
    Set(State::Completed, true);
    // Lets the sway and the glow get well under way, so that a restart from the beginning would
    // show as a jump.
    app.Run(1.3f);
    for (int i = 0; i < 5; ++i) {
        const float angle = Angle(), glow = Part("Lamp").LocalScale().x;
        Set(State::Completed, true);
        app.Frame();
        EXPECT_NEAR(Angle(), angle, 0.2f);
        EXPECT_NEAR(Part("Lamp").LocalScale().x, glow, 0.01f);
        // The angle must still change a little, or a window that had stopped swaying would pass
        // the checks above.
        EXPECT_NE(Angle(), angle);
    }
}

TEST_F(Window, GlowsAsMuchAfterEachVisitToARoom) {
    Set(State::Unlocked, true);
    // Measures how far the lamp's size swings, as the largest minus the smallest of 40 samples
    // taken over 4 seconds. Only the range is compared, because the phase differs after each
    // visit.
    const auto swelling = [this] {
        std::vector<float> sizes;
        for (int i = 0; i < 40; ++i, app.Run(0.1f)) sizes.push_back(Part("Lamp").LocalScale().x);
        return std::ranges::max(sizes) - std::ranges::min(sizes);
    };
    const float before = swelling();
    // The wall is switched off at different points of the swell. If the lamp took its momentary
    // size for its resting size, the range would change from one visit to the next.
    for (const float moment : {0.3f, 0.7f, 1.1f}) {
        app.Run(moment);
        app["Wall"].SetActive(false);
        app.Frame();
        app["Wall"].SetActive(true);
        EXPECT_NEAR(swelling(), before, 0.01f) << moment;
    }
}

TEST_F(Window, ItsBaubleComesDownOnItsString) {
    Set(State::Completed);
    const float rest = Part("Hanger").LocalPosition().y;
    const auto alpha = [this] { return Part("Hanger/Item").Get<Sprite>()->color.a; };
    // The 0.35 is a delay: at 0.3 s the bauble is still invisible and 0.45 above its rest, at 0.55
    // s it is opaque, and at 0.9 s it has come down.
    const Sequence reveal = View().PlayItemReveal(0.35f);
    app.Run(0.3f);
    EXPECT_EQ(alpha(), 0);
    EXPECT_FLOAT_EQ(Part("Hanger").LocalPosition().y, rest + 0.45f);
    app.Run(0.25f);
    EXPECT_EQ(alpha(), 1);
    // The pane is there only while the reveal lasts. It is still active at 0.55 s and gone once
    // the sequence is no longer alive.
    EXPECT_TRUE(Part("Pane").IsActive());
    app.Run(0.35f);
    EXPECT_FLOAT_EQ(Part("Hanger").LocalPosition().y, rest);
    app.RunUntil([&] { return !reveal.IsAlive(); });
    EXPECT_FALSE(Part("Pane").IsActive());
    const float angle = Angle();
    app.Frame();
    EXPECT_NEAR(Angle(), angle, 0.2f) << "it goes on swaying from where it is";
}

TEST_F(Window, WhatIsBrokenOffLeavesItAtRest) {
    Set(State::Completed);
    const Vec3 hanger = Part("Hanger").LocalPosition();
    // Each beginning is combined with each end, twelve pairs in all, on the same window. A pair
    // that left something behind would therefore also spoil those after it.
    const std::vector<std::function<void()>> beginnings{
        [this] { View().PlayItemReveal(0); },
        [this] { View().PlayHintPulse(); },
        [this] { View().PlayLockedFeedback(0); },
        [this] { View().PlayEnter(AdventWindowEnterPlan::For(0.9f, 0.45f, false)); },
    };
    const std::vector<std::function<void()>> ends{
        [this] { Set(State::Completed); },
        [this] { View().PlayHintPulse(), View().StopHintPulse(); },
        [this] { app["Wall"].SetActive(false), app["Wall"].SetActive(true); },
    };
    for (const auto& begin : beginnings) {
        for (const auto& end : ends) {
            begin();
            app.Run(0.1f);
            end();
            // No frame runs between the end and these checks, so the resting pose has to be back
            // as soon as the ending call returns.
            EXPECT_EQ(Part("Hanger").LocalPosition(), hanger);
            EXPECT_EQ(Part("Hanger/Item").Get<Sprite>()->color.a, 1);
            // The position is relative to the wall, so zero is the place where the window was
            // furnished, not the world's origin.
            EXPECT_EQ(View().Object().LocalPosition(), Vec3::Zero);
            EXPECT_EQ(View().Object().LocalScale(), Vec3::One);
            EXPECT_FALSE(Shows("Light/Bloom"));
        }
    }
    View().PlayItemReveal(0).Stop();  // by somebody who only has its handle
    // Stopping the bare handle does not pass through the view, so one frame is allowed here before
    // the pose has to be right again.
    app.Frame();
    EXPECT_EQ(Part("Hanger").LocalPosition(), hanger);
    EXPECT_EQ(Part("Hanger/Item").Get<Sprite>()->color.a, 1);
}

TEST_F(Window, ALightGrowsOutOfItOnTheWayIn) {
    const auto diameter = [this] { return Part("Light/Bloom").Get<Drawable>()->WorldBounds().Size().x; };
    // With true as its last argument the plan has no duration, and no light may appear.
    EXPECT_FALSE(View().PlayEnter(AdventWindowEnterPlan::For(0.9f, 0.45f, true)).Duration() > 0);
    EXPECT_FALSE(Shows("Light/Bloom"));
    View().PlayEnter(AdventWindowEnterPlan::For(0.9f, 0.45f, false));
    app.Run(0.45f);
    // At 0.45 s the light is 0.9 * 3.375, about 3.04 across, and it ends at 0.9 * 9 = 8.1.
    // WorldBounds is used, so the wall's scale is already in the measured size.
    EXPECT_NEAR(diameter(), 0.9f * 3.375f, 0.2f);
    app.Run(1);
    EXPECT_NEAR(diameter(), 0.9f * 9, 0.1f) << "it stays until the window changes";
    // The light does not go by itself when it has grown. EndEnter takes it away at once, without a
    // frame.
    View().EndEnter();
    EXPECT_FALSE(Shows("Light/Bloom"));
}

TEST_F(Window, RattlesWhenItIsLockedButNotAtEveryTap) {
    EXPECT_TRUE(View().PlayLockedFeedback(0.6f));
    app.Run(0.1f);
    EXPECT_NE(View().Object().LocalPosition().x, 0);
    // The 0.6 is the time that must pass between two rattles. This call comes after 0.1 s and is
    // refused; the one at 0.7 s is accepted again.
    EXPECT_FALSE(View().PlayLockedFeedback(0.6f));
    app.Run(0.6f);
    EXPECT_EQ(View().Object().LocalPosition(), Vec3::Zero);
    EXPECT_TRUE(View().PlayLockedFeedback(0.6f));
}

TEST_F(Window, ADayWithoutABaubleShowsAPicture) {
    Picture* tree = Content::Find<Picture>("advent/tree_window");
    // Read before the state is set, because the picture must keep the scale the template gave this
    // part.
    const float authored = Part("Hanger/Item").LocalScale().y;
    View().SetState(State::Completed, false, nullptr, tree);
    app.Run(1);
    EXPECT_TRUE(Shows("Hanger/Item"));
    EXPECT_FALSE(Shows("Hanger/String"));
    EXPECT_EQ(Angle(), 0);
    // The picture is 4.9 units high by itself, times the part's own scale, and halved by the wall.
    EXPECT_NEAR(Part("Hanger/Item").Get<Drawable>()->WorldBounds().Size().y, 4.9f * authored / 2, 0.01f);
    // With neither a bauble nor a picture there is nothing to hang, so the item is hidden even
    // though the day is completed.
    View().SetState(State::Completed, false, nullptr, nullptr);
    EXPECT_FALSE(Shows("Hanger/Item"));
}

TEST(WindowParts, MayBeMissing) {
    // Has no number, lamp, string or bloom, and the window is never furnished, so the view has to
    // do without each of them.
    TestApp app(R"({ "children": { "Camera": { "Camera": {} }, "Window": {
        "BoxCollider": [1, 1], "AdventTappable": {}, "AdventWindowView": { "_door": "Closed", "_doorOpen": "Open",
            "_hanger": "Hanger", "_light": "Light", "_tappable": ".", "_tapCollider": "." },
        "children": { "Closed": { "Sprite": {} }, "Open": { "Sprite": {} }, "Light": { "AdventWindowLight": {} },
            "Pane": { "active": false },
            "Hanger": { "AdventHangingItem": { "_itemPreview": "Item", "_opening": "../Pane" },
                "children": { "Item": { "Sprite": {} } } } } } } })",
                "content");
    auto& view = app.Get<AdventWindowView>("Window");
    // Goes through the states on one view and cuts each entry off after 0.2 s with a reveal, so
    // that the calls also meet the missing parts halfway through an animation.
    for (const State state : {State::Locked, State::Unlocked, State::Completed}) {
        view.SetState(state, true, Content::Find<AdventItem>("advent/items/so-advent-item-one"), nullptr);
        view.PlayEnter(AdventWindowEnterPlan::For(0.9f, 0.45f, false));
        app.Run(0.2f);
        view.PlayItemReveal(0);
        app.Run(1.5f);
    }
    EXPECT_TRUE(app.IsSeen("Window/Hanger/Item"));
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
