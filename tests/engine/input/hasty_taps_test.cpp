/*
 * Taps quickly on a place where the thing under the finger changes, because a window opens or
 * closes there or another scene comes, and checks which taps count. A tap that follows too soon is
 * taken as meant for what had been there, and is dropped. The diary lists the clicks that did
 * arrive; taking it also empties it, which is why tests take it once before they begin.
 */
#include "engine/input/touches.h"
#include "engine/ui/popup.h"
#include "tests/engine/input/touched.h"
#include "tests/test_app.h"

namespace Engine {
namespace {

// A door that opens a window over itself, with an answer in the same place and another one beside it.
constexpr const char* House = R"({ "Canvas": {}, "children": {
    "Behind": { "Rect": { "offset": [-600, 0], "size": [300, 300] }, "Image": {}, "Clicked": {} },
    "Door": { "Rect": [300, 300], "Image": {}, "Button": "../Window:TurnOn" },
    "Window": { "active": false, "Popup": {}, "children": {
        "Yes": { "Rect": [300, 300], "Image": {}, "Clicked": {} },
        "No": { "Rect": { "offset": [600, 0], "size": [300, 300] }, "Image": {}, "Clicked": {} },
        "Close": { "Rect": { "offset": [-600, 0], "size": [300, 300] }, "Image": {}, "Button": "..:TurnOff" } } } } })";

// Back: out of the game onto the path, and from there into the menu.
struct Way : Component {
    void Describe(Fields& field) override { FIELDS(field, leadsTo); }
    void OnPointerClick(PointerEvent&) override { Scenes::Load(leadsTo); }
    std::string leadsTo;
};
const Registered<Way> registered;

// The path is looked up again for each tap, so after a change of scene it finds the thing of that
// name in the new one.
void TapOn(TestApp& app, std::string_view path, int times, float every) {
    for (int tap = 0; tap < times; ++tap) {
        app.Tap(path);
        app.Run(every);
    }
}

// Each tap was meant for the door, until the finger pauses or can't be meaning it any more.
TEST(HastyTaps, MeanWhatHadBeenThere) {
    TestApp app(House);
    TouchDiary::Take();
    // The first tap opens the window and the other six land on "Yes", which lies where the door
    // was, without a click.
    TapOn(app, "Door", 7, 0.2f);
    EXPECT_TRUE(app["Window"].IsActive());
    EXPECT_EQ(TouchDiary::Take(), "");
    app.Run(0.5f);
    TapOn(app, "Window/Yes", 2, 0.2f);
    EXPECT_EQ(TouchDiary::Take(), "Yes click, Yes click");

    app.Get<Popup>("Window").TurnOff();
    app.Run(1);
    // Patience has an end even without a pause: seven taps in 1.4 seconds all went to the door,
    // but of fifteen in 3 seconds some must get through.
    TapOn(app, "Door", 15, 0.2f);
    EXPECT_NE(TouchDiary::Take(), "");
}

TEST(HastyTaps, AreMeantElsewhereOnceTheWindowCanBeSeen) {
    for (const auto& [after, touched] : {std::pair{0.1f, ""}, {0.4f, "No click"}}) {
        TestApp app(House);
        TouchDiary::Take();
        TapOn(app, "Door", 1, after);
        app.Tap("Window/No");
        EXPECT_EQ(TouchDiary::Take(), touched) << after;
    }
}

// As with two hands.
TEST(HastyTaps, AreMeantElsewhereAlsoInTheFrameThatOpensTheWindow) {
    TestApp app(House);
    const Vec2 door = app.ScreenPoint("Door");
    TouchDiary::Take();
    // The second finger comes down in the same frame in which the first one lifts and opens the
    // window, so it too was aimed at the door.
    Touches::Take({SystemEvent::Kind::FingerDown, door, 1, 0, {}});
    app.Frame();
    Touches::Take({SystemEvent::Kind::FingerUp, door, 1, 0, {}});
    Touches::Take({SystemEvent::Kind::FingerDown, door, 2, 0, {}});
    app.Frame();
    Touches::Take({SystemEvent::Kind::FingerUp, door, 2, 0, {}});
    app.Frame();
    EXPECT_TRUE(app["Window"].IsActive());
    EXPECT_EQ(TouchDiary::Take(), "");
}

TEST(HastyTaps, ReachNothingThatAWindowHasCovered) {
    TestApp app(House);
    TouchDiary::Take();
    TapOn(app, "Door", 1, 1);
    // The first tap closes the window, and the other four fall on "Behind", which lies at the same
    // offset and mustn't hear them.
    TapOn(app, "Window/Close", 5, 0.2f);
    EXPECT_FALSE(app["Window"].IsActive());
    EXPECT_EQ(TouchDiary::Take(), "");
    app.Run(0.5f);
    app.Tap("Behind");
    EXPECT_EQ(TouchDiary::Take(), "Behind click");
}

TEST(HastyTaps, LeadNoFartherThanOneScene) {
    TestApp app;
    for (const auto& [scene, next] : {std::pair{"game", "path"}, {"path", "menu"}, {"menu", "game"}}) {
        const std::string back = R"("Back": { "Image": {}, "Rect": [300, 300], "Way": ")" + std::string(next) + "\" }";
        app.Put("scenes", scene, R"({ "Canvas": {}, "children": { )" + back + " } }");
    }
    app.Load("game");
    app.Frame(2);
    // Eight taps would go round the three scenes more than twice if each one counted. Only the
    // first does, until the pause below.
    TapOn(app, "Back", 8, 0.2f);
    EXPECT_TRUE(app.IsActive("path"));
    app.Run(0.5f);
    app.Tap("Back");
    app.Frame(2);
    EXPECT_TRUE(app.IsActive("menu"));
}

}  // namespace
}  // namespace Engine
