/*
 * Shows the player's flight in the plane each frame: vertical speed becomes tilt, forward speed
 * drives the propeller and puffs, and player events start a shake or a loop whose angle adds to
 * the tilt.
 */
#include "games/sidescrolling/flight/plane.h"

#include <algorithm>
#include <cmath>

#include "engine/time/clock.h"
#include "engine/tween/tween.h"

namespace SideScrolling {

using namespace Engine;

static const Registered<SideScrollingPlane> registered;

void SideScrollingPlane::Describe(Fields& field) { FIELDS(field, _player, _propeller, _puffs); }

void SideScrollingPlane::OnEnabled() {
    Listen(_player->Event_CollisionObsticle, &SideScrollingPlane::Shake);
    Listen(_player->Event_Complete, &SideScrollingPlane::Loop);
}

void SideScrollingPlane::OnUpdate() {
    constexpr float steepest = 16, quickness = 7;
    // Climbing at 2 tilts it by 10 degrees; from 3.2 on it stays at 16.
    const float climb = std::clamp(_player->childTargetBody().velocity.y * 5, -steepest, steepest);
    _nose = Lerp(_nose, climb, Clamp01(quickness * Clock::Delta()));
    Object().SetLocalAngle(_nose + _loop);

    const float speed = _player->speed();
    _turn += (500 + 120 * speed) * Clock::Delta();
    // The factor turns degrees into radians.
    _propeller->SetLocalScale({1, std::cos(_turn * 0.0175f), 1});
    _puffs->rate = 3 + 2 * speed;
}

void SideScrollingPlane::Loop() {
    // Ending at 360 looks like 0, so the next loop starts without a jump.
    Tween::Value(this, 0, 360, 1.3f, [this](float angle) { _loop = angle; }).Ease(Ease::InOutSine);
}

void SideScrollingPlane::Shake() { Tween::PunchPosition(&Object(), {0.25f, 0.12f}, 0.8f, 6); }

}  // namespace SideScrolling
