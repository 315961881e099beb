#pragma once
#include "advent/activity/model/activity_step.h"
#include "engine/math/vec.h"

namespace TC::World::Game::AdventCalendar {

class AdventDraggable;

// Takes things that are dropped on it. It stands on an object with colliders, or above them.
class IAdventDropTarget {
public:
    virtual ~IAdventDropTarget() = default;
    virtual bool CanAccept(AdventDraggable& item) = 0;
    virtual void Accept(AdventDraggable& item) = 0;
};

// A drop target that can say why it doesn't take something.
class IAdventDropRefuser {
public:
    virtual ~IAdventDropRefuser() = default;
    virtual AdventDropRefusal RefusalFor(AdventDraggable& item) = 0;  // None: no objection
    virtual void Refuse(AdventDraggable& item, AdventDropRefusal refusal) = 0;
};

// Something that is dragged without being carried away, such as the hand of a clock: it follows the finger in its own
// way. It stands on the object of its draggable; points are in the world.
class IAdventDragFollower {
public:
    virtual ~IAdventDragFollower() = default;
    virtual void BeginFollow(Engine::Vec2 pointer) = 0;
    virtual void Follow(Engine::Vec2 pointer) = 0;
    virtual void EndFollow(bool isDropped) = 0;
};

}  // namespace TC::World::Game::AdventCalendar
