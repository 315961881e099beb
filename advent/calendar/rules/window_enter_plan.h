#pragma once
#include <algorithm>
#include <string>

namespace TC::World::Game::AdventCalendar {

// The way through a window: the camera comes closer, a light grows out of the window, and white covers both. Times are
// seconds since the tap.
struct AdventWindowEnterPlan {
    static constexpr float BLOOM_START_DIAMETER = 1.5f, BLOOM_END_DIAMETER = 9;  // in half heights of the last view
    static constexpr float BLOOM_FADE_IN_SECONDS = 0.2f;

    float ZoomSeconds = 0;
    float WhiteSeconds = 0;
    bool PlaysLight = false;

    static AdventWindowEnterPlan For(float zoomSeconds, float whiteSeconds, bool skipsTransitions);

    constexpr float WhiteStartSeconds() const { return ZoomSeconds - WhiteSeconds; }  // all is white when it ends
    constexpr float TotalSeconds() const { return ZoomSeconds; }
    constexpr float BurstSeconds() const { return 0; }
    constexpr float BloomSeconds() const { return ZoomSeconds; }
    constexpr float BloomFadeInSeconds() const { return std::min(ZoomSeconds, BLOOM_FADE_IN_SECONDS); }

    float BloomDiameter(float zoomHalfHeight, float seconds) const;
    float BloomAlpha(float seconds) const;
    std::string Describe() const;
};

}  // namespace TC::World::Game::AdventCalendar
