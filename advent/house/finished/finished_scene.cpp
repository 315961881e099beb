/*
 * Turns a room that was just made into a still scene of its solved state, and afterwards hangs
 * baubles on its tree and makes its stickers. PlayToItsEnd has to come first: it takes the tree,
 * the parent of the baubles and their height from the room component before the components are
 * stripped. HasTree, TreeWorldRect, ShownBaubles and ShowBaubles then work from these kept fields
 * alone.
 */
#include "advent/house/finished/finished_scene.h"

#include <algorithm>
#include <cmath>

#include "advent/activity/tree/tree_rules.h"
#include "advent/house/finished/activity_display.h"
#include "advent/house/finished/activity_display_plan.h"
#include "advent/house/finished/finished_scene_plan.h"
#include "advent/house/finished/room_end.h"
#include "advent/house/free_roam/scene_sticker.h"
#include "advent/house/free_roam/sticker_rules.h"
#include "advent/house/tree/tree_save.h"
#include "advent/rooms/activity_room.h"
#include "advent/rooms/goals/tree_area.h"
#include "advent/rooms/items/bauble_view.h"
#include "advent/rooms/items/house_item_shape.h"
#include "engine/draw/sprite.h"
#include "engine/figure/idler.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventFinishedScene> registered;
static const std::string BAUBLE_PREFIX = "bauble-";

// Looks at the object's own pictures only; RemoveUnseen brings in the children. One enabled
// picture above the alpha limit is enough.
static bool IsSeen(const SceneObject& object) {
    const auto isSeen = [](const Drawable* picture) {
        return picture->IsEnabled() && picture->color.a > AdventActivityDisplayPlan::DRAWN_ALPHA;
    };
    return std::ranges::any_of(object.GetAll<Drawable>(), isSeen);
}

// Tells whether anything is left.
static bool RemoveUnseen(SceneObject& object, const SceneObject* spared) {
    // The spared object counts as seen even while it is empty, and through the returned value so
    // do all its parents. Without this the parent of the baubles would go before any are hung.
    bool isSeen = IsSeen(object) || &object == spared;
    // A copy, because DestroyNow below changes the list of children.
    const std::vector<SceneObject*> children(object.Children().begin(), object.Children().end());
    for (SceneObject* child : children) {
        if (RemoveUnseen(*child, spared)) isSeen = true;
        else DestroyNow(child);
    }
    return isSeen;
}

void AdventFinishedScene::Describe(Fields& field) {
    _arrangement.Describe(field);
    FIELDS(field, _tree, _baubles, _baubleHeight);
}

void AdventFinishedScene::PlayToItsEnd() {
    AdventActivityRoom* room = Get<AdventActivityRoom>();
    // Without a room component the object stays as it is: nothing is played, stripped or removed.
    if (!room) return;
    AdventRoomEnd::Reach(*room);
    if (const AdventTreeArea* tree = room->Tree()) {
        _tree = tree->Renderer();
        _baubles = tree->Baubles();
        _baubleHeight = tree->BaubleHeight();
    }
    // The typeid test matches Idler itself, not classes derived from it; those stay only if Keeps
    // says so.
    AdventActivityDisplay::Strip(Object(), [this](const Component& component) {
        return &component == this || typeid(component) == typeid(Idler) || AdventActivityDisplay::Keeps(component);
    });
    _arrangement.Apply(Object());
    // Last, because it judges by what can be seen at the end: what the play has faded out or
    // switched off goes here.
    RemoveUnseen(Object(), _baubles.Get());
}

std::vector<AdventSceneSticker*> AdventFinishedScene::MakeStickers(const std::string& slug, int day) {
    std::vector<AdventSceneSticker*> stickers;
    for (const auto& found : AdventSceneStickerRules::Stickers(slug, AdventSceneNode::Of(Object()))) {
        if (AdventSceneSticker* made = AdventSceneSticker::Make(Object().Find(found.Path), found.Id, found.Path, day)) {
            stickers.push_back(made);
        }
    }
    return stickers;
}

void AdventFinishedScene::SetSortingOrder(int order) { AdventActivityDisplay::SetSortingOrder(Object(), order); }

// The child's own tree

bool AdventFinishedScene::HasTree() const {
    // The cast gives null for a missing tree and for a drawable that is no sprite, so both count
    // as no tree.
    const Sprite* tree = dynamic_cast<const Sprite*>(_tree.Get());
    return tree && tree->picture && _baubles;
}

Box AdventFinishedScene::TreeWorldRect() const {
    const Vec2 place(Object().Position());
    // Without a tree the box is empty and lies at the room's own place.
    if (!HasTree()) return {place, place};
    const SceneObject& tree = _tree->Object();
    return AdventHouseItemShape::ToWorld(AdventHouseItemShape::DrawnRect(*_tree, 0), Vec2(tree.Position()),
                                         Vec2(tree.Scale()));
}

std::vector<Drawable*> AdventFinishedScene::ShownBaubles() const {
    std::vector<Drawable*> shown;
    if (!_baubles) return shown;
    for (const SceneObject* bauble : _baubles->Children()) {
        Drawable* drawn = bauble->Get<Sprite>();
        // Both tests are needed because ShowBaubles destroys the object of whatever is returned
        // here; other children of that parent must not be in the list.
        if (drawn && bauble->Name().starts_with(BAUBLE_PREFIX)) shown.push_back(drawn);
    }
    return shown;
}

int AdventFinishedScene::ShowBaubles(const Baubles& baubles) {
    if (!HasTree()) return 0;
    for (const Drawable* old : ShownBaubles()) DestroyNow(&old->Object());
    const Box tree = TreeWorldRect();
    const Vec2 around(_baubles->Scale());
    // The height is in units of the room, so a room at scale 0.5 turns 0.7 into 0.35. The absolute
    // value keeps it positive in a mirrored room.
    const float height = _baubleHeight * std::abs(Object().Scale().y);
    int shown = 0;
    for (const auto& [item, place] : baubles) {
        const AdventBaubleLayers layers = item ? item->Bauble() : AdventBaubleLayers();
        // Items without a picture are passed over and not counted. A null item gets default
        // layers, and the use of item below relies on those having no picture.
        if (!layers.HasPicture()) continue;
        const Box drawn = AdventHouseItemShape::DrawnRect(layers);
        const float scale = AdventTreeRules::BaubleScale(drawn.Size().y * std::abs(around.y), height);
        SceneObject& bauble = SceneObject::Create(BAUBLE_PREFIX + item->Id(), _baubles.Get());
        bauble.SetLocalScale(scale);
        // The picture's middle may lie off the object's origin. With the middle at 0.2 above it, a
        // scale of 0.5 and a parent scale of 2, the object is set 0.2 lower, so that the middle
        // lands on the saved point.
        const Vec2 middle = drawn.Center() * scale * around;
        bauble.SetPosition(Vec3(AdventTreeSave::Denormalize(tree, place) - middle, _baubles->Position().z));
        Sprite& disc = bauble.Add<Sprite>();
        disc.layer = AdventFinishedScenePlan::SORTING_LAYER;
        AdventBaubleView::Show(&disc, layers);
        // Baubles are grouped in the order they are hung, from 0 on without gaps; the same counter
        // is the result.
        AdventBaubleView::Group(&disc, shown++);
    }
    return shown;
}

}  // namespace TC::World::Game::AdventCalendar
