#pragma once
#include <string>
#include <utility>
#include <vector>

#include "advent/presentation/letterbox/blur_plan.h"
#include "engine/math/color.h"
#include "engine/scene/data_asset.h"

namespace TC::World::Game::AdventCalendar {

// How the frame around a day's room looks, the same for all days.
class AdventLetterboxBlurSettings : public Engine::DataAsset {
public:
    static constexpr float DEFAULT_FEATHER_DISTANCE = 1.92f;
    static constexpr float DEFAULT_ALPHA_FADE_SHARE = 0.2f;
    static constexpr float MAX_REVEAL_WAIT_SECONDS = 5;
    static constexpr float REFERENCE_BLOCK_HEIGHT = 9.6f;

    void Describe(Engine::Fields& field) override;

    AdventLetterboxStyle Style() const { return _style; }
    float Strength() const { return Engine::Clamp01(_strength); }  // 0 is no blur at all
    // From the room to the full strength.
    float FeatherDistance() const { return std::max(_featherDistance, 0.f); }
    float AlphaFadeShare() const { return Engine::Clamp01(_alphaFadeShare); }  // the part of it that fades in
    float Saturation() const { return 1 - Engine::Clamp01(_desaturate); }
    float Brightness() const { return std::max(_brightness, 0.f); }
    Engine::Color Tint() const { return _tint; }  // its alpha is how much
    bool Dither() const { return _dither; }       // a little noise, against bands of colour
    AdventLetterboxBlurQuality Quality() const { return _quality; }

    bool ActivityAboveBlur() const { return _activityAboveBlur; }  // only the house around the room is blurred
    bool IncludePlayedRoom() const { return _includePlayedRoom; }  // in the capture, unless it is above the blur
    bool RecaptureOnDrop() const { return _recaptureOnDrop; }
    bool LogCaptures() const { return _logCaptures; }
    float RevealWaitSeconds() const { return std::clamp(_revealWaitSeconds, 0.f, MAX_REVEAL_WAIT_SECONDS); }

    // For those who tune it: what the values come to in a usual house, by what each line tells.
    std::vector<std::pair<std::string, std::string>> Readouts() const;

private:
    AdventLetterboxStyle _style = AdventLetterboxStyle::Bricks;
    float _strength = 0.3f;
    float _featherDistance = DEFAULT_FEATHER_DISTANCE;
    float _desaturate = 0;
    float _brightness = 1;
    Engine::Color _tint{0, 0, 0, 0};
    bool _dither = true;
    bool _activityAboveBlur = true;
    bool _includePlayedRoom = true;
    bool _recaptureOnDrop = true;
    bool _logCaptures = true;
    float _revealWaitSeconds = 2;
    AdventLetterboxBlurQuality _quality = AdventLetterboxBlurQuality::Medium;
    float _alphaFadeShare = DEFAULT_ALPHA_FADE_SHARE;
};

}  // namespace TC::World::Game::AdventCalendar
