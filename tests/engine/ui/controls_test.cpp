/*
 * Drives buttons, scroll views, a scroll bar, popups, a dropdown, a text input and labels inside a
 * running app, by fingers and keys as well as by direct calls. Each test builds a small scene from
 * JSON text, lets TestApp touch it and pass time, and then reads the components back. Counter
 * receives the events that scenes name "Count", so a test can see how often a control spoke.
 * Touches are in pixels but scenes are in canvas lengths, and PixelsPerLength turns one into the
 * other.
 */
#include "engine/draw/screen.h"
#include "engine/input/touches.h"
#include "engine/ui/button.h"
#include "engine/ui/dropdown.h"
#include "engine/ui/label.h"
#include "engine/ui/popup.h"
#include "engine/ui/scroll_bar.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text_input.h"
#include "tests/test_app.h"

using namespace Engine;

namespace {

// Counts what it is told by the events of a text.
struct Counter : Component {
    // Makes Count callable by name, which is how scenes reach it: "Count" on the same object,
    // "/List:Count" on another.
    void Describe(Fields& field) override { field.Method("Count", this, &Counter::Count); }
    void Count() {
        ++count;
        // Kept at the moment of the call, since a look at the scale afterwards couldn't tell
        // whether the event came before the button had its size back.
        scale = Object().LocalScale().x;
    }
    int count = 0;
    float scale = 0;
};
const Registered<Counter> registered;

constexpr Vec2 middle{640, 360};
// The canvas is 1080 lengths high on 720 pixels, so a length is two thirds of a pixel and 150
// pixels are 225 lengths.
constexpr float PixelsPerLength = 720 / 1080.f;

// The view is 400 high and its column 500 + 500 = 1000, which hides 600 lengths. At the start A
// lies under the middle of the screen, and its button tells the Counter of the list.
const std::string_view list = R"({ "Canvas": {}, "children": { "List": { "Rect": [300, 400], "Image": {},
    "ScrollView": { "content": "Content", "horizontal": false }, "children": { "Content": { "Rect": { "at": "wide-top" },
    "Column": {}, "children": { "A": { "Rect": [300, 500], "Image": {}, "Button": "/List:Count" },
                                "B": { "Rect": [300, 500] } } } }, "Counter": {} } } })";

void Write(const std::string& text) { Touches::Take({SystemEvent::Kind::Text, {}, 0, 0, text}); }
void Strike(const std::string& key) {
    Touches::Take({SystemEvent::Kind::KeyDown, {}, 0, 0, key});
    Touches::Take({SystemEvent::Kind::KeyUp, {}, 0, 0, key});
}

}  // namespace

TEST(Button, GivesWayAndTellsItsClick) {
    TestApp app(R"({ "Canvas": {}, "children": {
        "Play": { "scale": 2, "Rect": [100, 100], "Image": {}, "Button": "Count", "Counter": {} } } })");
    SceneObject& play = app["Play"];
    app.Press("Play");
    app.Run(0.2f);
    // A pressed button shrinks to 0.92 of its own scale, not of 1, so 2 becomes 1.84.
    EXPECT_FLOAT_EQ(play.LocalScale().x, 2 * 0.92f);
    app.Release();
    EXPECT_EQ(app.Get<Counter>("Play").count, 1);
    EXPECT_EQ(app.Get<Counter>("Play").scale, 2);  // code that grows a tapped button starts from its true size
    app.Run(0.5f);
    EXPECT_EQ(play.LocalScale().x, 2);

    app.Get<Button>("Play").isInteractable = false;
    app.Press("Play");
    app.Run(0.2f);
    EXPECT_EQ(play.LocalScale().x, 2);
    app.Release();
    EXPECT_EQ(app.Get<Counter>("Play").count, 1);
}

TEST(Button, LeavesItsSizeToOthers) {
    TestApp app(R"({ "Canvas": {}, "children": { "Play": { "Rect": [100, 100], "Image": {}, "Button": {} } } })");
    app.Press("Play");
    app.Run(0.2f);
    // Other code sets the scale while the finger is still down. If the release brought back the
    // scale from before the press, that work would be undone.
    app["Play"].SetLocalScale(3);
    app.Release();
    app.Run(0.5f);
    EXPECT_EQ(app["Play"].LocalScale().x, 3);
}

TEST(ScrollView, FollowsTheFingerAndGlidesOn) {
    TestApp app(list);
    ScrollView& view = app.Get<ScrollView>("List");
    EXPECT_EQ(view.VerticalPosition(), 1);
    app.Press(middle);
    // Of the six steps of 30 pixels the first only turns the press into a drag. The other 150
    // pixels are 225 lengths, 225 / 600 = 0.375, so the position falls from 1 to 0.625.
    for (int i = 1; i <= 6; ++i) app.Move(middle + Vec2(0, 30 * float(i)));
    // It moves as far as the finger does once it is a drag: 600 lengths are hidden.
    EXPECT_NEAR(view.VerticalPosition(), 1 - 150 / PixelsPerLength / 600, 0.001f);
    app.Release();
    // The finger went down on the button of A, but the drag took it over, so letting go is no
    // click.
    EXPECT_EQ(app.Get<Counter>("List").count, 0);
    const float released = view.VerticalPosition();
    app.Frame(5);
    EXPECT_LT(view.VerticalPosition(), released);
    app.Run(3);
    EXPECT_NEAR(view.VerticalPosition(), 0, 0.001f);

    view.SetVerticalPosition(0.8f);
    app.Frame();
    EXPECT_FLOAT_EQ(view.VerticalPosition(), 0.8f);
    app.Press(middle);
    app.Release();
    EXPECT_EQ(app.Get<Counter>("List").count, 1);
}

TEST(ScrollView, LeavesTapsThatSlideWhereItCannotMove) {
    TestApp app(list);
    const auto slide = [&](Vec2 way) {
        app.Press(middle);
        app.Move(middle + way);
        app.Release();
        // Handing out the count also clears it, so each slide is judged alone.
        return std::exchange(app.Get<Counter>("List").count, 0);
    };
    // The list is 300 lengths or 200 pixels wide, so 60 pixels from its middle are still on A and
    // 200 are outside.
    EXPECT_EQ(slide({60, 0}), 1);
    EXPECT_EQ(slide({200, 0}), 0) << "who leaves it wants to scroll";
    EXPECT_EQ(slide({0, 60}), 0) << "it scrolls";
    // Now the content is 300 high in a view of 400. Nothing can scroll, so the slide that was a
    // drag before is a click.
    app["List/Content/B"].SetActive(false);
    app.Get<Rect>("List/Content/A").SetSize({300, 300});
    app.Run(1);
    EXPECT_EQ(slide({0, 60}), 1) << "all of it is seen";
}

TEST(ScrollView, ComesBackFromBeyondItsEnd) {
    TestApp app(list);
    ScrollView& view = app.Get<ScrollView>("List");
    app.Press(middle);
    // Pulls down where nothing more can be shown. After the first step 180 pixels remain, which
    // are 270 lengths or 0.45 of what is hidden. The content follows by less than 0.6 of that, so
    // the position stays below 1.27.
    for (int i = 1; i <= 10; ++i) app.Move(middle - Vec2(0, 20 * float(i)));
    EXPECT_GT(view.VerticalPosition(), 1.05f);
    EXPECT_LT(view.VerticalPosition(), 1 + 0.6f * 180 / PixelsPerLength / 600);
    app.Release();
    app.Run(1);
    EXPECT_EQ(view.VerticalPosition(), 1);
}

TEST(ScrollView, StopsWhereItIsSwitchedOff) {
    TestApp app(list);
    ScrollView& view = app.Get<ScrollView>("List");
    app.Press(middle);
    for (int i = 1; i <= 4; ++i) app.Move(middle + Vec2(0, 30 * float(i)));
    const float position = view.VerticalPosition();
    // Switching off ends the drag for good: the finger is still down when the view comes back, but
    // neither its moves nor a glide after the release may change the position.
    view.SetEnabled(false);
    app.Move(middle + Vec2(0, 300));
    view.SetEnabled(true);
    app.Move(middle + Vec2(0, 200));
    app.Release();
    app.Run(0.5f);
    EXPECT_EQ(view.VerticalPosition(), position);
}

TEST(ScrollView, StaysAtItsStartInAnyWindow) {
    TestApp app(R"({ "Canvas": {}, "children": { "Page": { "Rect": { "at": "stretch" }, "ScrollView": { "content": "Content" },
        "children": { "Content": { "Rect": { "at": "wide-top", "height": 3000 } } } } } })");
    // The shape of the window changes the height of the canvas: 960 x 720 has a scale of 0.5 and
    // so 1440 lengths, the others have 1080. More or less is hidden then, but the start must stay
    // the start.
    for (const Vec2 size : {Vec2(960, 720), Vec2(1280, 720), Vec2(1680, 720)}) {
        Screen::Set(size, 160, {{0, 0}, size});
        app.Run(0.5f);
        EXPECT_FLOAT_EQ(app.Get<ScrollView>("Page").VerticalPosition(), 1) << size.x;
    }
}

TEST(ScrollBar, ShowsAndMovesTheView) {
    TestApp app(R"({ "Canvas": {}, "children": {
        "View": { "Rect": [300, 400], "ScrollView": { "content": "Content" }, "children": {
            "Content": { "Rect": { "at": "top", "size": [300, 1600] } } } },
        "Bar": { "Rect": { "at": "right", "size": [40, 400] }, "Image": {},
            "ScrollBar": { "view": "../View", "handle": "Handle" }, "children": {
            "Handle": { "Rect": { "at": "stretch" } } } } } })");
    const Rect& handle = app.Get<Rect>("Bar/Handle");
    app.Frame();
    // The view shows 400 of 1600, so the handle takes a quarter of the bar. At the start it
    // touches the top, with its middle at 200 - 50 = 150.
    EXPECT_EQ(handle.Size(), Vec2(40, 100));
    EXPECT_EQ(handle.Object().LocalPosition().y, 150);
    app.Press("Bar");
    app.Release();
    EXPECT_NEAR(app.Get<ScrollView>("View").VerticalPosition(), 0.5f, 0.001f);
    EXPECT_NEAR(handle.Object().LocalPosition().y, 0, 0.1f);
}

TEST(Popup, TellsOnceThatItIsOff) {
    TestApp app(R"({ "Canvas": {}, "children": { "Counter": { "Counter": {} },
        "Question": { "active": false, "Rect": [300, 300], "Popup": "../Counter:Count" } } })");
    Popup& popup = app.Get<Popup>("Question");
    popup.TurnOn();
    app.Run(1);
    EXPECT_EQ(popup.Object().LocalScale().x, 1);
    // The event comes with the first call and not when the popup is gone; the second call finds it
    // leaving and tells nothing.
    popup.TurnOff();
    popup.TurnOff();
    EXPECT_EQ(app.Get<Counter>("Counter").count, 1);
    EXPECT_TRUE(popup.Object().IsActive());
    app.Run(0.3f);
    EXPECT_FALSE(popup.Object().IsActive());

    popup.TurnOn();
    popup.TurnOff();  // before anybody could see it
    EXPECT_FALSE(popup.Object().IsActive());
    EXPECT_EQ(app.Get<Counter>("Counter").count, 2);
}

// The second click of a double one reaches neither what is on it any more nor what lies behind it.
TEST(Popup, IsDeafWhileItLeaves) {
    TestApp app(R"({ "Canvas": {}, "children": {
        "Behind": { "Rect": [300, 300], "Image": {}, "Button": "Count", "Counter": {} },
        "Question": { "Rect": [300, 300], "Popup": {}, "children": {
            "Yes": { "Rect": [300, 300], "Image": {}, "Button": ["Count", "..:TurnOff"], "Counter": {} } } } } })");
    app.Run(1);
    for (int click = 0; click < 2; ++click) app.Tap("Question/Yes");
    // Still active after both taps, so the second one did fall into the time of leaving.
    EXPECT_TRUE(app["Question"].IsActive());
    EXPECT_EQ(app.Get<Counter>("Question/Yes").count, 1);
    EXPECT_EQ(app.Get<Counter>("Behind").count, 0);
}

TEST(Dropdown, TakesTheTappedChoice) {
    TestApp app;
    app.Put("templates", "entry", R"({ "Rect": [100, 40], "Image": {}, "children": { "Text": { "Label": {} } } })");
    app.Put("scenes", "choices", R"({ "Canvas": {}, "children": { "Letter": { "Rect": [100, 40], "Image": {},
        "Dropdown": { "choices": ["a", "b", "c"], "label": "Now", "list": "List", "entry": "entry", "onChange": "Count" },
        "Counter": {}, "children": { "Now": { "Label": {} },
                                     "List": { "Rect": { "at": "bottom", "offset": [0, -200] }, "Column": {} } } } } })");
    app.Load("choices");
    app.Run(0.3f);
    auto& letters = app.Get<Dropdown>("Letter");
    EXPECT_EQ(app.Get<Label>("Letter/Now").text, "a");
    EXPECT_FALSE(letters.IsOpen());

    app.Tap("Letter");
    ASSERT_TRUE(letters.IsOpen());
    // An entry is found by the text of its choice, and choices are counted from 0.
    app.Tap("Letter/List/c");
    EXPECT_EQ(letters.Choice(), 2);
    EXPECT_EQ(app.Get<Label>("Letter/Now").text, "c");
    EXPECT_EQ(app.Get<Counter>("Letter").count, 1);

    app.Tap("Letter");
    app.Tap("Letter");  // closed without a choice
    EXPECT_FALSE(letters.IsOpen());
    EXPECT_EQ(app.Get<Counter>("Letter").count, 1);
}

TEST(TextInput, TakesWhatIsTyped) {
    TestApp app(R"({ "Canvas": {}, "children": { "Address": { "Rect": [300, 50], "Image": {},
        "TextInput": { "label": "Text", "prompt": "Prompt", "maximum": 4, "onDone": "Count" }, "Counter": {}, "children": {
        "Text": { "Label": {} }, "Prompt": {} } } } })");
    const TextInput& input = app.Get<TextInput>("Address");
    Write("ignored");
    app.Frame();
    EXPECT_TRUE(app["Address/Prompt"].IsActive());
    app.Tap("Address");
    // The é has two bytes in UTF-8, but one Backspace has to remove it whole.
    Write("aé");
    app.Frame();
    Strike("Backspace");
    app.Frame();
    EXPECT_EQ(input.text, "a");
    // Beside the "a" only three more letters fit into the maximum of 4, so "de" is dropped.
    Write("b@cde");
    app.Frame();
    EXPECT_EQ(input.text, "ab@c");
    app.Press(Vec2(10, 10));
    app.Release();
    EXPECT_FALSE(input.IsWriting());
    EXPECT_EQ(app.Get<Counter>("Address").count, 1);
    EXPECT_EQ(app.Get<Label>("Address/Text").text, "ab@c");
}

TEST(Label, MakesRoomForItsText) {
    TestApp app(R"({ "Canvas": {}, "children": {
        "Short": { "Label": { "text": "two words", "size": 50 } },
        "Long": { "Column": {}, "Rect": { "width": 300 }, "children": {
            "Text": { "Rect": { "grows": 1 }, "Label": { "text": "more words than fit into one line", "size": 50 } } } } } })");
    const Vec2 line = app.Get<Rect>("Short").Size();
    EXPECT_GT(line.x, 150);
    EXPECT_EQ(app.Get<Label>("Short").Letters().back().line, 0);
    EXPECT_EQ(app.Get<Rect>("Long/Text").Size().x, 300);
    EXPECT_GT(app.Get<Rect>("Long").Size().y, 2 * line.y);
    // Only the field is set, so the label has to notice the change in the next frame and the
    // column has to shrink with it.
    app.Get<Label>("Long/Text").text = "less";
    app.Frame();
    EXPECT_FLOAT_EQ(app.Get<Rect>("Long").Size().y, line.y);
}
