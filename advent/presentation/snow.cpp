/*
 * Keeps an emitter above the upper edge of a camera's view and scales it with the height of that
 * view. Follow runs at enabling and at each late update: Resolve finds the camera, AdventSnowRules
 * the place and the scale. The camera found stays in _followed and is tried first, which spares
 * the search while it still serves.
 */
#include "advent/presentation/snow.h"

#include <cmath>
#include <vector>

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventSnow> registered;

namespace AdventSnowRules {

// std::max would pass a NaN on, so that case is caught first and takes the reference height.
static float SafeHalfHeight(float halfHeight) {
    return std::isnan(halfHeight) ? REFERENCE_HALF_HEIGHT : std::max(halfHeight, MIN_HALF_HEIGHT);
}

float ScaleFor(float halfHeight) { return SafeHalfHeight(halfHeight) / REFERENCE_HALF_HEIGHT; }

// For a half height of 10 the emitter stands 11.5 above the camera's middle.
Vec3 EmitterPosition(Vec2 camera, float halfHeight, float z) {
    return {camera.x, camera.y + SafeHalfHeight(halfHeight) * (1 + TOP_MARGIN_OF_HALF_HEIGHT), z};
}

// A scale of 2 below a parent scaled by 4 gives 0.5 here, and so 2 in the world.
Vec3 LocalScale(float scale, Vec3 parentScale) {
    return {scale / NonZero(parentScale.x), scale / NonZero(parentScale.y), 1};
}

bool Better(const AdventSnowCamera& candidate, const AdventSnowCamera& current) {
    if (candidate.SameScene != current.SameScene) return candidate.SameScene;
    return candidate.Depth > current.Depth;
}

int PickCamera(std::span<const AdventSnowCamera> cameras) {
    int best = -1;
    for (int i = 0; i < int(cameras.size()); ++i) {
        const AdventSnowCamera& camera = cameras[std::size_t(i)];
        if (!camera.Usable || !camera.Shows) continue;
        if (best < 0 || Better(camera, cameras[std::size_t(best)])) best = i;
    }
    return best;
}

}  // namespace AdventSnowRules

static bool IsUsable(const Camera* camera) {
    return camera && camera->IsEnabled() && !camera->isPerspective && camera->DrawsOnScreen();
}

Camera* AdventSnow::Resolve() const {
    // An assigned camera is the only choice: once it is gone or unusable the result is null, and
    // no other is searched for.
    if (_camera || _camera.IsGone()) return IsUsable(_camera.Get()) ? _camera.Get() : nullptr;
    if (IsUsable(_followed.Get()) && _followed->Shows(Object())) return _followed.Get();
    static std::vector<AdventSnowCamera> facts;  // all snow shares it, so that a search needs no memory
    facts.clear();
    for (const Camera* camera : Camera::All()) {
        const bool isOfScene = &camera->Object().GetScene() == &Object().GetScene();
        // Unusable cameras are listed too, since the index picked below has to fit Camera::All().
        facts.push_back({IsUsable(camera), isOfScene, camera->Shows(Object()), camera->depth});
    }
    const int best = AdventSnowRules::PickCamera(facts);
    return best < 0 ? nullptr : Camera::All()[std::size_t(best)];
}

void AdventSnow::Follow() {
    _followed = Resolve();
    if (!_followed) return;
    const Vec2 middle(_followed->Object().Position());
    const SceneObject* parent = Object().Parent();
    Object().SetLocalAngles({});
    Object().SetPosition(AdventSnowRules::EmitterPosition(middle, _followed->size, Object().Position().z));
    Object().SetLocalScale(
        AdventSnowRules::LocalScale(AdventSnowRules::ScaleFor(_followed->size), parent ? parent->Scale() : Vec3::One));
}

}  // namespace TC::World::Game::AdventCalendar
