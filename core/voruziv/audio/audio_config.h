#pragma once
#include <string>
#include <vector>

#include "core/voruziv/audio/audio_types.h"
#include "engine/data/loading.h"
#include "engine/scene/data_asset.h"
#include "engine/sound/sound_clip.h"

namespace Tidewell::VorUziv::Audio {

class AudioClipAssetReference : public Engine::AssetReference {
public:
    using AssetReference::AssetReference;
};
class AudioConfigAssetReference : public Engine::AssetReference {
public:
    using AssetReference::AssetReference;
};

// One clip of a configuration. Under the same key the localised audio table has a voice line's clip for each language.
struct AudioConfigAudioReference {
    std::string key;
    AudioClipAssetReference assetReference;

    void Describe(Engine::Fields& field);
};

// How a sound is played, whichever of its clips it is.
class AudioManner {
public:
    void Describe(Engine::Fields& field);

    float volumeScale() const { return _volumeScale; }
    AudioGroup group() const { return _group; }
    bool loop() const { return _loop; }
    bool cannotOverride() const { return _cannotOverride; }  // a playing line that refuses newcomers of its group
    bool canOverlap() const { return _canOverlap; }          // a new line that stops no other

private:
    float _volumeScale = 1;
    AudioGroup _group = AudioGroup::MUSIC;
    bool _loop = false;
    bool _cannotOverride = false;
    bool _canOverlap = false;
};

class AbstractAudioConfig : public Engine::DataAsset {};

// A sound as the advent asks for it: one or several clips with the same manner of playing.
class AudioConfig : public AbstractAudioConfig, public AudioManner {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;  // drops empty clips

    // The row for the next play: in turn, or any of them; null when there is none. The turn moves on when a play
    // starts.
    const AudioConfigAudioReference* GetAudioReference() const;
    AudioClipAssetReference GetAssetReference() const;
    std::string GetAssetKey() const;

    int totalReferences() const { return int(_audioReferences.size()); }

private:
    std::vector<Engine::Ref<Engine::SoundClip>> _audioClips;
    std::vector<AudioConfigAudioReference> _audioReferences;
    bool random = false;
};

// How often each configuration has been played since the app's start, by its name.
class AudioPlayCounter {
public:
    static void IncreaseCount(std::string_view key);
    static int GetCount(std::string_view key);
};

}  // namespace Tidewell::VorUziv::Audio
