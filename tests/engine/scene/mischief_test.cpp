/*
 * Throws random misuse at the engine and checks that each component still gets its hooks in a
 * valid order. Every hook of an Imp first compares itself with the state that the Imp has reached,
 * then plays a random prank, which may bring on hooks of others or of itself. Routines and delayed
 * calls play pranks as well. The dice and the number of turns left are shared by all Imps.
 */
#include <functional>
#include <vector>

#include "engine/math/random.h"
#include "engine/scene/component.h"
#include "engine/scene/state_machine.h"
#include "engine/time/wait.h"
#include "engine/tween/tween.h"
#include "tests/test_app.h"

namespace Engine {
namespace {

Random dice(1);
// Pranks set off hooks that play pranks, so this budget is what ends the chain.
int turnsLeft = 0;

// Does something silly in each of its hooks, and notices when one comes that mustn't.
class Imp : public Component {
public:
    void OnCreated() override { Hook(life == Life::New, Life::Created); }
    void OnEnabled() override { Hook(life == Life::Created, Life::Enabled); }
    void OnFirstFrame() override { Hook(life == Life::Enabled && !std::exchange(hadFirstFrame, true)); }
    void OnFixedStep() override { Hook(life == Life::Enabled && hadFirstFrame); }
    void OnUpdate() override { Hook(life == Life::Enabled && hadFirstFrame); }
    void OnLateUpdate() override { Hook(life == Life::Enabled && hadFirstFrame); }
    void OnDisabled() override { Hook(life == Life::Enabled, Life::Created); }
    void OnDestroyed() override { Hook(life == Life::Created, Life::Destroyed); }
    // An Imp may go without any hook, but once created it must have been told of its destruction.
    ~Imp() override { EXPECT_TRUE(life == Life::New || life == Life::Destroyed); }

private:
    enum class Life { New, Created, Enabled, Destroyed };

    // The state moves on before the prank: a prank may throw, and the state would then stay behind
    // and make the next hook look wrong.
    void Hook(bool isItsTurn, std::optional<Life> next = {}) {
        EXPECT_TRUE(isItsTurn) << Name();
        life = next.value_or(life);
        BeSilly();
    }
    void BeSilly();
    Task<> Wander();
    void Sneeze() { BeSilly(); }

    Life life = Life::New;
    bool hadFirstFrame = false;
};
const Registered<Imp> registered;

// Walks down from the home object. At each level it stops with a chance of one in four, or where
// there are no children.
SceneObject& Anyone() {
    SceneObject* object = &Scenes::Home();
    while (!object->Children().empty() && dice.Range(0, 4)) {
        object = object->Children()[std::size_t(dice.Range(0, int(object->Children().size())))];
    }
    return *object;
}

void Imp::BeSilly() {
    if (--turnsLeft < 0) return;
    const std::function<void()> pranks[] = {
        [&] { Anyone().SetActive(dice.Range(0, 2)); },
        [&] { SetEnabled(dice.Range(0, 2)); },
        [&] { Anyone().SetParent(Anyone()); },
        [&] { SceneObject::Create("Imp", &Anyone()).Add<Imp>(); },
        [&] { Anyone().Add<Imp>(); },
        [&] { Destroy(&Anyone()); },
        [&] { DestroyNow(&Anyone()); },
        [&] { DestroyNow(&Object()); },
        [&] { Destroy(this); },
        [&] { DestroyNow(this); },
        [&] { Start(Wander()); },
        [&] { Wander().Run(); },
        [&] { StopRoutines(); },
        [&] { CallLater(0.01f, &Imp::Sneeze); },
        [&] { Tween::LocalX(&Anyone(), 1, 0.02f).Then(this, &Imp::Sneeze); },
        [&] { Scenes::Keep(Object()); },
        [&] { Scenes::Load("imps", SceneMode(dice.Range(0, 2))); },
        [&] { Ref(Scenes::FindFirst<StateMachine>(true))->ChangeState(dice.Range(0, 3)); },
        [&] { throw std::runtime_error("hihi"); },
    };
    pranks[dice.Range(0, int(std::size(pranks)))]();
}

// Plays pranks at several points of a frame, even inside the condition it waits for, so a routine
// may stop or destroy its owner while it is running.
Task<> Imp::Wander() {
    while (true) {
        BeSilly();
        co_await NextFrame();
        co_await Until([this] {
            BeSilly();
            return true;
        });
        co_await EndOfFrame();
    }
}

TEST(Mischief, HooksKeepTheirOrderWhateverTheyDo) {
    for (int seed = 1; seed <= 20 && !HasFailure(); ++seed) {
        SCOPED_TRACE(seed);
        // Starts the dice anew, so a failing seed can be repeated without the ones before it.
        dice = Random(std::uint32_t(seed));
        TestApp app;
        app.ExpectError("");
        app.Put("scenes", "imps", R"({ "children": { "A": { "Imp": {}, "children": { "B": { "Imp": {} } } },
            "M": { "StateMachine": {}, "children": { "X": { "Imp": {} }, "Y": { "active": true, "Imp": {} } } } } })");
        app.Load("imps");
        for (int frame = 0; frame < 30; ++frame) {
            turnsLeft = 50;
            app.Frame();
        }
        // Gives each run at least one error line, even if no prank caused one.
        Log::Error("the end");
        // Refills the budget so that the hooks that come while the app is torn down play pranks
        // too.
        turnsLeft = 50;
    }
}

}  // namespace
}  // namespace Engine
