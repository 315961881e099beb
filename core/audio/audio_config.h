#pragma once
#include <vector>

#include "engine/scene/data_asset.h"
#include "engine/sound/sound_clip.h"

namespace Tidewell::Audio {

// What a sound belongs to: its rules and its switch. Data stores the numbers.
enum class AudioGroup { MUSIC = 0, SFX = 1, VO = 2, NONE = 3 };

class AbstractAudioConfig : public Engine::DataAsset {};

// A sound as the app asks for it: one or several clips with the same manner of playing.
class AudioConfig : public AbstractAudioConfig {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;  // drops empty clips

    // The clip for the next play, when `count` plays have been before it: in turn, or any of them.
    Engine::SoundClip* GetAudioClip(int count) const;

    int TotalClips() const { return int(audioClips.size()); }
    AudioGroup Group() const { return group; }
    float VolumeScale() const { return volumeScale; }
    bool Loop() const { return loop; }
    bool CannotOverride() const { return cannotOverride; }
    bool Random() const { return random; }

private:
    std::vector<Engine::Ref<Engine::SoundClip>> audioClips;
    AudioGroup group = AudioGroup::MUSIC;
    float volumeScale = 1;
    bool loop = false;
    bool cannotOverride = false;  // a line that plays on when another one is asked for
    bool random = false;
};

}  // namespace Tidewell::Audio
