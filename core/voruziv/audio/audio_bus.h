/*
 * Joins those who want a sound to the one who plays it, without either knowing the other. Each
 * Dispatch method raises the event of the same purpose at once and keeps nothing, so a listener
 * must be there before the call. The AudioManager listens from its OnEnabled on.
 */
#pragma once
#include "core/voruziv/audio/audio_config.h"
#include "engine/base/event.h"

namespace Tidewell::VorUziv::Audio {

// Only declared, since audio_channel.h reaches this header through the settings and including it
// here would close a circle.
class AudioChannel;

// Carries the wish for a sound to whoever plays it: the AudioManager of the scene, if there is one. Without one a
// request is lost, and none of its callbacks comes.
class AudioBus : public Engine::DataAsset {
public:
    using Completion = Engine::Callback<AudioStatus>;
    using Started = Engine::Callback<AudioChannel*>;
    using Answer = Engine::Callback<bool>;

    void DispatchPlay(const AudioConfigAssetReference& config, float delay = 0, Completion completion = {},
                      Started started = {});
    void DispatchStop(const AudioConfigAssetReference& config) { eventStop.Raise(config); }
    void DispatchStopAll(AudioGroup group) { eventStopAll.Raise(group); }
    void DispatchFadeOut(AudioGroup group, float duration) { eventFadeOutGroup.Raise(group, duration); }
    void DispatchFadeOutAll(float duration) { eventFadeOutAll.Raise(duration); }
    void DispatchSetMuteState(AudioGroup group, bool mute) { eventSetMuteState.Raise(group, mute); }
    void DispatchGetMuteState(AudioGroup group, Answer answer) { eventGetMuteState.Raise(group, std::move(answer)); }
    void DispatchAudioStarted(AudioChannel* channel) { eventAudioStarted.Raise(channel); }
    // Goes the other way: the manager calls this after a switch has changed, with volume 0 for
    // off.
    void DispatchVolumeChange(AudioGroup group, float volume) { eventVolumeChange.Raise(group, volume); }

    // The parameters are those of AudioManager::HandlePlay, in the same order; change both
    // together.
    Engine::Event<AudioConfigAssetReference, float, Completion, Started> eventPlay;
    Engine::Event<AudioConfigAssetReference> eventStop;
    Engine::Event<AudioGroup> eventStopAll;
    Engine::Event<AudioGroup, float> eventFadeOutGroup;
    Engine::Event<float> eventFadeOutAll;
    Engine::Event<AudioGroup, bool> eventSetMuteState;
    Engine::Event<AudioGroup, Answer> eventGetMuteState;
    Engine::Event<AudioChannel*> eventAudioStarted;
    Engine::Event<AudioGroup, float> eventVolumeChange;
};

}  // namespace Tidewell::VorUziv::Audio
