#pragma once
#include "engine/scene/component.h"

namespace Engine {

class PlayingSound;
class SoundClip;

// Plays one sound at a time. A sound that is still being decoded starts as soon as it is there and counts as playing
// meanwhile. Without a sound card, and while the device is muted, time passes just the same. While the app is paused
// every source stands still, which is no end. When several begin the same clip at one moment, one is heard for all.
class SoundSource : public Component {
public:
    void Describe(Fields& field) override;
    void OnCreated() override;
    void OnDisabled() override;  // stops

    void Play();  // from the start
    void Stop();  // position returns to 0; what is left of music fades away
    void Pause();
    void Resume();
    bool IsPlaying() const;  // false while it is paused, and after the end

    double Position() const;  // seconds
    void SetPosition(double seconds);
    float Length() const;  // of the clip; known before it has been decoded

    Ref<SoundClip> clip;
    float volume = 1;
    float pitch = 1;
    bool isLooped = false;
    bool playsWhenCreated = false;

private:
    Ref<PlayingSound> _sound;  // empty when nothing plays
};

}  // namespace Engine
