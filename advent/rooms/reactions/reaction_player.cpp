/*
 * Sorts the steps of a reaction by time and hands them one by one to a step builder, which fills a
 * single sequence. Because the builder works before anything has played, the scale and the place
 * that earlier steps will leave behind are worked out here from the sorted list and passed along.
 * The same durations serve the builder and the total length. ShakeRests has to run before the
 * shaking starts, and its result goes to Restore after a stop.
 */
#include "advent/rooms/reactions/reaction_player.h"

#include <algorithm>

#include "advent/activity/show/reaction_plan.h"
#include "advent/presentation/two_frame_fade.h"
#include "advent/rooms/reactions/step_builder.h"
#include "engine/draw/particles.h"

using namespace Engine;

namespace TC::World::Game::AdventCalendar::AdventReactionPlayer {
namespace {

using Kind = AdventReactionKind;

bool Turns(const AdventReactionStep& step) {
    return step.kind == Kind::Shake || step.kind == Kind::ShakeLoop || step.kind == Kind::SwayLoop;
}

// The scale that an earlier step of the same reaction leaves its target with.
std::optional<Vec3> ScaleToStart(const Steps& ordered, std::size_t index) {
    const AdventReactionStep& step = ordered[index];
    // Other kinds, and steps without a target, get no start; the builder then reads the target's
    // present scale.
    if (step.kind != Kind::ScaleTo || !step.target) return {};
    // Goes backwards, so the nearest earlier step wins. At index 0 the test fails at once, and the
    // wrapped index is not read again.
    while (index-- > 0) {
        if (ordered[index].kind == Kind::ScaleTo && ordered[index].target == step.target) return ordered[index].value;
    }
    return {};
}

// Where earlier walks of the same reaction leave each walker; nothing for other steps.
std::vector<std::optional<Vec2>> MoveAlongStarts(const Steps& ordered) {
    // Both loops below use this one test, so there are as many starts to take as walks that ask
    // for one.
    const auto walks = [](const AdventReactionStep& step) { return step.kind == Kind::MoveAlong && step.target; };
    std::vector<AdventMoveAlongPlan::Move<Ref<SceneObject>>> moves;
    for (const AdventReactionStep& step : ordered) {
        if (walks(step)) moves.push_back({step.target, AdventStepBuilder::WaypointsOf(step)});
    }
    auto start = AdventMoveAlongPlan::Starts(moves);
    std::vector<std::optional<Vec2>> all;
    auto next = start.begin();
    // The iterator moves on for walks alone: Show, walk, Sfx, walk gives nothing, the first start,
    // nothing, the second start.
    for (const AdventReactionStep& step : ordered) all.push_back(walks(step) ? *next++ : std::nullopt);
    return all;
}

}  // namespace

Tween Play(const Steps& steps, const AdventReactionStage& stage) {
    if (steps.empty()) return {};
    Sequence sequence(stage.owner);
    AddAll(sequence, steps, stage);
    return sequence;
}

void AddAll(Sequence& sequence, const Steps& steps, const AdventReactionStage& stage) {
    // The helpers look for earlier steps by their place in the list, so it must be sorted before
    // they run.
    const Steps ordered = InPlayOrder(steps);
    const auto walkStarts = MoveAlongStarts(ordered);
    for (std::size_t i = 0; i < ordered.size(); ++i) {
        // Left out after the starts were found, and i still counts the whole list, so
        // walkStarts[i] belongs to ordered[i].
        if (stage.onlyWhatLasts && !ordered[i].Lasts()) continue;
        AdventStepBuilder(sequence, ordered[i], stage, ScaleToStart(ordered, i), walkStarts[i]).Add();
    }
}

Steps InPlayOrder(const Steps& steps) {
    Steps ordered = steps;
    std::ranges::stable_sort(ordered, {}, [](const AdventReactionStep& step) {
        // False sorts before true, so Show comes first among equals. A negative time counts as 0,
        // as in the builder: a Sfx at 0 and a Show at -1 play as Show, Sfx.
        return std::pair(std::max(step.atSeconds, 0.f), step.kind != Kind::Show);
    });
    return ordered;
}

float Seconds(const Steps& steps) {
    std::vector<AdventReactionPlan::Span> spans;
    for (const AdventReactionStep& step : steps) {
        // A callback counts as 0 s even if the step has a duration of its own.
        spans.push_back({step.atSeconds, step.IsCallback() ? 0 : DurationOf(step), step.IsLoop()});
    }
    return AdventReactionPlan::TotalSeconds(spans);
}

float DurationOf(const AdventReactionStep& step) {
    return step.durationSeconds > 0 ? step.durationSeconds : DefaultSeconds(step.kind);
}

// For a loop this is the time of one turn or swing. FrameFadeLoop has 0 because it doesn't read a
// duration.
float DefaultSeconds(AdventReactionKind kind) {
    switch (kind) {
        case Kind::Show: return 0;
        case Kind::Hide: return 0;
        case Kind::SwapStage: return 0.15f;
        case Kind::PopIn: return 0.35f;
        case Kind::Punch: return 0.3f;
        case Kind::Shake: return 0.3f;
        case Kind::ScaleTo: return 0.3f;
        case Kind::SpinLoop: return 1.2f;
        case Kind::ColourFill: return 0.4f;
        case Kind::MoveAlong: return 0.5f;
        case Kind::Particles: return 0;
        case Kind::Vo: return 0;
        case Kind::Sfx: return 0;
        case Kind::ShakeLoop: return 0.5f;
        case Kind::Spin: return 0.6f;
        case Kind::FrameFade: return 0.5f;
        case Kind::FrameFadeLoop: return 0;
        case Kind::FrameRoom: return 0.8f;
        case Kind::SwayLoop: return 1.2f;
        case Kind::SwapPicture: return 0.5f;
    }
    return 0;
}

std::vector<Rest> ShakeRests(const Steps& steps) {
    std::vector<Rest> rests;
    for (const AdventReactionStep& step : steps) {
        const auto isTarget = [&](const Rest& rest) { return rest.Target == step.target; };
        // A target that several steps shake is remembered once.
        if (!Turns(step) || !step.target || std::ranges::any_of(rests, isTarget)) continue;
        rests.push_back({step.target, step.target->LocalAngles()});
    }
    return rests;
}

void Restore(const std::vector<Rest>& rests) {
    for (const Rest& rest : rests) {
        // The object may have gone since its angles were taken.
        if (rest.Target) rest.Target->SetLocalAngles(rest.Rotation);
    }
}

std::vector<Drawable*> Renderers(const SceneObject* target) {
    if (!target) return {};
    std::vector<Drawable*> all = target->GetAllInChildren<Drawable>(true);
    std::erase_if(all, [](const Drawable* drawable) {
        const std::string& name = drawable->Name();
        // Second frames and glows are known by their exact names, so renaming such an object makes
        // it fade along with the rest.
        return dynamic_cast<const Particles*>(drawable) || name == AdventTwoFrameFade::FRAME_B || name == "Glow";
    });
    return all;
}

std::vector<AdventTwoFrameFade*> FadesOf(const SceneObject* target) {
    return target ? target->GetAllInChildren<AdventTwoFrameFade>(true) : std::vector<AdventTwoFrameFade*>();
}

}  // namespace TC::World::Game::AdventCalendar::AdventReactionPlayer
