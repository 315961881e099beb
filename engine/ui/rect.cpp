/*
 * Works out a rectangle's size and place from its anchors, its extent and the room around it.
 * Settle brings the ancestors up to date first and then calls SettleIn, which a layout walk calls
 * directly; Arrange takes over where a group on the parent decides. The object's position is never
 * rebuilt from scratch: it moves by the change of `_reference`, so offsets and tweens survive.
 * Public getters settle first, while the Current ones read what is stored and suit code in the
 * middle of a layout.
 */
#include "engine/ui/rect.h"

#include <algorithm>

#include "engine/draw/camera.h"
#include "engine/draw/screen.h"
#include "engine/draw/view_plane.h"
#include "engine/ui/anchor.h"
#include "engine/ui/axis.h"
#include "engine/ui/canvas.h"
#include "engine/ui/layout.h"

namespace Engine {
namespace {

const Registered<Rect> registered;

Vec2 PartOf(const Box& box, Vec2 part) {
    return {Lerp(box.min.x, box.max.x, part.x), Lerp(box.min.y, box.max.y, part.y)};
}

// What is left of a room that fills the screen.
Box SafePart(const Box& room) {
    const Vec2 screen = Screen::Size();
    const Box safe = Screen::SafeArea();
    // Carries the screen's proportions over: with a safe area from 50 to 950 of 1000, a room from
    // 0 to 500 keeps 25 to 475.
    return {PartOf(room, safe.min / screen), PartOf(room, safe.max / screen)};
}

}  // namespace

void Rect::Describe(Fields& field) {
    std::optional<Vec2> size;
    std::string place;
    FIELDS(field, size);
    field("at", place);
    if (const auto anchor = Anchor::Named(place); !place.empty() && anchor) {
        anchorMin = anchor->min, anchorMax = anchor->max;
        for (const int axis : {0, 1}) {
            // No extent means that it fills exactly what its anchors span.
            if (IsStretched(axis)) Along(_extent, axis) = 0;
        }
    } else if (!place.empty()) {
        field.Mistake("there is no place \"" + place + "\"");
    }
    FIELDS(field, anchorMin, anchorMax, pivot);

    std::optional<float> width, height;
    std::optional<Sides> margin;
    FIELDS(field, width, height);
    field("offset", _textOffset);
    FIELDS(field, margin);
    // `size` wins over `width` and `height`; along a stretched axis all of them are ignored.
    if (size) width = size->x, height = size->y;
    if (width && !IsStretched(0)) _extent.x = *width, _hasOwnSize[0] = true;
    if (height && !IsStretched(1)) _extent.y = *height, _hasOwnSize[1] = true;
    if (margin) ApplyMargin(*margin, _textOffset);

    field("inSafeArea", staysInSafeArea);
    FIELDS(field, minimum, aspect, ignoresLayout, grows);
}

void Rect::OnCreated() {
    // A walk from a parent may have laid it out already.
    if (_isNew) Layout::LayOut(*this, false);
}
void Rect::OnEnabled() { Layout::Add(*this); }
void Rect::OnDisabled() { Layout::Remove(*this); }

Box Rect::Area() const {
    Settle();
    return CurrentArea();
}

Vec2 Rect::Size() const {
    Settle();
    return CurrentSize();
}

void Rect::SetSize(Vec2 size) {
    Settle();
    for (const int axis : {0, 1}) {
        // Only an axis that really changes stops following its content.
        if (Along(size, axis) != Along(CurrentSize(), axis)) _hasOwnSize[axis] = true;
    }
    _extent = size - _span.Size();
    Settle();
}

Vec2 Rect::Anchored() const {
    Settle();
    // Unlike the described offset, this is measured to the pivot: at "top-right" with a size of
    // 160, a centred pivot and an offset of -40, it gives -120.
    return Vec2(Object().LocalPosition()) - AnchorPoint();
}

void Rect::SetAnchored(Vec2 offset) {
    Settle();
    MoveTo(AnchorPoint() + offset);
}

Sides Rect::Margin() const {
    const Box area = Area();
    const Vec2 place = Vec2(Object().LocalPosition());
    const Vec2 low = area.min + place - _span.min, high = _span.max - area.max - place;
    return {low.x, low.y, high.x, high.y};
}

void Rect::SetMargin(const Sides& margin) {
    Settle();
    Vec2 offset = Vec2(Object().LocalPosition()) - _reference;
    ApplyMargin(margin, offset);
    MoveTo(_reference + offset);
}

void Rect::ApplyMargin(const Sides& margin, Vec2& offset) {
    const Vec2 low{margin.left, margin.bottom}, high{margin.right, margin.top};
    for (const int axis : {0, 1}) {
        if (!IsStretched(axis)) continue;
        // Margins of 20 and 40 with a centred pivot give an extent of -60 and an offset of 20 - 30
        // = -10, so a span from 0 to 200 leaves 20 to 160.
        const float lost = Along(low, axis) + Along(high, axis);
        Along(_extent, axis) = -lost;
        Along(offset, axis) = Along(low, axis) - lost * Along(pivot, axis);
    }
}

Box Rect::WorldArea() const {
    const Box area = Area();  // brings its place up to date first
    return Object().World().Bounds(area);
}

// Area comes first and settles the place that FromScreen then reads.
bool Rect::ContainsScreenPoint(Vec2 screen) const { return Area().Contains(FromScreen(screen)); }

Vec2 Rect::FromScreen(Vec2 screen) const {
    const Canvas* canvas = Object().GetInParents<Canvas>();
    const Camera* camera = canvas ? canvas->GetCamera() : Camera::Main();
    return Vec2(Object().ToLocal(WorldAt(camera, screen, Object().Position().z)));
}

void Rect::LayOutNow() { Layout::LayOut(*this, true); }

bool Rect::IsStretched(int axis) const { return Along(anchorMin, axis) != Along(anchorMax, axis); }

Vec2 Rect::AnchorPoint() const { return PartOf(_span, pivot); }

Vec2 Rect::CurrentSize() const {
    const Vec2 given = _span.Size() + _extent;
    Vec2 size{std::max({given.x, minimum.x, 0.f}), std::max({given.y, minimum.y, 0.f})};
    if (aspect <= 0) return size;
    // A side of 0 counts as open and follows from the other. Otherwise the side that is too long
    // shrinks: with an aspect of 2, 100 x 100 becomes 100 x 50.
    if (size.y == 0 || (size.x > 0 && size.x < size.y * aspect)) return {size.x, size.x / aspect};
    return {size.y * aspect, size.y};
}

Box Rect::CurrentArea() const {
    const Vec2 size = CurrentSize(), corner{-pivot.x * size.x, -pivot.y * size.y};
    return {corner, corner + size};
}

void Rect::MoveTo(Vec2 position) const { Object().SetLocalPosition({position, Object().LocalPosition().z}); }

void Rect::Settle() const {
    const SceneObject* parent = Object().Parent();
    const Rect* around = parent ? Layout::On(*parent).rect : nullptr;
    if (around) around->Settle();
    // Without a rectangle on the parent the room is a point at its origin, so anchors make no
    // difference.
    SettleIn(parent, around ? around->CurrentArea() : Box{{0, 0}, {0, 0}});
}

void Rect::SettleIn(const SceneObject* parent, const Box& room) const {
    const SceneObject* before = std::exchange(_parent, parent);
    const bool isMoved = before && before != parent;
    if (isMoved) _isArranged = {};
    // The group on the parent has set span, extent and place; anchors must not overwrite them.
    // Widths come first, so the x flag is enough.
    if (_isArranged[0]) return;

    const Vec2 place = Vec2(Object().LocalPosition());
    // An object that was put here from elsewhere, with its place on the screen kept, also keeps its size.
    const bool keepsPlace = isMoved && place != _position;
    const Vec2 size = CurrentSize();
    const Box available = staysInSafeArea ? SafePart(room) : room;
    _span = {PartOf(available, anchorMin), PartOf(available, anchorMax)};
    // The extent is relative to the span, so it has to be redone for the new room to keep the
    // size.
    if (keepsPlace) _extent = size - _span.Size();

    // Where it doesn't stretch, the same place of its own lies on the anchor: a corner in a corner.
    Vec2 reference = AnchorPoint();
    for (const int axis : {0, 1}) {
        if (IsStretched(axis)) continue;
        // At the right anchor with a centred pivot and a size of 160 this adds (0.5 - 1) * 160 =
        // -80, so the right edges meet.
        Along(reference, axis) += (Along(pivot, axis) - Along(anchorMin, axis)) * Along(CurrentSize(), axis);
    }
    // Moves by the difference only: if the reference goes from 100 to 140, an object tweened to
    // 130 goes to 170. The described offset is taken out here, so it counts once.
    const Vec2 moved = reference - std::exchange(_reference, reference) + std::exchange(_textOffset, {});
    _position = keepsPlace ? place : place + moved;
    if (_position != place) MoveTo(_position);
}

void Rect::Arrange(int axis, float start, float length, bool isExact) {
    const SceneObject* parent = Object().Parent();
    if (std::exchange(_parent, parent) != parent) _isArranged = {};
    // The span shrinks to the pivot's point, which makes the extent the whole length: start 10 and
    // length 100 with a centred pivot give a span at 60.
    Along(_span.min, axis) = Along(_span.max, axis) = start + Along(pivot, axis) * length;
    Along(_extent, axis) = length;

    const float place = Along(_span.min, axis);
    // The exchange stands first so that the flag is set in any case. An unchanged place leaves the
    // object where a tween has it, unless the call is exact.
    const bool isInPlace = std::exchange(_isArranged[axis], true) && Along(_reference, axis) == place;
    if (isInPlace && !isExact) return;
    Along(_reference, axis) = place;
    _position = Vec2(Object().LocalPosition());
    Along(_position, axis) = place;
    MoveTo(_position);
}

}  // namespace Engine
