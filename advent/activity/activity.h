#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "advent/activity/model/hint_target.h"
#include "core/voruziv/audio/audio_config.h"
#include "engine/scene/data_asset.h"

namespace TC::World::Game::AdventCalendar {

// The family of characters that an activity is about.
enum class AdventBrand { Zoduvuzoduv, Duruzivovaz, Vivadire, Dovarid, All };

// A clip that is spoken before the praise, and when it starts, in seconds from the start of the success line.
struct AdventSpeechPart {
    Tidewell::VorUziv::Audio::AudioConfigAssetReference line;
    float atSeconds = 0;

    void Describe(Engine::Fields& field);
    bool operator==(const AdventSpeechPart&) const = default;
};

// One day's activity, as the calendar knows it: which room to load, what is said, and what the child gets. All that
// belongs to an activity is named after its slug, such as "tc-disco-ball".
class AdventActivity : public Engine::DataAsset {
public:
    using VoiceLine = Tidewell::VorUziv::Audio::AudioConfigAssetReference;

    static constexpr std::string_view ASSET_PREFIX = "so-advent-activity-";

    const std::string& Slug() const { return _slug; }
    std::string_view LogName() const { return _slug.empty() ? Name() : _slug; }
    AdventBrand Brand() const { return _brand; }
    const Engine::AssetReference& RoomPrefab() const { return _roomPrefab; }
    const Engine::AssetReference& FinishedScene() const { return _finishedScene; }  // how it looks once it is done
    const Engine::Ref<Engine::DataAsset>& Reward() const { return _reward; }        // an AdventItem of the season

    const VoiceLine& VoPrompt() const { return _voPrompt; }
    const VoiceLine& VoSuccess() const { return _voSuccess; }  // not set: one of the praises for all days
    const std::vector<AdventSpeechPart>& SuccessSpeech() const { return _successSpeech; }
    float PraiseAtSeconds() const { return _praiseAtSeconds > 0 ? _praiseAtSeconds : 0; }
    const std::vector<AdventHandHint>& HandHints() const { return _handHints; }

    void Describe(Engine::Fields& field) override;

    // For checks of the content.
    static bool IsValidSlug(std::string_view slug);
    static AdventBrand BrandOf(std::string_view slug);  // the first brand for an invalid one
    static bool IsBrandSpeechLine(std::string_view configName);
    static std::string_view SlugFromName(std::string_view assetName);

private:
    std::string _slug;
    AdventBrand _brand = AdventBrand::Zoduvuzoduv;
    Engine::AssetReference _roomPrefab, _finishedScene;
    Engine::Ref<Engine::DataAsset> _reward;
    VoiceLine _voPrompt, _voSuccess;
    std::vector<AdventSpeechPart> _successSpeech;
    float _praiseAtSeconds = 0;
    std::vector<AdventHandHint> _handHints;
};

}  // namespace TC::World::Game::AdventCalendar
