/*
 * Creates the app's services from their prefabs when the launcher is created, and can announce
 * completion one frame after being asked to.
 */
#include "core/launcher.h"

#include "engine/base/log.h"
#include "engine/scene/singleton.h"
#include "engine/time/wait.h"

using namespace Engine;

static const Registered<Launcher> registered;

void Launcher::Describe(Fields& field) {
    FIELDS(field, EventComplete, prefabPlayerManager, prefabAnalyticsManager, prefabLoadStoryManager,
           prefabLoadGameManager, prefabAssetManager, prefabAudioManager, prefabRemoteConfig);
}

void Launcher::OnCreated() {
    for (const auto& service : {prefabPlayerManager, prefabAnalyticsManager, prefabLoadStoryManager,
                                prefabLoadGameManager, prefabAssetManager, prefabAudioManager, prefabRemoteConfig}) {
        // Empty fields are passed over, and a service that is already registered isn't created a
        // second time.
        if (!service || IsRegistered(*service)) continue;
        if (service == prefabRemoteConfig) Log::Info("[Launcher] Creating Remote Config");
        SceneObject::Create(*service);
    }
}

// The wait lets the current frame finish before the listeners are told.
Task<> Launcher::TellNextFrame() {
    co_await NextFrame();
    EventComplete.Raise();
}
