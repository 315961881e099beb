/*
 * Tells from a step's kind which fields it reads and how it behaves in time. One table of bit
 * flags answers the Uses methods, and the builder relies on it to know whether a missing target
 * matters. IsLoop, IsCallback and Lasts steer the length of a reaction, the wait for hidden
 * targets and what remains when only lasting changes are wanted.
 */
#include "advent/rooms/reactions/reaction_step.h"

#include "engine/scene/fields.h"
#include "engine/text/format.h"

using namespace Engine;

namespace TC::World::Game::AdventCalendar {
namespace {

// One bit each, so that they can be joined: PopIn reads 1 + 2 + 4 + 8 = 15.
constexpr int Target = 1, Duration = 2, Easing = 4, Value = 8, Amount = 16, Path = 32, Audio = 64;

// Must agree with what the builder reads. A kind without a case gives 0, so it counts as reading
// nothing and its missing target goes unnoticed.
int ReadBy(AdventReactionKind kind) {
    using enum AdventReactionKind;
    switch (kind) {
        case Show: return Target;
        case Hide: return Target;
        case SwapStage: return Target | Duration | Easing | Path;
        case PopIn: return Target | Duration | Easing | Value;
        case Punch: return Target | Duration | Value | Amount;
        case Shake: return Target | Duration | Amount;
        case ScaleTo: return Target | Duration | Easing | Value;
        case SpinLoop: return Target | Duration;
        case ColourFill: return Target | Duration | Easing;
        case MoveAlong: return Target | Duration | Easing | Amount | Path;
        case Particles: return Target;
        case Vo: return Audio;
        case Sfx: return Audio;
        case ShakeLoop: return Target | Duration | Amount;
        case Spin: return Target | Duration | Easing;
        case FrameFade: return Target | Duration;
        case FrameFadeLoop: return Target;
        case FrameRoom: return Duration | Easing;
        case SwayLoop: return Target | Duration | Amount;
        case SwapPicture: return Target | Duration;
    }
    return 0;
}

// For Vo, 64 & Audio is 64 and so true, while 64 & Target is 0.
bool Reads(AdventReactionKind kind, int what) { return (ReadBy(kind) & what) != 0; }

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
    // Lists what does not last, so a new kind counts as lasting unless it is added here. A Spin is
    // out because a full turn ends with the same look.
    return !isHeard && !swings && !IsLoop() && !FramesRoom() && kind != Particles;
}

bool AdventReactionStep::UsesTarget() const { return Reads(kind, Target); }
bool AdventReactionStep::UsesDuration() const { return Reads(kind, Duration); }
bool AdventReactionStep::UsesEase() const { return Reads(kind, Easing); }
bool AdventReactionStep::UsesValue() const { return Reads(kind, Value); }
bool AdventReactionStep::UsesAmount() const { return Reads(kind, Amount); }
bool AdventReactionStep::UsesPath() const { return Reads(kind, Path); }
bool AdventReactionStep::UsesAudio() const { return Reads(kind, Audio); }

std::string AdventReactionStep::Text() const {
    // A missing target is written as "-", and 0.2 s as 0.20.
    return Format("{0} {1} at {2:0.00}", kind, target ? target->Name() : "-", atSeconds);
}

void AdventReactionStep::Describe(Fields& field) {
    FIELDS(field, kind, target, atSeconds, durationSeconds, ease, value, amount, path, audio, particles);
}

}  // namespace TC::World::Game::AdventCalendar
