/*
 * Fits the times of the zoom and the white together, and then tells how wide and how opaque the
 * light is at a given second.
 */
#include "advent/calendar/rules/window_enter_plan.h"

#include <cmath>
#include <numbers>

#include "advent/presentation/frame/house_grid.h"
#include "engine/text/format.h"

namespace TC::World::Game::AdventCalendar {

AdventWindowEnterPlan AdventWindowEnterPlan::For(float zoomSeconds, float whiteSeconds, bool skipsTransitions) {
    const float zoom = AdventHouseHandOff::FadeSeconds(zoomSeconds, skipsTransitions);
    const float white = AdventHouseHandOff::FadeSeconds(whiteSeconds, skipsTransitions);
    // White may not last longer than the zoom, or it would have to start before the tap: zoom 1 s
    // and white 1.5 s give white 1 s, starting at 0.
    return {zoom, std::clamp(white, 0.f, zoom), zoom > 0 && !skipsTransitions};
}

float AdventWindowEnterPlan::BloomDiameter(float zoomHalfHeight, float seconds) const {
    // Squared, the growth starts slowly: halfway the diameter is 1.5 + 7.5 * 0.25 = 3.375 half
    // heights. Without a zoom it is at its end at once.
    const float part = ZoomSeconds > 0 ? std::clamp(seconds / ZoomSeconds, 0.f, 1.f) : 1;
    return std::max(zoomHalfHeight, 0.f) * std::lerp(BLOOM_START_DIAMETER, BLOOM_END_DIAMETER, part * part);
}

float AdventWindowEnterPlan::BloomAlpha(float seconds) const {
    const float fade = BloomFadeInSeconds();
    // Keeps the division below from a fade of zero.
    if (fade <= 0) return seconds >= 0 ? 1 : 0;
    return std::sin(std::clamp(seconds / fade, 0.f, 1.f) * std::numbers::pi_v<float> / 2);
}

std::string AdventWindowEnterPlan::Describe() const {
    const std::string way =
        Engine::Format("zoom {0:F2} s from the tap, white {1:F2} s from {2:F2} s, opaque at {3:F2} s, ", ZoomSeconds,
                       WhiteSeconds, WhiteStartSeconds(), TotalSeconds());
    if (!PlaysLight) return way + "no burst or bloom (SkipTransitions)";
    return way +
           Engine::Format("sparkle burst at {0:F2} s, light bloom {1:0.#}→{2:0.#} zoom half-heights over {3:F2} s",
                          BurstSeconds(), BLOOM_START_DIAMETER, BLOOM_END_DIAMETER, BloomSeconds());
}

}  // namespace TC::World::Game::AdventCalendar
