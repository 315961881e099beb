/*
 * Tries out loading and speech from small components. Two act by themselves on their first frame:
 * one logs the settings of the remote content, the other creates its prefab. The rest waits for
 * methods registered in Describe. Loads report back through callbacks, and MyDebug sends the
 * outcome both to the log and to the text on screen.
 */
#include "hub/checks/loading.h"

#include "core/addressable_config.h"
#include "engine/base/log.h"
#include "hub/characters/lip_sync/lip_sync_controller.h"
#include "hub/launch/load_story_manager.h"

using namespace Engine;
using Tidewell::LipSync::LipSyncController;

static const Registered<AddressableTest, TestAddressables, TestLipSync, TestSpinePrefab> registered;

void AddressableTest::OnFirstFrame() {
    Log::Info("[AddressableTest] CCD Bucket: {0}", AddressableConfig::UpdatedAtBuild() ? "True" : "False");
    Log::Info("[AddressableTest] CCD Bucket: {0}", AddressableConfig::CCDBucket());
    Log::Info("[AddressableTest] CCD Badge: {0}", AddressableConfig::CCDBadge());
}

void TestAddressables::Describe(Fields& field) {
    FIELDS(field, localAsset, debugText);
    field.Method("UE_LoadLocal", this, &TestAddressables::UE_LoadLocal);
    field.Method("UE_LoadCloud", this, &TestAddressables::UE_LoadCloud);
}

void TestAddressables::UE_LoadLocal() { Load<Template>(this, localAsset).Then(this, &TestAddressables::OnLocal); }

void TestAddressables::OnLocal(LoadHandle load) {
    const auto local = load.Get<Template>();
    // A failed load gives null here, so the same pointer chooses the message and guards the
    // creation below.
    MyDebug(local ? "loaded local" : "error loading local");
    if (local) SceneObject::Create(*local);
}

void TestAddressables::UE_LoadCloud() {
    // The key comes from LoadStoryManager, not from a field. The handle stays in
    // m_sceneLoadHandle, which a second press overwrites.
    m_sceneLoadHandle = Scenes::LoadByKey(AssetReference(Hub::LoadStoryManager::SceneOf("Voz")));
    m_sceneLoadHandle.Then(Callback<SceneLoad>(this, &TestAddressables::OnCloud));
}

void TestAddressables::OnCloud(SceneLoad load) {
    Log::Info("[StoryManager] Scene Loaded {0}", load.HasFailed() ? LoadStatus::Failed : LoadStatus::Succeeded);
    MyDebug(load.HasFailed() ? "error loading cloud" : "Loaded Scene EBook_Voz");
}

void TestAddressables::MyDebug(const std::string& text) {
    Log::Info("{0}", text);
    // Messages are added below the earlier ones, so the text keeps the whole run.
    debugText->text += "\r\n" + text;
}

void TestLipSync::Describe(Fields& field) {
    FIELDS(field, m_config);
    field.Method("Test", this, &TestLipSync::Test);
}

void TestLipSync::Test() {
    for (auto* speaker : Object().GetScene().Root().GetAllInChildren<LipSyncController>()) speaker->PlayVO(m_config);
}
