/*
 * Loads in two steps: first the configuration that a request names, then the clip that the
 * configuration chose. Both loaders report by event, and may do so before Load returns, when the
 * handle is already done or the request cannot be loaded. Listeners must therefore be added before
 * Load is called.
 */
#include "core/voruziv/audio/audio_loaders.h"

#include "core/voruziv/locale/localization_helpers.h"
#include "engine/base/log.h"

namespace Tidewell::VorUziv::Audio {

using namespace Engine;

static const Registered<AudioConfigLoader, AudioChannelClipLoader> registered;

// Configurations

void AudioConfigLoader::Load(AudioChannelSettings settings) {
    _settings = std::move(settings);
    if (!_settings.audioConfigAssetReference().IsValid()) {
        Log::Info("[AudioConfigLoader] Asset Reference Runtime Key is Invalid!");
        return Event_LoadFailed.Raise(this);
    }
    _loadHandle = Engine::Load<AudioConfig>(this, _settings.audioConfigAssetReference());
    if (_loadHandle.IsDone()) OnLoaded(_loadHandle);
    else _loadHandle.Then(this, &AudioConfigLoader::OnLoaded);
}

void AudioConfigLoader::OnLoaded(LoadHandle load) {
    const auto* config = load.Get<AudioConfig>();
    // A load that ends without a configuration counts as failed.
    if (!config) return Event_LoadFailed.Raise(this);
    _settings.UpdateUsingAudioConfig(*config);
    Event_LoadComplete.Raise(this);
}

// Clips

void AudioChannelClipLoader::Load(const AudioChannelSettings& settings) {
    // Gives back the previous request's clip, as the loader is reused.
    Release();
    if (settings.audioKey().empty()) return Fail("Asset Reference is Null!");
    _loadHandle = Ask(settings);
    // Ask has then called Fail, and a second report would start the channel twice.
    if (!_loadHandle.IsValid()) return;  // told already
    if (_loadHandle.IsDone()) OnLoaded(_loadHandle);
    else _loadHandle.Then(this, &AudioChannelClipLoader::OnLoaded);
}

LoadHandle AudioChannelClipLoader::Ask(const AudioChannelSettings& settings) {
    // Voice lines are looked up by key in the localised table; before that is initialised they
    // load by their own reference like other clips.
    const bool isVoice = settings.group() == AudioGroup::VO || settings.group() == AudioGroup::VO_CHARACTER;
    if (isVoice && AudioLocalizationHelper::isInitialised()) {
        const LoadHandle load = AudioLocalizationHelper::GetAudioClipAssetReference(this, settings.audioKey());
        // Remembered because Release must give the key back to the helper as well.
        if (load.IsValid()) _localizedReference = settings.audioKey();
        else Fail("Localized audio clip could not be found!");
        return load;
    }
    if (!settings.assetReference().IsValid()) {
        Fail("AssetReference is not valid!");
        return {};
    }
    return Engine::Load<SoundClip>(this, settings.assetReference());
}

void AudioChannelClipLoader::OnLoaded(LoadHandle load) {
    _loadComplete = true;
    _audioClip = load.Get<SoundClip>();
    Event_LoadComplete.Raise(this);
}

void AudioChannelClipLoader::Fail(std::string_view why) {
    // Raises the same event as success but leaves _loadComplete false, by which the channel knows
    // the difference.
    Log::Info("[AudioConfigLoader] {0}", why);
    Event_LoadComplete.Raise(this);
}

void AudioChannelClipLoader::Release() {
    _loadComplete = false;
    _audioClip = nullptr;
    // The member is emptied as it is released, so a second Release, as in OnDestroyed, finds
    // nothing left to give back.
    std::exchange(_loadHandle, {}).Release();
    if (!_localizedReference.empty()) {
        AudioLocalizationHelper::ReleaseReference(std::exchange(_localizedReference, {}));
    }
}

}  // namespace Tidewell::VorUziv::Audio
