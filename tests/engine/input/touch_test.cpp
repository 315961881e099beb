/*
 * Sends fingers and the mouse to small scenes written as text, and checks who hears of them, in
 * which order, and what Input reports. Components such as Clicked, Pressed, Dragged and Dropped
 * write what they hear into a diary shared by all tests; TouchDiary::Take returns it and empties
 * it, so each comparison covers what came since the last one. Tests either use the app's own
 * Press, Move, Release and Tap, or queue raw events by Tell and run the frames themselves, when
 * several events have to share a frame.
 */
#include "engine/base/log.h"
#include "engine/draw/camera.h"
#include "engine/draw/screen.h"
#include "engine/input/input.h"
#include "engine/input/touches.h"
#include "engine/physics/collider.h"
#include "engine/scene/scenes.h"
#include "engine/ui/canvas.h"
#include "engine/ui/press_events.h"
#include "tests/engine/input/touched.h"
#include "tests/test_app.h"

using namespace Engine;

namespace {

using Kind = SystemEvent::Kind;

// A unit is about 66.7 pixels, and the world's origin lies at the middle, so a thing 2 units wide
// there reaches that far to either side.
constexpr float Unit = 720 / 10.8f;  // pixels, on the screen of the tests
const Vec2 middle{640, 360};

// Objects with a camera that looks at them.
std::string Seen(const std::string& objects) {
    return R"({ "children": { "Camera": { "Camera": {}, "position": [0, 0, -10] }, )" + objects + "} }";
}

// Hands over one raw event. It is worked on in the next frame, so several calls before a frame
// belong together.
void Tell(Kind kind, Vec2 at = {}, int id = 0, float value = 0) { Touches::Take({kind, at, id, value, {}}); }

}  // namespace

// One order for everything: what is drawn last is reached first.
TEST(Touch, ReachesTheTopmost) {
    // The touch is always in the middle of the screen, and the last column is the whole diary
    // afterwards. In the last row, for example, "Far" is large enough to reach the middle, but its
    // list at the left cuts it off, so "A" is clicked.
    const struct {
        const char *what, *objects, *touched;
    } cases[] = {
        {"the later one", R"("A": { "Card": {}, "BoxCollider": {}, "Clicked": {} },
                             "B": { "Card": {}, "BoxCollider": {}, "Clicked": {} })",
         "B click"},
        {"the higher order", R"("A": { "Card": { "order": 1 }, "BoxCollider": {}, "Clicked": {} },
                                "B": { "Card": {}, "BoxCollider": {}, "Clicked": {} })",
         "A click"},
        {"an area without a picture comes last", R"("A": { "Card": {}, "BoxCollider": {}, "Clicked": {} },
                                "B": { "BoxCollider": [9, 9], "Clicked": {} })",
         "A click"},
        {"the nearest one that listens", R"("A": { "Clicked": {}, "children": { "Body": { "children": {
                                "Part": { "Card": {}, "BoxCollider": {} } } } } })",
         "A click"},
        {"a picture without a collider isn't there", R"("A": { "Card": {}, "BoxCollider": {}, "Clicked": {} },
                                "B": { "Card": {}, "Clicked": {} })",
         "A click"},
        {"nor is a collider that nobody listens to", R"("A": { "Card": {}, "BoxCollider": {}, "Clicked": {} },
                                "B": { "Card": {}, "BoxCollider": {} })",
         "A click"},
        {"nor is what has no size", R"("A": { "Card": {}, "BoxCollider": {}, "Clicked": {} },
                                "B": { "scale": 0, "Card": {}, "BoxCollider": {}, "Clicked": {} })",
         "A click"},
        {"the UI lies above the world",
         R"("B": { "Canvas": {}, "children": { "Panel": { "Image": {}, "Rect": [200, 200],
                                "Clicked": {} } } }, "A": { "Card": {}, "BoxCollider": {}, "Clicked": {} })",
         "Panel click"},
        {"and keeps touches to itself",
         R"("B": { "Canvas": {}, "children": { "Panel": { "Image": {}, "Rect": [200, 200] } } },
                                "A": { "Card": {}, "BoxCollider": {}, "Clicked": {} })",
         ""},
        {"unless it says otherwise",
         R"("B": { "Canvas": {}, "children": { "Panel": { "Image": { "takesTouches": false },
                                "Rect": [200, 200] } } }, "A": { "Card": {}, "BoxCollider": {}, "Clicked": {} })",
         "A click"},
        {"a canvas among the sprites has its order there",
         R"("B": { "Canvas": { "overlay": false, "order": -1 }, "children": {
                                "Panel": { "Image": {}, "Rect": [200, 200], "Clicked": {} } } },
                                "A": { "Card": {}, "BoxCollider": {}, "Clicked": {} })",
         "A click"},
        {"what isn't interactable swallows touches", R"("A": { "Card": {}, "BoxCollider": {}, "Clicked": {} },
                                "B": { "Canvas": {}, "CanvasGroup": { "interactable": false }, "children": {
                                "Soon": { "Image": {}, "Rect": [200, 200], "Clicked": {} } } })",
         ""},
        {"what takes none lets them through", R"("A": { "Card": {}, "BoxCollider": {}, "Clicked": {} },
                                "B": { "Canvas": {}, "CanvasGroup": { "takesTouches": false }, "children": {
                                "Hidden": { "Image": {}, "Rect": [200, 200], "Clicked": {} } } })",
         "A click"},
        {"what is cut off isn't there", R"("A": { "Card": {}, "BoxCollider": {}, "Clicked": {} },
                                "B": { "Canvas": {}, "children": { "List": { "Rect": { "at": "left", "size": [300, 300] },
                                "RectMask": {}, "children": { "Far": { "Rect": [2000, 2000], "Image": {}, "Clicked": {} } } } } })",
         "A click"},
    };
    for (const auto& [what, objects, touched] : cases) {
        TestApp app(std::string(R"({ "children": { "Camera": { "Camera": {}, "position": [0, 0, -10] }, )") + objects +
                    "} }");
        app.Press(middle);
        app.Release();
        EXPECT_EQ(TouchDiary::Take(), touched) << what;
    }
}

TEST(Touch, TellsEverythingInOrder) {
    TestApp app(Seen(R"("Box": { "BoxCollider": [9, 9], "Dropped": {} },
                        "Toy": { "BoxCollider": [2, 2], "Pressed": {}, "Clicked": {}, "Dragged": {} })"));
    app.Press(middle);
    EXPECT_EQ(TouchDiary::Take(), "Toy down");
    // 40 pixels are enough for a drag to begin and, at 0.6 units, still within the toy, which is
    // why it is both clicked and dropped below. The box lies at the same place and gets it before
    // the drag ends.
    app.Move(middle + Vec2(40, 0));
    EXPECT_EQ(TouchDiary::Take(), "Toy begin, Toy drag");
    EXPECT_EQ(app.Get<Dragged>("Toy").last.delta, Vec2(40, 0));
    EXPECT_NEAR(app.Get<Dragged>("Toy").last.world.x, 40 / Unit, 0.001f);
    app.Release();
    EXPECT_EQ(TouchDiary::Take(), "Toy up, Toy click, Box gets Toy, Toy end");
}

// Texts bind touches to methods, with or without the event; code does the same.
TEST(Touch, CanBeHeardByAnyComponent) {
    struct Listener : Component {
        void Describe(Fields& field) override {
            // Text can bind only what is registered here by name. Take asks for the event and
            // Count does without, and both fit the same list.
            field.Method("Take", this, &Listener::Take);
            field.Method("Count", this, &Listener::Count);
        }
        void Take(PointerEvent& event) { place = event.screen; }
        void Count() { ++count; }
        Vec2 place;
        int count = 0;
    };
    // The type is local to this test, but its registration lasts as long as the program.
    static const Registered<Listener> registered;
    TestApp app(
        Seen(R"("Toy": { "BoxCollider": [2, 2], "Listener": {}, "PressEvents": { "onDown": ["Take", "Count"] } })"));
    Listener& listener = app.Get<Listener>("Toy");
    app.Get<PressEvents>("Toy").onUp.Add(&listener, &Listener::Take);
    app.Press(middle);
    EXPECT_EQ(listener.place, middle);
    EXPECT_EQ(listener.count, 1);
    // A move of 3 pixels shows that the release brings the finger's last place and not that of the
    // press.
    app.Move(middle + Vec2(3, 0));
    app.Release();
    EXPECT_EQ(listener.place, middle + Vec2(3, 0));
}

// The finger leaves what it has pressed, which hides: the drag goes on all the same, but it is no click any more.
TEST(Touch, StaysWithWhatWasPressed) {
    TestApp app(Seen(R"("Toy": { "BoxCollider": [2, 2], "Pressed": {}, "Clicked": {}, "Dragged": { "atOnce": true },
                                 "CanvasGroup": {} },
                                   "Other": { "position": [5, 0], "BoxCollider": [2, 2], "Pressed": {}, "Clicked": {} })"));
    app.Press("Toy");
    // "atOnce" does away with the distance that a drag otherwise needs, so a single pixel begins
    // it.
    app.Move(middle + Vec2(1, 0));
    auto& group = app.Get<CanvasGroup>("Toy");
    group.alpha = 0;
    // From now on a new touch couldn't reach the toy. The one that holds it goes on, and "Other"
    // hears nothing of it.
    group.isInteractable = group.takesTouches = false;
    app.Move("Other");
    app.Release();
    EXPECT_EQ(TouchDiary::Take(), "Toy down, Toy begin, Toy drag, Toy drag, Toy up, Toy end");
}

TEST(Touch, IsNoClickOnceSomethingElseIsDragged) {
    const std::string list = Seen(R"("List": { "Dragged": {}, "BoxCollider": [9, 9], "children": {
                                 "Item": { "BoxCollider": [9, 9], "Pressed": {}, "Clicked": {} } } })");
    {
        // The item can't be dragged, so the drag goes to its parent. The item is let go before
        // that begins, and coming back to the middle doesn't bring its click back. The block ends
        // this app before the next one is made.
        TestApp app(list);
        app.Press(middle);
        app.Move(middle + Vec2(60, 0));
        app.Move(middle);
        app.Release();
        EXPECT_EQ(TouchDiary::Take(), "Item down, Item up, List begin, List drag, List drag, List end");
    }
    TestApp app(list);
    app.Press(middle);
    // The item still hears that the finger has lifted, but not as a click.
    Input::CancelClicks();
    app.Release();
    EXPECT_EQ(TouchDiary::Take(), "Item down, Item up");
}

// A small finger slides off what it taps, or pulls at it.
TEST(Touch, IsATapWhereverTheFingerIsLifted) {
    const struct {
        const char *what, *part, *touched;
        // What happens between the press and the move; nothing, unless a row says otherwise.
        std::function<void(TestApp&)> meanwhile = [](TestApp&) {};
    } cases[] = {
        {"pulled at", "", "Toy click"},
        {"carried away", R"("Dragged": {}, )", "Toy begin, Toy drag, Toy end"},
        {"beside a sheet to draw on", R"("TappedOnly": {}, )", ""},
        {"hidden meanwhile", "", "", [](TestApp& app) { app["Toy"].SetLocalScale(0); }},
        {"covered meanwhile", "", "", [](TestApp& app) { app["Cover"].SetActive(true); }},
        {"beside another hand", "", "", [](TestApp&) { Tell(Kind::FingerDown, {5, 5}, 3); }},
    };
    for (const auto& [what, part, touched, meanwhile] : cases) {
        TestApp app(Seen(R"("Toy": { )" + std::string(part) + R"("BoxCollider": [2, 2], "Clicked": {} },
            "Cover": { "active": false, "Canvas": {}, "children": { "Picture": { "Image": {}, "Rect": [300, 300] } } })"));
        app.Press(middle);
        meanwhile(app);
        // Five units are far outside the toy, whose edge is one unit from the middle. A toy that
        // is dragged has no click here, while one that is let go within its own bounds has.
        app.Move(middle + Vec2(5 * Unit, 0));
        app.Release();
        EXPECT_EQ(TouchDiary::Take(), touched) << what;
    }
}

// Four-year-old fingers slide a little, and miss a little.
TEST(Touch, ForgivesSmallHands) {
    TestApp app(Seen(R"("List": { "Dragged": {}, "children": {
                     "Item": { "BoxCollider": [2, 2], "Clicked": {} } } })"));
    // Three millimetres in pixels, as an inch has 2.54 centimetres.
    const float slip = 0.3f / 2.54f * Screen::Dpi();
    app.Press(middle);
    // The list could be dragged, but so short a way is still a tap on the item.
    app.Move(middle + Vec2(slip, 0));
    app.Release();
    EXPECT_EQ(TouchDiary::Take(), "Item click");
    // The item ends one unit from the middle, so this presses 3 millimetres beside it, which
    // counts. The press at 9 millimetres further down doesn't.
    app.Press(middle + Vec2(Unit + slip, 0));
    app.Release();
    EXPECT_EQ(TouchDiary::Take(), "Item click");
    app.Press(middle + Vec2(Unit + 3 * slip, 0));
    app.Release();
    EXPECT_EQ(TouchDiary::Take(), "");
}

TEST(Touch, ClicksWhatSomethingRollsOverMeanwhile) {
    TestApp app(Seen(R"("Pie": { "BoxCollider": [2, 2], "Clicked": {} },
                        "Wheel": { "position": [5, 0], "BoxCollider": [2, 2], "Pressed": {} })"));
    app.Press("Pie");
    // The wheel comes later in the scene and now lies on top, but the click belongs to what was
    // pressed and is still there below.
    app["Wheel"].SetPosition({});
    app.Release();
    EXPECT_EQ(TouchDiary::Take(), "Pie click");
}

TEST(Touch, LetsGoWhenTheAppLosesTheFocus) {
    TestApp app(Seen(R"("Toy": { "BoxCollider": [2, 2], "Pressed": {}, "Clicked": {}, "Dragged": {} })"));
    app.Press("Toy");
    app.Move(middle + Vec2(50, 0));
    TouchDiary::Take();
    // The toy hears that it is lost and that its drag ends, but neither an up nor a click. The
    // finger's real release afterwards brings nothing more.
    App::SetFocus(false);
    app.Frame();
    EXPECT_EQ(TouchDiary::Take(), "Toy lost, Toy end");
    EXPECT_EQ(Input::Touches().at(0).phase, TouchPhase::Cancelled);
    app.Release();
    EXPECT_EQ(TouchDiary::Take(), "");

    // A press that was still to come, as it follows a release in the same frame, never comes.
    app.Press("Toy");
    // Both events come before the same frame, and a finger can't lift and press in one, so the
    // press has to wait for the next.
    Tell(Kind::FingerUp, middle, 1);
    Tell(Kind::FingerDown, middle, 1);
    // The focus was lost above, so it has to come back before it can be lost again. The release
    // had been told before that and still counts as a click.
    App::SetFocus(true);
    App::SetFocus(false);
    app.Frame(2);
    EXPECT_EQ(TouchDiary::Take(), "Toy down, Toy up, Toy click");
    EXPECT_FALSE(Input::IsPointerHeld());
}

TEST(Touch, FollowsEachFingerOnItsOwn) {
    TestApp app(Seen(R"("A": { "position": [-3, 0], "BoxCollider": [2, 2], "Pressed": {}, "Dragged": {} },
                                   "B": { "position": [3, 0], "BoxCollider": [2, 2], "Pressed": {}, "Dragged": {} })"));
    Tell(Kind::FingerDown, app.ScreenPoint("A"), 1);
    Tell(Kind::FingerDown, app.ScreenPoint("B"), 2);
    Tell(Kind::FingerMoved, middle, 2);
    app.Frame();
    Tell(Kind::FingerUp, app.ScreenPoint("A"), 1);
    app.Frame();
    EXPECT_EQ(TouchDiary::Take(), "A down, B down, B begin, B drag, A up");
    // A finger that has lifted stays in the list for the frame of its end, and is gone in the one
    // after.
    EXPECT_EQ(Input::Touches().size(), 2u);
    app.Frame();
    EXPECT_EQ(Input::Touches().size(), 1u);
    // Finger 1 has lifted, so the pointer is where the remaining finger 2 is.
    EXPECT_EQ(Input::PointerPosition(), middle);
}

// A child holds the tablet with a thumb on its screen, lays the palm down, or taps with its whole hand.
TEST(Touch, IsOneTapOfOneHand) {
    const struct {
        const char *what, *hand, *finger;
        float before;  // seconds that the hand comes before the finger
        const char* touched;
    } cases[] = {
        {"both at once on one thing", "A", "A", 0, "A down, A down, A up, A click, A up"},
        {"one after the other on one thing", "A", "A", 0.2f, "A down, A down, A up, A click, A up"},
        {"a palm that has rested on it", "A", "A", 1.1f, "A down, A down, A up, A click, A up"},
        {"a part of it that is held by itself", "A", "A/Knob", 0.2f, "A down, Knob down, A up, A click, Knob up"},
        {"two things", "B", "A", 0.2f, "B down, A down, B up, B click, A up, A click"},
        {"a thumb that has rested at the edge", "B", "A", 1.1f, "B down, A down, B up, A up, A click"},
    };
    // Finger 3 is the hand and comes down first, finger 1 is the one that taps. On one thing the
    // two make a single click, whether they come together or not. On two things both click after
    // 0.2 seconds, but after 1.1 the thumb at the edge has lost its click: 9 units from the middle
    // are pixel 1240.
    for (const auto& [what, hand, finger, before, touched] : cases) {
        TestApp app(Seen(R"("B": { "position": [9, 0], "BoxCollider": [2, 2], "Pressed": {}, "Clicked": {} },
            "A": { "position": [-3, 0], "BoxCollider": [2, 2], "Pressed": {}, "Clicked": {}, "children": {
                "Knob": { "position": [0, 3], "BoxCollider": [2, 2], "Pressed": {} } } })"));
        TouchDiary::Take();
        const Vec2 palm = app.ScreenPoint(hand), tip = app.ScreenPoint(finger);
        Tell(Kind::FingerDown, palm, 3);
        app.Run(before);
        Tell(Kind::FingerDown, tip, 1);
        app.Frame();
        // The first finger is the pointer, until it has rested for so long that the next one takes
        // over.
        EXPECT_EQ(Input::PointerPosition(), before > 1 ? tip : palm) << what;
        Tell(Kind::FingerUp, palm, 3);
        Tell(Kind::FingerUp, tip, 1);
        app.Frame();
        EXPECT_EQ(TouchDiary::Take(), touched) << what;
    }
}

TEST(Touch, TellsAPalmFromALongPressBesideATap) {
    TestApp app(Seen(R"("A": { "position": [-3, 0], "BoxCollider": [2, 2], "Clicked": {} },
                        "B": { "position": [3, 0], "BoxCollider": [2, 2], "Clicked": {} })"));
    TouchDiary::Take();
    // Away from the edge a finger may hold longer: after 2 seconds beside a finished tap it still
    // clicks, after 4 it counts as a palm. The limit lies somewhere between.
    for (const auto& [seconds, touched] : {std::pair{2.f, "A click, B click"}, {4.f, "A click"}}) {
        Tell(Kind::FingerDown, app.ScreenPoint("B"), 3);
        app.Run(seconds);
        app.Tap("A");
        Tell(Kind::FingerUp, app.ScreenPoint("B"), 3);
        app.Frame();
        EXPECT_EQ(TouchDiary::Take(), touched) << seconds;
    }
}

// A tap that is shorter than a frame is seen all the same: down in one frame, up in the next.
TEST(Input, MissesNoQuickTap) {
    TestApp app;
    // Two whole taps of the same finger wait before the first frame.
    for (int i = 0; i < 2; ++i) {
        Tell(Kind::FingerDown, middle, 7);
        Tell(Kind::FingerUp, middle, 7);
    }
    // Each frame takes a single step of the four, press and release in turn, so the two taps last
    // four frames. The fifth finds no touch any more.
    for (int i = 0; i < 2; ++i) {
        app.Frame();
        EXPECT_TRUE(Input::IsPointerPressed());
        app.Frame();
        EXPECT_TRUE(Input::IsPointerReleased());
    }
    app.Frame();
    EXPECT_TRUE(Input::Touches().empty());
}

// A slow machine doesn't play on what a child has tapped long ago: one tap waits, and only in its own scene.
TEST(Touch, KeepsNoMoreThanOneTapWaiting) {
    TestApp app(Seen(R"("A": { "Card": {}, "BoxCollider": {}, "Clicked": {} })"));
    // Nine rounds with two fingers and the mouse are 27 taps, all told before a single frame runs.
    const auto tapFast = [] {
        for (int tap = 0; tap < 9; ++tap) {
            for (const int finger : {0, 1})
                Tell(Kind::FingerDown, middle, finger), Tell(Kind::FingerUp, middle, finger);
            Tell(Kind::MouseDown, middle), Tell(Kind::MouseUp, middle);
        }
    };
    TouchDiary::Take();
    tapFast();
    // Nine frames would be time for more than two taps, at two frames each. The diary shows one
    // that was played at once and one that had waited.
    app.Frame(9);
    EXPECT_EQ(TouchDiary::Take(), "A click, A click");

    app.Put("scenes", "next", Seen(R"("B": { "Card": {}, "BoxCollider": {}, "Clicked": {} })"));
    app.Load("next");
    // Tapped right after the change of scene, while the finger can still mean the old one, so "B"
    // mustn't hear any of it. After the pause below it answers as usual.
    tapFast();
    app.Frame(9);
    EXPECT_EQ(TouchDiary::Take(), "");
    app.Run(0.6f);
    app.Tap("B");
    EXPECT_EQ(TouchDiary::Take(), "B click");
}

// Why a button is dead.
TEST(Touch, IsExplainedInTheLog) {
    TestApp app(Seen(R"("Menu": { "Canvas": {}, "children": {
        "Play": { "Image": {}, "Rect": { "at": "left", "size": [200, 200] }, "Clicked": {} },
        "Title": { "Image": {}, "Rect": [200, 200] },
        "Off": { "CanvasGroup": { "interactable": false }, "Rect": { "at": "right", "size": [200, 200] }, "children": {
            "Buy": { "Image": {}, "Rect": [200, 200], "Clicked": {} } } } } })"));
    // Holds just the last line of the log, so the explanation must be the last thing that a tap
    // writes.
    std::string said;
    // Owns the subscription to the log, which itself outlives this test.
    Referable listener;
    Log::Event_Written().Add(&listener, [&](const Log::Line& line) { said = line.text; });
    Touches::areLogged = true;
    const auto told = [&](std::string_view path) {
        app.Tap(path);
        return said;
    };
    EXPECT_EQ(told("Menu/Play"), "[Touch] /test/Menu/Play: /test/Menu/Play answers with Clicked");
    EXPECT_EQ(told("Menu/Title"), "[Touch] /test/Menu/Title: nobody listens");
    EXPECT_EQ(told("Menu/Off/Buy"),
              "[Touch] /test/Menu/Off/Buy: /test/Menu/Off/Buy would answer, but is in a group that isn't interactable");
    // The canvas reaches here, but none of its pictures does: the title ends 100 pixels above and
    // below the middle.
    app.Press({640, 700});
    EXPECT_EQ(said, "[Touch] There is nothing");
    // The switch is shared by the whole program, and would make later tests write as well.
    Touches::areLogged = false;
}

// What is taken away while a finger holds it hears of the end first, and of nothing after it has come back. It isn't
// dropped on anything either.
TEST(Touch, EndsForWhatIsSwitchedOff) {
    TestApp app(Seen(R"("Basket": { "BoxCollider": [9, 9], "Dropped": {} },
                        "Tray": { "children": { "A": { "Card": {}, "BoxCollider": {}, "Pressed": {}, "Dragged": {} } } })"));
    SceneObject& tray = app["Tray"];
    // The one that destroys has to come last, as the others need "A" again in the next round.
    const std::function<void()> ways[] = {[&] { app["Tray/A"].SetActive(false); }, [&] { tray.SetActive(false); },
                                          [&] { DestroyNow(&app["Tray/A"]); }};
    for (const auto& goes : ways) {
        app.Press(middle);
        // Moved far enough to begin a drag, so that there are two things to end, the press and the
        // drag.
        app.Move(middle + Vec2(Unit, 0));
        TouchDiary::Take();
        // The news comes from within the call; no frame passes before the diary is read.
        goes();
        EXPECT_EQ(TouchDiary::Take(), "A lost, A end");
        tray.SetActive(true);
        // "A" is back while the finger is still down, unless it was destroyed, when there is no
        // such child. Neither it nor the basket may hear of the rest of this touch.
        if (SceneObject* a = tray.Child("A")) a->SetActive(true);
        app.Move(middle);
        app.Release();
        EXPECT_EQ(TouchDiary::Take(), "");
    }
}

TEST(Input, CountsTheMouseAsATouch) {
    TestApp app;
    Tell(Kind::FingerDown, middle, 3);
    app.Frame();
    // The mouse is a touch, but a finger isn't the mouse.
    EXPECT_FALSE(Input::IsMouseHeld());
    Tell(Kind::FingerUp, middle, 3);
    Tell(Kind::MouseDown, {5, 6});
    app.Frame();
    EXPECT_TRUE(Input::IsMousePressed());
    // The finger has lifted in this frame and is therefore still listed, ahead of the mouse.
    EXPECT_TRUE(Input::Touches().back().IsMouse() && !Input::Touches().front().IsMouse());
    Tell(Kind::MouseMoved, {7, 8});
    app.Frame();
    // Pressed is true just in the frame of the press, held in those that follow as well.
    EXPECT_TRUE(Input::IsMouseHeld() && !Input::IsMousePressed());
    EXPECT_EQ(Input::Touches().front().phase, TouchPhase::Moved);
    EXPECT_EQ(Input::Touches().front().delta, Vec2(2, 2));
}

TEST(Input, ListsWhatLiesUnderAPoint) {
    TestApp app(Seen(R"("Toy": { "BoxCollider": [2, 2] }, "Canvas": { "Canvas": {}, "children": {
                     "Paper": { "Image": {}, "Rect": { "at": "stretch" } }, "Menu": { "Image": {}, "Rect": [100, 100] } } })"));
    const auto names = [](const std::vector<SceneObject*>& objects) {
        std::string text;
        for (const SceneObject* object : objects) text += object->Name() + " ";
        return text;
    };
    // The topmost comes first: "Menu" is drawn after "Paper", and both lie above the world. The
    // toy is listed although nothing on it listens.
    EXPECT_EQ(names(Input::ObjectsAt(middle)), "Menu Paper Toy ");
    EXPECT_EQ(names(Input::UiAt(middle)), "Menu Paper ");
    // A camera that takes no touches hides the world from them, but not the UI, which doesn't
    // depend on it here.
    Camera::Main()->takesTouches = false;
    EXPECT_EQ(names(Input::ObjectsAt(middle)), "Menu Paper ");
}
