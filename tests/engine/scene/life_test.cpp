/*
 * Checks when components get their hooks as objects are created, switched, moved and destroyed,
 * and what happens when a hook throws. Most tests load a scene whose objects carry a Diary, do one
 * thing, and compare the text that all diaries share. A TestApp that is given a scene has already
 * played a frame when its constructor returns, so callbacks for the first hooks must be set before
 * it is made. Take empties the text, which keeps the steps of a test apart.
 */
#include <gtest/gtest.h>

#include "engine/data/content.h"
#include "engine/draw/sprite.h"
#include "engine/scene/singleton.h"
#include "engine/scene/template.h"
#include "tests/engine/scene/diary.h"
#include "tests/test_app.h"

namespace Engine {
namespace {

const Registered<Diary> registered;

// Inherits the hooks and changes only Order, by which hooks of different components are sorted;
// the lower value comes first.
class Early : public Diary {
public:
    static constexpr int Order = -5;
};
class Last : public Diary {
public:
    static constexpr int Order = 5;
};
const Registered<Early, Last> registeredOrders;

// Clears on both sides of a test, because the callbacks are static and some hold references to
// local variables of the test that set them.
class Life : public testing::Test {
protected:
    void SetUp() override { Diary::Clear(); }
    void TearDown() override { Diary::Clear(); }
};

TEST_F(Life, HooksComeInTheirOrderForTheWholeScene) {
    TestApp app(R"({ "children": { "A": { "Diary": {} }, "B": { "Last": {} }, "C": { "Early": {} } } })");
    // C leads because Early has the lowest Order, though it is the last child. Each hook reaches
    // the whole scene before the next one begins.
    EXPECT_EQ(Diary::Take(),
              "C created, A created, B created, C enabled, A enabled, B enabled, C first, A first, B first, "
              "C update, A update, B update, C late, A late, B late");

    // Destruction waits for the end of the frame, but the doomed A gets no more updates: only its
    // last two hooks, after everyone's late update.
    Destroy(&app["A"]);
    EXPECT_EQ(Diary::Take(), "");
    app.Frame();
    EXPECT_EQ(Diary::Take(), "C update, B update, C late, B late, A disabled, A destroyed");
}

TEST_F(Life, AnInactiveObjectIsCreatedWhenItIsFirstActivated) {
    TestApp app(R"({ "children": { "A": { "active": false, "Diary": {} } } })");
    EXPECT_EQ(Diary::Take(), "");

    app["A"].SetActive(true);
    // Both hooks come inside SetActive; the first frame has to wait for a frame.
    EXPECT_EQ(Diary::Take(), "A created, A enabled");
    app.Frame();
    EXPECT_EQ(Diary::Take(), "A first, A update, A late");

    app["A"].SetActive(false);
    app["A"].SetActive(true);
    app.Frame();
    // Created and first come once in a lifetime, so the second activation brings neither.
    EXPECT_EQ(Diary::Take(), "A disabled, A enabled, A update, A late");
}

TEST_F(Life, WhatSwitchesItselfOffWhileItIsCreatedStillHasItsChildrenCreated) {
    Diary::onCreated = [](Diary& diary) {
        if (diary.Name() == "A") diary.Object().SetActive(false);
    };
    TestApp app(R"({ "children": { "A": { "Diary": {}, "children": { "B": { "Diary": {} } } } } })");
    // Neither is enabled, as A is off by then. B is created nonetheless, so the later activation
    // has only to enable both.
    EXPECT_EQ(Diary::Take(), "A created, B created");

    app["A"].SetActive(true);
    app.Frame();
    EXPECT_EQ(Diary::Take(), "A enabled, B enabled, A first, B first, A update, B update, A late, B late");
}

TEST_F(Life, WhatDestroysItselfWhileItIsCreatedGetsItsLastHooksOnly) {
    Diary::onCreated = [](Diary& diary) { Destroy(&diary.Object()); };
    TestApp app(R"({ "children": { "A": { "Diary": {} } } })");
    // Enabled still comes, so that disabled has its counterpart. The first frame and the updates
    // are left out.
    EXPECT_EQ(Diary::Take(), "A created, A enabled, A disabled, A destroyed");
}

// Whatever a hook switches, each hook has ended before the next one of its component comes.
TEST_F(Life, SwitchingInsideAHookNeverMixesHooks) {
    Diary::onCreated = [](Diary& diary) {
        diary.Object().SetActive(false);
        diary.Object().SetActive(true);
        diary.SetEnabled(false);
        diary.SetEnabled(true);
        // Marks the end of the hook: an "A enabled" in front of it would mean that the switching
        // had started a hook inside another.
        Diary::entries += " (done)";
    };
    Diary::onDisabled = [](Diary& diary) { diary.Object().SetActive(true); };
    TestApp app(R"({ "children": { "A": { "Diary": {} } } })");
    EXPECT_EQ(Diary::Take(), "A created (done), A enabled, A first, A update, A late");

    // Here onDisabled switches the object on again, so the call ends with A enabled. That hook too
    // comes only after the disabling one.
    app["A"].SetActive(false);
    EXPECT_EQ(Diary::Take(), "A disabled, A enabled");
}

TEST_F(Life, AComponentListensUntilItIsDisabled) {
    TestApp app(R"({ "children": { "A": { "Diary": {} }, "B": { "Diary": {} } } })");
    const Ref<Diary> a = app["A"].Get<Diary>(), b = app["B"].Get<Diary>();
    auto bell = std::make_unique<Event<int>>();
    const auto ring = [&] {
        Diary::Take();
        bell->Raise(1);
        return Diary::Take();
    };
    // Set after the scene has started, so it doesn't run for the first enabling; the loop below
    // subscribes both by hand. It serves when B is enabled again later.
    Diary::onEnabled = [&](Diary& diary) { diary.Listen(*bell, &Diary::Hear); };
    for (const auto& diary : {a, b}) diary->Listen(*bell, &Diary::Hear);
    EXPECT_EQ(ring(), "A heard, B heard");

    // A hears first and disables B while the event is still being raised. B mustn't hear even this
    // ring.
    Diary::onHeard = [&](Diary&) { b->SetEnabled(false); };
    EXPECT_EQ(ring(), "A heard, B disabled");
    // Listening while disabled has no effect, or B would hear the next ring.
    b->Listen(*bell, &Diary::Hear);
    EXPECT_EQ(ring(), "A heard");
    Diary::onHeard = nullptr;
    b->SetEnabled(true);
    EXPECT_EQ(ring(), "A heard, B heard");

    // The event goes before its listeners do. Disabling B afterwards has to cope with a
    // subscription whose event is gone.
    bell.reset();
    b->SetEnabled(false);
    EXPECT_EQ(Diary::Take(), "B disabled");
}

TEST_F(Life, MovingToAnotherParentSwitchesOnlyWhatChanges) {
    TestApp app(R"({ "children": { "A": { "Diary": {} }, "On": {}, "Off": { "active": false } } })");
    Diary::Take();
    // Both parents are active, so nothing changes for A and no hook comes. Under Off it becomes
    // inactive and is disabled.
    app["A"].SetParent(app["On"]);
    EXPECT_EQ(Diary::Take(), "");
    app["On/A"].SetParent(app["Off"]);
    EXPECT_EQ(Diary::Take(), "A disabled");
    app["Off"].SetParent(app["Off/A"]);
    EXPECT_TRUE(app.HasLogged("/test/Off can't move to /test/Off/A, since that is below it"));
}

TEST_F(Life, SearchesFollowTheOrderOfChildren) {
    TestApp app(R"({ "children": { "A": { "Diary": {} }, "B": { "Diary": {} }, "C": { "Diary": {} } } })");
    const auto order = [] {
        std::string names;
        for (const Diary* diary : Scenes::FindAll<Diary>()) names += diary->Name();
        return names;
    };
    app["C"].SetSiblingIndex(0);
    EXPECT_EQ(order(), "CAB");
    // Indices are clamped: 99 puts C last, and -1 leaves A first. Were -1 counted from the end,
    // the order would be BCA.
    app["C"].SetSiblingIndex(99);
    app["A"].SetSiblingIndex(-1);
    EXPECT_EQ(order(), "ABC");
    EXPECT_EQ(app["B"].SiblingIndex(), 1);
}

TEST_F(Life, ACopyOfATemplateIsReadyWhenTheCallReturns) {
    TestApp app;
    app.Put("templates", "star", R"({ "Diary": {}, "children": { "Ray": { "Diary": {} } } })");
    const Template& star = *Content::Find<Template>("star");

    SceneObject::Create(star);
    // The whole copy is created before any part of it is enabled, so an enabled hook can rely on
    // its children being created.
    EXPECT_EQ(Diary::Take(), "star created, Ray created, star enabled, Ray enabled");

    SceneObject& holder = SceneObject::Create("Holder");
    holder.SetActive(false);
    // Under an inactive parent the copy gets no hooks at all. They come in full once it moves to
    // an active place.
    SceneObject& copy = SceneObject::Create(star, &holder);
    EXPECT_EQ(Diary::Take(), "");
    copy.SetParent(Scenes::Home());
    EXPECT_EQ(Diary::Take(), "star created, Ray created, star enabled, Ray enabled");
}

TEST_F(Life, TheImmediateFormOfDestructionEmptiesReferencesInsideTheCall) {
    TestApp app(R"({ "children": { "A": { "Diary": {} } } })");
    const Ref<SceneObject> object = app["A"];
    const Ref<Diary> diary = object->Get<Diary>();
    Diary::Take();

    Destroy(object);
    EXPECT_TRUE(object && diary) << "it is there until the end of the frame";
    Diary::onUpdate = [](Diary& self) { DestroyNow(&self.Object()); };  // its own code is running
    // Cuts short the wait that Destroy began. The second call gets an empty reference and does
    // nothing, and the last hooks come only once.
    DestroyNow(object);
    DestroyNow(object);
    EXPECT_FALSE(object || diary);
    EXPECT_EQ(Diary::Take(), "A disabled, A destroyed");
    app.Frame();
    EXPECT_EQ(Diary::Take(), "");
}

TEST_F(Life, WhatIsMovedOutOfADyingObjectLivesOn) {
    TestApp app(
        R"({ "children": { "Other": { "Diary": {} }, "Box": { "Diary": {}, "children": { "Toy": { "Diary": {} } } } } })");
    SceneObject &box = app["Box"], &toy = app["Box/Toy"];
    // Toy leaves while Box is being disabled, before its own turn, so it gets no hook. Other goes
    // the opposite way: it enters Box during the destroyed hook and dies with it.
    Diary::onDisabled = [&](Diary& diary) {
        if (diary.Name() == "Box") toy.SetParent(Scenes::Home());
    };
    Diary::onDestroyed = [&](Diary& diary) {
        if (diary.Name() == "Box") app["Other"].SetParent(box);
    };
    Diary::Take();
    DestroyNow(&box);
    EXPECT_EQ(Diary::Take(), "Box disabled, Box destroyed, Other disabled, Other destroyed");
    EXPECT_TRUE(toy.IsActive());

    toy.SetParent(box);
    EXPECT_TRUE(app.HasLogged("/test/Toy can't move to /test/Box, since that is gone"));
    // Destroying the root ends the scene itself, so no scene is left in the list.
    Destroy(&toy.GetScene().Root());
    app.Frame();
    EXPECT_EQ(Diary::Take(), "Toy disabled, Toy destroyed");
    EXPECT_TRUE(Scenes::Loaded().empty());
}

TEST_F(Life, LastHooksMayDoomOthers) {
    TestApp app(R"({ "children": { "A": { "Diary": {} }, "B": { "Diary": {} } } })");
    Diary::onDestroyed = [&](Diary& diary) {
        if (diary.Name() == "A") Destroy(&app["B"]);
    };
    Diary::Take();
    // Only the component is destroyed here, not its object. Its last hook dooms B at the end of
    // the frame, and B still goes in that same frame, after its normal updates.
    Destroy(app["A"].Get<Diary>());
    app.Frame();
    EXPECT_EQ(Diary::Take(), "B update, B late, A disabled, A destroyed, B disabled, B destroyed");
}

// Collects the app's notices as words in the order in which they come.
class Sleeper : public Component {
public:
    void OnPause(bool isPaused) override { heard += isPaused ? "pause " : "resume "; }
    void OnFocus(bool hasFocus) override { heard += hasFocus ? "focus " : "blur "; }
    void OnQuit() override { heard += "quit "; }
    std::string heard;
};

TEST_F(Life, PauseFocusAndTheEndAreNoticesOfTheirOwn) {
    TestApp app("{}");
    SceneObject& object = SceneObject::Create("A");
    const Sleeper& sleeper = object.Add<Sleeper>();
    App::SetFocus(false);
    App::SetPaused(true);
    // Repeating a state tells nothing: the expected text has a single "pause", and likewise a
    // single "quit" for two calls.
    App::SetPaused(true);
    App::SetPaused(false);
    App::SetFocus(true);
    for (int i = 0; i < 2; ++i) App::Quit();  // a window that is closed says so twice
    EXPECT_EQ(sleeper.heard, "blur pause resume focus quit ");
}

TEST_F(Life, AnAppThatCouldntDoItsWorkSaysSoWithItsCode) {
    AppSettings settings;
    settings.title = "Test";
    settings.hasWindow = false;
    App app(settings);
    // Quitting before Run has begun still counts, and the code becomes the result of Run.
    App::Quit(3);
    EXPECT_EQ(app.Run(), 3);
}

TEST_F(Life, AnExceptionFromAHookStopsNothingElse) {
    Diary::onUpdate = [](Diary& diary) {
        if (diary.Name() == "A") throw std::runtime_error("oh no");
    };
    TestApp app(R"({ "children": { "A": { "Diary": {} }, "B": { "Diary": {} } } })");
    app.ExpectError("/test/A: Diary.OnUpdate: std::runtime_error: oh no");
    // A's exception ends only that one hook: B is updated after it, and A itself gets its late
    // update.
    EXPECT_NE(Diary::entries.find("A update, B update, A late"), std::string::npos);
}

TEST_F(Life, NorDoesOneFromAListenerToTheLog) {
    Diary::onUpdate = [](Diary& diary) { throw std::runtime_error(diary.Name()); };
    TestApp app;
    Referable listener;
    // Fails at each line of the log, including the lines that report the hooks' errors. Both
    // reports must be written all the same.
    Log::Event_Written().Add(&listener, [](const Log::Line&) { throw std::runtime_error("what?"); });
    SceneObject::Create("A").Add<Diary>();
    SceneObject::Create("B").Add<Diary>();
    app.ExpectError("runtime_error: A");
    app.ExpectError("runtime_error: B");
    app.Frame();
}

TEST_F(Life, UsingAnEmptyReferenceIsALogLineToo) {
    Diary::onUpdate = [](Diary&) { Ref<SceneObject>()->SetActive(false); };
    TestApp app(R"({ "children": { "A": { "Diary": {} } } })");
    app.ExpectError("/test/A: Diary.OnUpdate: Engine::EmptyReference");
}

TEST_F(Life, UsingWhatIsntThereNamesIt) {
    struct Service : SceneSingleton<Service> {
        void Work() {}
    };
    // Lets one hook serve all cases, each of which puts its own misuse in here.
    std::function<void(Diary&)> uses;
    Diary::onUpdate = [&](Diary& diary) { uses(diary); };
    // The path in the first case is a temporary string that is gone after the statement, yet the
    // log line has to name it.
    const struct {
        std::function<void(Diary&)> use;
        const char* line;
    } cases[] = {
        {[](Diary& diary) { diary.Object().Find("Hills/" + std::string("Tree"))->SetActive(false); },
         "there is no \"Hills/Tree\" here"},
        {[](Diary& diary) { diary.Get<Sprite>()->flipX = true; }, "there is no Engine::Sprite here"},
        {[](Diary&) { Service::Instance()->Work(); }, "Service here"},
    };
    for (const auto& [use, line] : cases) {
        // Has to come before the app is made, since the scene's first update runs in its
        // constructor.
        uses = use;
        TestApp app(R"({ "children": { "A": { "Diary": {} } } })");
        app.ExpectError(line);
    }
}

// A component with references that its scene's text may forget.
struct Forgetful : Component {
    void Describe(Fields& field) override { FIELDS(field, _kite, _self); }
    void OnUpdate() override { _kite->SetActive(false); }
    Ref<SceneObject> _kite, _self;
};
const Registered<Forgetful> registeredForgetful;

TEST_F(Life, AnUnsetReferenceNamesItsField) {
    // Sets _self but not _kite, which OnUpdate then uses. The message has to name the empty field,
    // not just the component.
    TestApp app(R"({ "children": { "A": { "Forgetful": { "_self": "." } } } })");
    app.ExpectError("Forgetful: _kite)");
}

TEST_F(Life, WhatAppearsDuringAFrameHasItsFirstFrameBeforeAnythingElse) {
    bool hasMade = false;
    Diary::onUpdate = [&](Diary&) {
        // Every diary's update runs this callback, so the flag makes sure that only one B is made.
        if (!std::exchange(hasMade, true)) SceneObject::Create("B").Add<Diary>();
    };
    Diary::onFirstFrame = [](Diary& diary) {
        if (diary.Name() == "A") SceneObject::Create("C").Add<Diary>();
    };
    TestApp app(R"({ "children": { "A": { "Diary": {} } } })");
    // C appears during the first-frame hooks and gets its own before any update. B appears during
    // the updates, too late for that: it is enabled at once but waits for the next frame, where
    // its first hook comes before all updates.
    EXPECT_EQ(Diary::Take(),
              "A created, A enabled, A first, C created, C enabled, C first, "
              "A update, B created, B enabled, C update, A late, C late");
    app.Frame();
    EXPECT_EQ(Diary::Take(), "B first, A update, C update, B update, A late, C late, B late");
}

TEST_F(Life, AnObjectKeepsItsPlaceInTheWorldWhenItMovesToAnotherParent) {
    TestApp app(R"({ "children": {
        "A": { "position": [10, 0], "angle": 90, "scale": 2, "children": { "Leaf": { "position": [1, 0] } } },
        "B": { "position": [0, 5], "scale": [-1, 1] } } })");
    SceneObject& leaf = app["A/Leaf"];
    // Leaf's local (1, 0) is doubled to (2, 0), turned by 90 degrees to (0, 2) and moved by (10,
    // 0), which gives (10, 2).
    EXPECT_NEAR(leaf.Position().x, 10, 1e-4);
    EXPECT_NEAR(leaf.Position().y, 2, 1e-4);

    leaf.SetParent(app["B"]);
    EXPECT_NEAR(leaf.Position().x, 10, 1e-4);
    EXPECT_NEAR(leaf.Position().y, 2, 1e-4);
    // With false the local values are kept instead of the place in the world. They still come from
    // B, so the position is set again.
    leaf.SetParent(app["A"], false);
    leaf.SetLocalPosition({1, 0});
    EXPECT_NEAR(leaf.Position().y, 2, 1e-4);

    leaf.SetLocalAngle(0);
    leaf.SetLocalScale(0);  // about to pop up
    leaf.SetParent(Scenes::Home());
    // Leaf had no angle of its own, so the 90 comes from A. It must survive a scale of 0, at which
    // the object's shape no longer shows a direction.
    EXPECT_NEAR(leaf.LocalAngles().z, 90, 1e-4);
}

}  // namespace
}  // namespace Engine
