#pragma once
#include <string>
#include <vector>

#include "core/audio/audio_channel.h"
#include "core/audio/channel_pool.h"
#include "engine/scene/singleton.h"

namespace Tidewell::Audio {

// Plays all music, effects and voice lines of the hub and the activities. One piece of music at a time, one voice line
// at a time, effects as they come. When the scene changes, everything but effects fades.
//
// A call returns the channel that took the request, before anything has loaded. A line that is interrupted never calls
// its completion; one that can't be played because there is none calls it at once.
class AudioManager : public Engine::SceneSingleton<AudioManager> {
public:
    using Reference = Engine::AssetReference;
    using Completion = AudioCompleteDelegate;

    AudioChannel* Play(const Reference& reference, AudioGroup group, Completion completion = {}) {
        return Play(reference, group, 0, std::move(completion));
    }
    AudioChannel* Play(const Reference& reference, AudioGroup group, float delay, Completion completion = {});
    AudioChannel* Play(const std::string& key, AudioGroup group, float delay = 0, Completion completion = {});

    // Effects never stop or refuse one another.
    AudioChannel* PlaySFX(const Reference& reference, float delay = 0, Completion completion = {});
    AudioChannel* PlaySFX(const std::string& key, float delay = 0, Completion completion = {});

    // Music that plays already goes on, and `completion` is dropped. Other music gives way to the new one.
    AudioChannel* PlayMusic(const Reference& reference, float delay = 0, Completion completion = {});
    AudioChannel* PlayMusic(const std::string& key, float delay = 0, Completion completion = {});

    // The line that speaks stops, unless its configuration says that it can't be overridden: then that one's channel is
    // returned, and the completion comes at once.
    AudioChannel* PlayVO(const Reference& reference, float delay = 0, Completion completion = {});
    AudioChannel* PlayVO(const std::string& key, float delay = 0, Completion completion = {});
    // A line to wait for. It is over however it ends: heard out, interrupted, or silent for want of a sound. While a
    // line speaks that can't be overridden, it waits for its turn.
    //     co_await AudioManager::Speak(_wellDone);
    // The answer tells whether it was heard to its end.
    static Engine::Task<bool> Speak(const Reference& line, float delay = 0);
    // The same without waiting for it. Of several that wait for their turn the last one is said.
    static void Say(const Reference& line, float delay = 0);
    // What somebody says of itself when it is touched: it gives way to whoever has a line, and to the next answer. Null
    // when somebody has one: who is touched answers without a word then.
    static AudioChannel* Answer(const Reference& voice);
    // The page of a book. Whoever is touched meanwhile speaks, too. When the child leaves, it fades and completes.
    AudioChannel* Read(const Reference& page, Completion completion);
    // For whoever may stand in a scene without sound: there these do nothing, and no line is heard either.
    static void Sound(const Reference& effect, float delay = 0);
    static void Music(const Reference& music);
    static void Silence();  // but effects play on
    // One line after the other; takes them out of the list. While another line speaks it doesn't begin: then nothing is
    // returned, and no completion comes.
    AudioChannel* PlayVOChain(std::vector<Reference>& lines, float delay = 0, Completion completion = {});

    bool IsPlaying(const std::string& key) const { return m_channels.IsPlaying(key); }
    bool IsPlaying(const Reference& reference) const { return reference.IsValid() && IsPlaying(reference.Key()); }
    bool IsPlaying(AudioGroup group) const { return m_channels.IsPlaying(group); }
    bool IsPlaying(const std::vector<std::string>& keys) const;
    bool IsPlayingVO(AudioChannel** channel = nullptr) const;
    // Somebody speaks, or is about to. What answers a touch doesn't count.
    bool IsVOTaken() const { return m_channels.OfGroup(AudioGroup::VO) || _narrator; }
    AudioChannel* GetChannel(const std::string& key) const { return m_channels.WithKey(key); }
    AudioChannel* GetChannel(const Reference& reference) const { return GetChannel(reference.Key()); }
    float GetLength(const std::string& key) const;

    // Stopping calls no completion, fading does. Without a group, effects play on.
    void Stop(const std::string& key);
    void StopAll(AudioGroup group) { m_channels.StopAll(group); }
    void StopAll();
    // Voices fade, and nobody begins to speak before the next scene is there, whatever the old one has in mind.
    static void Hush();
    void FadeOut(const std::string& key, float duration);
    void FadeOut(AudioGroup group, float duration);
    void FadeOutAll(float duration) { m_channels.FadeOutAll(duration); }
    void FadeOutAll(AudioGroup group, float duration) { m_channels.FadeOutAll(group, duration); }
    // The advent's narrator speaks through a channel of its own: lines end now, and none begins until it is through.
    void GiveWayTo(ClipPlayer& narrator);

    // The switches last until the app closes.
    bool SfxOn = true;
    bool MusicOn = true;
    bool VoOn = true;
    bool ToggleMusic();
    bool ToggleSFX();
    bool ToggleVO();
    void SwitchAll(bool isOn);  // all three
    Engine::Event<> VolumeChangeEvent;

    float MusicVolume() const { return MusicOn ? 1 : 0; }
    float SFXVolume() const { return SfxOn ? 1 : 0; }
    float VoVolume() const { return VoOn ? 1 : 0; }
    float DefaultVolume() const { return 1; }
    float GetVolume(AudioGroup group) const;
    float GetVolume(const AudioConfig& config) const { return config.VolumeScale() * GetVolume(config.Group()); }

    void OnRegistration() override;
    void OnEnabled() override;
    void OnUpdate() override;

private:
    static constexpr int AUDIO_ON = 0;  // what a stored switch says for on

    bool IsHeardOut() const;  // the line that speaks, and all that the advent's narrator says
    Engine::Task<bool> SpeakNext(Reference line, float delay);
    static Engine::Task<bool> SpokenBy(KeptSound<AudioChannel> channel, std::string key);
    template <class Source>
    AudioChannel* PlayMusicRule(const Source& sound, const std::string& key, float delay, Completion completion);
    template <class Source>
    AudioChannel* PlayVoiceRule(const Source& sound, float delay, Completion completion);
    void ChainLineEnded(std::vector<Reference> rest, Completion completion);
    void ToggleVolume(AudioGroup group, float volume);
    void ChangedActiveScene();

    ChannelPool<AudioChannel> m_channels;
    KeptSound<ClipPlayer> _narrator;  // of the advent
    KeptSound<AudioChannel> _answer;  // the last one
    KeptSound<AudioChannel> _page;    // of a book
    Engine::Task<bool> _said;
    bool _isHushed = false;
};

}  // namespace Tidewell::Audio
