/*
 * Places a camera within bounds and lays a shake on top of that place. Moves, size changes and
 * screen resizes go through MoveTo, which holds the centre in bounds, and then Place, which adds
 * the shake. Tweens drive Size and ShakeTo over time.
 */
#include "engine/camera/camera_rig.h"

#include "engine/draw/screen.h"
#include "engine/math/random.h"

namespace Engine {

static const Registered<CameraRig> registered;

void CameraRig::Describe(Fields& field) { FIELDS(field, bounds); }

void CameraRig::OnCreated() {
    if (!_home) MakeHome();
    _toldSize = GetCamera().ViewSize();
}

void CameraRig::OnEnabled() { Listen(Screen::Event_Resized(), &CameraRig::TakeOver); }

void CameraRig::OnDisabled() {
    StopResizing();
    _shaking.Stop();
    // Takes off the offset and turn that the stopped shake has left.
    ShakeTo({});
}

Camera& CameraRig::GetCamera() const {
    if (Camera* camera = Get<Camera>()) return *camera;
    throw std::runtime_error("A CameraRig needs a Camera on its object");
}

Vec2 CameraRig::Center() const {
    const Vec3 place = Object().Position();
    // Still where Place put it, the object has the centre without the shake: centre 3 shaken by
    // 0.5 stands at 3.5 and gives 3. Moved to 5 by other code, it gives 5.
    return place == _placed ? _center : Vec2(place);
}

void CameraRig::SetHalfHeight(float halfHeight) {
    StopResizing();
    // The tween calls Size directly, since this method would stop it.
    Size(halfHeight);
}

void CameraRig::Size(float halfHeight) {
    // Written this way, the test also turns away NaN.
    if (!IsEnabled() || !(halfHeight > 0)) return;
    GetCamera().size = halfHeight;
    TakeOver();
}

void CameraRig::MoveTo(Vec2 center) { Place(bounds.Hold(center, GetCamera().ViewSize())); }

void CameraRig::Place(Vec2 center) {
    _center = center;
    const Vec2 at = center + Vec2(_shaken);
    Object().SetPosition({at.x, at.y, Object().Position().z});
    // Read back, so that Center compares with exactly what the object reports.
    _placed = Object().Position();
}

void CameraRig::TakeOver() {
    MoveTo(Center());
    const Vec2 size = GetCamera().ViewSize();
    if (std::exchange(_toldSize, size) != size) Event_SizeChanged.Raise(size);
}

void CameraRig::Resize(float halfHeight, float seconds, Ease ease) {
    StopResizing();
    if (!IsEnabled()) return;
    _resizing = Tween::Value(this, HalfHeight(), halfHeight, seconds, [this](float now) { Size(now); });
    _resizing.Ease(ease).Then(this, [this] { Event_ResizeOver.Raise(); });
}

void CameraRig::Shake(const CameraShake& shake) {
    _shaking.Stop();
    if (!IsEnabled()) return;
    const auto swing = [this, shake, seed = Random::Shared().Next()](float part) { ShakeTo(shake.At(part, seed)); };
    _shaking = Tween::Value(this, 0, 1, shake.seconds, swing).Ease(Ease::Linear).Unscaled(shake.isUnscaled);
}

void CameraRig::ShakeTo(Vec3 aside) {
    const Vec2 center = Center();
    // Only the difference is turned: from 2 to 5 adds 3, and a final zero takes 5 back.
    const float turned = aside.z - std::exchange(_shaken, aside).z;
    if (turned != 0) Object().SetLocalAngle(Object().LocalAngles().z + turned);
    Place(center);
}

}  // namespace Engine
