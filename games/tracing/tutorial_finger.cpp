/*
 * Shows a finger that glides towards a target and rests after each press and lift. Activate makes
 * it visible but doesn't let it move: that takes a Click or Release, whose pause ends in
 * EnableMove. UpdatePosition has to be called every frame and does nothing during a pause.
 */
#include "games/tracing/tutorial_finger.h"

#include "engine/time/clock.h"
#include "engine/tween/tween.h"

namespace Tracing {

using namespace Engine;

static const Registered<TracingTutorialFinger> registered;

void TracingTutorialFinger::Describe(Fields& field) {
    FIELDS(field, m_spriteRenderer, m_cursorNormalSprite, m_cursorClickSprite);
}

void TracingTutorialFinger::Activate(Vec3 position) {
    m_isShowing = true;
    Object().SetLocalPosition(position);
    SetCursorClick(false);
    Tween::StopAll(m_spriteRenderer.Get());
    Tween::Alpha(m_spriteRenderer.Get(), 1, 0.3f);
}

void TracingTutorialFinger::Deactivate() {
    Tween::StopAll(m_spriteRenderer.Get());
    Tween::Alpha(m_spriteRenderer.Get(), 0, 0.3f);
    m_canMove = m_isShowing = false;
    // A call still waiting would let the finger move too early when it is shown again.
    CancelCalls(&TracingTutorialFinger::EnableMove);
}

void TracingTutorialFinger::Click() {
    SetCursorClick(true);
    MoveAfter(0.5f);
}

void TracingTutorialFinger::Release() {
    SetCursorClick(false);
    MoveAfter(1);
}

void TracingTutorialFinger::MoveAfter(float seconds) {
    m_canMove = false;
    CallLater(seconds, &TracingTutorialFinger::EnableMove);
}

void TracingTutorialFinger::SetCursorClick(bool isClick) {
    m_spriteRenderer->picture = isClick ? m_cursorClickSprite : m_cursorNormalSprite;
    m_clicking = isClick;
}

void TracingTutorialFinger::UpdatePosition(Vec2 currentTarget) {
    if (!m_canMove || !m_isShowing) return;
    const Vec3 place = Object().LocalPosition(), target(currentTarget, place.z);
    const float step = TRACE_TUTORIAL_FINGER_SPEED * Clock::Delta(), way = Distance(place, target);
    // At 4 units a second, a frame of 0.05 seconds covers 0.2: a way of 1 shrinks by a fifth, a
    // way of 0.1 ends on the target. A way of 0 takes the first branch too, so nothing is divided
    // by 0.
    Object().SetLocalPosition(way <= step ? target : place + (target - place) * (step / way));
}

}  // namespace Tracing
