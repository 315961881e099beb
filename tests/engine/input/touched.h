/*
 * Gives tests components that note pointer hooks in one shared text, so a test can compare a whole
 * sequence of touches with a single string. The hooks pass their component and a short word to the
 * diary, and the test takes the text out afterwards. The diary is static and outlives a test, so
 * entries left untaken show up in the next one.
 */
#pragma once
#include <string>

#include "engine/draw/drawable.h"
#include "engine/input/pointer_event.h"

// Components that write down how they are touched, as "Name hook".
namespace Engine {

struct TouchDiary {
    static inline std::string entries;
    static void Write(const Component& component, std::string_view hook) {
        // The comma goes only between entries: pressing and releasing Ball gives "Ball down, Ball
        // up".
        entries += (entries.empty() ? "" : ", ") + component.Name() + " " + std::string(hook);
    }
    static std::string Take() { return std::exchange(entries, {}); }
};

struct Pressed : Component {
    void OnPointerDown(PointerEvent&) override { TouchDiary::Write(*this, "down"); }
    void OnPointerUp(PointerEvent& event) override { TouchDiary::Write(*this, event.isCancelled ? "lost" : "up"); }
};
struct Clicked : Component {
    void OnPointerClick(PointerEvent&) override { TouchDiary::Write(*this, "click"); }
};
struct Dragged : Component {
    void Describe(Fields& field) override { FIELDS(field, atOnce); }
    // Writes nothing, so a drag first shows in the diary as "begin".
    void OnPotentialDrag(PointerEvent& event) override { event.usesDragThreshold = !atOnce; }
    void OnBeginDrag(PointerEvent&) override { TouchDiary::Write(*this, "begin"); }
    void OnDrag(PointerEvent& event) override {
        TouchDiary::Write(*this, "drag");
        last = event;
    }
    void OnEndDrag(PointerEvent&) override { TouchDiary::Write(*this, "end"); }
    bool atOnce = false;
    PointerEvent last;
};
struct Dropped : Component {
    void OnDrop(PointerEvent& event) override { TouchDiary::Write(*this, "gets " + event.dragged->Name()); }
};

// A picture of one unit.
struct Card : Drawable {
    void Draw(Painter&) override {}
    Box LocalBounds() const override { return {{-0.5f, -0.5f}, {0.5f, 0.5f}}; }
};

inline const Registered<Pressed, Clicked, Dragged, Dropped, Card> touchedTypes;

}  // namespace Engine
