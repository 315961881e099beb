/*
 * Keeps the tree of scene objects: each one owns its children and components and deletes them with
 * itself. Changes to the tree or to a switch end in Life::Settle, which runs the hooks that follow
 * from them. World matrices are computed when asked for and kept until the object or something
 * above it changes place.
 */
#include "engine/scene/object.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/data/content.h"
#include "engine/scene/component.h"
#include "engine/scene/life.h"
#include "engine/scene/scenes.h"
#include "engine/scene/template.h"
#include "engine/scene/text/builder.h"

namespace Engine {

SceneObject::SceneObject(std::string name, SceneObject* parent) : _name(std::move(name)), _parent(parent) {
    static int count = 0;
    // Numbers start at 1 and aren't used again while the program runs.
    _id = ++count;
    if (parent) parent->_children.push_back(this);
}

SceneObject::~SceneObject() {
    for (SceneObject* child : _children) delete child;
    for (Component* component : _components) delete component;
}

SceneObject& SceneObject::Create(std::string name, SceneObject* parent) {
    // Without a parent the object goes below Scenes::Home(). It has to hang in the tree before
    // Settle, since its active state depends on what is above.
    SceneObject& object = *new SceneObject(std::move(name), parent ? parent : &Scenes::Home());
    Life::Settle(object);
    return object;
}

SceneObject& SceneObject::Create(const Template& source, SceneObject* parent) {
    const std::string_view key = source.Key();
    SceneObject& object =
        *new SceneObject(std::string(key.substr(key.rfind('/') + 1)), parent ? parent : &Scenes::Home());
    Builder(object).Build(source.Text(), Content::FileOf("templates", source.Key()));
    // Hooks run only now, when everything from the template is in place.
    Life::Settle(object);
    return object;
}

std::string SceneObject::Path() const { return (_parent ? _parent->Path() : "") + "/" + _name; }

Scene& SceneObject::GetScene() const {
    const SceneObject* root = this;
    while (root->_parent) root = root->_parent;
    return *root->_scene;
}

// Hierarchy

void SceneObject::SetParent(SceneObject& parent, bool keepWorldPlace) {
    if (&parent == _parent || _isDead) return;
    // A move below itself would close a ring, and every walk up to the root would run forever.
    // IsWithin counts the object itself, so that case is caught as well.
    if (!_parent || parent.IsWithin(*this) || parent.IsDestroyed()) {
        const char* why = !_parent               ? "it is a scene's root"
                          : parent.IsDestroyed() ? "that is gone"
                                                 : "that is below it";
        Log::Warning(this, "{0} can't move to {1}, since {2}: it stays where it is", Path(), parent.Path(), why);
        return;
    }
    if (keepWorldPlace) {
        // Its own scale is left out, so that the angles survive a scale of 0.
        const Matrix local =
            parent.World().Inverse() * _parent->World() * Matrix::Placed(_position, _angles, Vec3::One);
        _position = local.Position();
        _angles = local.Angles();
        // Carries the difference between the parents' scales over: from a parent of scale 2 to one
        // of scale 1, an own scale of 3 becomes 6, and the size in the world stays 6.
        _scale = local.Scale() * _scale;
    }
    LeaveParent();
    _parent = &parent;
    parent._children.push_back(this);
    ChangePlace();
    // A move between two active parents runs no hooks; only a change of the active state does.
    if (_isActive != (_isSwitchedOn && parent._isActive)) Life::Settle(*this);
}

void SceneObject::LeaveParent() {
    if (_parent) std::erase(_parent->_children, this);
}

int SceneObject::SiblingIndex() const {
    if (!_parent) return 0;
    const auto& siblings = _parent->_children;
    return int(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

void SceneObject::SetSiblingIndex(int index) {
    if (!_parent) return;
    auto& siblings = _parent->_children;
    std::erase(siblings, this);
    // The index counts places after the object was taken out. For A in A, B, C an index of 9 is
    // clamped to 2, which gives B, C, A; a negative one puts it first.
    siblings.insert(siblings.begin() + std::clamp(index, 0, int(siblings.size())), this);
}

bool SceneObject::IsWithin(const SceneObject& ancestor) const {
    for (const SceneObject* object = this; object; object = object->_parent) {
        if (object == &ancestor) return true;
    }
    return false;
}

Found<SceneObject> SceneObject::Child(std::string_view name) const {
    const auto child = std::ranges::find(_children, name, &SceneObject::_name);
    return {child == _children.end() ? nullptr : *child, name};
}

Found<SceneObject> SceneObject::Find(std::string_view path) const {
    auto* object = const_cast<SceneObject*>(this);
    for (std::string_view rest = path; object && !rest.empty();) {
        const std::string_view name = rest.substr(0, rest.find('/'));
        rest.remove_prefix(std::min(rest.size(), name.size() + 1));
        // Empty parts are skipped, so a leading slash doesn't start at the root: the path stays
        // relative to this object, and an empty path finds the object itself. Going up past the
        // root ends the search with nothing.
        if (name.empty() || name == ".") continue;
        object = name == ".." ? object->_parent : object->Child(name);
    }
    return {object, path};
}

void SceneObject::SetActive(bool isOn) {
    if (_isSwitchedOn == isOn || _isDead) return;
    _isSwitchedOn = isOn;
    Life::Settle(*this);
}

// Place

void SceneObject::SetLocalPosition(Vec3 position) {
    // An equal value returns early and keeps the world matrices of everything below.
    if (position == _position) return;
    _position = position;
    ChangePlace();
}

void SceneObject::SetLocalAngles(Vec3 angles) {
    if (angles == _angles) return;
    _angles = angles;
    ChangePlace();
}

void SceneObject::SetLocalScale(Vec3 scale) {
    if (scale == _scale) return;
    _scale = scale;
    ChangePlace();
}

void SceneObject::SetPosition(Vec3 position) { SetLocalPosition(_parent ? _parent->ToLocal(position) : position); }

// The plain product of all scales up to the root; angles play no part in it.
Vec3 SceneObject::Scale() const { return _parent ? _parent->Scale() * _scale : _scale; }

const Matrix& SceneObject::World() const {
    if (!_isWorldKnown) {
        _world = Matrix::Placed(_position, _angles, _scale);
        // Asking the parent makes its matrix known too, which ChangePlace relies on.
        if (_parent) _world = _parent->World() * _world;
        _isWorldKnown = true;
    }
    return _world;
}

// A child's world place is only known while its parent's is: so the walk may stop at the first unknown one.
void SceneObject::ChangePlace() {
    if (!_isWorldKnown) return;
    _isWorldKnown = false;
    for (SceneObject* child : _children) child->ChangePlace();
}

// Components

Component& SceneObject::Add(const Type& type) {
    // Attach alone runs no hooks, so whoever calls it directly has to see to Settle afterwards.
    Component& component = Attach(type);
    Life::Settle(component);
    return component;
}

Component& SceneObject::Attach(const Type& type) {
    Component& component = *type.createComponent();
    component._object = this;
    component._type = &type;
    _components.push_back(&component);
    _hooks = _hooks | type.hooks;
    return component;
}

void SceneObject::Forget(Component& component) {
    std::erase(_components, &component);
    // Built anew from what remains, because another component may have the same hook as the one
    // that goes.
    _hooks = Hook::None;
    for (const Component* other : _components) _hooks = _hooks | other->_type->hooks;
}

}  // namespace Engine
