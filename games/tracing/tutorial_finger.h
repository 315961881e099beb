#pragma once
#include "engine/draw/sprite.h"

namespace Tracing {

// The finger that shows how a letter is drawn. It pauses when it presses, and when it is lifted.
class TracingTutorialFinger final : public Engine::Component {
public:
    void Activate(Engine::Vec3 position);
    void Deactivate();
    void Click();
    void Release();
    void UpdatePosition(Engine::Vec2 currentTarget);  // a frame's way nearer, and exactly there at last

    bool fingerDown() const { return m_clicking; }
    bool IsPausing() { return IsCallWaiting(&TracingTutorialFinger::EnableMove); }

    void Describe(Engine::Fields& field) override;

private:
    static constexpr float TRACE_TUTORIAL_FINGER_SPEED = 4;  // units in a second

    void EnableMove() { m_canMove = true; }
    void MoveAfter(float seconds);
    void SetCursorClick(bool isClick);

    Engine::Ref<Engine::Sprite> m_spriteRenderer;
    Engine::Ref<Engine::Picture> m_cursorNormalSprite, m_cursorClickSprite;
    bool m_isShowing = false, m_clicking = false, m_canMove = false;
};

}  // namespace Tracing
