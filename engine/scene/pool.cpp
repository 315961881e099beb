/*
 * Keeps a list of the copies made from templates and hands out a resting one of the same template
 * before it makes another. Take and Return run hooks, which may call the pool again, so neither
 * touches its place in the list after that.
 */
#include "engine/scene/pool.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/scene/template.h"

namespace Engine {

SceneObject& Pool::Take(const Template& source, SceneObject& parent) {
    // Copies that were destroyed elsewhere have an empty reference and would otherwise be taken
    // for resting ones.
    std::erase_if(_copies, [](const Copy& copy) { return !copy.object; });
    const auto resting =
        std::ranges::find_if(_copies, [&](const Copy& copy) { return !copy.isTaken && copy.source == &source; });
    if (resting == _copies.end()) {
        SceneObject& made = SceneObject::Create(source, &parent);
        _copies.push_back({made, &source, made.LocalPosition(), made.LocalAngles(), made.LocalScale()});
        return made;
    }
    const Copy copy = *resting;  // a hook may take or return others meanwhile
    resting->isTaken = true;
    copy.object->SetParent(parent);
    copy.object->SetLocalPosition(copy.position);
    copy.object->SetLocalAngles(copy.angles);
    copy.object->SetLocalScale(copy.scale);
    // Comes last, so that the enabled hooks already see the new parent and place.
    copy.object->SetActive(true);
    return *copy.object;
}

void Pool::Return(SceneObject& object) {
    const auto copy = std::ranges::find_if(_copies, [&](const Copy& each) { return each.object == &object; });
    if (copy == _copies.end()) {
        Log::Warning(&object, "{0} doesn't come from this pool: it stays as it is", object.Path());
        return;
    }
    copy->isTaken = false;
    object.SetActive(false);
}

void Pool::ReturnAll() {
    for (const Copy& copy : std::vector(_copies)) {
        if (copy.object && copy.isTaken) Return(*copy.object);
    }
}

}  // namespace Engine
