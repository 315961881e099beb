#pragma once
#include <set>
#include <vector>

#include "engine/camera/camera_rig.h"
#include "engine/input/input.h"
#include "engine/input/leading_finger.h"

namespace Engine {

// Lets a child look about: one finger or the mouse pulls the world along, two fingers or the wheel make it larger and
// smaller. It needs a CameraRig on its object, whose bounds it respects; the view stops softly there. Switched on, it
// starts from what the camera shows then, and does so again whenever other code has moved the camera.
//
//     "Camera": { "Camera": {}, "CameraRig": { "bounds": { ... } }, "PanAndZoom": { "canZoom": false } }
//
// Fingers that lie still only tap. A pan belongs to the first one that really moves, and never passes to another one.
// It takes the click of its press.
class PanAndZoom : public Component {
public:
    void Describe(Fields& field) override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnUpdate() override;

    // For code that takes the camera or the finger over for a while
    void StopGliding();   // the camera stays where it is now
    void ForgetFinger();  // a pan goes on from where its finger is next, without a jump

    Event<> Event_PanBegan;

    bool canPan = true, canZoom = true;
    float closest = 2, farthest = 1;  // how much larger and smaller than when this was switched on
    float spreadPerDoubling = 0.28f;  // of the screen, that two fingers spread to show everything twice as large
    float wheelPerDoubling = 6;       // steps of the mouse's wheel, likewise
    float softness = 0.08f;           // seconds that the view lags behind the finger, and glides on without it
    bool leavesUiAlone = true;        // a finger that went down on UI, and a wheel above it, do nothing here

    bool isPanning = false;
    bool isZooming = false;  // in this frame

private:
    std::vector<Touch> FreeFingers();
    bool IsTap(const Touch& finger) const;
    void Pan(const Touch& finger);
    void Pinch(const Touch& a, const Touch& b);
    void Zoom(float halfHeight, Vec2 around);
    void Glide();
    bool IsForUi(Vec2 screen) const;
    float UnitsPerPixel() const;  // at the size that it is gliding to
    Vec2 ViewSize() const;        // likewise
    CameraRig& Rig() const;

    std::set<int> _free;     // the fingers that are down and didn't begin on UI: they can pinch
    LeadingFinger _fingers;  // those of them that can pan
    std::optional<int> _panFinger;
    std::optional<Vec2> _last;  // where the pan has followed its finger to

    float _firstHalfHeight = 0;
    Vec2 _center, _shownCenter;  // where it glides to, and where it has brought the camera
    float _halfHeight = 0, _shownHalfHeight = 0;
};

}  // namespace Engine
