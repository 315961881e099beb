#pragma once
#include <string>

#include "engine/draw/sorting_group.h"
#include "engine/input/collider.h"

namespace TC::World::Game::AdventCalendar {

class AdventDraggable;

// A group of pictures in a finished scene that the child can put anywhere in the house. Once it has been moved it lies
// in the house's stack, above all that it has left behind.
class AdventSceneSticker : public Engine::Component {
public:
    static AdventSceneSticker* Make(Engine::SceneObject* root, std::string id, std::string path, int day);

    const std::string& Id() const { return _id; }
    const std::string& Path() const { return _path; }
    int Day() const { return _day; }
    AdventDraggable& Draggable() const { return *_draggable; }

    bool IsMoved() const { return bool(_holder); }
    bool IsInteractive() const { return _collider && _collider->IsSwitchedOn(); }
    bool IsShown() const { return Shown().IsSwitchedOn(); }
    void SetShown(bool isShown) { Shown().SetActive(isShown); }

    Engine::Box DrawnRectAt(Engine::Vec2 position) const;
    Engine::Box RestWorldRect() const;

    void MarkPlaced(Engine::Vec3 position);
    void MarkMoved(Engine::SceneObject& stackRoot);
    void SetStackOrder(int order);
    void SetInteractive(bool isOn);
    void SetTapSize(Engine::Vec2 worldSize);

private:
    void Setup(std::string id, std::string path, int day);
    Engine::SceneObject& Shown() const { return _holder ? *_holder : Object(); }

    std::string _id, _path;
    int _day = 0;
    Engine::Ref<AdventDraggable> _draggable;
    Engine::Ref<Engine::BoxCollider> _collider;  // none when it draws nothing
    Engine::Ref<Engine::SceneObject> _holder;    // keeps the frame of the scene that it came from
    Engine::Ref<Engine::SortingGroup> _stackGroup;
    Engine::Box _restOffset{{}, {}};  // what it draws, seen from its own place
    float _restScale = 1;
};

}  // namespace TC::World::Game::AdventCalendar
