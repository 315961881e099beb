#pragma once
#include "advent/season/item.h"
#include "engine/math/box.h"
#include "engine/scene/component.h"

namespace Engine {
class BoxCollider;
class SortingGroup;
class Sprite;
}  // namespace Engine

namespace TC::World::Game::AdventCalendar {

class AdventDraggable;

// A bauble that the child hangs up, on the root of its template. It is made from one of the collected things.
class AdventDecoration : public Engine::Component {
public:
    void Setup(Engine::Ref<AdventItem> item);

    void MarkPlaced(Engine::Vec3 position);  // it hangs there now, and returns there
    void SetInteractive(bool isOn);
    void SetSortingOrder(int order);
    void SetTapSize(Engine::Vec2 worldSize);

    const Engine::Ref<AdventItem>& Item() const { return _item; }
    std::string ItemId() const { return _item ? _item->Id() : ""; }
    bool IsPlaced() const { return _isPlaced; }
    bool IsInteractive() const;
    AdventDraggable* Draggable() const { return _draggable.Get(); }
    Engine::Sprite* Renderer() const { return _renderer.Get(); }
    int SortingOrder() const;

    // What its art covers: in the units of its picture, in the world, and where it would be if it hung elsewhere. While
    // it is held and larger, the last two count at its size at rest.
    const Engine::Box& DrawnLocalRect() const { return _drawnLocalRect; }
    Engine::Box DrawnWorldRect() const;
    Engine::Box DrawnRectAt(Engine::Vec2 position) const;
    Engine::Box RestWorldRect() const;

    void Describe(Engine::Fields& field) override;

private:
    Engine::Vec2 RootRestScale() const;
    Engine::Vec2 VisualRestScale() const;

    Engine::Ref<Engine::Sprite> _renderer;
    Engine::Ref<Engine::BoxCollider> _collider;
    Engine::Ref<AdventDraggable> _draggable;

    Engine::Ref<AdventItem> _item;
    bool _isPlaced = false;
    Engine::Vec3 _restScale = Engine::Vec3::One;
    Engine::Box _drawnLocalRect{{}, {}};
    Engine::Ref<Engine::SortingGroup> _baubleGroup;
};

}  // namespace TC::World::Game::AdventCalendar
