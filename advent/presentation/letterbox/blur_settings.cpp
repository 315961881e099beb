/*
 * Names the settings' fields for the engine and turns their values into lines of text for whoever
 * tunes them. Readouts() runs the blur plan on a reference block and screen height, so it needs no
 * house and no capture. Strength and feather go through the clamping getters, so the text tells
 * what takes effect and not what was typed in.
 */
#include "advent/presentation/letterbox/blur_settings.h"

#include "engine/scene/fields.h"
#include "engine/scene/registered.h"
#include "engine/text/format.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventLetterboxBlurSettings> registered;

void AdventLetterboxBlurSettings::Describe(Fields& field) {
    FIELDS(field, _style, _strength, _featherDistance, _desaturate, _brightness, _tint, _dither, _activityAboveBlur,
           _includePlayedRoom, _recaptureOnDrop, _logCaptures, _revealWaitSeconds, _quality, _alphaFadeShare);
}

// A weight below 1 is tested first, as the blend with the sharp capture then matters more than the
// chain. With 3 passes and a DeepWeight of 0.4 the last case reads "2-3 (40% of the 3-pass
// chain)".
static std::string PassesOf(const AdventLetterboxBlurPlan::BlurSteps& steps) {
    const int passes = steps.Passes;
    if (steps.FullWeight < 1) return Format("{0} (blended {1:0%} with the sharp capture)", passes, steps.FullWeight);
    if (!steps.Crossfades()) return Format("{0}", passes);
    return Format("{0}-{1} ({2:0%} of the {3}-pass chain)", passes - 1, passes, steps.DeepWeight, passes);
}

std::vector<std::pair<std::string, std::string>> AdventLetterboxBlurSettings::Readouts() const {
    using namespace AdventLetterboxBlurPlan;
    constexpr double megabyte = 1048576;
    const auto [size, steps, bytes] = Estimate(_quality, Strength(), REFERENCE_BLOCK_HEIGHT, REFERENCE_SCREEN_HEIGHT);
    // Lengths are set against the reference block: the default feather of 1.92 on a height of 9.6
    // reads as 20%.
    return {
        {"radius", Format("≈ {0:0.000} world units ({1:0.0%} of block height)",
                          Radius(Strength(), REFERENCE_BLOCK_HEIGHT), RadiusOfBlockHeight(Strength()))},
        {"capture", Format("{0} x {1} ({2} rows, {3:0} texels per block height)", size.x, size.y, size.y,
                           float(size.y) / REFERENCE_CAPTURE_OF_BLOCK.y)},
        {"passes", PassesOf(steps)},
        {"memory", Format("≈ {0:0.0} MB (at most {1:0.0} MB)", double(bytes) / megabyte,
                          double(MaxKeptBytes(_quality)) / megabyte)},
        {"feather", Format("{0:0.0%}", FeatherDistance() / REFERENCE_BLOCK_HEIGHT)},
    };
}

}  // namespace TC::World::Game::AdventCalendar
