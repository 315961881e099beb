#pragma once
#include "engine/scene/component.h"
#include "engine/scene/scenes.h"

namespace Engine {

class Template;

// The base of a service of the app: one instance that survives every scene change.
//     class AudioManager : public Engine::SceneSingleton<AudioManager> { ... };
//     AudioManager::Instance()->Play(...);
// The first instance that is created, or first asked for while it exists, registers itself; another one never gets to
// work and destroys its own object.
template <class T>
class SceneSingleton : public Component {
public:
    static Found<T> Instance() {
        if (!_instance) {
            if (T* found = Scenes::FindFirst<T>(true)) found->Register();
        }
        return Found<T>(_instance.Get());
    }
    static bool IsRegistered() { return bool(_instance); }

    void OnCreated() final {
        if (!_instance) Register();
        if (_instance == static_cast<T*>(this)) return;
        Object().SetActive(false);  // so that it never gets to work
        Destroy(&Object());
    }

protected:
    // Runs once, before any other code uses the service.
    virtual void OnRegistration() {}

private:
    void Register() {
        _instance = static_cast<T*>(this);
        Scenes::Keep(Object());
        OnRegistration();
    }

    static inline Ref<T> _instance;
};

// Whether the service that a template makes is there already: for code that doesn't know the service's class.
bool IsRegistered(const Template& service);

}  // namespace Engine
