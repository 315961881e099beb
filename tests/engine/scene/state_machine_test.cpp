#include "engine/scene/state_machine.h"

#include <gtest/gtest.h>

#include "tests/engine/scene/diary.h"
#include "tests/test_app.h"

namespace Engine {
namespace {

constexpr auto threeStates = R"({ "children": { "Machine": { "StateMachine": {}, "children": {
    "Setup": { "active": false, "Diary": {} },
    "Play": { "active": false, "Diary": {} },
    "End": { "active": false, "Diary": {} } } } } })";

class States : public testing::Test {
protected:
    void SetUp() override { Diary::Clear(); }
    void TearDown() override { Diary::Clear(); }
};

TEST_F(States, OneStateIsLeftBeforeTheNextIsEntered) {
    TestApp app(threeStates);
    auto& machine = app.Get<StateMachine>("Machine");
    EXPECT_EQ(machine.CurrentState()->Name(), "Setup");
    Diary::Take();

    EXPECT_TRUE(machine.ChangeState("Play"));
    EXPECT_EQ(Diary::Take(), "Setup disabled, Play created, Play enabled");

    machine.Next();
    machine.Next();
    EXPECT_TRUE(machine.IsLast());
    machine.Previous();
    EXPECT_EQ(machine.CurrentState()->Name(), "Play");
    EXPECT_FALSE(machine.ChangeState("Nowhere"));
    EXPECT_TRUE(app.HasLogged("no state \"Nowhere\""));
    machine.Exit();
    EXPECT_EQ(machine.CurrentState(), nullptr);
    EXPECT_FALSE(app["Machine/Play"].IsActive());
}

TEST_F(States, AChangeInsideAChangeStands) {
    Diary::onEnabled = [](Diary& diary) {
        if (diary.Name() == "Setup") diary.Object().GetInParents<StateMachine>()->ChangeState("Play");
        if (diary.Name() == "Play") diary.Object().GetInParents<StateMachine>()->ChangeState("End");
    };
    TestApp app(threeStates);
    EXPECT_EQ(app.Get<StateMachine>("Machine").CurrentState()->Name(), "End");
    EXPECT_FALSE(app["Machine/Setup"].IsActive() || app["Machine/Play"].IsActive());
}

TEST_F(States, AStateChosenEarlyReplacesTheStartState) {
    Diary::onFirstFrame = [](Diary& diary) {
        if (diary.Name() == "Chooser") Scenes::FindFirst<StateMachine>()->ChangeState("End");
    };
    TestApp app(R"({ "children": { "Machine": { "StateMachine": { "firstState": "Setup" }, "children": {
        "Setup": { "active": false, "Diary": {} }, "End": { "active": false } } }, "Chooser": { "Diary": {} } } })");
    EXPECT_EQ(app.Get<StateMachine>("Machine").CurrentState()->Name(), "End");
    EXPECT_EQ(Diary::entries.find("Setup"), std::string::npos);
}

TEST_F(States, WorksWhileItsOwnObjectIsInactive) {
    TestApp app(threeStates);
    auto& machine = app.Get<StateMachine>("Machine");
    app["Machine"].SetActive(false);
    Diary::Take();
    machine.ChangeState("Play");
    EXPECT_EQ(Diary::Take(), "");
    app["Machine"].SetActive(true);
    EXPECT_EQ(Diary::Take(), "Play created, Play enabled");
}

}  // namespace
}  // namespace Engine
