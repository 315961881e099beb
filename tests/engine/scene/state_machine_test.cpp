/*
 * Checks a state machine whose states are the children of its own object, the current one being
 * active. Diary components in the states record the order of leaving and entering. Besides plain
 * changes, the tests ask for changes from inside callbacks, before the start and while the machine
 * is inactive.
 */
#include "engine/scene/state_machine.h"

#include <gtest/gtest.h>

#include "tests/engine/scene/diary.h"
#include "tests/test_app.h"

namespace Engine {
namespace {

constexpr auto threeStates = R"({ "children": { "Machine": { "StateMachine": {}, "children": {
    "Setup": { "Diary": {} },
    "Play": { "Diary": {} },
    "End": { "Diary": {} } } } } })";

// The app is made inside each test and not here, so a test can set the diary's callbacks before
// the machine starts.
class States : public testing::Test {
protected:
    void SetUp() override { Diary::Clear(); }
    void TearDown() override { Diary::Clear(); }
};

TEST_F(States, OneStateIsLeftBeforeTheNextIsEntered) {
    TestApp app(threeStates);
    auto& machine = app.Get<StateMachine>("Machine");
    EXPECT_EQ(machine.CurrentState()->Name(), "Setup");
    machine.Previous();
    EXPECT_TRUE(machine.IsFirst());
    Diary::Take();

    EXPECT_TRUE(machine.ChangeState("Play"));
    // Play is created on its first entry, not together with the scene.
    EXPECT_EQ(Diary::Take(), "Setup disabled, Play created, Play enabled");

    // The first call reaches End, the second finds no further state and stays there.
    machine.Next();
    machine.Next();
    EXPECT_TRUE(machine.IsLast());
    machine.Previous();
    EXPECT_EQ(machine.CurrentState()->Name(), "Play");
    // Only the name of a direct child is accepted: an empty name, the parent and a path into a
    // child are not.
    for (const char* nowhere : {"Nowhere", "", "..", "Play/Deeper"}) EXPECT_FALSE(machine.ChangeState(nowhere));
    EXPECT_TRUE(app.HasLogged("no state \"Nowhere\""));
    machine.Exit();
    EXPECT_EQ(machine.CurrentState(), nullptr);
    EXPECT_FALSE(app["Machine/Play"].IsActive());
}

TEST_F(States, ARestartEntersThePresentStateAnew) {
    TestApp app(threeStates);
    auto& machine = app.Get<StateMachine>("Machine");
    Diary::Take();
    // A change to the present state does nothing; only Restart() leaves and enters it again.
    machine.ChangeState("Setup");
    EXPECT_EQ(Diary::Take(), "");
    machine.Restart();
    EXPECT_EQ(Diary::Take(), "Setup disabled, Setup enabled");
    machine.Exit();
    machine.Restart();
    EXPECT_EQ(machine.CurrentState(), nullptr);
}

TEST_F(States, AChangeInsideAChangeStands) {
    // Setup asks for Play while it is entered, and Play in turn for End, all during the start. The
    // innermost request wins: the outer changes must not put their own state back when they go on.
    Diary::onEnabled = [](Diary& diary) {
        if (diary.Name() == "Setup") diary.Object().GetInParents<StateMachine>()->ChangeState("Play");
        if (diary.Name() == "Play") diary.Object().GetInParents<StateMachine>()->ChangeState("End");
    };
    TestApp app(threeStates);
    EXPECT_EQ(app.Get<StateMachine>("Machine").CurrentState()->Name(), "End");
    EXPECT_FALSE(app["Machine/Setup"].IsActive() || app["Machine/Play"].IsActive());
}

// It has been left completely, and everybody has heard so, before the next one is entered.
TEST_F(States, AChangeWhileAStateIsLeftFollowsAtOnce) {
    Diary::onDisabled = [](Diary& diary) {
        if (diary.Name() == "Setup") diary.Object().GetInParents<StateMachine>()->ChangeState("Play");
    };
    TestApp app(threeStates);
    auto& machine = app.Get<StateMachine>("Machine");
    const auto note = [](const char* what) {
        return [what](SceneObject* state) { Diary::entries += std::string(", ") + what + " " + state->Name(); };
    };
    // Stands before the noting listener, to show that an exception keeps neither it nor the change
    // from going on.
    machine.Event_Exited.Add(&app, [](SceneObject*) { throw std::runtime_error("too late"); });
    machine.Event_Exited.Add(&app, note("exited"));
    machine.Event_Entered.Add(&app, note("entered"));
    app.ExpectError("On leaving a state: std::runtime_error: too late");
    Diary::Take();
    machine.ChangeState("End");
    // End was asked for, but Setup asks for Play while it is left, so End isn't entered at all and
    // Setup's exit is told once.
    EXPECT_EQ(Diary::Take(), "Setup disabled, exited Setup, Play created, Play enabled, entered Play");
    EXPECT_EQ(machine.CurrentState()->Name(), "Play");
}

TEST_F(States, AStateMayDestroyItself) {
    TestApp app(threeStates);
    auto& machine = app.Get<StateMachine>("Machine");
    // Set after the start, so Setup is still there. Play destroys itself as it is entered, and
    // then state 0, which is Setup, does the same.
    Diary::onEnabled = [](Diary& diary) { DestroyNow(&diary.Object()); };
    machine.ChangeState("Play");
    EXPECT_EQ(machine.CurrentState(), nullptr);
    machine.ChangeState(0);
    EXPECT_EQ(machine.CurrentState(), nullptr);
}

TEST_F(States, AStateChosenEarlyReplacesTheStartState) {
    // The machine hasn't entered its first state when Chooser's first frame comes, so End takes
    // its place and Setup writes nothing.
    Diary::onFirstFrame = [](Diary& diary) {
        if (diary.Name() == "Chooser") Scenes::FindFirst<StateMachine>()->ChangeState("End");
    };
    TestApp app(R"({ "children": { "Machine": { "StateMachine": { "firstState": "Setup" }, "children": {
        "Setup": { "Diary": {} }, "End": {} } }, "Chooser": { "Diary": {} } } })");
    EXPECT_EQ(app.Get<StateMachine>("Machine").CurrentState()->Name(), "End");
    EXPECT_EQ(Diary::entries.find("Setup"), std::string::npos);
}

TEST_F(States, WorksWhileItsOwnObjectIsInactive) {
    TestApp app(threeStates);
    auto& machine = app.Get<StateMachine>("Machine");
    app["Machine"].SetActive(false);
    Diary::Take();
    machine.ChangeState("Play");
    // The choice is kept, but Play can't run under an inactive parent; it is created and enabled
    // once the machine is active again.
    EXPECT_EQ(Diary::Take(), "");
    app["Machine"].SetActive(true);
    EXPECT_EQ(Diary::Take(), "Play created, Play enabled");
}

}  // namespace
}  // namespace Engine
