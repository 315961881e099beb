#pragma once
#include "core/audio/audio_manager.h"
#include "engine/ui/image.h"

// Buttons for a scene in which developers try out sounds.
namespace Tidewell::Audio {

// Starts a sound, and is green until that ends; another press stops it.
class AudioManagerTestPlayButton : public Engine::Component {
public:
    void Press();
    void Describe(Engine::Fields& field) override;

private:
    void OnComplete();

    Engine::AssetReference reference;
    AudioGroup group = AudioGroup::MUSIC;
    float delay = 0;
    Engine::Ref<Engine::Image> image;
    Engine::Ref<AudioChannel> _channel;
};

// Ends all sounds of a group: at once, or softly.
class AudioManagerTestStopButton : public Engine::Component {
public:
    void Press() { AudioManager::Instance()->StopAll(group); }
    void Describe(Engine::Fields& field) override;

private:
    AudioGroup group = AudioGroup::MUSIC;
};
class AudioManagerTestFadeOutButton : public Engine::Component {
public:
    void Press() { AudioManager::Instance()->FadeOutAll(group, 2); }
    void Describe(Engine::Fields& field) override;

private:
    AudioGroup group = AudioGroup::MUSIC;
};

// Loads the present scene anew, once.
class AudioManagerTestReloadSceneButton : public Engine::Component {
public:
    void Press();
    void Describe(Engine::Fields& field) override;

private:
    bool _canReload = true;
};

}  // namespace Tidewell::Audio
