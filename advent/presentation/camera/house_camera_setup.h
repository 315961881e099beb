#pragma once
#include "engine/camera/camera_rig.h"
#include "engine/physics/collider.h"

namespace TC::World::Game::AdventCalendar {

// On the camera of the house: fits the whole house before anything else of the scene begins, and remembers that view.
class AdventHouseCameraSetup : public Engine::Component {
public:
    static constexpr int Order = -14000;

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;

    float ApplyHouseFit();    // returns the half height of the view
    bool IsFitStale() const;  // the screen has changed since

    float HouseFitHalfHeight() const { return _houseFitHalfHeight; }
    const Engine::ViewBounds& HouseBoundaries() const { return _houseBoundaries; }
    Engine::Vec2 FittedPixelSize() const { return _fittedPixelSize; }
    Engine::Box HouseBounds() const;

private:
    Engine::CameraRig& Rig() const;

    Engine::Ref<Engine::BoxCollider> _houseBounds;
    float _houseFitHalfHeight = 0;
    Engine::ViewBounds _houseBoundaries;
    Engine::Vec2 _fittedPixelSize;
};

}  // namespace TC::World::Game::AdventCalendar
