#pragma once
#include <map>
#include <optional>

#include "engine/camera/camera_rig.h"
#include "engine/camera/pan_and_zoom.h"

namespace TC::World::Game::AdventCalendar {

// Decides when the child may look about in an advent scene: not while it carries something, not with a finger on a
// button, and not with a hand that merely rests on the screen. It stands on the scene's camera, with a CameraRig, a
// PanAndZoom and an AdventCameraScale.
class AdventCameraControl : public Engine::Component {
public:
    static constexpr int Order = -10;  // before the PanAndZoom beside it

    void OnCreated() override;
    void OnUpdate() override;

    Engine::CameraRig& Rig() const;
    Engine::Camera& GameCamera() const { return Rig().GetCamera(); }
    float WorldScale() const;
    float MaxZoomIn() const;

    // From now on the child may go from the whole view, given by its half height, to one that is so much closer.
    void EnableUserControl(float maxZoomInAmount, float fitHalfHeight);
    void EnableUserControl(float fitHalfHeight) { EnableUserControl(MaxZoomIn(), fitHalfHeight); }
    void DisableUserControl();
    bool IsUserControlEnabled() const;

    // While something is carried
    void SuppressPanAndZoom(bool suppress);
    bool IsDragSuppressed() const { return _suppressedByDrag; }

    // Grows with every pan, pinch and zoom: a press during which it has changed was no tap.
    int GestureStamp() const { return _gestureStamp; }

    float CurrentHalfHeight() const { return Rig().HalfHeight(); }
    float MinHalfHeight() const;
    float MaxHalfHeight() const;
    bool CanZoomIn() const;
    bool CanZoomOut() const;
    bool ZoomBy(float factor, float seconds);  // false: nothing is left to zoom, or it isn't allowed now

    Engine::Event<> ZoomChanged;
    Engine::Event<> ScreenSizeChanged;

private:
    struct Finger {
        Engine::Vec2 start;
        double landedAt;
        bool isOverUi;
        float travel = 0;
        bool hasMoved = false;
    };

    Engine::PanAndZoom& Extension() const;
    void TrackFingers();
    bool IsPinching() const;
    void ApplyAllowance();
    void PanBegan() { ++_gestureStamp; }
    void ViewChanged();

    std::map<int, Finger> _fingers;  // that are down, the mouse among them
    bool _suppressedByDrag = false;
    int _gestureStamp = 0;
    float _referenceHalfHeight = 0;  // when the child was last let in
    float _lastHalfHeight = 0;
    Engine::Vec2 _screenSize;
};

// Where a press of the + or the - button leads to.
namespace AdventButtonZoom {

std::optional<float> Target(float currentHalfHeight, float factor, float minHalfHeight, float maxHalfHeight,
                            bool dragSuppressed);

}  // namespace AdventButtonZoom
}  // namespace TC::World::Game::AdventCalendar
