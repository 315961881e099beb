#pragma once
#include "engine/scene/component.h"
#include "engine/scene/template.h"

// Makes the services of the app when it starts. One that is there already, or has no template, is left alone. Each is
// ready before the next one is made; a frame later everybody who waits is told.
class Launcher : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnFirstFrame() override { Start(TellNextFrame()); }

    Engine::Event<> EventComplete;

private:
    Engine::Task<> TellNextFrame();

    Engine::Ref<Engine::Template> prefabPlayerManager;
    Engine::Ref<Engine::Template> prefabAnalyticsManager;
    Engine::Ref<Engine::Template> prefabLoadStoryManager;
    Engine::Ref<Engine::Template> prefabLoadGameManager;
    Engine::Ref<Engine::Template> prefabAssetManager;
    Engine::Ref<Engine::Template> prefabAudioManager;
    Engine::Ref<Engine::Template> prefabRemoteConfig;
};
