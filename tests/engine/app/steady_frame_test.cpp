/*
 * Checks that a scene in full motion takes no memory from the heap once it has settled. Busy keeps
 * coroutines, an endless tween, a repeating sequence and an event going, and the scene adds
 * sprites, a looping animator and a canvas with text. Allocations are counted before and after 60
 * frames, and the difference must be zero.
 */
#include "engine/figure/animator.h"
#include "engine/scene/component.h"
#include "engine/time/wait.h"
#include "engine/tween/tween.h"
#include "tests/allocations.h"
#include "tests/test_app.h"

#ifndef __SANITIZE_ADDRESS__  // which counts in its own way

namespace Engine {
namespace {

// Does whatever can go on for long.
class Busy : public Component {
public:
    void OnFirstFrame() override {
        Start(Walk());
        Start(Look());
        Tween::LocalX(&Object(), 3, 0.1f).ThereAndBack(Tween::Endless);
        Sequence(this).Append(Tween::Scale(&Object(), 2, 0.1f)).AppendCall(this, &Busy::Count).Repeat();
    }
    void OnFixedStep() override { Count(); }
    void OnUpdate() override { onCount.Raise(); }
    // Turns the object by a new angle as the count grows, so that its place in the scene has to be
    // worked out anew.
    void OnLateUpdate() override { Object().SetLocalAngle(float(count)); }

private:
    void Count() { ++count; }
    Task<> Walk() {
        // Subscribes once, before the loop; inside it the list of listeners would grow with each
        // round.
        onCount.Add(this, &Busy::Count);
        while (true) co_await Seconds(0.03);
    }
    Task<> Look() {
        // The count starts at 0 and goes up, so this stays a waiting condition that is asked again
        // and again.
        co_await Until([this] { return count < 0; });
    }

    Event<> onCount;
    int count = 0;
};
const Registered<Busy> registered;

TEST(SteadyFrame, AllocatesNothing) {
    TestApp app;
    app.Put("clips", "swing", R"({ "clips": { "Default": { "loops": true,
        "curves": { "angle": "0: 0, 0.2: 20", "active": "0: true" } } } })");
    app.Put("scenes", "busy", R"({ "children": {
        "Camera": { "position": [0, 0, -10], "Camera": {} },
        "A": { "Sprite": "meadow/apple", "Busy": {} },
        "B": { "Sprite": "meadow/tulip", "Busy": {}, "children": { "C": { "Sprite": "meadow/apple", "Animator": "swing" } } },
        "Canvas": { "Canvas": {}, "children": { "Row": { "Row": {}, "Busy": {}, "children": {
            "Text": { "Label": "Hello" }, "Picture": { "Image": "meadow/apple" } } } } } } })");
    app.Load("busy");
    // These frames also take the allocations of the start, such as first coroutines and tweens,
    // out of the measurement.
    app.Frame(100);  // by then nothing of the scene before it is left

    const long before = Allocations();
    for (int i = 0; i < 60; ++i) app.Frame();
    EXPECT_EQ(Allocations() - before, 0);
}

}  // namespace
}  // namespace Engine

#endif
