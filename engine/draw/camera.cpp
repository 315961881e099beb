/*
 * Keeps the list of enabled cameras and converts between the world, the view and the pixels of
 * each. OnEnabled() and OnDisabled() maintain the list, which Main(), MainFor() and All() share.
 * HalfHeightAt() is the root of the measurements: with Aspect() it gives the size of the view, the
 * orthographic projection and the way from a screen point to the world. Aspect() in turn follows
 * the target, or the screen without one.
 */
#include "engine/draw/camera.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/render_texture.h"
#include "engine/draw/renderer.h"
#include "engine/draw/screen.h"
#include "engine/math/angle.h"
#include "engine/scene/layers.h"

namespace Engine {
namespace {

const Registered<Camera> registered;

// Doesn't own the cameras: an entry is valid because OnDisabled() takes it out.
std::vector<Camera*> cameras;

// A flat view shows everything, however near or far.
constexpr float FarthestFlat = 10000;

bool IsTagged(const Camera* camera) { return camera->Object().tag == "MainCamera"; }

// The place of a camera, without its scale.
Matrix PlaceOf(const SceneObject& object) {
    const Matrix& world = object.World();
    // View() leaves out the scale too; with it, a scaled parent would zoom the picture but not the
    // bounds.
    return Matrix::Placed(world.Position(), world.Angles(), Vec3::One);
}

}  // namespace

void Camera::Describe(Fields& field) {
    FIELDS(field, size, narrowest);
    field("perspective", isPerspective);
    FIELDS(field, fieldOfView, nearest, farthest, depth, clears, takesTouches, background, sortsAlong);
    // Layers are given by name and kept as numbers. Names that are given replace the present list;
    // without any, it stays.
    std::vector<std::string> names;
    field("layers", names);
    if (!names.empty()) layers.clear();
    for (const std::string& name : names) layers.push_back(Layers::Named(name));
}

void Camera::OnEnabled() { cameras.push_back(this); }
void Camera::OnDisabled() { std::erase(cameras, this); }

Camera* Camera::Main() {
    const auto tagged = std::find_if(cameras.begin(), cameras.end(), IsTagged);
    if (tagged != cameras.end()) return *tagged;
    return cameras.empty() ? nullptr : cameras.front();
}

Camera* Camera::MainFor(const SceneObject& object) {
    Camera* own = nullptr;
    for (Camera* camera : cameras) {
        // A camera of another scene, or one that draws into a texture, can still be the answer,
        // but only through Main() at the end.
        if (&camera->Object().GetScene() != &object.GetScene() || !camera->DrawsOnScreen()) continue;
        if (IsTagged(camera)) return camera;
        if (!own) own = camera;
    }
    return own ? own : Main();
}

const std::vector<Camera*>& Camera::All() {
    // In place, as the standard's stable sort takes memory each time.
    for (std::size_t i = 1; i < cameras.size(); ++i) {
        // Only a strictly smaller depth moves forward, so equal ones keep their order: depths 0,
        // 2, 1 take one swap. This reorders the list that Main() searches, and callers get that
        // list itself, not a copy.
        for (std::size_t k = i; k > 0 && cameras[k]->depth < cameras[k - 1]->depth; --k) {
            std::swap(cameras[k], cameras[k - 1]);
        }
    }
    return cameras;
}

Box Camera::ViewOf(const Camera* camera) {
    if (camera) return camera->View();
    const Vec2 pixels = Screen::Size();
    // On a screen of 1920 by 1080 pixels this is 19.2 by 10.8 units.
    return Box::Around({0, 0}, {2 * UsualSize * pixels.x / pixels.y, 2 * UsualSize});
}

Matrix Camera::ViewProjectionOf(const Camera* camera) {
    if (camera) return camera->ViewProjection();
    // The box lies around the origin, so its upper corner is half its size.
    const Vec2 half = ViewOf(nullptr).max;
    return Matrix::Orthographic(half.x, half.y, -FarthestFlat, FarthestFlat);
}

bool Camera::Shows(const SceneObject& object) const {
    return layers.empty() || std::ranges::find(layers, object.layer) != layers.end();
}

Vec2 Camera::PixelSize() const { return target ? target->Size() : Screen::Size(); }

float Camera::Aspect() const {
    const Vec2 pixels = PixelSize();
    return pixels.x / pixels.y;
}

float Camera::HalfHeightAt(float distance) const {
    // Half of `narrowest` divided by the aspect is the half height at which the width just fits:
    // for 12 units at an aspect of 0.5 it is 12, which beats a `size` of 5.4 and shows 24 by 12
    // units.
    if (!isPerspective) return std::max(size, narrowest / 2 / Aspect());
    return std::abs(distance) * std::tan(Radians(fieldOfView / 2));
}

Vec2 Camera::ViewSize() const {
    const float height = 2 * HalfHeightAt(Object().Position().z);
    return {height * Aspect(), height};
}

Box Camera::View() const {
    const Matrix& world = Object().World();
    const Vec3 at = world.Position();
    const Vec2 view = ViewSize();
    if (world.m[1] == 0) return Box::Around({at.x, at.y}, view);
    const Vec3 angles = world.Angles();
    const float turn = Radians(angles.z);
    const float cos = std::abs(std::cos(turn)), sin = std::abs(std::sin(turn));
    // The upright box around the turned view: after a quarter turn, 16 by 9 becomes 9 by 16. The
    // absolute values make it the same for turns either way.
    return Box::Around({at.x, at.y}, {view.x * cos + view.y * sin, view.x * sin + view.y * cos});
}

Matrix Camera::ViewProjection() const {
    // Used by the orthographic projection alone, for which the distance doesn't matter.
    const float halfHeight = HalfHeightAt(0);
    const Matrix projection =
        isPerspective ? Matrix::Perspective(fieldOfView, Aspect(), nearest, farthest)
                      : Matrix::Orthographic(halfHeight * Aspect(), halfHeight, -FarthestFlat, FarthestFlat);
    return projection * PlaceOf(Object()).Inverse();
}

Vec2 Camera::ToScreen(Vec3 world) const {
    const Vec3 clip = ViewProjection().Point(world);
    const Vec2 pixels = PixelSize();
    // The projection gives -1 to 1 from edge to edge, so 0 lands on pixel 960 of 1920.
    return {(clip.x + 1) / 2 * pixels.x, (clip.y + 1) / 2 * pixels.y};
}

Vec3 Camera::ToWorld(Vec2 screen, float distance) const { return ViewportToWorld(screen / PixelSize(), distance); }

Vec3 Camera::ViewportToWorld(Vec2 part, float distance) const {
    const float height = HalfHeightAt(distance);
    // Goes from 0..1 to -1..1 and then to units in the camera's own space: the middle, 0.5,
    // becomes 0, and 1 becomes half the view's width or height at that distance.
    return PlaceOf(Object()).Point({(part.x * 2 - 1) * height * Aspect(), (part.y * 2 - 1) * height, distance});
}

// Its view takes the shape of the texture.
void Camera::DrawInto(RenderTexture& texture) {
    // PixelSize() goes by `target`, so the texture has to stand there while the camera draws. The
    // former target, which may be none, comes back afterwards.
    const Ref<RenderTexture> usual = std::exchange(target, texture);
    Renderer::DrawCamera(*this, texture);
    target = usual;
}

}  // namespace Engine
