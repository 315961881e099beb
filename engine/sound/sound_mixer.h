#pragma once
#include <functional>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/ref.h"

namespace Engine {

class LiveSound;
class PlayingSound;
class SoundClip;
class SoundQueue;
class SoundSource;

// Brings all playing sounds together. The output opens with the first of them. As long as there is no loudspeaker
// nobody hears them, and the frames move them on.
class SoundMixer {
public:
    static float Volume();  // of everything, from 0 to 1
    static void SetVolume(float volume);

    // Called by the app.
    static void Update();
    static void SetPaused(bool isPaused);
    static void UseLoopback();  // no loudspeaker, and time only moves with the frames: nothing comes late
    static void Close();

    // For tests.
    static void UseNothing();  // as where there is no loudspeaker

    // What a listener would notice, for tests.
    static std::vector<std::string> Playing();  // the keys of the clips
    static float Loudest();                     // sample of the last frame, from 0 to 1; only known of a loopback
    // Gets the samples of a loopback: 48,000 frames a second in stereo, from -1 to 1.
    static void Record(std::function<void(std::span<const float>)> take);

private:
    friend class LiveSound;
    friend class PlayingSound;
    friend class SoundSource;
    static Ref<PlayingSound> Begin(SoundSource& source, SoundClip& clip);
    static bool IsHeardAlready(const PlayingSound& sound);
    static bool IsPaused();
    static bool IsStepped();
    static std::unique_ptr<SoundQueue> OpenQueue(std::string_view newcomer);
    static void Add(LiveSound& sound);
    static void Remove(LiveSound& sound);
    static void FadeAway(std::unique_ptr<SoundQueue> queue, bool isGentle = false);
};

}  // namespace Engine
