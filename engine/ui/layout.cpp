/*
 * Keeps the enabled rectangles and walks their trees to size and place them. Update starts a walk
 * at each rectangle without one on its parent, and LayOut does so on demand for a single one.
 * Every walk goes from parent to child, once for the widths and then once for the heights, since a
 * child needs its parent's finished area and a height may depend on the width.
 */
#include "engine/ui/layout.h"

#include <algorithm>
#include <vector>

#include "engine/draw/drawable.h"
#include "engine/draw/screen.h"
#include "engine/ui/axis.h"
#include "engine/ui/canvas.h"
#include "engine/ui/layout_group.h"
#include "engine/ui/rect.h"

namespace Engine {
namespace {

std::vector<const Rect*> rects;  // the enabled ones

// The screen that the last layout was made for.
struct {
    Vec2 size;
    Box safeArea;
} known;

// Walk doesn't descend through an object without a rectangle, so what lies below one has to start
// a walk of its own.
bool IsTop(const Rect& rect) {
    const SceneObject* parent = rect.Object().Parent();
    return !parent || !Layout::On(*parent).rect;
}

}  // namespace

void Layout::Add(const Rect& rect) { rects.push_back(&rect); }
void Layout::Remove(const Rect& rect) { std::erase(rects, &rect); }

Layout::Parts Layout::On(const SceneObject& object) {
    Parts parts;
    if (!Has(object.Hooks(), Hook::Lays)) return parts;
    for (Component* component : object.Components()) {
        const Type& type = component->GetType();
        if (!Has(type.hooks, Hook::Lays)) continue;
        // The casts rest on the hooks: what lays and draws must be a Drawable, and what only lays
        // must be a Rect or a LayoutGroup.
        if (&type == &TypeOf<Rect>()) parts.rect = static_cast<Rect*>(component);
        else if (Has(type.hooks, Hook::Draws)) parts.graphic = static_cast<const Drawable*>(component);
        else if (component->IsSwitchedOn()) parts.group = static_cast<LayoutGroup*>(component);
    }
    return parts;
}

Rect& Layout::RectOn(SceneObject& object) {
    Rect* rect = On(object).rect;
    return rect ? *rect : object.Add<Rect>();
}

float Layout::Parts::ContentLength(int axis) const {
    // A switched-on group outranks the graphic on the same object.
    if (group) return group->ContentLength(axis);
    return graphic ? graphic->ContentLength(axis) : 0;
}

void Layout::FollowCameras() {
    for (Canvas* canvas : Canvas::All()) canvas->Follow();
}

void Layout::Update() {
    FollowCameras();  // those that moved after the late hooks had begun
    // What is switched off stays as it is, but finds its place on a new screen before it is switched on there.
    const bool isNewScreen = known.size != Screen::Size() || known.safeArea != Screen::SafeArea();
    known = {Screen::Size(), Screen::SafeArea()};
    for (const Rect* rect : rects) {
        if (IsTop(*rect)) LayOut(*rect, false, isNewScreen);
    }
}

void Layout::LayOut(const Rect& top, bool isExact, bool withInactive) {
    const SceneObject& object = top.Object();
    const Parts around = object.Parent() ? On(*object.Parent()) : Parts();
    if (around.rect) around.rect->Settle();
    const Box room = around.rect ? around.rect->CurrentArea() : Box{{0, 0}, {0, 0}};
    for (const int axis : {0, 1}) Walk(object, On(object), room, {axis, isExact, withInactive});
}

void Layout::Walk(const SceneObject& object, const Parts& parts, const Box& room, const Pass& pass) {
    const Rect& rect = *parts.rect;
    const int axis = pass.axis;
    // A length that the parent's group has given stays; content would overwrite it.
    if (rect.FitsContent(axis) && !rect._isArranged[std::size_t(axis)])
        Along(rect._extent, axis) = parts.ContentLength(axis);
    rect.SettleIn(object.Parent(), room);
    // Before the children are walked, so that they pass on the lengths given here.
    if (parts.group) parts.group->Arrange(rect, axis, pass.isExact);

    const Box inside = rect.CurrentArea();
    for (const SceneObject* child : object.Children()) {
        const Parts below = On(*child);
        if (!below.rect || !(child->IsActive() || below.rect->_isNew || pass.withInactive)) continue;
        // Gives a child that no group places any more back to its anchors.
        if (!parts.group || below.rect->ignoresLayout) below.rect->_isArranged = {};
        Walk(*child, below, inside, pass);
    }
    // Only now are both axes done; until then an inactive child is walked too.
    if (axis == 1) rect._isNew = false;
}

}  // namespace Engine
