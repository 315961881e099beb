/*
 * Keeps one instance of T for the whole app. Instance() gives the remembered one, else one that it
 * finds in the scenes, else a new one; OnCreated removes any surplus and OnDestroyed closes the
 * door for good. All of them share one static state for each T. A subclass with its own OnCreated,
 * OnDestroyed or Describe must call the one here as well.
 */
#pragma once
#include "engine/base/at_start.h"
#include "engine/base/log.h"
#include "engine/scene/component.h"
#include "engine/scene/scenes.h"

namespace Tidewell {

// The base of a component that exists once and makes itself when it is first asked for. Once one has been destroyed
// there is none for the rest of the run: callers must expect that.
//     class ModalManager : public Tidewell::Singleton<ModalManager> { ... };
template <class T>
class Singleton : public Engine::Component {
public:
    static Engine::Found<T> Instance() {
        using Engine::Found, Engine::Log;
        State& state = GetState();
        const std::string& type = Engine::TypeOf<T>().name;
        // Comes first, so that a call while things are being torn down doesn't make a new object.
        if (state.isQuitting) {
            Log::Warning(
                "[Singleton] Instance '{0}' already destroyed on application quit. Won't create again - "
                "returning null.",
                type);
            return nullptr;
        }
        if (state.instance) return Found<T>(state.instance.Get());

        const std::vector<T*> all = Engine::Scenes::FindAll<T>(true);
        if (all.size() > 1) {
            Log::Error(
                "[Singleton] Something went really wrong - there should never be more than 1 singleton! "
                "Reopening the scene might fix it.");
        }
        if (!all.empty()) {
            state.instance = all.front();
            return Found<T>(all.front());
        }
        auto& object = Engine::SceneObject::Create("(singleton) " + type);
        T& made = object.template Add<T>();
        state.instance = made;
        Log::Info(
            "[Singleton] An instance of {0} is needed in the scene, so '{1} (SceneObject)' was created with "
            "DontDestroyOnLoad.",
            type, object.Name());
        return Found<T>(&made);
    }
    static bool HasInstance() { return bool(GetState().instance); }

    void Describe(Engine::Fields& field) override { FIELDS(field, _dontDestroyOnLoad); }

    void OnCreated() override {
        if (Engine::Scenes::FindAll<T>(true).size() > 1) {
            Engine::Log::Info(
                "[Singleton] More than one singleton exists in this Scene. Destroying the newer one "
                "called '{0}'. You may wish to set up a Bootstrapper Scene so this does not occur.",
                Name());
            const bool isQuitting = GetState().isQuitting;  // one too many may go: the first one stays in use
            // This runs OnDestroyed, which sets isQuitting and would leave Instance() at null from
            // then on; hence the old value is put back below. The search for the instance comes
            // afterwards, so that it can't find this one. As this object is gone by then, the code
            // after it may use only static things.
            Engine::DestroyNow(&Object());
            GetState() = {Engine::Scenes::FindFirst<T>(true), isQuitting};
        } else if (T* instance = Instance(); instance && _dontDestroyOnLoad) {
            Engine::Scenes::Keep(instance->Object());
        }
    }
    void OnDestroyed() override { GetState().isQuitting = true; }

private:
    struct State {
        Engine::Ref<T> instance;
        bool isQuitting = false;
    };
    // Each T gets its own state. It is made on first use, together with the entry that empties it
    // at a start.
    static State& GetState() {
        static State state;
        static const Engine::AtStart reset([] { state = {}; });
        return state;
    }

    bool _dontDestroyOnLoad = true;
};

}  // namespace Tidewell
