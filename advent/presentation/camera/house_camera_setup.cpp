/*
 * Fits the rig to a collider's box on creation and remembers the resulting half height, bounds and
 * pixel size. Nothing here refits when the screen changes: that takes a caller who asks IsFitStale
 * and calls ApplyHouseFit again.
 */
#include "advent/presentation/camera/house_camera_setup.h"

#include "advent/presentation/camera/camera_fit.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventHouseCameraSetup> registered;

void AdventHouseCameraSetup::Describe(Fields& field) { FIELDS(field, _houseBounds); }

void AdventHouseCameraSetup::OnCreated() { ApplyHouseFit(); }

CameraRig& AdventHouseCameraSetup::Rig() const {
    if (auto rig = Get<CameraRig>()) return *rig;
    throw std::runtime_error("An AdventHouseCameraSetup needs a CameraRig on its object");
}

Box AdventHouseCameraSetup::HouseBounds() const { return AdventCameraFit::WorldBounds(*_houseBounds); }

float AdventHouseCameraSetup::ApplyHouseFit() {
    _houseFitHalfHeight = AdventCameraFit::Apply(Rig(), HouseBounds());
    // Read only after the fit, as Apply has just replaced the rig's bounds.
    _houseBoundaries = Rig().bounds;
    _fittedPixelSize = Rig().GetCamera().PixelSize();
    return _houseFitHalfHeight;
}

bool AdventHouseCameraSetup::IsFitStale() const { return Rig().GetCamera().PixelSize() != _fittedPixelSize; }

}  // namespace TC::World::Game::AdventCalendar
