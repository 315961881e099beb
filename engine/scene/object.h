#pragma once
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/found.h"
#include "engine/base/ref.h"
#include "engine/math/matrix.h"
#include "engine/scene/type.h"

namespace Engine {

class Component;
class Scene;
class Template;

// A thing in a scene: a name, a place, children and the components that make it do something. A child's place is
// relative to its parent; y points up, angles are degrees counter-clockwise.
class SceneObject final : public Referable {
public:
    // Makes an empty object, or a copy of a template. Under an active parent its created and enabled hooks have run
    // when the call returns. Without a parent it belongs to the active scene.
    static SceneObject& Create(std::string name, SceneObject* parent = nullptr);
    static SceneObject& Create(const Template& source, SceneObject* parent = nullptr);

    const std::string& Name() const { return _name; }
    void Rename(std::string name) { _name = std::move(name); }
    std::string Path() const;  // "/meadow/Hills/Tree", for messages and tests
    std::string PlaceForLog() const override { return Path(); }
    Scene& GetScene() const;
    int Id() const { return _id; }  // never used twice in one run

    int layer = 0;
    std::string tag;

    // Hierarchy. The order of children is the order of drawing and of searches. To move or destroy them one by one,
    // go through a copy of the list.
    SceneObject* Parent() const { return _parent; }
    std::span<SceneObject* const> Children() const { return _children; }
    void SetParent(SceneObject& parent, bool keepWorldPlace = true);
    int SiblingIndex() const;
    void SetSiblingIndex(int index);                   // clamped to the first and last place
    bool IsWithin(const SceneObject& ancestor) const;  // itself included
    Found<SceneObject> Child(std::string_view name) const;
    Found<SceneObject> Find(std::string_view path) const;  // "Hills/Tree", "..", "../Sun"; inactive ones too

    // An object is active when it and all its parents are switched on.
    bool IsSwitchedOn() const { return _isSwitchedOn; }
    bool IsActive() const { return _isActive; }
    void SetActive(bool isOn);

    // Place
    Vec3 LocalPosition() const { return _position; }
    Vec3 LocalAngles() const { return _angles; }
    Vec3 LocalScale() const { return _scale; }
    void SetLocalPosition(Vec3 position);
    void SetLocalAngles(Vec3 angles);
    void SetLocalAngle(float angle) { SetLocalAngles({_angles.x, _angles.y, angle}); }
    void SetLocalScale(Vec3 scale);
    void SetLocalScale(float scale) { SetLocalScale({scale, scale, scale}); }

    Vec3 Position() const { return World().Position(); }
    void SetPosition(Vec3 position);
    Vec3 Scale() const;  // signed product of the scales up to the root
    const Matrix& World() const;
    Vec3 ToWorld(Vec3 local) const { return World().Point(local); }
    Vec3 ToLocal(Vec3 world) const { return World().Inverse().Point(world); }

    // Components: the first one that is a T (a class or an interface), or null. Searches go in hierarchy order.
    std::span<Component* const> Components() const { return _components; }
    template <class T>
    Found<T> Get() const;
    template <class T>
    Found<T> GetInParents() const;  // on this object or the nearest one above
    template <class T>
    Found<T> GetInChildren(bool withInactive = false) const;  // on this object or below
    template <class T>
    std::vector<T*> GetAll() const;
    template <class T>
    std::vector<T*> GetAllInChildren(bool withInactive = false) const;

    template <class T>
    T& Add();  // its created and enabled hooks run at once when the object is active
    Component& Add(const Type& type);

    Hook Hooks() const { return _hooks; }  // those of all its components together

private:
    friend class Life;
    friend class Builder;
    friend class Scene;

    SceneObject(std::string name, SceneObject* parent);
    ~SceneObject() override;
    void ChangePlace();
    void LeaveParent();
    Component& Attach(const Type& type);  // runs no hook yet
    void Forget(Component& component);

    std::string _name;
    int _id;
    SceneObject* _parent = nullptr;
    Scene* _scene = nullptr;
    std::vector<SceneObject*> _children;
    std::vector<Component*> _components;
    Hook _hooks = Hook::None;
    bool _isSwitchedOn = true;
    bool _isActive = false;
    bool _isDoomed = false;  // waits for its destruction at the end of the frame
    bool _isDead = false;    // has had its last hooks, or is just getting them

    Vec3 _position, _angles, _scale = Vec3::One;
    mutable Matrix _world;
    mutable bool _isWorldKnown = false;
};

// Destroys an object with all its children, or one component, at the end of the frame. Until then it can be found. The
// root of a scene goes with its scene: that is unloaded.
void Destroy(SceneObject* object);
void Destroy(Component* component);
// Runs the hooks and empties the references inside the call.
void DestroyNow(SceneObject* object);
void DestroyNow(Component* component);
template <class T>
void Destroy(const Ref<T>& target) {
    Destroy(target.Get());
}
template <class T>
void DestroyNow(const Ref<T>& target) {
    DestroyNow(target.Get());
}

}  // namespace Engine

#include "engine/scene/object_search.h"
