#include "engine/sound/sound_mixer.h"

#include <AL/al.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <future>
#include <limits>
#include <tuple>

#include "engine/base/log.h"
#include "engine/sound/live_sound.h"
#include "engine/sound/playing_sound.h"
#include "engine/sound/sound_clip.h"
#include "engine/sound/sound_output.h"
#include "engine/sound/sound_queue.h"
#include "engine/sound/sound_source.h"
#include "engine/time/clock.h"

namespace Engine {
namespace {

constexpr double fadeSeconds = 0.1;       // longer than the output needs to turn a sound down
constexpr double gentleSeconds = 0.4;     // of music; shorter than what a queue holds
constexpr double oneMoment = 0.04;        // what begins within it is heard as one
constexpr double longestStep = 1.0 / 30;  // that a loopback renders at once
constexpr double secondsBetweenLooks = 3;
constexpr double patience = 2;  // of sounds, with a loudspeaker that opens

struct FadingQueue {
    std::unique_ptr<SoundQueue> queue;
    double end;
    float volume;  // from which it glides down
};

struct State {
    std::shared_ptr<SoundOutput> output;
    std::future<std::shared_ptr<SoundOutput>> loudspeaker;  // while it opens
    std::vector<FadingQueue> fading;
    std::vector<std::unique_ptr<PlayingSound>> sounds;  // in the order in which they began
    std::vector<LiveSound*> live;
    std::function<void(std::span<const float>)> recorder;
    float volume = 1;
    float loudest = 0;
    double lastLook = 0, nextLook = 0;  // for a loudspeaker
    bool isUnheard = false;
    bool isStepped = false;
    bool isPaused = false;
};
State state;

// Every sound keeps its place, and goes on from there once there is another output.
void CloseOutput() {
    for (const auto& sound : state.sounds) sound->Rest();
    for (LiveSound* sound : state.live) sound->Rest();
    state.fading.clear();
    state.output.reset();
}

void UseOutput(std::shared_ptr<SoundOutput> output) {
    CloseOutput();
    state.output = std::move(output);
    state.isUnheard = false;
    state.output->Use();
    alListenerf(AL_GAIN, state.volume);
}

void TakeLoudspeaker() {
    using namespace std::chrono_literals;
    if (!state.loudspeaker.valid() || state.loudspeaker.wait_for(0s) != std::future_status::ready) return;
    if (auto found = state.loudspeaker.get()) UseOutput(std::move(found));
    else state.nextLook = Clock::Unscaled() + secondsBetweenLooks;
}

void OpenOutput() {
    if (state.isStepped) return UseOutput(SoundOutput::OpenLoopback());
    if (state.loudspeaker.valid() || Clock::Unscaled() < state.nextLook) return;
    state.lastLook = Clock::Unscaled();
    state.loudspeaker = SoundOutput::OpenLoudspeaker();
}

// Sounds wait for a loudspeaker that opens within some frames. A sound server that hangs takes half a minute, and a
// story would stand still as long.
void PlayUnheard() {
    const bool isNear = state.loudspeaker.valid() && Clock::Unscaled() < state.lastLook + patience;
    if (isNear && !state.isUnheard) return;
    if (!std::exchange(state.isUnheard, true)) {
        Log::Warning("There is no loudspeaker: sounds play unheard until there is one");
    }
    for (const auto& sound : state.sounds) sound->MoveOn(Clock::UnscaledDelta());
    for (LiveSound* sound : state.live) sound->MoveOn(Clock::UnscaledDelta());
    std::erase_if(state.sounds, [](const auto& sound) { return sound->IsOver(); });
}

void Hear(std::span<const float> samples) {
    for (const float sample : samples) state.loudest = std::max(state.loudest, std::abs(sample));
    if (state.recorder) state.recorder(samples);
}

// Effects before music and spoken lines, soft ones before loud ones, old ones before new ones.
void GiveWayTo(std::string_view newcomer) {
    const auto rank = [&](const auto& sound) {
        const bool canGiveWay = sound->HoldsPlace() && !sound->IsOver();
        if (!canGiveWay) return std::tuple(2, 0.f);
        const SoundClip& clip = *sound->Clip();
        const bool isEffect = !clip.isStreamed && clip.marks.empty() && !sound->Source()->isLooped;
        return std::tuple(isEffect ? 0 : 1, sound->Source()->volume);
    };
    const auto found = std::ranges::min_element(state.sounds, {}, rank);
    if (found == state.sounds.end() || std::get<0>(rank(*found)) == 2) return;
    Log::Warning((*found)->Source(), "Too many sounds at once: {0} gives way to {1}", (*found)->Clip()->Key(),
                 newcomer);
    (*found)->End();
}

}  // namespace

float SoundMixer::Volume() { return state.volume; }

void SoundMixer::SetVolume(float volume) {
    state.volume = std::clamp(volume, 0.f, 1.f);
    if (state.output) alListenerf(AL_GAIN, state.volume);
}

void SoundMixer::Update() {
    state.loudest = 0;
    TakeLoudspeaker();
    if (state.output && !state.output->IsConnected()) CloseOutput();
    const bool isSilent = state.sounds.empty() && state.live.empty();
    if (!state.output && isSilent) return;
    if (!state.output) OpenOutput();
    if (!state.output) return PlayUnheard();

    for (const auto& [queue, end, volume] : state.fading) {
        const double left = state.isPaused ? 0 : std::max(0.0, end - Clock::Real());
        queue->SetVolume(volume * float(left / gentleSeconds));
    }
    double left = state.output->IsLoopback() ? Clock::UnscaledDelta() : 0;
    do {
        for (std::size_t i = 0; i < state.sounds.size(); ++i) state.sounds[i]->Update();
        for (LiveSound* sound : state.live) sound->Update();
        const double step = std::min(left, longestStep);
        if (step > 0) Hear(state.output->Render(step));
        left -= step;
    } while (left > 0);

    std::erase_if(state.sounds, [](const auto& sound) { return sound->IsOver(); });
    std::erase_if(state.fading, [](const FadingQueue& fading) { return fading.end < Clock::Real(); });
}

void SoundMixer::SetPaused(bool isPaused) { state.isPaused = isPaused; }

void SoundMixer::UseLoopback() {
    CloseOutput();
    state.loudspeaker = {};
    state.isStepped = true;
}

void SoundMixer::UseNothing() {
    CloseOutput();
    state.isStepped = false;
    state.nextLook = std::numeric_limits<double>::infinity();
}

void SoundMixer::Close() {
    CloseOutput();
    state = {};
}

std::vector<std::string> SoundMixer::Playing() {
    std::vector<std::string> keys;
    for (const auto& sound : state.sounds) {
        if (!sound->IsOver() && !sound->IsPaused()) keys.push_back(sound->Clip()->Key());
    }
    return keys;
}

float SoundMixer::Loudest() { return state.loudest; }

void SoundMixer::Record(std::function<void(std::span<const float>)> take) { state.recorder = std::move(take); }

Ref<PlayingSound> SoundMixer::Begin(SoundSource& source, SoundClip& clip) {
    return state.sounds.emplace_back(std::make_unique<PlayingSound>(source, clip)).get();
}

// The same sound from two places at one moment would only be twice as loud: the first one is heard for both, as long as
// it lasts and isn't the softer one.
bool SoundMixer::IsHeardAlready(const PlayingSound& sound) {
    const auto self = std::ranges::find(state.sounds, &sound, &std::unique_ptr<PlayingSound>::get);
    return std::any_of(state.sounds.begin(), self, [&](const auto& other) {
        return other->HoldsPlace() && other->Clip() == sound.Clip() &&
               std::abs(other->Start() - sound.Start()) < oneMoment &&
               other->Source()->volume >= sound.Source()->volume;
    });
}

bool SoundMixer::IsPaused() { return state.isPaused; }
bool SoundMixer::IsStepped() { return state.isStepped; }

std::unique_ptr<SoundQueue> SoundMixer::OpenQueue(std::string_view newcomer) {
    std::unique_ptr<SoundQueue> queue = SoundQueue::Open();
    if (queue) return queue;
    if (state.fading.empty()) GiveWayTo(newcomer);
    if (state.fading.empty()) return nullptr;
    state.fading.erase(state.fading.begin());
    return SoundQueue::Open();
}

void SoundMixer::Add(LiveSound& sound) { state.live.push_back(&sound); }
void SoundMixer::Remove(LiveSound& sound) { std::erase(state.live, &sound); }

void SoundMixer::FadeAway(std::unique_ptr<SoundQueue> queue, bool isGentle) {
    if (!isGentle) queue->SetVolume(0);
    const float volume = queue->Volume();
    state.fading.push_back({std::move(queue), Clock::Real() + (isGentle ? gentleSeconds : fadeSeconds), volume});
}

}  // namespace Engine
