/*
 * Takes decorations that are let go over a tree and moves them so that their middle lies inside
 * its outline. Accept checks the item, works out the final place, starts the glide there, and then
 * reports that place through MarkPlaced and Placed. Nothing is accepted before SetAccepting turns
 * it on, and Lock turns it off again. Hints lead from the tray to the centre of the outline, or to
 * DoneHint when the tray offers no point.
 */
#include "advent/rooms/goals/tree_area.h"

#include <cmath>

#include "advent/activity/tree/tree_rules.h"
#include "advent/presentation/glide.h"
#include "advent/presentation/touch/draggable.h"
#include "advent/rooms/items/decoration.h"
#include "advent/rooms/items/house_item_shape.h"
#include "advent/rooms/items/sparkle.h"
#include "engine/physics/collider.h"

using namespace Engine;

namespace TC::World::Game::AdventCalendar {

static const Registered<AdventTreeArea> registered;

void AdventTreeArea::Describe(Fields& field) {
    FIELDS(field, _id, _renderer, _shape, _baubles, _hintSparkle, _baubleHeight, _settleSeconds);
}

void AdventTreeArea::OnCreated() {
    // References that were left unset fall back to components on this same object.
    if (!_renderer) _renderer = Get<Drawable>();
    if (!_shape) _shape = Get<PolygonCollider>();
}

// Where it is

float AdventTreeArea::BaubleHeightWorld() const {
    // A mirrored parent has a negative scale, but a height must stay positive: 0.7 under a parent
    // scale of -2 gives 1.4.
    return _baubleHeight * (Object().Parent() ? std::abs(Object().Parent()->Scale().y) : 1);
}

std::vector<Vec2> AdventTreeArea::WorldShape() const {
    std::vector<Vec2> shape;
    if (!_shape) return shape;
    // The points are relative to the collider's offset, so it is added before the change to world
    // space, and taken off again in Accept.
    for (const Vec2 point : _shape->points) shape.emplace_back(_shape->Object().ToWorld(point + _shape->offset));
    return shape;
}

Vec2 AdventTreeArea::Centre() const { return AdventTreeRules::Centre(WorldShape()); }

Box AdventTreeArea::DrawnWorldRect() const {
    if (_renderer) return AdventHouseItemShape::DrawnWorldRect(*_renderer);
    const Vec2 place(Object().Position());
    return {place, place};
}

// Decorating

bool AdventTreeArea::CanAccept(AdventDraggable& item) {
    // Only direct children of _baubles count; a decoration under another parent is refused.
    return _accepting && _baubles && item.Object().Parent() == _baubles.Get() && item.Get<AdventDecoration>();
}

void AdventTreeArea::Accept(AdventDraggable& item) {
    if (!CanAccept(item)) return;
    AdventDecoration& decoration = *item.Get<AdventDecoration>();
    const Vec3 from = item.Object().Position();
    Vec3 to = from;
    if (_shape) {
        // Its middle has to lie on the tree, wherever its own point is.
        const Vec2 middle = decoration.DrawnRectAt(Vec2(from)).Center();
        const SceneObject& tree = _shape->Object();
        const Vec2 local = Vec2(tree.ToLocal(middle)) - _shape->offset;
        const Vec2 inside = AdventTreeRules::ClampInside(_shape->points, local, AdventTreeRules::CLAMP_INSET);
        // The root moves by as much as the middle has to: if the middle goes from x 3 to 2.5, the
        // root shifts by -0.5. A middle that is already inside leaves the place untouched.
        if (inside != local) to = from + Vec3(Vec2(tree.ToWorld(inside + _shape->offset)) - middle);
    }
    AdventGlide::To(item.Object(), to, _settleSeconds);
    // The decoration gets the end of the glide as its home, not the place where it is at this
    // moment.
    decoration.MarkPlaced(to);
    Placed.Raise(decoration, Vec2(to));
}

// Hints

std::optional<AdventHintPoints> AdventTreeArea::HintPoints() const {
    // Calling an empty std::function throws, so both callbacks are checked before use.
    if (const auto from = TrayHintPoint ? TrayHintPoint() : std::nullopt) return AdventHintPoints{*from, Centre()};
    if (DoneHint) DoneHint();
    return {};
}

bool AdventTreeArea::PlayHintSparkle(float seconds) {
    return AdventSparkle::Play(_hintSparkle.Get(), DrawnWorldRect(), seconds);
}

void AdventTreeArea::StopHintSparkle() { AdventSparkle::Stop(_hintSparkle.Get()); }

}  // namespace TC::World::Game::AdventCalendar
