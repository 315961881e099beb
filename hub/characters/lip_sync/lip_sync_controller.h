#pragma once
#include <vector>

#include "core/audio/audio_channel.h"
#include "hub/characters/lip_sync/lip_sync_config.h"

namespace Tidewell::LipSync {

// Speaks voice lines and moves the mouths of a character with them. A line that is asked for while another one speaks
// takes its place, and the other one's completion never comes; a line that can't be spoken completes at once.
class LipSyncController : public Engine::Component {
public:
    using Completion = Engine::Callback<>;

    void AddMouth(Engine::SceneObject& mouth);  // with an ILipSyncRenderer on it
    void PlayVO(const Engine::AssetReference& line, float delay = 0, Completion completeCallback = {});
    void PlayVO(const std::vector<Engine::AssetReference>& lines, float delay, Completion completeCallback);  // any one
    bool Answer(const Engine::AssetReference& line);  // see AudioManager; false while anybody has something else to say

    bool IsSpeaking() const { return m_lipSyncConfig || m_loadHandle.IsValid(); }  // or about to

    // The mouths of another character copy this one's, and so on along the links.
    void LinkController(LipSyncController* other) { m_linkedController = other; }
    void ClearLinkedController() { m_linkedController = nullptr; }

    void SetRestingFrame() { SetFrame(LipSyncPhonetic::Rest); }
    void DoPlay();  // the loaded line, from its start
    void UnLoad();
    const std::vector<Engine::Ref<ILipSyncRenderer>>& renderers() const { return m_lipSyncRenderers; }

    void OnCreated() override { Initalise(); }
    void OnUpdate() override;
    void OnDestroyed() override { UnLoad(); }

private:
    void Initalise();
    void OnLoaded(Engine::LoadHandle load);
    void LineEnded();
    void SetCurrentFrame(int id);
    void SetFrame(LipSyncPhonetic phonetic);

    Engine::LoadHandle m_loadHandle;
    Engine::Ref<LipSyncConfig> m_lipSyncConfig;
    std::vector<Engine::Ref<ILipSyncRenderer>> m_lipSyncRenderers;
    int m_currentFrameID = 0;
    Audio::KeptSound<Audio::AudioChannel> m_audioChannel;
    bool m_initalised = false;
    float m_delay = 0;
    Completion m_completeCallback;
    Engine::Ref<LipSyncController> m_linkedController;
};

}  // namespace Tidewell::LipSync
