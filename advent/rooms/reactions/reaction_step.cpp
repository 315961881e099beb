#include "advent/rooms/reactions/reaction_step.h"

#include <array>

#include "engine/scene/fields.h"
#include "engine/text/format.h"

using namespace Engine;

namespace TC::World::Game::AdventCalendar {
namespace {

constexpr int Target = 1, Duration = 2, Easing = 4, Value = 8, Amount = 16, Path = 32, Audio = 64;

constexpr std::array KIND_READS{
    Target,                                      // Show
    Target,                                      // Hide
    Target | Duration | Easing | Path,           // SwapStage
    Target | Duration | Easing | Value,          // PopIn
    Target | Duration | Value | Amount,          // Punch
    Target | Duration | Amount,                  // Shake
    Target | Duration | Easing | Value,          // ScaleTo
    Target | Duration,                           // SpinLoop
    Target | Duration | Easing,                  // ColourFill
    Target | Duration | Easing | Amount | Path,  // MoveAlong
    Target,                                      // Particles
    Audio,                                       // Vo
    Audio,                                       // Sfx
    Target | Duration | Amount,                  // ShakeLoop
    Target | Duration | Easing,                  // Spin
    Target | Duration,                           // FrameFade
    Target,                                      // FrameFadeLoop
    Duration | Easing,                           // FrameRoom
    Target | Duration | Amount,                  // SwayLoop
    Target | Duration,                           // SwapPicture
};

bool Does(AdventReactionKind kind, int what) {
    return std::size_t(kind) < KIND_READS.size() && (KIND_READS[std::size_t(kind)] & what) != 0;
}

}  // namespace

bool AdventReactionStep::IsLoop() const {
    using enum AdventReactionKind;
    return kind == SpinLoop || kind == ShakeLoop || kind == FrameFadeLoop || kind == SwayLoop;
}

bool AdventReactionStep::IsCallback() const {
    using enum AdventReactionKind;
    return kind == Show || kind == Hide || kind == Particles || kind == Vo || kind == Sfx;
}

bool AdventReactionStep::Lasts() const {
    using enum AdventReactionKind;
    const bool isHeard = kind == Vo || kind == Sfx, swings = kind == Punch || kind == Shake || kind == Spin;
    return !isHeard && !swings && !IsLoop() && !FramesRoom() && kind != Particles;
}

bool AdventReactionStep::UsesTarget() const { return Does(kind, Target); }
bool AdventReactionStep::UsesDuration() const { return Does(kind, Duration); }
bool AdventReactionStep::UsesEase() const { return Does(kind, Easing); }
bool AdventReactionStep::UsesValue() const { return Does(kind, Value); }
bool AdventReactionStep::UsesAmount() const { return Does(kind, Amount); }
bool AdventReactionStep::UsesPath() const { return Does(kind, Path); }
bool AdventReactionStep::UsesAudio() const { return Does(kind, Audio); }

std::string AdventReactionStep::Text() const {
    return Format("{0} {1} at {2:0.00}", kind, target ? target->Name() : "-", atSeconds);
}

void AdventReactionStep::Describe(Fields& field) {
    FIELDS(field, kind, target, atSeconds, durationSeconds, ease, value, amount, path, audio, particles);
}

}  // namespace TC::World::Game::AdventCalendar
