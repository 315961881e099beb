/*
 * Makes the strokes of a letter or team ready when its asset is enabled. Strokes stored in the
 * asset are updated, those drawn as paths are read and added behind them, and last the totals and
 * bounds are summed over both.
 */
#include "games/tracing/trace_object_config.h"

#include "engine/math/box.h"
#include "engine/scene/component.h"
#include "games/tracing/utils/names.h"

namespace Tracing {

using namespace Engine;

static const Registered<TraceObjectConfig> registered;

static constexpr Vec2 middle{200, 230};  // of the drawing
static constexpr float spacing = 0.7f;   // of the targets

void TraceObjectConfig::Letter::Describe(Fields& field) { FIELDS(field, strokes, shape, at); }

void TraceObjectConfig::Describe(Fields& field) {
    FIELDS(field, letterlingNameAudio, letterlingNameAudioLS, duruzivovaZoundAudio, duruzivovaZoundAudioLS,
           customIntroAudio, duruzivovaZpinePrefab, traceBackingSprite, traceLetterSprite, letterFillColor,
           letterlingType, maxDistance, minDistance, letters, size, traceActions);
}

void TraceObjectConfig::OnEnabled() {
    // Describe doesn't name length, bounds or targets, so stored strokes come without them.
    for (TraceAction& stroke : traceActions) stroke.UpdateValues();
    if (letters.empty()) letters.emplace_back().shape = traceLetterSprite;  // its strokes are written one by one
    for (std::size_t i = 0; i < letters.size(); ++i) {
        const Letter& letter = letters[i];
        const auto place = [&](Vec2 drawn) {
            // The drawing's y grows downwards, the letter's upwards. With at 0.5 and size 2, the
            // drawn point 300, 130 becomes 1, 1, then 1.5, 1, and at last 3, 2.
            const Vec2 fromMiddle{drawn.x - middle.x, middle.y - drawn.y};
            return (fromMiddle / 100 + Vec2(letter.at, 0)) * size;
        };
        // Spacing is measured after place has scaled the points, so a larger letter gets more
        // targets, not wider gaps.
        for (TraceAction& stroke : StrokesOf(letter.strokes, spacing, place)) {
            stroke.letter = i;
            traceActions.push_back(std::move(stroke));
        }
    }
    if (!traceActions.empty()) UpdateTotalValues();
}

std::string TraceObjectConfig::Identifier() const {
    return Games::Utils::Strings::GetTraceConfigIdentifier(std::string(Name()));
}

// The totals don't include the new stroke until UpdateTotalValues is called.
void TraceObjectConfig::AddTouchAction() { traceActions.emplace_back().UpdateValues(); }

void TraceObjectConfig::UpdateTotalValues() {
    totalLength = 0;
    totalSubpositions = 0;
    Box around;
    for (const TraceAction& stroke : traceActions) {
        totalLength += stroke.length;
        // Both ends count: a stroke with 4 subsections adds 6, and a point where two strokes join
        // counts twice.
        totalSubpositions += int(stroke.subsectionPositions.size());
        for (const Vec2 corner : stroke.bounds) around = around.Grown(corner);
    }
    tracingBounds = {around.min, around.max};
}

}  // namespace Tracing
