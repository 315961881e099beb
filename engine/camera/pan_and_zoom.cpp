#include "engine/camera/pan_and_zoom.h"

#include <algorithm>

#include "engine/time/clock.h"

namespace Engine {

static const Registered<PanAndZoom> registered;

static const Touch* Find(int finger) {
    const Touch* touch = Input::Find(finger);
    return touch && touch->phase < TouchPhase::Ended ? touch : nullptr;
}

void PanAndZoom::Describe(Fields& field) {
    FIELDS(field, canPan, canZoom, closest, farthest, spreadPerDoubling, wheelPerDoubling, softness, leavesUiAlone);
}

CameraRig& PanAndZoom::Rig() const {
    if (auto rig = Get<CameraRig>()) return *rig;
    throw std::runtime_error("A PanAndZoom needs a CameraRig on its object");
}

void PanAndZoom::OnEnabled() {
    StopGliding();
    _firstHalfHeight = _halfHeight;
}

void PanAndZoom::OnDisabled() {
    _fingers.clear();
    _panFinger = None;
    isPanning = isZooming = false;
}

void PanAndZoom::StopGliding() {
    _center = _shownCenter = Rig().Center();
    _halfHeight = _shownHalfHeight = Rig().HalfHeight();
}

void PanAndZoom::ForgetFinger() { _last.reset(); }

void PanAndZoom::OnUpdate() {
    if (!Rig().IsEnabled()) return;
    if (Rig().Center() != _shownCenter || Rig().HalfHeight() != _shownHalfHeight) StopGliding();

    TrackFingers();
    isZooming = false;
    const Touch* panning = Find(_panFinger);
    if (canZoom && _fingers.size() >= 2 && (_fingers.back().hasMoved || _fingers.end()[-2].hasMoved)) {
        Pinch(*Find(_fingers.end()[-2].id), *Find(_fingers.back().id));
    } else if (canPan && panning) {
        Pan(*panning);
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

void PanAndZoom::TrackFingers() {
    std::erase_if(_fingers, [](const Finger& finger) {
        const Touch* touch = Find(finger.id);
        return !touch || touch->phase == TouchPhase::Began;
    });
    if (!Find(_panFinger)) _panFinger = None;
    for (const Touch& touch : Input::Touches()) {
        if (touch.phase == TouchPhase::Began && !IsForUi(touch.screen)) _fingers.push_back({touch.id});
    }
    for (Finger& finger : _fingers) {
        const bool hasMoved = Find(finger.id)->hasMoved;
        if (std::exchange(finger.hasMoved, hasMoved) == hasMoved) continue;
        if (hasMoved && _panFinger == None) {
            _panFinger = finger.id;
            ForgetFinger();
        }
        if (!hasMoved && _panFinger == finger.id) _panFinger = None;  // it has come to rest
    }
}

bool PanAndZoom::IsForUi(Vec2 screen) const { return leavesUiAlone && !Input::UiAt(screen).empty(); }

void PanAndZoom::Pan(const Touch& finger) {
    if (!std::exchange(isPanning, true)) {
        Input::CancelClicks();
        Event_PanBegan.Raise();
    }
    const Vec2 before = std::exchange(_last, finger.screen).value_or(finger.screen);
    _center = Rig().bounds.Hold(_center - (finger.screen - before) * UnitsPerPixel(), ViewSize());
}

void PanAndZoom::Pinch(const Touch& a, const Touch& b) {
    isPanning = false;
    _panFinger = _fingers.front().id;  // it may go on when the other one is lifted
    ForgetFinger();
    const Vec2 screen = Rig().GetCamera().PixelSize();
    const auto spread = [&](Vec2 from, Vec2 to) { return Length((to - from) / screen); };
    const float by = spread(a.screen, b.screen) - spread(a.screen - a.delta, b.screen - b.delta);
    if (by == 0) return;
    Input::CancelClicks();
    Zoom(PinchedHalfHeight(_halfHeight, by, spreadPerDoubling), (a.screen + b.screen) / 2);
}

// What lies under the fingers stays there.
void PanAndZoom::Zoom(float halfHeight, Vec2 around) {
    const Vec2 fromMiddle = around - Rig().GetCamera().PixelSize() / 2;
    const Vec2 kept = _center + fromMiddle * UnitsPerPixel();
    const float nearest = _firstHalfHeight / std::max(closest, 1.f);
    _halfHeight = std::clamp(halfHeight, nearest, std::max(nearest, _firstHalfHeight * farthest));
    _center = Rig().bounds.Hold(kept - fromMiddle * UnitsPerPixel(), ViewSize());
    isZooming = true;
}

void PanAndZoom::Glide() {
    if (_center == _shownCenter && _halfHeight == _shownHalfHeight) return;
    constexpr float Near = 1e-4f;
    const float part = SoftPart(Clock::Delta(), softness);
    const bool hasArrived = Distance(_center, _shownCenter) < Near && std::abs(_halfHeight - _shownHalfHeight) < Near;
    const Vec2 center = hasArrived ? _center : Lerp(_shownCenter, _center, part);
    const float halfHeight = hasArrived ? _halfHeight : Lerp(_shownHalfHeight, _halfHeight, part);
    isZooming = isZooming || halfHeight != _shownHalfHeight;
    if (halfHeight != _shownHalfHeight) Rig().SetHalfHeight(halfHeight);
    Rig().MoveTo(center);
    _shownCenter = Rig().Center();
    _shownHalfHeight = Rig().HalfHeight();
    if (hasArrived) StopGliding();
}

Vec2 PanAndZoom::ViewSize() const { return {2 * _halfHeight * Rig().GetCamera().Aspect(), 2 * _halfHeight}; }
float PanAndZoom::UnitsPerPixel() const { return 2 * _halfHeight / Rig().GetCamera().PixelSize().y; }

}  // namespace Engine
