/*
 * Finds what lies under a point of the screen. The constructor copies what the Renderer shows and
 * keeps what can be touched, so one Targets stands for one moment. Under() lists the hits, Top()
 * picks the first that blocks or listens, and ForPress() and IsOn() also try the places around the
 * finger. A hit's order is its index in `_sights`, where later means drawn on top.
 */
#include "engine/input/targets.h"

#include <algorithm>
#include <array>
#include <numbers>

#include "engine/draw/camera.h"
#include "engine/draw/drawable.h"
#include "engine/draw/screen.h"
#include "engine/draw/view_plane.h"
#include "engine/input/finger.h"
#include "engine/physics/collider.h"
#include "engine/scene/life.h"

namespace Engine {
namespace {

bool CanBeTouched(const Sight& sight) {
    if (!sight.around->takesTouches) return false;
    if (sight.drawable && sight.drawable->TakesTouches()) return true;
    return Has(sight.object->Hooks(), Hook::Collides) && (!sight.camera || sight.camera->takesTouches);
}

// A scale of 0 hides a thing from the finger too.
bool IsFlat(const Matrix& place) { return place.m[0] * place.m[5] == place.m[1] * place.m[4]; }

bool Covers(const Sight& sight, Vec3 world) {
    const SceneObject& object = *sight.object;
    if (!sight.around->clip.Contains(Vec2(world)) || IsFlat(object.World())) return false;
    // A collider is asked in the world's space, a drawable in the object's own. Either is enough.
    if (Has(object.Hooks(), Hook::Collides)) {
        for (const Component* component : object.Components()) {
            if (!component->IsEnabled() || !Has(component->GetType().hooks, Hook::Collides)) continue;
            if (static_cast<const Collider*>(component)->Contains(Vec2(world))) return true;
        }
    }
    return sight.drawable && sight.drawable->TakesTouches() && sight.drawable->Covers(Vec2(object.ToLocal(world)));
}

// The places that a finger covers around its middle, the nearer ones first.
std::array<Vec2, 16> AroundFinger(Vec2 middle) {
    std::array<Vec2, 16> points;
    for (std::size_t i = 0; i < points.size(); ++i) {
        const float angle = float(i % 8) * std::numbers::pi_v<float> / 4;
        // Eight points lie at half the radius and eight at the whole: i = 10 is straight up at the
        // full distance.
        const float distance = FingerRadius() * (i < 8 ? 0.5f : 1);
        points[i] = middle + Vec2(std::cos(angle), std::sin(angle)) * distance;
    }
    return points;
}

}  // namespace

Targets::Targets() {
    for (const Sight& sight : Renderer::Seen()) {
        if (CanBeTouched(sight)) _sights.push_back(sight);
    }
}

std::vector<Hit> Targets::Under(Vec2 screen) const {
    std::vector<Hit> hits;
    const Sight* last = nullptr;  // on a level plane, whose point many share
    Vec3 world;
    for (std::size_t i = _sights.size(); i-- > 0;) {
        const Sight& sight = _sights[i];
        const Matrix& plane = sight.object->World();
        const bool isLevel = plane.m[2] == 0 && plane.m[6] == 0;
        // The last point serves again when camera and z are the same, which spares the projection
        // for rows of flat things.
        if (!isLevel || !last || last->camera != sight.camera || world.z != plane.Position().z) {
            world = WorldAt(sight.camera, screen, plane);
        }
        last = isLevel ? &sight : nullptr;
        // An object with several sights in a row is listed once, with the topmost.
        if (!Covers(sight, world) || (!hits.empty() && hits.back().object == sight.object)) continue;
        // An area around touchable things lies behind them.
        auto place = hits.end();
        // A child drawn earlier than its parent's collider moves ahead of it, as long as that
        // sight of the parent has no drawable.
        while (place != hits.begin() && !_sights[std::size_t(place[-1].order)].drawable &&
               sight.object->IsWithin(*place[-1].object)) {
            --place;
        }
        hits.insert(place,
                    {sight.object, sight.camera, world, sight.drawable && sight.drawable->TakesTouches(), int(i)});
    }
    return hits;
}

Hit Targets::Top(Vec2 screen, const SceneObject* ignored) const {
    for (const Hit& hit : Under(screen)) {
        if (ignored && hit.object->IsWithin(*ignored)) continue;
        // UI stops the search even when nobody listens.
        if (hit.isUi || HandlerFor(hit.object, AnyTouch)) return hit;
    }
    return {};
}

Hit Targets::ForPress(Vec2 screen) const {
    const Hit exact = Top(screen);
    if (HandlerFor(exact.object, AnyPress)) return exact;
    for (const Vec2 point : AroundFinger(screen)) {
        const Hit near = Top(point);
        // With nothing exact the order is -1, so any neighbour that listens will do; otherwise it
        // must be drawn above what was hit.
        if (near.order > exact.order && HandlerFor(near.object, AnyPress)) return near;
    }
    return exact;
}

bool Targets::IsOn(const SceneObject& handler, Vec2 screen) const {
    const auto leadsThere = [&](Vec2 point) {
        for (const Hit& hit : Under(point)) {
            if (HandlerFor(hit.object, Hook::PointerClick) == &handler) return true;
            // Other UI on top hides the thing, but colliders in front don't.
            if (hit.isUi) return false;
        }
        return false;
    };
    if (leadsThere(screen)) return true;
    const auto around = AroundFinger(screen);
    return std::any_of(around.begin(), around.end(), leadsThere);
}

}  // namespace Engine
