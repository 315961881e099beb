/*
 * Takes requests for sound and applies the rules of their group before a pooled channel plays
 * them. Music passes through PlayMusicRule and single voice lines through PlayVoiceRule on their
 * way to Play, while effects go there directly. Speak and Say add waiting: a line that can't
 * interrupt is held in a task until IsHeardOut turns false. Hush sets _isHushed, which refuses
 * lines, answers and pages until the active scene changes, and _narrator holds lines back for as
 * long as its request lasts.
 */
#include "core/audio/audio_manager.h"

#include <algorithm>
#include <memory>

#include "engine/base/log.h"
#include "engine/device/preferences.h"
#include "engine/time/wait.h"

namespace Tidewell::Audio {

using namespace Engine;

static const Registered<AudioManager> registered;

void AudioManager::OnRegistration() {
    // A switch that was never stored counts as on, since AUDIO_ON is also the fallback passed to
    // Get.
    MusicOn = Preferences::Get("AudioMusicOn", AUDIO_ON) == AUDIO_ON;
    SfxOn = Preferences::Get("AudioSfxOn", AUDIO_ON) == AUDIO_ON;
}

void AudioManager::OnEnabled() { Listen(Scenes::Event_ActiveChanged(), &AudioManager::ChangedActiveScene); }

// However a line was asked for, and whatever its delay: the last answer is heard until somebody speaks.
void AudioManager::OnUpdate() {
    // Asking again each frame does no harm: an empty _answer ignores it, and a fade-out that
    // already runs isn't started over.
    if (IsPlayingVO() || _narrator) _answer.FadeOut(0.05f);
}

// Playing

AudioChannel* AudioManager::Play(const Reference& reference, AudioGroup group, float delay, Completion completion) {
    if (!reference.IsValid()) {
        completion();
        return nullptr;
    }
    AudioChannel& channel = m_channels.GetAvailable(Object());
    channel.Play(reference, group, delay, std::move(completion));
    return &channel;
}

AudioChannel* AudioManager::Play(const std::string& key, AudioGroup group, float delay, Completion completion) {
    AudioChannel& channel = m_channels.GetAvailable(Object());
    channel.Play(key, group, delay, std::move(completion));
    return &channel;
}

AudioChannel* AudioManager::PlaySFX(const Reference& reference, float delay, Completion completion) {
    return Play(reference, AudioGroup::SFX, delay, std::move(completion));
}
AudioChannel* AudioManager::PlaySFX(const std::string& key, float delay, Completion completion) {
    return Play(key, AudioGroup::SFX, delay, std::move(completion));
}

template <class Source>
AudioChannel* AudioManager::PlayMusicRule(const Source& sound, const std::string& key, float delay,
                                          Completion completion) {
    // GiveWay fades other music over 1 second and returns 0.5 if some was playing, otherwise 0. A
    // delay of 2 thus becomes 2.5, and without a delay the new tune starts halfway through the old
    // one's fade.
    if (AudioChannel* playing = m_channels.KeepMusic(key)) return playing;
    return Play(sound, AudioGroup::MUSIC, delay + m_channels.GiveWay(), std::move(completion));
}

AudioChannel* AudioManager::PlayMusic(const Reference& reference, float delay, Completion completion) {
    return PlayMusicRule(reference, reference.Key(), delay, std::move(completion));
}
AudioChannel* AudioManager::PlayMusic(const std::string& key, float delay, Completion completion) {
    return PlayMusicRule(key, key, delay, std::move(completion));
}

template <class Source>
AudioChannel* AudioManager::PlayVoiceRule(const Source& sound, float delay, Completion completion) {
    // The hush is checked before anything else, so a hushed line is dropped without its
    // completion. A line that merely meets one it can't override completes at once.
    if (_isHushed) return nullptr;
    if (IsHeardOut()) {
        completion();
        return m_channels.OfGroup(AudioGroup::VO);
    }
    StopAll(AudioGroup::VO);
    return Play(sound, AudioGroup::VO, delay, std::move(completion));
}

AudioChannel* AudioManager::PlayVO(const Reference& reference, float delay, Completion completion) {
    if (reference.IsValid()) return PlayVoiceRule(reference, delay, std::move(completion));
    completion();
    return nullptr;
}
AudioChannel* AudioManager::PlayVO(const std::string& key, float delay, Completion completion) {
    return PlayVoiceRule(key, delay, std::move(completion));
}

void AudioManager::Sound(const Reference& effect, float delay) {
    if (AudioManager* audio = Instance()) audio->PlaySFX(effect, delay);
}
void AudioManager::Say(const Reference& line, float delay) {
    AudioManager* audio = Instance();
    if (!audio) return;
    // Ends only the earlier task, so a line still waiting for its turn is never said. A line
    // already on a channel goes on until PlayVoiceRule decides about it.
    audio->_said.End();
    audio->_said = Speak(line, delay).Run();
}
AudioChannel* AudioManager::Answer(const Reference& voice) {
    AudioManager* audio = Instance();
    if (!audio || audio->IsVOTaken() || audio->_isHushed) return nullptr;
    // The old answer keeps its channel while it fades, so the new one gets another. KeptSound then
    // notes the request number, and _answer empties itself once that channel is free or serves
    // somebody else.
    audio->_answer.FadeOut(0.05f);
    AudioChannel* channel = audio->PlaySFX(voice);
    audio->_answer = channel;
    return channel;
}
// The page plays as an effect, so voice lines and StopAll() leave it alone. _page is how Hush
// finds it among the other effects.
AudioChannel* AudioManager::Read(const Reference& page, Completion completion) {
    if (_isHushed) return nullptr;
    AudioChannel* channel = PlaySFX(page, 0, std::move(completion));
    _page = channel;
    return channel;
}
void AudioManager::Music(const Reference& music) {
    if (AudioManager* audio = Instance()) audio->PlayMusic(music);
}
void AudioManager::Silence() {
    if (AudioManager* audio = Instance()) audio->StopAll();
}

Task<bool> AudioManager::Speak(const Reference& line, float delay) {
    AudioManager* audio = Instance();
    // An invalid line doesn't queue: PlayVO completes it at once and returns null, from which
    // SpokenBy answers false.
    if (audio && line.IsValid() && audio->IsHeardOut()) return audio->SpeakNext(line, delay);
    return SpokenBy(audio ? audio->PlayVO(line, delay) : nullptr, line.Key());
}

// The line is taken by value because the task outlives the call. After the wait it goes through
// Speak again, which checks anew whether a line that can't be overridden has begun meanwhile.
Task<bool> AudioManager::SpeakNext(Reference line, float delay) {
    co_await Until([this] { return !IsHeardOut(); });
    co_return co_await Speak(line, delay);
}

Task<bool> AudioManager::SpokenBy(KeptSound<AudioChannel> channel, std::string key) {
    if (!channel || channel->key() != key) co_return false;  // it was refused: another line speaks there
    // Shared with the callback, which may outlive this task if the task is ended early, as Say
    // does.
    const auto isHeard = std::make_shared<bool>(false);
    channel->AddCallback({channel.Get(), [isHeard] { *isHeard = true; }});
    bool isFading = false;
    while (channel) {
        // Noted before each frame, because an empty channel can't be asked any more. A fade-out
        // calls the completion too, so isHeard alone would count a faded line as heard to its end.
        isFading = channel->isFading();
        co_await NextFrame();
    }
    co_return *isHeard && !isFading;
}

AudioChannel* AudioManager::PlayVOChain(std::vector<Reference>& lines, float delay, Completion completion) {
    if (lines.empty()) {
        Log::Error(this, "Chain is less than one");
        return nullptr;
    }
    // Copied before the erase, which would leave a reference pointing at something else. The line
    // leaves the list even if it is refused just below.
    const Reference line = lines.front();
    lines.erase(lines.begin());
    if (!line.IsValid() || IsPlayingVO() || _isHushed) return nullptr;
    // The rest moves into the completion and the caller's list is left empty. With A, B and C, A
    // plays while B and C travel along; when A ends, ChainLineEnded starts B with only C left, and
    // the caller's completion comes after C.
    return Play(line, AudioGroup::VO, delay, Completion(this, [this, rest = std::exchange(lines, {}), completion] {
                    ChainLineEnded(rest, completion);
                }));
}

void AudioManager::ChainLineEnded(std::vector<Reference> rest, Completion completion) {
    if (rest.empty() || !PlayVOChain(rest, 0, completion)) completion();  // also when another line speaks meanwhile
}

// Questions

bool AudioManager::IsPlaying(const std::vector<std::string>& keys) const {
    return std::any_of(keys.begin(), keys.end(), [this](const std::string& key) { return IsPlaying(key); });
}

bool AudioManager::IsPlayingVO(AudioChannel** channel) const {
    if (channel) *channel = m_channels.OfGroup(AudioGroup::VO);
    return IsPlaying(AudioGroup::VO);
}

bool AudioManager::IsHeardOut() const {
    AudioChannel* speaking = nullptr;
    // IsPlayingVO is true only if it found a channel, so speaking isn't null where it is used.
    return (IsPlayingVO(&speaking) && speaking->CannotOverride()) || _narrator;
}

float AudioManager::GetLength(const std::string& key) const {
    const AudioChannel* channel = GetChannel(key);
    return channel ? channel->length() : 0;
}

// Stopping and fading

void AudioManager::Stop(const std::string& key) {
    AudioChannel* channel = GetChannel(key);
    if (channel && channel->group() != AudioGroup::SFX) channel->Stop();
}

void AudioManager::StopAll() {
    // Ended first, or a line waiting for its turn would begin as soon as the one before it is
    // stopped.
    _said.End();
    m_channels.ForEach([](AudioChannel& channel) {
        if (channel.group() != AudioGroup::SFX) channel.Stop();
    });
}

void AudioManager::Hush() {
    AudioManager* audio = Instance();
    if (!audio) return;
    audio->_said.End();
    audio->_answer.FadeOut(0.05f);
    audio->m_channels.ForEach([audio](AudioChannel& line) {
        if (line.group() != AudioGroup::VO && &line != audio->_page.Get()) return;
        // A line that hasn't begun has nothing to fade, so it is stopped, and stopping calls no
        // completion. Those already heard fade for half a second.
        if (line.IsAwaited()) line.Stop();
        else line.FadeOut(0.5f);
    });
    audio->_isHushed = true;
}

void AudioManager::ChangedActiveScene() {
    _said.End();
    FadeOutAll(0.5f);
    _isHushed = false;
}

// The narrator's request must have begun before this call: KeptSound notes the current request
// number, and on a free channel it would be empty. Nobody has to reset it, as it empties when that
// request ends.
void AudioManager::GiveWayTo(ClipPlayer& narrator) {
    StopAll(AudioGroup::VO);
    _narrator = &narrator;
}

void AudioManager::FadeOut(const std::string& key, float duration) {
    AudioChannel* channel = GetChannel(key);
    if (channel && channel->group() != AudioGroup::SFX) channel->FadeOut(duration);
}

// Reaches only the first channel of the group, in the order the channels were made; FadeOutAll
// reaches all of them.
void AudioManager::FadeOut(AudioGroup group, float duration) {
    AudioChannel* channel = group == AudioGroup::SFX ? nullptr : m_channels.OfGroup(group);
    if (channel) channel->FadeOut(duration);
}

// Switches

float AudioManager::GetVolume(AudioGroup group) const {
    if (group == AudioGroup::SFX) return SFXVolume();
    return group == AudioGroup::MUSIC ? MusicVolume() : DefaultVolume();
}

bool AudioManager::ToggleMusic() {
    MusicOn = !MusicOn;
    ToggleVolume(AudioGroup::MUSIC, MusicVolume());
    return MusicOn;
}

bool AudioManager::ToggleSFX() {
    SfxOn = !SfxOn;
    ToggleVolume(AudioGroup::SFX, SFXVolume());
    return SfxOn;
}

bool AudioManager::ToggleVO() {
    VoOn = !VoOn;
    ToggleVolume(AudioGroup::VO, VoVolume());
    return VoOn;
}

void AudioManager::SwitchAll(bool isOn) {
    // The toggles flip whatever they find, so one that already stands right must be left out or it
    // would turn the wrong way.
    if (MusicOn != isOn) ToggleMusic();
    if (SfxOn != isOn) ToggleSFX();
    if (VoOn != isOn) ToggleVO();
}

void AudioManager::ToggleVolume(AudioGroup group, float volume) {
    m_channels.ForEach([&](AudioChannel& channel) {
        const AudioConfig* config = channel.config();
        // The configuration's scale is applied anew: at 0.5 a channel goes to 0.5 when switched on
        // and to 0 when off. Channels without a configuration keep their volume.
        if (config && config->Group() == group) channel.SetVolume(config->VolumeScale() * volume);
    });
    VolumeChangeEvent.Raise();
}

}  // namespace Tidewell::Audio
