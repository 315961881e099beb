/*
 * Pins down the order of the stages in a frame. Everything that can happen is prepared beforehand
 * so that it falls due in one and the same frame, and each event adds a word to a shared string,
 * which is then compared as a whole.
 */
#include <gtest/gtest.h>

#include "engine/data/loading.h"
#include "engine/data/workers.h"
#include "engine/figure/animator.h"
#include "engine/scene/component.h"
#include "engine/time/wait.h"
#include "engine/tween/tween.h"
#include "tests/test_app.h"

namespace Engine {
namespace {

// Writes down all that happens to it in a frame.
class Diarist : public Component {
public:
    void Describe(Fields& field) override { field.Method("Clip", this, &Diarist::Clip); }
    void OnCreated() override { Write("created"); }
    void OnPointerDown(PointerEvent&) override { Write("touch"); }
    void OnFirstFrame() override { Write("first"); }
    void OnFixedStep() override { Write("fixed"); }
    void OnUpdate() override { Write("update"); }
    void OnLateUpdate() override { Write("late"); }
    void OnDestroyed() override { Write("destroyed"); }
    void Clip() { Write("clip"); }
    void Call() { Write("call"); }

    // Waits twice, so it shows two places: where routines go on after the updates, and the end of
    // the frame, after objects have been destroyed.
    Task<> Wait() {
        co_await NextFrame();
        Write("routine");
        co_await EndOfFrame();
        Write("end");
    }

    void Write(std::string_view what) { written += std::string(what) + ' '; }
    static inline std::string written;
};
const Registered<Diarist> registered;

TEST(Frame, GoesThroughItsStagesInOrder) {
    TestApp app(R"({ "children": {
        "Camera": { "position": [0, 0, -10], "Camera": {} },
        "A": { "BoxCollider": { "size": [2, 2] }, "Diarist": {} } } })");
    app.frameTime = 0.02f;
    app.Put("clips", "tick", R"({ "clips": { "tick": { "calls": "0.01: Clip" } } })");
    app.Put("scenes", "next", R"({ "children": { "B": { "Diarist": {} } } })");
    auto& diarist = app.Get<Diarist>("A");
    // `what` is captured by value, because the callback runs long after this call has returned and
    // its parameter is gone.
    const auto write = [&](const char* what) { return Callback<>(&diarist, [&, what] { diarist.Write(what); }); };

    auto& animator = app["A"].Add<Animator>();
    animator.clips = Content::Find<ClipBook>("tick");
    animator.SetTrigger("tick");
    // As long as the one frame of 0.02 seconds, so it ends within it. The tween of no length that
    // it starts must end in the same frame too, hence "new-tween" right after "tween".
    Tween::Value(&diarist, 0, 1, 0.02f, [](float) {})
        .Then(write("tween"))
        .Then({&diarist, [&] { Tween::Value(&diarist, 0, 1, 0, [](float) {}).Then(write("new-tween")); }});
    diarist.Start(diarist.Wait());
    diarist.CallLater(0, &Diarist::Call);
    Workers::Post([&] { diarist.Write("arrival"); });
    Load(&diarist, "templates", {}).Then(&diarist, [&](LoadHandle) { diarist.Write("load"); });
    Scenes::Load("next", SceneMode::Additive);
    Destroy(&SceneObject::Create("C").Add<Diarist>());

    // Drops what was written during the preparations. The "created" in the result is therefore
    // B's, from the scene loaded in this frame, and "destroyed" is C's; the pairs of "update" and
    // "late" come from A and B.
    Diarist::written.clear();
    app.Press("A");
    EXPECT_EQ(Diarist::written,
              "touch arrival load created first fixed fixed update update routine call clip tween new-tween late late "
              "destroyed end ");
}

}  // namespace
}  // namespace Engine
