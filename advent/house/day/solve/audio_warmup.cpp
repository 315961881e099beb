/*
 * Loads the config of a line and then the clip it names, before the line is played, and holds both
 * until HandOver or Release. Start runs the Load task, which waits for one asset after the other;
 * a step that fails is logged through Skip and leaves IsReady false.
 */
#include "advent/house/day/solve/audio_warmup.h"

#include "core/voruziv/locale/localization_helpers.h"
#include "engine/base/log.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;
using namespace Tidewell::VorUziv;
using Audio::AudioLocalizationHelper;

// An unset line still gives an object, one that never becomes ready, so callers needn't check for
// null.
std::unique_ptr<AdventAudioWarmup> AdventAudioWarmup::Start(const AdventAudioReference& line, std::string name) {
    std::unique_ptr<AdventAudioWarmup> warmup(new AdventAudioWarmup(std::move(name)));
    if (AdventAudio::IsSet(line)) warmup->_load = warmup->Load(line).Run();
    return warmup;
}

Task<> AdventAudioWarmup::Load(AdventAudioReference line) {
    _config = Engine::Load<Audio::AudioConfig>(this, line);
    co_await _config.WhenDone();
    const auto* config = _config.Get<Audio::AudioConfig>();
    if (!config) co_return Skip("its AudioConfig did not load");

    _clip = LoadClip(*config);
    if (!_clip.IsValid()) co_return;  // it said why
    co_await _clip.WhenDone();
    _isReady = _clip.Get<SoundClip>();
    if (!_isReady) Skip("its clip did not load");
}

// A voice speaks the language of the app, everything else sounds the same everywhere.
LoadHandle AdventAudioWarmup::LoadClip(const Audio::AudioConfig& config) {
    const Audio::AudioConfigAudioReference* clip = config.GetAudioReference();
    if (!clip || clip->key.empty()) {
        Skip(Format("{0} has no clip", config.Name()));
        return {};
    }
    const bool isVoice = config.group() == AudioGroup::VO || config.group() == AudioGroup::VO_CHARACTER;
    // Until the localization is initialised, a voice is loaded by its direct reference below, like
    // other sounds.
    if (isVoice && AudioLocalizationHelper::isInitialised()) {
        const LoadHandle load = AudioLocalizationHelper::GetAudioClipAssetReference(this, clip->key);
        // Kept only when the table gave a valid load, so that Release returns no key that wasn't
        // taken.
        if (load.IsValid()) _tableKey = clip->key;
        else Skip(Format("{0} is not in {1}", clip->key, AudioLocalizationHelper::AUDIO_ASSET_TABLE_NAME()));
        return load;
    }
    if (clip->assetReference.IsValid()) return Engine::Load<SoundClip>(this, clip->assetReference);
    Skip(Format("{0} has no valid clip reference", clip->key));
    return {};
}

void AdventAudioWarmup::Skip(std::string_view why) const {
    Log::Warning("[Advent] Audio warm-up of {0}: {1}; it loads when it plays", _name, why);
}

void AdventAudioWarmup::HandOver() {
    // The task ends first; if it went on, it could fill the handles that are emptied here.
    _load.End();
    std::exchange(_config, {}).Release();
    std::exchange(_clip, {}).Release();
    _tableKey.clear();  // the table keeps the clip for the line that plays
}

void AdventAudioWarmup::Release() {
    // Copied because HandOver clears it. After an earlier HandOver it is empty, so the
    // destructor's Release returns nothing to the table.
    const std::string tableKey = _tableKey;
    HandOver();
    _isReady = false;
    if (!tableKey.empty() && AudioLocalizationHelper::isInitialised())
        AudioLocalizationHelper::ReleaseReference(tableKey);
}

}  // namespace TC::World::Game::AdventCalendar
