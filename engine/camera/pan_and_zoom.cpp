/*
 * Turns fingers and the mouse's wheel into a goal, a middle and a half height, and lets the rig
 * follow it softly. Each update first checks whether others have moved the camera, then collects
 * the fingers, pinches or pans, reads the wheel and glides. Pan and Zoom change only the goal;
 * Glide alone moves the rig.
 */
#include "engine/camera/pan_and_zoom.h"

#include <algorithm>

#include "engine/input/finger.h"
#include "engine/time/clock.h"

namespace Engine {

static const Registered<PanAndZoom> registered;

void PanAndZoom::Describe(Fields& field) {
    FIELDS(field, canPan, canZoom, closest, farthest, spreadPerDoubling, wheelPerDoubling, softness, leavesUiAlone);
}

CameraRig& PanAndZoom::Rig() const {
    if (auto rig = Get<CameraRig>()) return *rig;
    throw std::runtime_error("A PanAndZoom needs a CameraRig on its object");
}

void PanAndZoom::OnEnabled() {
    StopGliding();
    // Needs the fresh size from StopGliding. Zoom measures its limits from this value, and later
    // calls of StopGliding leave it alone, so the limits don't wander.
    _firstHalfHeight = _halfHeight;
}

void PanAndZoom::OnDisabled() {
    _free.clear();
    _fingers = {};
    isPanning = isZooming = false;
}

void PanAndZoom::StopGliding() {
    // With goal and shown values equal, Glide has nothing to do.
    _center = _shownCenter = Rig().Center();
    _halfHeight = _shownHalfHeight = Rig().HalfHeight();
}

void PanAndZoom::ForgetFinger() { _last.reset(); }

void PanAndZoom::OnUpdate() {
    if (!Rig().IsEnabled()) return OnDisabled();  // nobody sees meanwhile which fingers are lifted
    // Comparing exactly works because Glide reads the shown values back from the rig after each
    // step.
    if (Rig().Center() != _shownCenter || Rig().HalfHeight() != _shownHalfHeight) StopGliding();

    const std::vector<Touch> fingers = FreeFingers();
    const auto leader = _fingers.Now();
    // Another finger lies elsewhere; measured from the old one's place, the view would jump by the
    // distance between them.
    if (std::exchange(_panFinger, leader) != leader) ForgetFinger();
    isZooming = false;
    // Of three fingers the last two in the list pinch. While neither of them has moved, the leader
    // may still pan.
    if (canZoom && fingers.size() >= 2 && (fingers.back().hasMoved || fingers.end()[-2].hasMoved)) {
        Pinch(fingers.end()[-2], fingers.back());
    } else if (canPan && leader) {
        Pan(*Input::Find(*leader));
    } else {
        isPanning = false;
        ForgetFinger();
    }
    const float wheel = Input::Wheel();
    if (canZoom && wheel != 0 && !IsForUi(Input::MousePosition())) {
        Zoom(PinchedHalfHeight(_halfHeight, wheel, wheelPerDoubling), Input::MousePosition());
    }
    Glide();
}

// In the order in which they came.
std::vector<Touch> PanAndZoom::FreeFingers() {
    std::vector<Touch> free;
    for (const Touch& touch : Input::Touches()) {
        if (touch.phase >= TouchPhase::Ended) {
            _free.erase(touch.id);
            _fingers.EndWithHand(touch.id);
        }
        // UI is asked only when a finger goes down: one that slides off UI stays excluded, one
        // that slides onto it keeps its hold.
        if (touch.phase == TouchPhase::Began && !IsForUi(touch.screen)) {
            _free.insert(touch.id);
            _fingers.Begin(touch.id, touch.screen);
        }
        if (_free.contains(touch.id)) free.push_back(touch);
    }
    return free;
}

bool PanAndZoom::IsForUi(Vec2 screen) const { return leavesUiAlone && !Input::UiAt(screen).empty(); }

// Where the view has nowhere to go, a finger that slides a little only taps.
bool PanAndZoom::IsTap(const Touch& finger) const {
    const Vec2 way = finger.screen - _fingers.StartOf(finger.id);
    // At a bound the view can't follow, so this equals the present middle and only TapSlide limits
    // the tap. Elsewhere the tap ends at whichever limit is passed first.
    const Vec2 there = Rig().bounds.Hold(_center - way * UnitsPerPixel(), ViewSize());
    return Length(way) <= TapSlide() && Distance(there, _center) <= DragThreshold() * UnitsPerPixel();
}

void PanAndZoom::Pan(const Touch& finger) {
    if (!isPanning && IsTap(finger)) return;
    if (!std::exchange(isPanning, true)) {
        Input::CancelClicks();
        Event_PanBegan.Raise();
    }
    // In the first frame of a pan there is no last place, so the way is zero and the slide that
    // began the pan doesn't make the view jump.
    const Vec2 before = std::exchange(_last, finger.screen).value_or(finger.screen);
    _center = Rig().bounds.Hold(_center - (finger.screen - before) * UnitsPerPixel(), ViewSize());
}

void PanAndZoom::Pinch(const Touch& a, const Touch& b) {
    // After a pinch, a finger that stays has to pass the tap test again before it pans.
    isPanning = false;
    ForgetFinger();
    const Vec2 screen = Rig().GetCamera().PixelSize();
    const auto spread = [&](Vec2 from, Vec2 to) { return Length((to - from) / screen); };
    // The spread now less the one a frame ago, both as parts of the screen: from 0.30 to 0.44
    // gives 0.14.
    const float by = spread(a.screen, b.screen) - spread(a.screen - a.delta, b.screen - b.delta);
    if (by == 0) return;
    Input::CancelClicks();
    Zoom(PinchedHalfHeight(_halfHeight, by, spreadPerDoubling), (a.screen + b.screen) / 2);
}

// What lies under the fingers stays there.
void PanAndZoom::Zoom(float halfHeight, Vec2 around) {
    const Vec2 fromMiddle = around - Rig().GetCamera().PixelSize() / 2;
    // Must come before the new half height is set, as UnitsPerPixel reads it. On a screen 1000
    // pixels high with half height 5, a point 200 pixels from the middle is 2 units away; at 2.5
    // it is 1 unit, so the middle moves 1 unit towards it.
    const Vec2 kept = _center + fromMiddle * UnitsPerPixel();
    const float nearest = _firstHalfHeight / std::max(closest, 1.f);
    // A first half height of 5 with closest 2 and farthest 1 allows 2.5 to 5. The inner max keeps
    // the upper limit from falling below the lower one, which std::clamp doesn't allow.
    _halfHeight = std::clamp(halfHeight, nearest, std::max(nearest, _firstHalfHeight * farthest));
    _center = Rig().bounds.Hold(kept - fromMiddle * UnitsPerPixel(), ViewSize());
    isZooming = true;
}

void PanAndZoom::Glide() {
    if (_center == _shownCenter && _halfHeight == _shownHalfHeight) return;
    const float near = UnitsPerPixel() / 2;  // nobody sees the rest of the way
    const float part = SoftPart(Clock::Delta(), softness);
    const bool hasArrived = Distance(_center, _shownCenter) < near && std::abs(_halfHeight - _shownHalfHeight) < near;
    const Vec2 center = hasArrived ? _center : Lerp(_shownCenter, _center, part);
    const float halfHeight = hasArrived ? _halfHeight : Lerp(_shownHalfHeight, _halfHeight, part);
    // Stays true while the size still glides after the fingers have gone.
    isZooming = isZooming || halfHeight != _shownHalfHeight;
    if (halfHeight != _shownHalfHeight) Rig().SetHalfHeight(halfHeight);
    Rig().MoveTo(center);
    _shownCenter = Rig().Center();
    _shownHalfHeight = Rig().HalfHeight();
    // Makes the goal what the rig really shows, so a place that it didn't quite take isn't tried
    // again each frame.
    if (hasArrived) StopGliding();
}

Vec2 PanAndZoom::ViewSize() const { return {2 * _halfHeight * Rig().GetCamera().Aspect(), 2 * _halfHeight}; }
float PanAndZoom::UnitsPerPixel() const { return 2 * _halfHeight / Rig().GetCamera().PixelSize().y; }

}  // namespace Engine
