#pragma once
#include "engine/camera/view_rules.h"
#include "engine/draw/camera.h"
#include "engine/tween/tween.h"

namespace Engine {

// Leads the upright, orthographic camera on its object: gives it a size and a place, keeps its view inside bounds, and
// tells when that view changes.
//
//     "Camera": { "position": [0, 0, -10], "Camera": {}, "CameraRig": { "bounds": { "left": -9.6, "right": 60 } } }
//
// Other code may move the camera as well: the rig always goes on from where it finds it. While it is switched off it
// ignores new sizes, and the camera belongs to others. All calls also work before its own created hook.
class CameraRig : public Component {
public:
    void Describe(Fields& field) override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

    Camera& GetCamera() const;
    float HalfHeight() const { return GetCamera().size; }
    Vec2 Center() const;  // of its view, without any shaking
    Box View() const { return Box::Around(Center(), GetCamera().ViewSize()); }

    // At once
    void SetHalfHeight(float halfHeight);
    void MoveTo(Vec2 center);
    void Show(const Box& view) { SetHalfHeight(view.Size().y / 2), MoveTo(view.Center()); }

    // Over some time; also a change that changes nothing tells its end. One that is replaced or stopped has none.
    void Resize(float halfHeight, float seconds, Ease ease = Ease::InOutSine);
    void StopResizing() { _resizing.Stop(); }
    bool IsResizing() const { return _resizing.IsAlive(); }
    void Shake(const CameraShake& shake);

    // Goes on from what code has done to the camera itself, and tells of its new size.
    void TakeOver();

    // The size to come home to: the first one, until another is made that.
    float HomeHalfHeight() const { return _home.value_or(HalfHeight()); }
    void MakeHome() { _home = HalfHeight(); }

    Event<Vec2> Event_SizeChanged;  // the view's new size in units, at each step; also when the screen changes
    Event<> Event_ResizeOver;

    ViewBounds bounds;  // for each move from now on

private:
    void Size(float halfHeight);
    void Place(Vec2 center);
    void ShakeTo(Vec3 aside);

    std::optional<float> _home;
    Vec2 _toldSize;
    Vec2 _center;  // where it has put the camera,
    Vec3 _shaken;  // how far beside and turned,
    Vec3 _placed;  // and both together, as the object has it
    Tween _resizing, _shaking;
};

}  // namespace Engine
