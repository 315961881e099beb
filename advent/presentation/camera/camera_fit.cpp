/*
 * Works out how large a view must be to hold a box at the camera's aspect, and sets a rig to it.
 * Apply makes the fitted view the rig's home, while ApplyView shows a given box and leaves the
 * home alone. Both replace the rig's bounds.
 */
#include "advent/presentation/camera/camera_fit.h"

#include <algorithm>
#include <cmath>

#include "engine/base/log.h"

namespace TC::World::Game::AdventCalendar::AdventCameraFit {

using namespace Engine;

static constexpr float boundaryMargin = 0.001f;

float ContainHalfHeight(const Box& content, float aspect) {
    const Vec2 extents = content.Size() / 2;
    // The width counts as the height it needs: content of 16 by 6 at aspect 2 gives max(3, 8 / 2)
    // = 4.
    return std::max(extents.y, extents.x / std::max(aspect, 0.01f));
}

Box ViewBounds(const Box& content, float aspect) {
    const float halfHeight = ContainHalfHeight(content, aspect);
    const float halfWidth = std::max(halfHeight * aspect, content.Size().x / 2);
    return Box::Around(content.Center(), {2 * halfWidth, 2 * halfHeight});
}

float Apply(CameraRig& rig, const Box& content) {
    if (!rig.IsEnabled()) {
        Log::Warning(&rig, "[Advent] {0} is fitted while its rig is switched off: its size stays", rig.Name());
    }
    const float aspect = rig.GetCamera().Aspect();
    rig.bounds = Engine::ViewBounds::Of(ViewBounds(content, aspect));
    rig.SetHalfHeight(ContainHalfHeight(content, aspect));
    rig.MakeHome();
    rig.MoveTo(content.Center());
    return ContainHalfHeight(content, aspect);
}

void ApplyView(CameraRig& rig, const Box& view) {
    SetBoundaries(rig, view);
    rig.Show(view);
}

void SetBoundaries(CameraRig& rig, const Box& view) {
    const Vec2 margin{boundaryMargin, boundaryMargin};
    rig.bounds = Engine::ViewBounds::Of({view.min - margin, view.max + margin});
}

Box WorldBounds(const BoxCollider& area) {
    const Box local = area.Area();
    // Only the centre follows the rotation; the size is just scaled, so the box stays upright. A
    // mirrored object has a negative scale, hence the absolute values below.
    const Vec2 size = local.Size() * Vec2(area.Object().Scale());
    return Box::Around(Vec2(area.Object().ToWorld(local.Center())), {std::abs(size.x), std::abs(size.y)});
}

}  // namespace TC::World::Game::AdventCalendar::AdventCameraFit
