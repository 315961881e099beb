/*
 * Compares an object's present value with the wanted one, then either starts an eased tween or
 * sets the value itself.
 */
#include "advent/presentation/glide.h"

#include "advent/tolerance.h"
#include "engine/scene/object.h"

namespace TC::World::Game::AdventCalendar::AdventGlide {

using namespace Engine;

Tween To(SceneObject& object, Vec3 place, float seconds) {
    if (seconds > 0 && Distance(object.Position(), place) > TOLERANCE) {
        return Tween::Position(&object, place, seconds).Ease(Ease::OutQuad);
    }
    // Needed within TOLERANCE too, so that the object ends exactly at its place and no small rest
    // remains.
    object.SetPosition(place);
    return {};
}

Tween ToScale(SceneObject& object, Vec3 localScale, float seconds) {
    if (seconds > 0 && Distance(object.LocalScale(), localScale) > TOLERANCE) {
        return Tween::Scale(&object, localScale, seconds).Ease(Ease::OutQuad);
    }
    object.SetLocalScale(localScale);
    return {};
}

}  // namespace TC::World::Game::AdventCalendar::AdventGlide
