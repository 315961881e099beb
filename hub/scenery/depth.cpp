/*
 * Shifts its object sideways a little each frame, towards the pointer and with a slow sway.
 */
#include "hub/scenery/depth.h"

#include <algorithm>

#include "engine/draw/screen.h"
#include "engine/input/input.h"
#include "engine/time/clock.h"

namespace Hub {

using namespace Engine;

static const Registered<Depth> registered;

void Depth::OnUpdate() {
    constexpr float touched = 0.7f, adrift = 0.3f;  // the parts of its reach
    const float side = std::clamp(Input::PointerPosition().x / Screen::Size().x * 2 - 1, -1.f, 1.f);
    // The parts add up to 1, so it stays within reach. With a reach of 10 and the pointer at three
    // quarters of the width, side is 0.5: 3.5, give or take 3.
    const float wanted = _reach * (touched * side + adrift * float(std::sin(Clock::Now() * 0.4)));
    const float step = (wanted - _shift) * Clamp01(1.5f * Clock::Delta());
    _shift += step;
    // Adds only the step, so movement from elsewhere is kept.
    Object().SetLocalPosition(Object().LocalPosition() + Vec3(step, 0));
}

}  // namespace Hub
