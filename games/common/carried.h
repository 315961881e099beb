#pragma once
#include "engine/scene/component.h"
#include "games/common/grip.h"

namespace Games {

// Something that a finger picks up, carries and lets go. It follows in every frame; what its release means is the
// game's affair. While a second finger is down it stands still.
class Carried : public Engine::Component {
public:
    void OnPointerDown(Engine::PointerEvent& event) override;
    void OnPointerUp(Engine::PointerEvent& event) override;
    void OnUpdate() override;

    bool IsCarried() const { return _grip.Finger().has_value(); }

    bool canBeTaken = true;

protected:
    virtual void Taken() = 0;
    virtual void LetGo(Engine::Vec2 screen, bool isCancelled) = 0;  // cancelled: not by the child's will

    Grip _grip;
};

}  // namespace Games
