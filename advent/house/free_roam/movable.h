#pragma once
#include <string>

#include "engine/math/box.h"

namespace Engine {
class SceneObject;
}

namespace TC::World::Game::AdventCalendar {

class AdventDraggable;

// Something that the child can put anywhere in the house. Once it has been moved it lies in the house's stack, above
// all that it has left behind. Places and sizes are those of the world.
class IAdventHouseMovable {
public:
    virtual ~IAdventHouseMovable() = default;

    virtual const std::string& Id() const = 0;  // its saved moves are kept under it
    virtual int Day() const = 0;                // in whose room it was made
    virtual const std::string& Name() const = 0;
    virtual Engine::SceneObject& Root() const = 0;  // what moves when it is moved
    virtual AdventDraggable& Draggable() const = 0;

    virtual bool IsMoved() const = 0;
    virtual bool IsInteractive() const = 0;
    virtual bool IsShown() const = 0;
    virtual Engine::Box RestWorldRect() const = 0;                  // what it draws at home,
    virtual Engine::Box DrawnRectAt(Engine::Vec2 world) const = 0;  // and if its root stood elsewhere

    virtual void MarkPlaced(Engine::Vec3 world) = 0;  // that is its home now
    virtual void MarkMoved(Engine::SceneObject& stackRoot) = 0;
    virtual void SetStackOrder(int order) = 0;
    virtual void SetInteractive(bool isInteractive) = 0;
    virtual void SetTapSize(Engine::Vec2 worldSize) = 0;
};

}  // namespace TC::World::Game::AdventCalendar
