/*
 * Draws the glow and the rays for one moment of the way into a window. ShowAt works out size,
 * alpha and angle afresh from the elapsed seconds and the plan, and keeps nothing between calls,
 * so the caller owns the clock. Either sprite may be missing.
 */
#include "advent/calendar/window/window_light.h"

#include <algorithm>
#include <cmath>

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventWindowLight> registered;

void AdventWindowLight::Describe(Fields& field) {
    FIELDS(field, _bloom, _rays, _bloomAlpha, _raysAlpha, _raysScale, _raysDegreesPerSecond);
}

void AdventWindowLight::ShowAt(float seconds, const AdventWindowEnterPlan& plan, float zoomHalfHeight) {
    const float diameter = plan.BloomDiameter(zoomHalfHeight, seconds), alpha = plan.BloomAlpha(seconds);
    Show(_bloom, diameter, alpha * _bloomAlpha, 0);
    // The angle comes from the time, not from the last angle: at -30 degrees per second it is -15
    // after half a second.
    Show(_rays, diameter * _raysScale, alpha * _raysAlpha, _raysDegreesPerSecond * seconds);
}

void AdventWindowLight::Hide() {
    for (const auto& light : {_bloom, _rays}) {
        if (light) light->SetEnabled(false);
    }
}

// The diameter is one in the world.
void AdventWindowLight::Show(const Ref<Sprite>& light, float diameter, float alpha, float degrees) {
    if (!light || !light->picture) return;
    SceneObject& object = light->Object();
    const Vec2 size = light->picture->size / PixelsPerUnit;
    const float around = object.Parent() ? std::abs(object.Parent()->Scale().x) : 1;
    // Divides by the picture's longer side and by the parent's scale: for a diameter of 6, a
    // picture of 2 by 1 units and a parent scaled by 3, the local scale is 6 / 2 / 3 = 1. The
    // limits prevent a division by zero.
    object.SetLocalScale(diameter / std::max({size.x, size.y, 0.0001f}) / std::max(around, 0.0001f));
    object.SetLocalAngle(degrees);
    light->color.a = alpha;
    light->SetEnabled(alpha > 0);
}

}  // namespace TC::World::Game::AdventCalendar
