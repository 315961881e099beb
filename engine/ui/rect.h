#pragma once
#include <array>

#include "engine/math/box.h"
#include "engine/scene/component.h"
#include "engine/ui/sides.h"

namespace Engine {

// Gives an object of the UI a size, and a place within its parent's rectangle that follows when that one changes.
//     "Rect": { "at": "top-right", "size": [160, 160], "offset": [-40, -40] }
//     "Rect": { "at": "stretch", "margin": 20 }
//     "Rect": { "at": "wide-bottom", "height": 220 }
// `at` names the place in the parent: left, right, top, bottom, center, or a corner; "wide" and "tall" stretch along
// one direction, "stretch" along both. `offset` leads from there to the same place of its own, so a corner lies in a
// corner without a thought for the pivot. Where it is neither stretched nor given a size, it is as large as its
// content: its picture, its text, or the layout on it.
//
// The object's local position always says where the pivot is, and may be set or tweened like any other.
class Rect final : public Component {
public:
    static constexpr Hook Role = Hook::Lays;
    static constexpr int Order = -20000;  // has its place before anything else of its scene is created

    void Describe(Fields& field) override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

    // The area that it takes, in its object's own space (the pivot is the origin).
    Box Area() const;
    Vec2 Size() const;
    void SetSize(Vec2 size);  // also of a stretched one: its margins give way

    // The place of the pivot relative to the anchor.
    Vec2 Anchored() const;
    void SetAnchored(Vec2 offset);

    // The room between its edges and what its anchors span. It can be set where they stretch it.
    Sides Margin() const;
    void SetMargin(const Sides& margin);

    Box WorldArea() const;  // the upright box around it in the world
    bool ContainsScreenPoint(Vec2 screen) const;
    Vec2 FromScreen(Vec2 screen) const;  // a screen point in this rectangle's own space

    // Lays out everything below it now, instead of at the end of the frame.
    void LayOutNow();

    // Both from 0 to 1 of the parent's area, from its lower left corner. Where they differ, the rectangle stretches.
    Vec2 anchorMin{0.5f, 0.5f}, anchorMax{0.5f, 0.5f};
    Vec2 pivot{0.5f, 0.5f};
    bool staysInSafeArea = false;  // keeps off notches and rounded corners; for what lies right on a canvas

    Vec2 minimum;      // it never gets smaller
    float aspect = 0;  // width / height, which it keeps by shrinking within its size; 0: any

    // For layouts on the parent: they leave it alone, or give it a share of the room that is left.
    bool ignoresLayout = false;
    Vec2 grows;

private:
    friend class Layout;
    friend class LayoutGroup;

    void Settle() const;  // brings its place up to date with what is around it
    void SettleIn(const SceneObject* parent, const Box& room) const;
    Vec2 AnchorPoint() const;
    Vec2 CurrentSize() const;
    Box CurrentArea() const;
    bool IsStretched(int axis) const;
    bool FitsContent(int axis) const { return !_hasOwnSize[axis] && !IsStretched(axis); }
    void MoveTo(Vec2 position) const;
    void ApplyMargin(const Sides& margin, Vec2& offset);

    // From a layout on the parent: where it begins along one direction, and how long it is.
    void Arrange(int axis, float start, float length, bool isExact);

    std::array<bool, 2> _hasOwnSize{};  // along x and y; else it is as large as its content
    mutable Vec2 _extent;               // its size minus what the anchors span
    mutable Vec2 _textOffset;           // until it is laid out for the first time

    // What the last layout saw, in the parent's space. What has changed since then moves the object by the difference.
    mutable const SceneObject* _parent = nullptr;
    mutable Box _span{{0, 0}, {0, 0}};          // between the anchors
    mutable Vec2 _reference;                    // the pivot's place without any offset
    mutable Vec2 _position;                     // where it was
    mutable std::array<bool, 2> _isArranged{};  // by a layout on the parent
    mutable bool _isNew = true;
};

}  // namespace Engine
