/*
 * Throws random touches at things that hide, move, destroy themselves or change the scene while
 * they are being touched, and checks that each thing hears a sensible order of events. Twenty
 * seeds with a hundred frames of five events each are played. At the end the app loses the focus,
 * and no touch may be left.
 */
#include <functional>

#include "engine/draw/screen.h"
#include "engine/input/input.h"
#include "engine/input/touches.h"
#include "engine/math/random.h"
#include "engine/physics/collider.h"
#include "tests/engine/input/touched.h"
#include "tests/test_app.h"

namespace Engine {
namespace {

// Shared by the test and its eels, and seeded anew for each round, so that a failing seed plays
// out the same way again.
Random dice(1);

// Does something silly whenever it is touched, and notices when it is let go more often than it was taken.
class Eel : public Component {
public:
    // The counters turn into the condition: after ++ the value can't be 0, while the -- of an up
    // or end passes the old value, which is 0 if nothing had begun.
    void OnPointerDown(PointerEvent&) override { Hook(++held); }
    void OnPotentialDrag(PointerEvent& event) override {
        event.usesDragThreshold = dice.Range(0, 2);
        Hook(true);
    }
    void OnBeginDrag(PointerEvent&) override { Hook(++dragged); }
    void OnDrag(PointerEvent&) override { Hook(dragged); }
    void OnPointerUp(PointerEvent&) override { Hook(held--); }
    void OnPointerClick(PointerEvent& event) override { Hook(!event.isCancelled); }
    void OnDrop(PointerEvent& event) override { Hook(bool(event.dragged)); }
    void OnEndDrag(PointerEvent&) override { Hook(dragged--); }

private:
    void Hook(bool isItsTurn) {
        EXPECT_TRUE(isItsTurn) << Name();
        // The pranks live on the stack and not in the eel, since several of them destroy it while
        // they run.
        const std::function<void()> pranks[] = {
            [&] { Object().SetActive(false); },
            [&] { Object().Parent()->SetActive(false); },
            [&] { SetEnabled(false); },
            [&] { Destroy(&Object()); },
            [&] { DestroyNow(&Object()); },
            [&] { DestroyNow(this); },
            [&] {
                Object().SetPosition({dice.Range(-9.f, 9.f), 0});
            },
            [&] { SceneObject::Create("Eel", Object().Parent()).Add<CircleCollider>().Object().Add<Eel>(); },
            [&] { Input::CancelClicks(); },
            [&] { App::SetFocus(dice.Range(0, 2)); },
            [&] {
                Screen::Set({dice.Range(1.f, 3000.f), dice.Range(1.f, 2000.f)}, 160, {});
            },
            [&] { Scenes::Load("pond"); },
        };
        // One event in three plays a prank. It comes last because the eel may be gone afterwards,
        // so nothing here may touch a member after it.
        if (!dice.Range(0, 3)) pranks[dice.Range(0, int(std::size(pranks)))]();
    }
    int held = 0, dragged = 0;
};
const Registered<Eel> registered;

// Ten fingers on things that hide, move and go, on a screen that changes, in an app that others come before.
TEST(Mischief, NoTouchIsLeftHanging) {
    for (int seed = 1; seed <= 20 && !HasFailure(); ++seed) {
        SCOPED_TRACE(seed);
        dice = Random(std::uint32_t(seed));
        TestApp app;
        app.Put("scenes", "pond", R"({ "children": { "Camera": { "Camera": {} },
            "Left": { "children": { "A": { "BoxCollider": [9, 9], "Eel": {} }, "B": { "BoxCollider": [9, 9], "Eel": {} } } },
            "Menu": { "Canvas": {}, "children": { "Row": { "children": { "C": { "Image": {}, "Rect": [900, 900], "Eel": {} } } } } } } })");
        app.Load("pond");
        app.Frame(2);
        for (int frame = 0; frame < 100; ++frame) {
            for (int i = 0; i < 5; ++i) {
                // Kinds are drawn without regard to what a finger did before, so lifts without a
                // press and second presses come up, too.
                const auto kind =
                    SystemEvent::Kind(dice.Range(int(SystemEvent::Kind::FingerDown), int(SystemEvent::Kind::KeyDown)));
                // Asked for again each time, as a prank may have changed the screen.
                const Vec2 screen = Screen::Size();
                Touches::Take({kind, {dice.Range(0.f, screen.x), dice.Range(0.f, screen.y)}, dice.Range(1, 11), 0, {}});
            }
            app.Frame();
        }
        // A prank may have taken the focus already. It is given back first, so that losing it is a
        // real change that lets go of all touches.
        App::SetFocus(true);
        App::SetFocus(false);
        app.Frame(2);
        EXPECT_TRUE(Input::Touches().empty());
    }
}

}  // namespace
}  // namespace Engine
