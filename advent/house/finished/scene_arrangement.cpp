/*
 * Regroups the things of a scene according to four lists, without changing what is drawn over
 * what. Apply first writes the present drawing order into numbers, then destroys, joins and moves
 * things to new parents.
 */
#include "advent/house/finished/scene_arrangement.h"

#include <algorithm>

#include "advent/house/free_roam/sticker_rules.h"
#include "engine/draw/drawable.h"
#include "engine/draw/sorting_group.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

namespace {

// A picture, or a group that is drawn as one.
struct Layered {
    int layer;
    int* order;
};

void Collect(const SceneObject& object, std::vector<Layered>& all) {
    // What lies inside a group is sorted within it, so the group gets one number and its contents
    // keep theirs.
    if (SortingGroup* group = object.Get<SortingGroup>()) {
        all.push_back({SortingLayers::IndexOf(group->layer), &group->order});
        return;
    }
    for (Drawable* picture : object.GetAll<Drawable>()) {
        all.push_back({SortingLayers::IndexOf(picture->layer), &picture->order});
    }
    for (const SceneObject* child : object.Children()) Collect(*child, all);
}

// What lies over what doesn't depend on the hierarchy any more.
void FixOrder(const SceneObject& scene) {
    std::vector<Layered> all;
    for (const SceneObject* group : scene.Children()) Collect(*group, all);
    // Ties keep the order of the walk through the hierarchy, which is why this must run before
    // anything gets a new parent. Orders 5, 5 and 9 in one layer become 0, 1 and 2.
    std::ranges::stable_sort(all, {}, [](const Layered& each) { return std::pair(each.layer, *each.order); });
    for (int i = 0; i < std::ssize(all); ++i) *all[std::size_t(i)].order = i;
}

}  // namespace

void AdventSceneArrangement::Describe(Fields& field) {
    field("_fixed", Fixed);
    field("_leftOut", LeftOut);
    field("_single", Single);
    field("_joined", Joined);
}

void AdventSceneArrangement::Apply(SceneObject& scene) const {
    FixOrder(scene);
    for (const auto& thing : LeftOut) DestroyNow(thing);
    for (const Things& together : Joined) {
        for (const auto& thing : together) {
            // The first thing is the parent of the rest and can't be its own.
            if (thing != together.front()) thing->SetParent(*together.front());
        }
    }
    for (const auto& group : Single) group->SetParent(scene);
    SceneObject& fixed = SceneObject::Create(std::string(AdventSceneStickerRules::FIXED_GROUP), &scene);
    for (const auto& thing : Fixed) thing->SetParent(fixed);
}

}  // namespace TC::World::Game::AdventCalendar
