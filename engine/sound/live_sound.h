#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace Engine {

class SoundQueue;

// A sound that somebody else makes while it plays, such as that of a film. When nothing new is ready it waits.
class LiveSound {
public:
    // Gives up to so many frames of stereo; fewer or none when they aren't ready.
    using Maker = std::function<std::vector<std::int16_t>(int frames)>;

    LiveSound(std::string name, int rate, Maker maker);
    ~LiveSound();  // silent at once
    LiveSound(const LiveSound&) = delete;
    LiveSound& operator=(const LiveSound&) = delete;

    bool isPlaying = false;
    float volume = 1;

    double Position() const;  // seconds that were heard
    bool IsHeard() const;     // false while it waits

    // Called by the mixer.
    void Update();
    void MoveOn(double seconds);  // instead, as long as nobody can hear it
    void Rest();                  // the output is gone

private:
    void Feed();

    std::string _name;
    int _rate;
    Maker _maker;
    std::unique_ptr<SoundQueue> _queue;
    std::int64_t _fed = 0;  // frames
    bool _isMoving = false;
};

}  // namespace Engine
