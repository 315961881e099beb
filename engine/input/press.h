#pragma once
#include <map>

#include "engine/input/pointer_event.h"
#include "engine/scene/type.h"

namespace Engine {

class Component;
class Targets;

// What one finger, or one button of the mouse, does from its press to its release, told to the objects that it
// concerns. They may hide, move or destroy anything meanwhile.
class Press {
public:
    void Begin(int pointer, Vec2 screen, std::map<int, Press>& all);
    void MoveTo(Vec2 screen) { _screen = screen; }
    void TellMove();                      // once a frame is enough
    void End(std::map<int, Press>& all);  // of fingers on one thing the first that is lifted clicks it
    void Cancel();                        // the finger is gone without having been lifted: no click, no drop
    void CancelClick() { _canClick = false; }
    void LetGoOf(const SceneObject& going);  // the press goes on without it
    bool IsDown() const { return _isDown; }

private:
    using Method = void (Component::*)(PointerEvent&);
    void Tell(const Ref<SceneObject>& object, Hook hook, Method method);
    void TellUp();
    void TellEndOfDrag();
    void Aim();
    void NoticeOthers(std::map<int, Press>& all);
    bool MeansItsThing(const Targets& targets) const;

    PointerEvent _event;
    Vec2 _screen;
    float _depth = 0;  // of the plane that it moves on
    Ref<SceneObject> _up, _click, _drag;
    bool _isDown = false;
    bool _canClick = false;
    bool _hasCompany = false;  // another hand plays at the same time
};

}  // namespace Engine
