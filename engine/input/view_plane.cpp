/*
 * Converts points between the screen and the world. Without a camera it scales linearly between a
 * view box and the screen size; with one, a screen point becomes a sight line that is cut with a
 * plane.
 */
#include "engine/input/view_plane.h"

#include "engine/device/screen.h"
#include "engine/draw/camera.h"

namespace Engine {

Vec2 ScreenAt(const Camera* camera, Vec3 world) {
    if (camera) return camera->ToScreen(world);
    const Box view = Camera::ViewOf(nullptr);
    const Vec2 part = Vec2(world) - view.min, all = view.Size(), size = Screen::Size();
    return {part.x / all.x * size.x, part.y / all.y * size.y};
}

Vec3 WorldAt(const Camera* camera, Vec2 screen, float z) {
    if (!camera) {
        const Box view = Camera::ViewOf(nullptr);
        const Vec2 size = Screen::Size();
        return {Lerp(view.min.x, view.max.x, screen.x / size.x), Lerp(view.min.y, view.max.y, screen.y / size.y), z};
    }
    const Vec3 near = camera->ToWorld(screen, 1), far = camera->ToWorld(screen, 2), sight = far - near;
    if (sight.z == 0) return near;  // looks along the plane
    return near + sight * ((z - near.z) / sight.z);
}

Vec3 WorldAt(const Camera* camera, Vec2 screen, const Matrix& place) {
    const bool isTilted = place.m[2] != 0 || place.m[6] != 0;
    // An untilted plane has one depth throughout, so its z is enough.
    if (!camera || !isTilted) return WorldAt(camera, screen, place.Position().z);
    const Vec3 near = camera->ToWorld(screen, 1), far = camera->ToWorld(screen, 2);
    const Matrix toPlane = place.Inverse();
    const float before = toPlane.Point(near).z, after = toPlane.Point(far).z;
    // On the plane its own z is 0: depths of 9 and 8 give 9 / (9 - 8) = 9 steps along the line.
    // They are equal when the line runs parallel or the place flattens.
    return before == after ? near : Lerp(near, far, before / (before - after));
}

}  // namespace Engine
