#pragma once
#include "engine/math/box.h"
#include "engine/scene/component.h"

namespace Engine {

// Gives an object of the UI a size, and a place within its parent's rectangle that follows when that one changes.
//     "Rect": { "at": "top-right", "size": [160, 160], "offset": [-40, -40] }
//     "Rect": { "at": "stretch", "margin": [20, 20, 20, 20] }
// The object's local position always says where the pivot is, and may be set or tweened like any other.
class Rect : public Component {
public:
    static constexpr Hook Role = Hook::Lays;

    void Describe(Fields& field) override;

    // The area that it takes, in its object's own space (the pivot is the origin).
    Box Area() const;
    Vec2 Size() const { return Area().Size(); }
    void SetSize(Vec2 size);  // also of a stretched one: its margins give way

    // The place of the pivot relative to the anchor.
    Vec2 Anchored() const;
    void SetAnchored(Vec2 offset);

    Box WorldArea() const;  // the upright box around it in the world
    bool ContainsScreenPoint(Vec2 screen) const;
    Vec2 FromScreen(Vec2 screen) const;  // a screen point in this rectangle's own space

    // Lays out everything below it now, instead of at the end of the frame.
    void LayOutNow();

    // Both from 0 to 1 of the parent's area, from its lower left corner. Where they differ, the rectangle stretches.
    Vec2 anchorMin{0.5f, 0.5f}, anchorMax{0.5f, 0.5f};
    Vec2 pivot{0.5f, 0.5f};

private:
    friend class Layout;
    Vec2 _extent;     // its size minus what the anchors span
    Vec2 _reference;  // where the anchor was at the last layout, in the parent's space
    Vec2 _spanned;    // what the anchors spanned then
};

}  // namespace Engine
