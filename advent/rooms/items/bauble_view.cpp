/*
 * Spreads the layers of a bauble over a target and its children, for sprites in the world and
 * images in the UI. The first layer is drawn by the target itself; LayerOf finds or creates a
 * named child for each later one. Layers finds these children again by their name prefix, which is
 * how the functions for alpha, sorting and switching reach them without any stored list. Null
 * targets are passed over.
 */
#include "advent/rooms/items/bauble_view.h"

#include "advent/season/item.h"
#include "engine/draw/sorting_group.h"
#include "engine/draw/sprite.h"
#include "engine/ui/image.h"
#include "engine/ui/rect.h"

using namespace Engine;

namespace TC::World::Game::AdventCalendar::AdventBaubleView {
namespace {

// The drawn layers on the children of a target, in their order.
template <class T>
std::vector<T*> Layers(const T* target) {
    std::vector<T*> layers;
    if (!target) return layers;
    for (const SceneObject* child : target->Object().Children()) {
        // Both the prefix and the component must match, so other children of the target are left
        // alone.
        T* layer = child->Name().starts_with(CHILD_PREFIX) ? child->Get<T>() : nullptr;
        if (layer) layers.push_back(layer);
    }
    return layers;
}

template <class T>
T& LayerOf(T& target, std::string_view name) {
    const std::string childName = std::string(CHILD_PREFIX) + std::string(name);
    for (T* layer : Layers(&target)) {
        if (layer->Name() == childName) return *layer;
    }
    // The child takes over the target's scene layer only here, when it is created.
    SceneObject& child = SceneObject::Create(childName, &target.Object());
    child.layer = target.Object().layer;
    return child.template Add<T>();
}

void MatchSorting(const Sprite& target, Sprite& child, int offset) {
    child.layer = target.layer;
    // Each child is drawn a fixed number of steps above the target: with the target at 5, the
    // first child gets 6 and the second 7.
    child.order = target.order + offset;
    child.masking = target.masking;
    child.flipX = target.flipX;
    child.flipY = target.flipY;
}

}  // namespace

std::vector<Sprite*> LayerRenderers(const Sprite* target) { return Layers(target); }
std::vector<Image*> LayerImages(const Image* target) { return Layers(target); }

void Show(Sprite* target, const AdventBaubleLayers& layers, float alpha) {
    if (!target) return;
    int offset = 0;
    for (const AdventBaubleLayer& layer : layers.Layers()) {
        Sprite& sprite = offset == 0 ? *target : LayerOf(*target, layer.Name);
        sprite.picture = layer.Sprite;
        sprite.color = layer.Colour.WithAlpha(alpha);
        if (offset > 0) {
            // A child shows only if the target is switched on and the layer has a picture, so an
            // empty layer draws nothing.
            sprite.SetEnabled(target->IsSwitchedOn() && layer.Sprite);
            MatchSorting(*target, sprite, offset);
        }
        ++offset;
    }
}

void ShowPlain(Sprite* target, Picture* picture, float alpha) {
    if (!target) return;
    target->picture = picture;
    target->color = Color::White.WithAlpha(alpha);
    // The children are kept but switched off, ready for the next bauble.
    for (Sprite* layer : Layers(target)) layer->SetEnabled(false);
}

void SetEnabled(Sprite* target, bool isOn) {
    if (!target) return;
    target->SetEnabled(isOn);
    // Switching on must not bring back children that have no picture.
    for (Sprite* layer : Layers(target)) layer->SetEnabled(isOn && layer->picture);
}

void SetAlpha(Sprite* target, float alpha) {
    if (!target) return;
    target->color.a = alpha;
    for (Sprite* layer : Layers(target)) layer->color.a = alpha;
}

SortingGroup* Group(Sprite* target, int order) {
    if (!target) return nullptr;
    SortingGroup* group = target->Get<SortingGroup>();
    if (!group) group = &target->Object().Add<SortingGroup>();
    group->layer = target->layer;
    group->order = order;
    // The group now carries the order among other things. Inside it the target starts at 0, and
    // the children have to be counted anew from there.
    target->order = 0;
    SyncSorting(target);
    return group;
}

void SyncSorting(Sprite* target) {
    int offset = 0;
    // The offset is raised before use, so the first child lies one above the target. For a null
    // target there are no layers, and it isn't dereferenced.
    for (Sprite* layer : Layers(target)) MatchSorting(*target, *layer, ++offset);
}

void Show(Image* target, const AdventBaubleLayers& layers) {
    if (!target) return;
    bool isFirst = true;
    for (const AdventBaubleLayer& layer : layers.Layers()) {
        Image& image = isFirst ? *target : LayerOf(*target, layer.Name);
        image.picture = layer.Sprite;
        image.color = layer.Colour;
        // The exchange returns the old value, so the target itself skips this block and only its
        // children are set up here.
        if (!std::exchange(isFirst, false)) {
            image.keepsAspect = target->keepsAspect;
            // Touches are left to the target; a child on top of it would otherwise catch them.
            image.takesTouches = false;
            image.SetEnabled(bool(layer.Sprite));
            if (Rect* rect = image.Get<Rect>()) {
                // Anchors at both corners and no margin stretch the child over the whole target,
                // whatever its size.
                rect->anchorMin = {0, 0};
                rect->anchorMax = {1, 1};
                rect->SetMargin({});
            }
        }
    }
}

}  // namespace TC::World::Game::AdventCalendar::AdventBaubleView
