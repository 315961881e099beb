#pragma once
#include "advent/house/free_roam/movable.h"
#include "engine/draw/sorting_group.h"
#include "engine/physics/collider.h"

namespace TC::World::Game::AdventCalendar {

// A group of pictures in a finished scene that the child can put anywhere in the house.
class AdventSceneSticker : public Engine::Component, public IAdventHouseMovable {
public:
    // None without a root. What is made once stays, and is set up anew.
    static AdventSceneSticker* Make(Engine::SceneObject* root, std::string id, std::string path, int day);

    const std::string& Id() const override { return _id; }
    const std::string& Path() const { return _path; }  // in its finished scene
    int Day() const override { return _day; }
    int PictureCount() const { return _pictureCount; }
    const std::string& Name() const override { return Component::Name(); }
    Engine::SceneObject& Root() const override { return Object(); }
    AdventDraggable& Draggable() const override { return *_draggable; }

    bool IsMoved() const override { return bool(_holder); }
    bool IsInteractive() const override { return _collider && _collider->IsSwitchedOn(); }
    bool IsShown() const override { return Shown().IsSwitchedOn(); }
    void SetShown(bool isShown) { Shown().SetActive(isShown); }
    int StackOrder() const { return _stackGroup ? _stackGroup->order : -1; }

    Engine::Box DrawnRectAt(Engine::Vec2 world) const override;
    Engine::Box RestWorldRect() const override;

    void MarkPlaced(Engine::Vec3 world) override;
    void MarkMoved(Engine::SceneObject& stackRoot) override;
    void SetStackOrder(int order) override;
    void SetInteractive(bool isInteractive) override;
    void SetTapSize(Engine::Vec2 worldSize) override;

private:
    void Setup(std::string id, std::string path, int day);
    void MakePressArea(Engine::SceneObject& picture, Engine::Vec2 drawnSize);
    Engine::SceneObject& Shown() const { return _holder ? *_holder : Object(); }

    std::string _id, _path;
    int _day = 0;
    int _pictureCount = 0;
    Engine::Ref<AdventDraggable> _draggable;
    Engine::Ref<Engine::BoxCollider> _collider;  // none when it draws nothing
    Engine::Ref<Engine::SceneObject> _homeParent;
    Engine::Ref<Engine::SceneObject> _holder;  // once it is moved: stands for the home parent in the stack
    Engine::Ref<Engine::SortingGroup> _stackGroup;
    Engine::Box _restOffset{{}, {}};  // what it draws, seen from its own place
    float _restScale = 1;
};

}  // namespace TC::World::Game::AdventCalendar
