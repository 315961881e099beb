#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/ref.h"

namespace Engine {

class PlayingSound;
class SoundClip;
class SoundQueue;
class SoundSource;

// Brings all playing sounds together. The output opens with the first of them. Without a loudspeaker they are mixed for
// nobody, and the frames move them on.
class SoundMixer {
public:
    static float Volume();  // of everything, from 0 to 1
    static void SetVolume(float volume);

    // Called by the app.
    static void Update();
    static void SetPaused(bool isPaused);
    static void UseLoopback();  // no loudspeaker, and time only moves with the frames: nothing comes late
    static void Close();

    // What a listener would notice, for tests.
    static std::vector<std::string> Playing();  // the keys of the clips
    static float Loudest();                     // sample of the last frame, from 0 to 1; only known of a loopback

private:
    friend class PlayingSound;
    friend class SoundSource;
    static Ref<PlayingSound> Begin(SoundSource& source, SoundClip& clip);
    static bool IsPaused();
    static bool IsStepped();
    static std::unique_ptr<SoundQueue> OpenQueue(const PlayingSound& sound);
    static void FadeAway(std::unique_ptr<SoundQueue> queue);
};

}  // namespace Engine
