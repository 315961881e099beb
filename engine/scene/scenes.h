#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/event.h"
#include "engine/data/resident.h"
#include "engine/scene/object.h"
#include "engine/time/task.h"

namespace Engine {

// The objects that came with one text, below one root. Several scenes can be loaded at once; the active one takes the
// objects that are made without a parent.
class Scene : public Referable {
public:
    const std::string& Name() const { return _name; }
    SceneObject& Root() const { return *_root; }

private:
    friend class Scenes;
    explicit Scene(std::string name);

    std::string _name;
    SceneObject* _root;
    long _turn = 0;          // of the load that brought it
    std::vector<Use> _uses;  // the pictures and sounds that its text names
};

enum class SceneMode { Single, Additive };  // in place of all others, or beside them
enum class SceneActivation {
    AtOnce,     // when everything is there; never inside the starting call
    WhenAsked,  // waits for Activate()
};

class AssetReference;
class SceneLoadState;

// A scene on its way. Its objects are made when it is activated, between two frames: until then the old scene goes on.
class SceneLoad {
public:
    SceneLoad() = default;

    bool IsValid() const;  // asked for, and its scene not unloaded since
    bool IsReady() const;  // everything is there: it can be activated
    // A load by name is done when its scene is there, and while it is held it stands at 0.9. A load by key is done, at
    // 1, as soon as it is ready. Both are done when they have failed.
    float Progress() const;
    bool IsDone() const;
    bool HasFailed() const;
    std::string Problem() const;
    Engine::Scene* Result() const;  // the scene, once it is activated

    void SetActivation(SceneActivation activation) const;
    Task<> Activate() const;  // lets it in and waits until it is done
    Task<> WhenDone() const;
    const SceneLoad& Then(Callback<SceneLoad> call) const;  // ready, or failed; always on a later frame

    bool operator==(const SceneLoad&) const = default;

private:
    friend class Scenes;
    std::shared_ptr<SceneLoadState> _state;
};

// The scenes of the app. Names ignore letter case. A single load replaces all that was loaded or let in before it,
// whatever is ready first, and a single load that still waits at once. One that fails leaves everything as it was.
class Scenes {
public:
    static SceneLoad Load(std::string_view name, SceneMode mode = SceneMode::Single,
                          SceneActivation activation = SceneActivation::AtOnce);
    static SceneLoad LoadByKey(const AssetReference& scene, SceneMode mode = SceneMode::Single,
                               SceneActivation activation = SceneActivation::AtOnce);
    // Done between this frame and the next. Cancels a load that is still under way; harmless the second time.
    static void Unload(const SceneLoad& load);
    static void Unload(Scene* scene);

    static bool Exists(std::string_view name);  // whether the content has it
    static Scene* Active();
    static void SetActive(Scene* scene);
    static Scene* Find(std::string_view name);  // a loaded one
    static std::vector<Scene*> Loaded();        // without what is kept

    // Raised with the old and the new one, before the old one's objects are destroyed and the new one's are created.
    static Event<std::string_view, std::string_view>& Event_ActiveChanged();

    // Lets an object, with all below it, outlive every scene change.
    static void Keep(SceneObject& object);

    static SceneObject& Home();  // where objects without a parent go: the root of the active scene
    // "/meadow/Hills/Tree"; the scene may be left out: "Hills/Tree".
    static SceneObject* FindObject(std::string_view path);
    template <class T>
    static T* FindFirst(bool withInactive = false);
    template <class T>
    static std::vector<T*> FindAll(bool withInactive = false);

    // Between two frames: unloads, then what is ready comes in. Tells whether a scene has taken the place of others.
    static bool Change();
    static void Close();  // destroys everything, when the app ends

    static std::vector<SceneObject*> Roots();                 // of all scenes, and of what is kept
    static void ListRoots(std::vector<SceneObject*>& roots);  // the same, without new memory in each frame

private:
    static void Prepare(SceneLoadState& load);
    static void Activate(SceneLoadState& load);
    static void Destroy(Scene& scene);
};

template <class T>
T* Scenes::FindFirst(bool withInactive) {
    for (const SceneObject* root : Roots()) {
        if (T* found = root->GetInChildren<T>(withInactive)) return found;
    }
    return nullptr;
}

template <class T>
std::vector<T*> Scenes::FindAll(bool withInactive) {
    std::vector<T*> all;
    for (const SceneObject* root : Roots()) {
        const std::vector<T*> below = root->GetAllInChildren<T>(withInactive);
        all.insert(all.end(), below.begin(), below.end());
    }
    return all;
}

}  // namespace Engine
