#pragma once
#include "engine/data/loading.h"
#include "engine/scene/scenes.h"
#include "engine/scene/template.h"
#include "engine/ui/label.h"

// For developers: whether content can be loaded and spoken.

// Writes into the log where this build's remote content lies.
class AddressableTest : public Engine::Component {
public:
    void OnFirstFrame() override;
};

// Two buttons that load something, and a text that tells how it went.
class TestAddressables : public Engine::Component {
public:
    void UE_LoadLocal();
    void UE_LoadCloud();  // a story
    void Describe(Engine::Fields& field) override;

private:
    void OnLocal(Engine::LoadHandle load);
    void OnCloud(Engine::SceneLoad load);
    void MyDebug(const std::string& text);

    Engine::AssetReference localAsset;
    Engine::Ref<Engine::Label> debugText;
    Engine::SceneLoad m_sceneLoadHandle;
};

// Lets every character of the scene speak one line.
class TestLipSync : public Engine::Component {
public:
    void Test();
    void Describe(Engine::Fields& field) override;

private:
    Engine::AssetReference m_config;
};

class TestSpinePrefab : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override { FIELDS(field, prefab); }
    void OnFirstFrame() override { Engine::SceneObject::Create(*prefab); }

private:
    Engine::Ref<Engine::Template> prefab;
};
