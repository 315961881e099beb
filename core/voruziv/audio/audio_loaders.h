#pragma once
#include "core/voruziv/audio/audio_channel_settings.h"
#include "engine/scene/component.h"

namespace Tidewell::VorUziv::Audio {

// Loads the configuration that one request names, fills the request's settings from it, and is destroyed then.
class AudioConfigLoader : public Engine::Component {
public:
    void Load(AudioChannelSettings settings);
    void OnDestroyed() override { _loadHandle.Release(); }

    const AudioChannelSettings& settings() const { return _settings; }
    int request = 0;  // counts all requests in the order in which they were made

    Engine::Event<AudioConfigLoader*> Event_LoadComplete;
    Engine::Event<AudioConfigLoader*> Event_LoadFailed;

private:
    void OnLoaded(Engine::LoadHandle load);

    AudioChannelSettings _settings;
    Engine::LoadHandle _loadHandle;
};

// Loads the clip that a channel plays: a voice line's in the present language. It always reports back.
class AudioChannelClipLoader : public Engine::Component {
public:
    void Load(const AudioChannelSettings& settings);
    void Release();
    void OnDestroyed() override { Release(); }

    bool hasLoaded() const { return _loadComplete; }
    Engine::SoundClip* audioClip() const { return _audioClip.Get(); }  // null after a failed load

    Engine::Event<AudioChannelClipLoader*> Event_LoadComplete;

private:
    Engine::LoadHandle Ask(const AudioChannelSettings& settings);
    void OnLoaded(Engine::LoadHandle load);
    void Fail(std::string_view why);

    Engine::LoadHandle _loadHandle;
    Engine::Ref<Engine::SoundClip> _audioClip;
    std::string _localizedReference;  // the key in the localised table; empty for other clips
    bool _loadComplete = false;
};

}  // namespace Tidewell::VorUziv::Audio
