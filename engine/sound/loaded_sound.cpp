/*
 * Reads the samples of a clip, on a worker or at once, and keeps those that were dropped lately.
 * Both ways end in Take, which puts silence in place of a failed read. Drop enters the sound in
 * the shared list of unused ones, and Fetch takes it out again.
 */
#include "engine/sound/loaded_sound.h"

#include <vector>

#include "engine/base/log.h"
#include "engine/data/workers.h"
#include "engine/sound/sound_clip.h"
#include "engine/sound/sound_samples.h"

namespace Engine {
namespace {

constexpr std::size_t mostUnusedBytes = 8 << 20;
std::vector<Ref<LoadedSound>> unused;  // the one that was used last at the end

}  // namespace

void LoadedSound::Fetch() {
    _isUsed = true;
    std::erase(unused, this);
    if (_samples || _isOnItsWay) return;
    _isOnItsWay = true;
    // The worker writes to this slot and uses copies of the path and the flag, so it doesn't touch
    // the object itself.
    const auto read = std::make_shared<std::shared_ptr<const SoundSamples>>();
    Workers::Run(
        [read, path = _clip.file, isStreamed = _clip.isStreamed] { *read = SoundSamples::Read(path, isStreamed); },
        Callback<std::exception_ptr>(this, [this, read](std::exception_ptr failure) {
            _isOnItsWay = false;
            Take(*read, failure);
        }));
}

void LoadedSound::FetchNow() {
    if (_samples) return;
    try {
        Take(SoundSamples::Read(_clip.file, _clip.isStreamed), nullptr);
    } catch (...) {
        Take(nullptr, std::current_exception());
    }
}

void LoadedSound::Take(std::shared_ptr<const SoundSamples> samples, std::exception_ptr failure) {
    // FetchNow may have been faster than a worker that was still reading; the first result stays.
    if (_samples) return;
    if (failure) {
        Log::Error(&_clip, "The sound {0} can't be read: {1}. It stays silent for its {2:0.##} s", _clip.Key(),
                   Log::MessageOf(failure), _clip.seconds);
        samples = SoundSamples::Silence(_clip.seconds);
    }
    constexpr float rounding = 0.1f;
    const float seconds = float(samples->frames) / float(samples->rate);
    // Of a clip of 2 s, 1.85 s bring the warning and 1.95 s don't.
    if (seconds + rounding < _clip.seconds) {
        Log::Warning(&_clip, "The sound {0} is damaged: only {1:0.#} of its {2:0.#} s are there", _clip.Key(), seconds,
                     _clip.seconds);
    }
    _samples = std::move(samples);
    // Nobody holds the sound, perhaps because Drop came while it was loading, so it goes straight
    // to the unused ones.
    if (!_isUsed) Drop();
}

void LoadedSound::Drop() {
    _isUsed = false;
    if (!_samples) return;
    // Empty references must go before the loop looks into each sound.
    std::erase(unused, nullptr);
    unused.push_back(this);
    std::size_t bytes = 0;
    for (const Ref<LoadedSound>& sound : unused) bytes += sound->_samples->Bytes();
    // The oldest go first. With 5, 2 and 3 MiB only the 5 go; a single sound above the limit
    // doesn't stay at all.
    while (bytes > mostUnusedBytes) {
        bytes -= unused.front()->_samples->Bytes();
        unused.front()->_samples.reset();
        unused.erase(unused.begin());
    }
}

}  // namespace Engine
