#pragma once
#include <string>
#include <vector>

#include "engine/data/loading.h"
#include "engine/scene/data_asset.h"
#include "engine/sound/sound_clip.h"
#include "hub/characters/lip_sync/lip_sync_renderer.h"

namespace Tidewell::LipSync {

// A mouth shape and when it is seen, from the start of the line.
struct LipSyncFrame {
    void Describe(Engine::Fields& field);
    bool Contains(double seconds) const;

    int startFrame = 0, endFrame = 0;
    float startTime = 0, endTime = 0;
    LipSyncPhonetic phonetic = LipSyncPhonetic::Rest;
    std::string word;  // the one that it belongs to
};

class AbstractAudioLipSyncData : public Engine::DataAsset {};

// A voice line that moves mouths. Without frames of its own it takes them from its clip, which knows when it says what.
//     { "Tidewell.LipSync.LipSyncConfig": { "m_audioConfigReference": "audio/letters/a" } }
class LipSyncConfig : public AbstractAudioLipSyncData {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;

    const Engine::AssetReference& audioConfig() const { return m_audioConfigReference; }
    const std::vector<LipSyncFrame>& frames() const { return m_frames; }
    int totalFrames() const { return int(m_frames.size()); }
    const std::string& copy() const { return m_copy; }
    const LipSyncFrame* GetFrame(int id) const;  // the first one beyond the end; null when there is none at all

private:
    std::string m_lipsyncDataPath;
    Engine::AssetReference m_audioConfigReference;
    int m_fps = 0, m_totalFrames = 0;
    float m_duration = 0;
    std::string m_copy;  // the words spoken
    std::vector<LipSyncFrame> m_frames;
};

std::vector<LipSyncFrame> FramesOf(const Engine::SoundClip& line);

}  // namespace Tidewell::LipSync
