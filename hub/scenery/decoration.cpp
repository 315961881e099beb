/*
 * Changes a scene when it is created and undoes that when it is destroyed. _hidden and _laid
 * remember what was done in between.
 */
#include "hub/scenery/decoration.h"

#include "engine/base/log.h"
#include "engine/scene/scenes.h"

namespace Hub {

using namespace Engine;

static const Registered<Decoration> registered;

void Decoration::OnCreated() {
    for (const std::string& path : _hides) {
        SceneObject* thing = Find(path);
        // What was already off isn't noted, so OnDestroyed won't switch it on.
        if (!thing || !thing->IsSwitchedOn()) continue;
        thing->SetActive(false);
        _hidden.emplace_back(thing);
    }
    // A copy, because SetParent takes children out of the list that would be walked.
    const std::vector<SceneObject*> children(Object().Children().begin(), Object().Children().end());
    for (SceneObject* child : children) {
        SceneObject* thing = Find(child->Name());
        if (!thing) continue;
        child->SetParent(*thing, false);
        child->Rename(Name());
        _laid.emplace_back(child);
    }
}

void Decoration::OnDestroyed() {
    // These lie below other things now and wouldn't go along with this object.
    for (const auto& laid : _laid) Destroy(laid);
    for (const auto& hidden : _hidden) {
        if (hidden) hidden->SetActive(true);
    }
}

SceneObject* Decoration::Find(const std::string& path) const {
    SceneObject* thing = Scenes::FindObject(path);
    if (!thing) Log::Error(this, "{0}: there is no {1} to decorate", Object().Path(), path);
    return thing;
}

}  // namespace Hub
