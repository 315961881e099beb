/*
 * Chooses which clip a configuration plays next and counts the plays that decide it. The choice
 * itself changes no count: a channel raises it when its clip starts, so a request that never
 * starts leaves the turn where it was.
 */
#include "core/voruziv/audio/audio_config.h"

#include <map>

#include "engine/base/at_start.h"
#include "engine/base/log.h"
#include "engine/math/random.h"
#include "engine/scene/component.h"

namespace Tidewell::VorUziv::Audio {

using namespace Engine;

static const Registered<AudioConfig> registered;

namespace {

// The transparent comparison lets GetCount search by a string_view without building a string.
std::map<std::string, int, std::less<>> counts;
const AtStart reset([] { counts.clear(); });

}  // namespace

void AudioPlayCounter::IncreaseCount(std::string_view key) { ++counts[std::string(key)]; }

int AudioPlayCounter::GetCount(std::string_view key) {
    const auto found = counts.find(key);
    return found == counts.end() ? 0 : found->second;
}

void AudioConfigAudioReference::Describe(Fields& field) { FIELDS(field, key, assetReference); }

void AudioManner::Describe(Fields& field) { FIELDS(field, _volumeScale, _group, _loop, _cannotOverride, _canOverlap); }

void AudioConfig::Describe(Fields& field) {
    FIELDS(field, _audioReferences, _audioClips);
    // The manner's Describe is not virtual, so it has to be called by name.
    AudioManner::Describe(field);
    FIELDS(field, random);
}

void AudioConfig::OnEnabled() {
    std::erase_if(_audioClips, [](const auto& clip) { return !clip; });
}

const AudioConfigAudioReference* AudioConfig::GetAudioReference() const {
    const int rows = totalReferences();
    // Also keeps the remainder below from dividing by zero.
    if (rows == 0) {
        Log::Info(this, "[AudioConfig] No Audio References: {0}", Name());
        return nullptr;
    }
    // With three rows and four plays so far, 4 % 3 = 1 takes the second row.
    const int row = random ? Random::Shared().Range(0, rows) : AudioPlayCounter::GetCount(Name()) % rows;
    return &_audioReferences[std::size_t(row)];
}

AudioClipAssetReference AudioConfig::GetAssetReference() const {
    // Chooses anew on each call, so with random rows this and GetAssetKey may answer for different
    // ones.
    const AudioConfigAudioReference* row = GetAudioReference();
    return row ? row->assetReference : AudioClipAssetReference();
}

std::string AudioConfig::GetAssetKey() const {
    const AudioConfigAudioReference* row = GetAudioReference();
    return row ? row->key : "";
}

}  // namespace Tidewell::VorUziv::Audio
