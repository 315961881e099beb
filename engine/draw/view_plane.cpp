/*
 * Converts points between screen pixels and the world, then uses that to tell what part of a plane
 * a camera shows and whether an object's pictures fall in it. Without a camera both directions
 * scale linearly between the box from Camera::ViewOf(nullptr) and the screen size. With one, two
 * world points under the same pixel give a line of sight, which is cut with the wanted plane.
 * ViewAt does so for the four screen corners, and IsInView tests the resulting shape against
 * bounding boxes.
 */
#include "engine/draw/view_plane.h"

#include <algorithm>

#include "engine/draw/camera.h"
#include "engine/draw/drawable.h"
#include "engine/draw/screen.h"

namespace Engine {

Vec2 ScreenAt(const Camera* camera, Vec3 world) {
    if (camera) return camera->ToScreen(world);
    const Box view = Camera::ViewOf(nullptr);
    const Vec2 part = Vec2(world) - view.min, all = view.Size(), size = Screen::Size();
    return part / all * size;
}

Vec3 WorldAt(const Camera* camera, Vec2 screen, float z) {
    if (!camera) {
        const Box view = Camera::ViewOf(nullptr);
        const Vec2 size = Screen::Size();
        return {Lerp(view.min.x, view.max.x, screen.x / size.x), Lerp(view.min.y, view.max.y, screen.y / size.y), z};
    }
    // With near.z = -9, far.z = -8 and a wanted z of 0, sight.z is 1 and the point lies 9 sights
    // beyond near.
    const Vec3 near = camera->ToWorld(screen, 1), far = camera->ToWorld(screen, 2), sight = far - near;
    if (sight.z == 0) return near;  // looks along the plane
    return near + sight * ((z - near.z) / sight.z);
}

// An untilted plane has one depth everywhere, so the simpler overload does; a tilted one is cut in
// its own space, where it lies at z = 0.
Vec3 WorldAt(const Camera* camera, Vec2 screen, const Matrix& place) {
    const bool isTilted = place.m[2] != 0 || place.m[6] != 0;
    if (!camera || !isTilted) return WorldAt(camera, screen, place.Position().z);
    const Vec3 near = camera->ToWorld(screen, 1), far = camera->ToWorld(screen, 2);
    const Matrix toPlane = place.Inverse();
    const float before = toPlane.Point(near).z, after = toPlane.Point(far).z;
    // Depths of 3 and 2 give a part of 3 / (3 - 2) = 3, so Lerp has to go on past far to reach the
    // plane.
    return before == after ? near : Lerp(near, far, before / (before - after));
}

Shape ViewAt(const Camera& camera, float z) {
    const Vec2 size = camera.PixelSize();
    if (camera.isPerspective) {
        const Vec3 ahead = camera.ToWorld(size / 2, 1) - camera.Object().Position();
        // Measured along the sight through the middle of the screen, so a plane behind the camera
        // comes out negative.
        const float distance = Dot(WorldAt(&camera, size / 2, z) - camera.Object().Position(), ahead);
        if (distance < camera.nearest || distance > camera.farthest) return {};
    }
    Shape view{{{}, {0, size.y}, size, {size.x, 0}}};
    for (Vec2& corner : view.corners) corner = Vec2(WorldAt(&camera, corner, z));
    return view;
}

bool IsInView(const SceneObject& object) {
    const std::vector<Drawable*> pictures = object.GetAllInChildren<Drawable>();
    return std::ranges::any_of(pictures, [](const Drawable* picture) {
        const Box box = picture->WorldBounds();
        if (!picture->IsEnabled() || picture->isHidden || box.IsEmpty()) return false;
        const auto corners = box.Corners();
        const Shape area{{corners.begin(), corners.end()}};
        return std::ranges::any_of(Camera::All(), [&](const Camera* camera) {
            return camera->Shows(picture->Object()) && ViewAt(*camera, picture->Object().Position().z).IsNear(area, 0);
        });
    });
}

}  // namespace Engine
