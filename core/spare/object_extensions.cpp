/*
 * Finds objects below another one by path, name or tag, and clears away children. Name and tag
 * share one recursive search; a path is left to the Find of each child in turn.
 */
#include "core/spare/object_extensions.h"

namespace Tidewell::Extensions {

using Engine::SceneObject;

namespace {

// Goes depth first and never tests the object itself. If A holds B, and C comes after A, the order
// is A, B, C.
template <class Matches>
SceneObject* FindBelow(const SceneObject& object, const Matches& matches) {
    for (SceneObject* child : object.Children()) {
        if (matches(*child)) return child;
        if (SceneObject* found = FindBelow(*child, matches)) return found;
    }
    return nullptr;
}

}  // namespace

SceneObject* GetChildWithName(const SceneObject& above, std::string_view path) {
    for (const SceneObject* child : above.Children()) {
        if (SceneObject* found = child->Find(path)) return found;
    }
    return nullptr;
}

SceneObject* FindChildRecursive(const SceneObject& below, std::string_view name) {
    return FindBelow(below, [name](const SceneObject& child) { return child.Name() == name; });
}

SceneObject* FindChildWithTag(const SceneObject& below, std::string_view tag) {
    return FindBelow(below, [tag](const SceneObject& child) { return child.tag == tag; });
}

void RemoveAllChildren(SceneObject& object, bool immediate) {
    // A copy, since destroying a child may change the list that is being walked. It runs from the
    // last child to the first.
    const std::vector<SceneObject*> children(object.Children().rbegin(), object.Children().rend());
    for (SceneObject* child : children) immediate ? DestroyNow(child) : Destroy(child);
}

}  // namespace Tidewell::Extensions
