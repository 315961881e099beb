/*
 * Computes camera views between two boxes from times the caller passes in; nothing here moves a
 * camera or remembers a start. The intro waits out its hold and then blends, while the outro
 * blends from the beginning. Both share one easing and one way of blending.
 */
#include "advent/presentation/camera/camera_intro.h"

#include <algorithm>
#include <cmath>

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

// The intro

bool AdventCameraIntro::Plays(bool hasFocus, bool introFromRoom, bool firstEntry) {
    return hasFocus && introFromRoom && firstEntry;
}

float AdventCameraIntro::LandsAfter(float holdSeconds, float zoomSeconds) {
    return std::max(holdSeconds, 0.f) + std::max(zoomSeconds, 0.f);
}

bool AdventCameraIntro::HasLanded(float elapsed, float holdSeconds, float zoomSeconds) {
    return elapsed >= LandsAfter(holdSeconds, zoomSeconds);
}

float AdventCameraIntro::PromptAfter(float fadeSeconds, bool plays, float holdSeconds, float zoomSeconds) {
    return std::max(fadeSeconds, 0.f) + (plays ? LandsAfter(holdSeconds, zoomSeconds) : 0);
}

float AdventCameraIntro::ZoomFraction(float elapsed, float holdSeconds, float zoomSeconds, Ease ease) {
    const float moving = elapsed - std::max(holdSeconds, 0.f);
    // The hold is tested before the zoom time, so a zoom of 0 seconds still waits and then jumps
    // to the end without a division by 0. With a hold of 1 and a zoom of 2, second 2 is at
    // progress 0.5.
    if (moving <= 0) return 0;
    if (zoomSeconds <= 0) return 1;
    return AdventCameraOutro::Fraction(moving / zoomSeconds, ease);
}

Box AdventCameraIntro::ViewAt(const Box& from, const Box& to, float fraction) {
    // The clamp keeps the view between the two boxes even if an easing overshoots.
    const float part = Clamp01(fraction);
    return Box::Around(Lerp(from.Center(), to.Center(), part), Lerp(from.Size(), to.Size(), part));
}

Box AdventCameraIntro::Envelope(const Box& a, const Box& b) { return a.Grown(b); }

// The outro

bool AdventCameraOutro::Moves(const Box& from, const Box& to) {
    constexpr float Same = 0.001f;  // units
    const Vec2 growth = to.Size() - from.Size();
    // The sizes count as well, since a zoom about an unchanged centre is a move too.
    return Distance(from.Center(), to.Center()) > Same || std::abs(growth.x) > Same || std::abs(growth.y) > Same;
}

Ease AdventCameraOutro::EaseOf(Ease ease) {
    return ease == Ease::Default || ease == Ease::Custom ? DEFAULT_EASE : ease;
}

float AdventCameraOutro::Fraction(float progress, Ease ease) { return Eased(EaseOf(ease), Clamp01(progress)); }

Box AdventCameraOutro::ViewAt(const Box& from, const Box& to, float progress, Ease ease) {
    return AdventCameraIntro::ViewAt(from, to, Fraction(progress, ease));
}

}  // namespace TC::World::Game::AdventCalendar
