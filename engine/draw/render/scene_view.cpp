/*
 * Turns the objects of all scenes into sights in the order of drawing. Gather walks the hierarchy
 * and notes items, places, groups and masks, and in _around what holds for each part of the tree.
 * See and SeeOverlays then sort the places, flatten them into _order and append what can be seen.
 * Gather has to come first, and as sights point into _around, they hold only until the next
 * Gather.
 */
#include "engine/draw/render/scene_view.h"

#include <algorithm>
#include <tuple>

#include "engine/draw/camera.h"
#include "engine/draw/drawable.h"
#include "engine/draw/mask.h"
#include "engine/scene/scenes.h"

namespace Engine {
namespace {

// Leaves 16 bits each for group and layer and 32 for the order. A group or layer of 65536 or more
// would spill into its neighbour.
constexpr std::uint64_t GroupShift = 48, LayerShift = 32;

// The order is moved up by 2^31, so that negative ones come first though the rank has no sign: -1
// becomes 0x7FFFFFFF and 0 becomes 0x80000000.
std::uint64_t RankOf(int group, int layer, int order) {
    return std::uint64_t(group) << GroupShift | std::uint64_t(layer) << LayerShift |
           std::uint32_t(std::int64_t(order) + (std::int64_t(1) << 31));
}

}  // namespace

// Depth is compared the other way round, so the farther one comes first. The count settles what is
// left, so no two places are equal.
bool SceneView::Place::operator<(const Place& other) const {
    return std::tie(rank, other.depth, count) < std::tie(other.rank, depth, other.count);
}

void SceneView::Gather() {
    // Entry 0 here and in _groups is the outermost level, which Walk starts from.
    _around.assign(1, {});
    _groups.assign(1, {});
    _items.clear();
    _places.clear();
    _masks.clear();
    _isSorted = false;
    Scenes::ListRoots(_roots);
    for (SceneObject* root : _roots) Walk(*root, 0);
}

void SceneView::Walk(SceneObject& object, int around) {
    if (!object.IsActive()) return;
    const Hook hooks = object.Hooks();
    Around inner{around, around};
    if (Has(hooks, Hook::Groups)) {
        inner = Enter(object, around);
        if (!_around[inner.below].isShown) return;
    }
    // Taken after Enter, so that the place of the object's own group doesn't count as a picture.
    const std::size_t firstPlace = _places.size();
    if (Has(hooks, Hook::Draws)) AddDrawables(object, inner.object);
    const bool isDrawn = _places.size() > firstPlace;
    for (SceneObject* child : object.Children()) Walk(*child, inner.below);
    // Comes after the children, as AddArea searches the places that they have added.
    if (Has(hooks, Hook::Collides) && !isDrawn) AddArea(object, inner.below, firstPlace);
}

// What holds from here on downwards, as the object's canvases, groups and masks change it.
SceneView::Around SceneView::Enter(SceneObject& object, int around) {
    // A copy, as _around may move when it grows. The two values reset next concern only the object
    // that sets them; otherwise each grouping object below would open a group or mask again.
    Surroundings inner = _around[around];
    inner.asOne.reset();
    inner.cut = Surroundings::Cut::None;
    for (const Component* component : object.Components()) {
        if (!Has(component->GetType().hooks, Hook::Groups)) continue;
        const auto* grouping = static_cast<const Grouping*>(component);
        grouping->IsEnabled() ? grouping->Apply(inner) : grouping->ApplyDisabled(inner);
    }
    if (inner.asOne) {
        const int outer = inner.asOne->isAtRoot ? 0 : inner._group;
        inner._group = int(_groups.size());
        _groups.push_back({&object, 0});
        // The whole group takes a single place in the outer one. Its index is stored inverted:
        // group 1 becomes -2, which can't be mistaken for an item.
        AddPlace(outer, inner.asOne->layer, inner.asOne->order, ~inner._group);
    }
    const int own = int(_around.size());
    _around.push_back(inner);
    if (inner.cut == Surroundings::Cut::None) return {own, own};

    // The shape of a mask isn't cut by itself. An unseen one can still be touched.
    if (inner.cut == Surroundings::Cut::ToUnseen) _around[own].alpha = 0;
    // Only the entry for what lies below gets the mask, and it keeps its alpha even if the shape
    // itself is unseen.
    inner._mask = IndexOf({&object, false, false, inner._mask});
    _around.push_back(inner);
    return {own, own + 1};
}

void SceneView::AddDrawables(SceneObject& object, int around) {
    for (Component* component : object.Components()) {
        if (!component->IsEnabled() || !Has(component->GetType().hooks, Hook::Draws)) continue;
        auto* drawable = static_cast<Drawable*>(component);
        if (drawable->isHidden) continue;
        int mask = _around[around]._mask;
        if (drawable->masking != Masking::None) {
            mask = MaskFor(*drawable, mask);
            if (mask < 0 && drawable->masking == Masking::Inside) continue;
        }
        _items.push_back({&object, drawable, around, mask});
        AddPlace(_around[around]._group, SortingLayers::IndexOf(drawable->layer), drawable->order,
                 int(_items.size()) - 1);
    }
}

// An area without pictures of its own takes the place of the topmost one below it.
void SceneView::AddArea(SceneObject& object, int around, std::size_t firstPlace) {
    const std::uint64_t group = std::uint64_t(_around[around]._group);
    const Place* top = nullptr;
    for (std::size_t i = firstPlace; i < _places.size(); ++i) {
        const Place& place = _places[i];
        // Groups farther down have places in this range too, but their ranks belong to other
        // lists. Depths are still 0 here, so rank and count decide. The area gets the same rank
        // and a higher count, which puts it just above at equal depth.
        if (place.rank >> GroupShift == group && (!top || *top < place)) top = &place;
    }
    _items.push_back({&object, nullptr, around, -1});
    const std::uint64_t rank = top ? top->rank : 0;
    _places.push_back({rank, 0, std::uint32_t(_places.size()), int(_items.size()) - 1});
}

void SceneView::AddPlace(int group, int layer, int order, int item) {
    _places.push_back({RankOf(group, layer, order), 0, std::uint32_t(_places.size()), item});
}

// The sprite masks that are nearest to a drawable: next to it, or next to one of its parents.
int SceneView::MaskFor(const Drawable& drawable, int outer) {
    // Goes upwards and stops at the first object with a sprite mask right below it. The mask is
    // noted by that object, so all sprite masks below it count as one shape. Without any,
    // Masking::Inside gives -1 and AddDrawables leaves the drawable out.
    for (SceneObject* scope = &drawable.Object(); scope; scope = scope->Parent()) {
        for (const SpriteMask* mask : SpriteMask::All()) {
            if (mask->Object().Parent() != scope) continue;
            return IndexOf({scope, true, drawable.masking == Masking::Outside, outer});
        }
    }
    return drawable.masking == Masking::Outside ? outer : -1;
}

int SceneView::IndexOf(const Mask& mask) {
    const auto known = std::find(_masks.begin(), _masks.end(), mask);
    if (known != _masks.end()) return int(known - _masks.begin());
    _masks.push_back(mask);
    return int(_masks.size()) - 1;
}

Vec3 SceneView::PositionOf(const Place& place) const {
    return (place.item < 0 ? _groups[~place.item].object : _items[place.item].object)->Position();
}

// Keeps the order while the direction stays the same, so cameras that share one sort only once.
// Without a direction all depths are 0.
void SceneView::Sort(Vec3 along) {
    if (_isSorted && along == _sortedAlong) return;
    _isSorted = true;
    _sortedAlong = along;
    for (Place& place : _places) place.depth = along == Vec3::Zero ? 0 : Dot(PositionOf(place), along);
    if (!std::is_sorted(_places.begin(), _places.end())) std::sort(_places.begin(), _places.end());

    for (Group& group : _groups) group.firstPlace = _places.size();
    // Going backwards, the last index written for a group is its first place. A group without
    // places keeps the end of the list, where Emit stops at once.
    for (std::size_t i = _places.size(); i-- > 0;) _groups[_places[i].rank >> GroupShift].firstPlace = i;
    _order.clear();
    Emit(0);
}

// Puts the contents of an inner group where its place is, so nothing from outside gets between
// them. This ends, as a group's place lies in a group made before it.
void SceneView::Emit(int group) {
    for (std::size_t i = _groups[group].firstPlace; i < _places.size(); ++i) {
        const Place& place = _places[i];
        if (int(place.rank >> GroupShift) != group) return;
        if (place.item < 0) Emit(~place.item);
        else _order.push_back(place.item);
    }
}

void SceneView::See(Camera* camera, std::vector<Sight>& sights) {
    Sort(camera->sortsAlong);
    const Box view = camera->View();
    for (const int index : _order) {
        const Item& item = _items[index];
        const Surroundings& around = _around[item.around];
        // Surroundings without a camera of their own are open to every camera.
        if (around.isOverlay || (around.camera && around.camera != camera) || !camera->Shows(*item.object)) continue;
        const Box bounds = item.drawable ? item.drawable->WorldBounds() : around.clip;
        // An area has no bounds but the clip around it. Perspective cameras skip the test against
        // their view, so their sights may lie outside the picture.
        if (!bounds.Overlaps(around.clip) || (!camera->isPerspective && !bounds.Overlaps(view))) continue;
        sights.push_back({item.object, item.drawable, camera, &around, bounds, item.mask});
    }
}

void SceneView::SeeOverlays(std::vector<Sight>& sights) {
    // Overlays go by rank and hierarchy alone. This replaces the order kept for a camera that
    // sorts along a direction, whose next See sorts again.
    Sort(Vec3::Zero);
    for (const int index : _order) {
        const Item& item = _items[index];
        const Surroundings& around = _around[item.around];
        if (!around.isOverlay) continue;
        const Box bounds = item.drawable ? item.drawable->WorldBounds() : around.clip;
        if (!bounds.Overlaps(around.clip)) continue;
        sights.push_back({item.object, item.drawable, around.camera, &around, bounds, item.mask});
    }
}

}  // namespace Engine
