#include "engine/sound/sound_output.h"

#include <AL/alc.h>
#include <AL/alext.h>
#include <dlfcn.h>

#include <atomic>
#include <cstdio>
#include <cstdlib>
#include <string>
#include <thread>
#include <utility>

namespace Engine {
namespace {

template <class Function>
Function Extension(const char* name) {
    return reinterpret_cast<Function>(alcGetProcAddress(nullptr, name));
}

void IgnoreError(const char*, int, const char*, int, const char*, ...) {}

// OpenAL may ask ALSA, which prints whatever is missing, and remembers what there was when it first looked.
void LetAlsaLookAgain() {
    static void* const alsa = dlopen("libasound.so.2", RTLD_LAZY);
    if (!alsa) return;
    const auto setListener =
        reinterpret_cast<int (*)(decltype(&IgnoreError))>(dlsym(alsa, "snd_lib_error_set_handler"));
    const auto forget = reinterpret_cast<int (*)()>(dlsym(alsa, "snd_config_update_free_global"));
    if (setListener) setListener(&IgnoreError);
    if (forget) forget();
}

std::atomic<int> opening = 0;  // threads inside OpenAL

// At its end a process takes down what its libraries hold, and a thread that is still inside one would crash.
void LeaveThreadsAlone(int exitCode, void*) {
    if (opening == 0) return;
    std::fflush(nullptr);
    std::_Exit(exitCode);
}

}  // namespace

struct SoundOutput::Mixer {
    ALCdevice* device;
    ALCcontext* context = nullptr;
};

SoundOutput::SoundOutput(std::unique_ptr<Mixer> mixer, bool isLoopback)
    : _mixer(std::move(mixer)), _isLoopback(isLoopback) {
    // Nothing moves around the listener here, so what is made for headphones would only blur the voices.
    constexpr ALCint loudspeaker[] = {ALC_HRTF_SOFT, ALC_FALSE, 0};
    constexpr ALCint loopback[] = {ALC_FORMAT_CHANNELS_SOFT,
                                   ALC_STEREO_SOFT,
                                   ALC_FORMAT_TYPE_SOFT,
                                   ALC_FLOAT_SOFT,
                                   ALC_FREQUENCY,
                                   Rate,
                                   ALC_HRTF_SOFT,
                                   ALC_FALSE,
                                   0};
    _mixer->context = alcCreateContext(_mixer->device, isLoopback ? loopback : loudspeaker);
}

SoundOutput::~SoundOutput() {
    if (alcGetCurrentContext() == _mixer->context) alcMakeContextCurrent(nullptr);
    if (_mixer->context) alcDestroyContext(_mixer->context);
    alcCloseDevice(_mixer->device);
}

void SoundOutput::SetUp() {
    const char* others = std::getenv("XDG_CONFIG_DIRS");
    const std::string folders = others && *others ? others : "/etc/xdg";
    setenv("XDG_CONFIG_DIRS", (folders + ":" SOUND_SETTINGS).c_str(), 1);
    setenv("ALSOFT_LOGLEVEL", "0", 0);  // the log tells once that there is no loudspeaker
}

std::future<std::shared_ptr<SoundOutput>> SoundOutput::OpenLoudspeaker() {
    std::packaged_task<std::shared_ptr<SoundOutput>()> open([]() -> std::shared_ptr<SoundOutput> {
        LetAlsaLookAgain();
        ALCdevice* device = alcOpenDevice(nullptr);
        if (!device) return nullptr;
        const std::shared_ptr<SoundOutput> output(new SoundOutput(std::make_unique<Mixer>(device), false));
        return output->_mixer->context ? output : nullptr;
    });
    auto loudspeaker = open.get_future();
    [[maybe_unused]] static const bool isPrepared = on_exit(&LeaveThreadsAlone, nullptr) == 0;
    ++opening;
    std::thread([open = std::move(open)]() mutable {
        open();
        open = {};  // closes a loudspeaker that nobody waits for any more
        --opening;
    }).detach();
    return loudspeaker;
}

std::shared_ptr<SoundOutput> SoundOutput::OpenLoopback() {
    static const auto open = Extension<LPALCLOOPBACKOPENDEVICESOFT>("alcLoopbackOpenDeviceSOFT");
    return std::shared_ptr<SoundOutput>(new SoundOutput(std::make_unique<Mixer>(open(nullptr)), true));
}

void SoundOutput::Use() const { alcMakeContextCurrent(_mixer->context); }

bool SoundOutput::IsConnected() const {
    ALCint isConnected = ALC_TRUE;
    alcGetIntegerv(_mixer->device, ALC_CONNECTED, 1, &isConnected);
    return isConnected;
}

std::span<const float> SoundOutput::Render(double seconds) {
    static const auto render = Extension<LPALCRENDERSAMPLESSOFT>("alcRenderSamplesSOFT");
    _owed += seconds * Rate;
    const int frames = int(_owed + 1e-6);
    _owed -= frames;
    _rendered.resize(std::size_t(2 * frames));
    render(_mixer->device, _rendered.data(), frames);
    return _rendered;
}

}  // namespace Engine
