#pragma once
#include <future>
#include <memory>
#include <span>
#include <vector>

namespace Engine {

// Where all sounds are mixed: the device's loudspeaker, or a buffer that nobody hears. There the sound only moves on
// when it is asked to, so that it keeps step with any clock.
class SoundOutput {
public:
    // Before anything else of it, and while no other thread runs: OpenAL reads its settings from the environment.
    static void SetUp();
    // Null when there is none. Until it is there nothing else may be asked of an output: a sound server that hangs
    // would keep whoever asks for half a minute. The process can end meanwhile.
    static std::future<std::shared_ptr<SoundOutput>> OpenLoudspeaker();
    static std::shared_ptr<SoundOutput> OpenLoopback();
    ~SoundOutput();

    void Use() const;  // from here on, sources belong to this one
    bool IsConnected() const;
    bool IsLoopback() const { return _isLoopback; }
    // Of a loopback: its next samples in stereo, from -1 to 1. They stay until the next call.
    std::span<const float> Render(double seconds);
    static constexpr int Rate = 48000;

private:
    struct Mixer;  // has OpenAL's own types: what they are called depends on its version
    SoundOutput(std::unique_ptr<Mixer> mixer, bool isLoopback);

    std::unique_ptr<Mixer> _mixer;
    bool _isLoopback;
    double _owed = 0;  // the part of a frame that is still to be rendered
    std::vector<float> _rendered;
};

}  // namespace Engine
