#pragma once
#include <cstdint>
#include <vector>

#include "engine/draw/renderer.h"

namespace Engine {

// Finds everything in all scenes that could be seen, and brings it into the order of drawing.
class SceneView {
public:
    // A shape that cuts what is drawn: the pictures of one object, or the sprite masks next to each other below it.
    struct Mask {
        SceneObject* object;
        bool isOfSprites;
        bool isOutside;  // shows what lies outside
        int parent;      // another mask that cuts this one; -1: none
        bool operator==(const Mask&) const = default;
    };

    void Gather();
    // Adds what a camera sees, or all overlays; the latest lies on top.
    void See(Camera* camera, std::vector<Sight>& sights);
    void SeeOverlays(std::vector<Sight>& sights);

    const std::vector<Mask>& Masks() const { return _masks; }

private:
    struct Item {
        SceneObject* object;
        Drawable* drawable;
        int around;
        int mask;
    };
    // A place in the order. Groups have places too, and their own list of places.
    struct Place {
        std::uint64_t rank;   // its group, sorting layer and order
        float depth;          // the larger, the farther behind
        std::uint32_t count;  // in the hierarchy
        int item;             // below zero: the group ~item

        bool operator<(const Place& other) const;
    };
    struct Group {
        SceneObject* object;
        std::size_t firstPlace;
    };

    // Places in _around: what holds for an object itself, and for what lies below it.
    struct Around {
        int object, below;
    };

    void Walk(SceneObject& object, int around);
    Around Enter(SceneObject& object, int around);
    void AddDrawables(SceneObject& object, int around);
    void AddArea(SceneObject& object, int around, std::size_t firstPlace);
    void AddPlace(int group, int layer, int order, int item);
    int MaskFor(const Drawable& drawable, int outer);
    int IndexOf(const Mask& mask);
    void Sort(Vec3 along);
    void Emit(int group);
    Vec3 PositionOf(const Place& place) const;

    std::vector<SceneObject*> _roots;
    std::vector<Surroundings> _around;
    std::vector<Item> _items;
    std::vector<Group> _groups;
    std::vector<Mask> _masks;
    std::vector<Place> _places;
    std::vector<int> _order;  // of the items
    Vec3 _sortedAlong;
    bool _isSorted = false;
};

}  // namespace Engine
