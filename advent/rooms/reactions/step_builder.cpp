/*
 * Puts one step into a sequence at its time. Add checks the target, then either builds the step
 * now or postpones it, and picks a method by kind. Tweens are built at once from the present state
 * of the scene, while showing, sounds, bursts and loops are callbacks that look at the scene when
 * their moment comes. A postponed step is built by a second builder in PlayLater and kept in the
 * stage's list, as loops are in theirs. Those lists must outlive the sequence, since callbacks
 * hold plain pointers to them.
 */
#include "advent/rooms/reactions/step_builder.h"

#include <algorithm>

#include "advent/presentation/bauble_swing.h"
#include "advent/presentation/camera/world_scale.h"
#include "advent/presentation/two_frame_fade.h"
#include "advent/rooms/items/house_item.h"
#include "engine/base/log.h"
#include "engine/draw/particles.h"

using namespace Engine;

namespace TC::World::Game::AdventCalendar {
namespace {

using Kind = AdventReactionKind;

// True below a length of 0.00001, so a value that was left at its default counts as not given.
constexpr bool IsZero(Vec3 v) { return Dot(v, v) < 1e-10f; }

Tween Sway(SceneObject& target, float degrees, float secondsPerSwing) {
    // The same floor as in SwayDegrees; if they differed, the repeat would no longer fall on a
    // whole swing.
    const float swing = std::max(secondsPerSwing, 0.05f);
    // The value is the elapsed time: with 1.2 s a swing it runs from 0 to 2.4 in 2.4 s, there and
    // back, and then repeats without a jump. That holds with linear easing alone.
    return Tween::Value(&target, 0, 2 * swing, 2 * swing,
                        [&target, degrees, swing, rest = target.LocalAngles().z](float seconds) {
                            target.SetLocalAngle(rest + AdventReactionPlayer::SwayDegrees(seconds, degrees, swing));
                        })
        .Ease(Ease::Linear)
        .Repeat();
}

}  // namespace

float AdventReactionPlayer::SwayDegrees(float seconds, float amplitudeDegrees, float secondsPerSwing) {
    return AdventBaubleSwing::SwayDegrees(seconds, amplitudeDegrees, std::max(secondsPerSwing, 0.05f), 0);
}

// Settles time and length for all kinds: a PopIn at -1 s without a duration starts at 0 and takes
// 0.35 s.
AdventStepBuilder::AdventStepBuilder(Sequence& sequence, const AdventReactionStep& step,
                                     const AdventReactionStage& stage, std::optional<Vec3> scaleToStart,
                                     std::optional<Vec2> moveAlongStart)
    : _sequence(sequence),
      _step(step),
      _stage(stage),
      _scaleToStart(scaleToStart),
      _moveAlongStart(moveAlongStart),
      _target(step.target.Get()),
      _at(std::max(step.atSeconds, 0.f)),
      _duration(AdventReactionPlayer::DurationOf(step)) {}

void AdventStepBuilder::Add() {
    // Particles without one burst at the middle of the room.
    const bool needsTarget = _step.UsesTarget() && _step.kind != Kind::Particles;
    // The methods for these kinds use _target without a check, and so does WaitsForItsTarget, so
    // this comes first.
    if (needsTarget && !_target) {
        Log::Warning("[Advent] Reaction step {0} at {1:0.00} s has no target: skipped", _step.kind, _at);
        return;
    }
    // Without a list to keep it in, a step is built now even if its target is hidden.
    if (needsTarget && _stage.later && WaitsForItsTarget()) return AddLater();
    switch (_step.kind) {
        case Kind::Show: return InsertSetActive(_step.target, true);
        case Kind::Hide: return InsertSetActive(_step.target, false);
        case Kind::SwapStage: return AddSwapStage();
        case Kind::PopIn: return AddPopIn();
        case Kind::Punch: return AddPunch();
        case Kind::Shake: return AddShake();
        case Kind::ScaleTo: return AddScaleTo();
        case Kind::ColourFill: return AddColourFill();
        case Kind::MoveAlong: return AddMoveAlong();
        case Kind::Spin: return AddSpin();
        case Kind::FrameFade:
        case Kind::SwapPicture: return AddFrameFade();
        case Kind::FrameFadeLoop: return AddFrameFadeLoop();
        case Kind::FrameRoom: return AddFrameRoom();
        case Kind::Particles: return AddParticles();
        case Kind::Vo: return AddSound(_stage.playVo);
        case Kind::Sfx: return AddSound(_stage.playSfx);
        case Kind::SpinLoop:
            // Captures values and not the builder, which is a temporary and gone when the loop
            // starts. Linear easing lets one turn run into the next at an even speed.
            return AddLoop([seconds = _duration](SceneObject& target) {
                return Tween::Angle(&target, target.LocalAngles().z - 360, seconds).Ease(Ease::Linear).Repeat();
            });
        case Kind::ShakeLoop:
            return AddLoop([seconds = _duration,
                            degrees = Amount(AdventReactionPlayer::SHAKE_DEFAULT_DEGREES)](SceneObject& target) {
                return Tween::ShakeAngles(&target, {0, 0, degrees}, seconds, 10, false).Repeat();
            });
        case Kind::SwayLoop:
            return AddLoop([seconds = _duration, degrees = Amount(AdventReactionPlayer::SWAY_DEFAULT_DEGREES)](
                               SceneObject& target) { return Sway(target, degrees, seconds); });
    }
}

// Small things

Ease AdventStepBuilder::EaseOr(Ease usual) const { return _step.ease == Ease::Default ? usual : _step.ease; }

std::string AdventStepBuilder::Place() const {
    return Format("{0} on {1} at {2:0.00} s", _step.kind, _target ? _target->Name() : "-", _at);
}

void AdventStepBuilder::InsertCall(std::function<void()> call) {
    // Bound to the owner and not to the target, so a call has to test for itself whether the
    // objects that it captured still exist.
    _sequence.InsertCall(_at, Callback<>(_stage.owner, std::move(call)));
}

void AdventStepBuilder::InsertEffect(std::function<void()> call) {
    InsertCall([call = std::move(call), isSkipped = _stage.isSkipped] {
        // Asked when the moment comes, since skipping may begin while the reaction plays. Without
        // such a function nothing counts as skipped.
        if (!isSkipped || !isSkipped()) call();
    });
}

void AdventStepBuilder::InsertSetActive(const Ref<SceneObject>& target, bool isActive) {
    InsertCall([target, isActive] {
        if (target) target->SetActive(isActive);
    });
}

void AdventStepBuilder::InsertPause(float seconds) {
    // Draws nothing; it just makes the sequence last until the step would have ended.
    Sequence pause(_stage.owner);
    pause.AppendPause(seconds);
    Insert(pause);
}

void AdventStepBuilder::Fade(const SceneObject& target, bool isIn, Ease ease) {
    for (Drawable* drawable : AdventReactionPlayer::Renderers(&target)) {
        if (isIn) {
            // Ends fully opaque, whatever alpha the drawable had before.
            Insert(Tween::Alpha(drawable, 1, _duration).From(0).Ease(ease));
        } else if (drawable->color.a > AdventReactionPlayer::EPSILON) {
            Insert(Tween::Alpha(drawable, 0, _duration).Ease(ease));
        }
    }
}

// Steps whose target appears only during the reaction are built at their own time, from what is there then.

bool AdventStepBuilder::WaitsForItsTarget() const {
    // These look up their target in a callback anyway, so they have no need to wait.
    if (_step.IsCallback() || _step.IsLoop()) return false;
    if (!_target->IsActive()) return true;
    // A crossfade also waits for the picture that it fades in.
    return _step.kind == Kind::SwapStage && !_step.path.empty() && _step.path[0] && !_step.path[0]->IsActive();
}

void AdventStepBuilder::AddLater() {
    // Step and stage are copied because the builder is gone by then. The walk's start goes along,
    // but no start scale: by that time the target's own scale is the right one.
    InsertCall([step = _step, stage = _stage, start = _moveAlongStart] { PlayLater(step, stage, start); });
    // Holds the place of the postponed step, so that the sequence doesn't end before it.
    InsertPause(_duration);
}

void AdventStepBuilder::PlayLater(AdventReactionStep step, const AdventReactionStage& stage,
                                  std::optional<Vec2> moveAlongStart) {
    if (!step.target) return;
    // These kinds bring their target in, so it is active before tweens are made from it. Other
    // kinds leave a hidden target hidden.
    if (step.kind == Kind::ColourFill || step.kind == Kind::PopIn) step.target->SetActive(true);
    if (step.kind == Kind::SwapStage && !step.path.empty() && step.path[0]) step.path[0]->SetActive(true);
    // The wait is over already: a step at 2 s would otherwise start 2 s after its time.
    step.atSeconds = 0;
    AdventReactionStage now = stage;
    // Without the list Add builds the step right away; with it a target that is still hidden would
    // be postponed again.
    now.later = nullptr;
    now.frameRoom = nullptr;
    Sequence sequence(stage.owner);
    AdventStepBuilder(sequence, step, now, {}, moveAlongStart).Add();
    // Jumps to the end state, and nothing is left to keep in the list.
    if (stage.isSkipped && stage.isSkipped()) return sequence.Complete();
    // Finished ones are dropped first, so the list doesn't grow with each postponed step. The list
    // exists, since Add postpones nothing without it.
    std::erase_if(*stage.later, [](const Tween& other) { return !other.IsAlive(); });
    stage.later->push_back(sequence);
}

// The kinds

void AdventStepBuilder::AddSound(const AdventReactionStage::Sound& play) {
    InsertEffect([play, audio = _step.audio] {
        if (play) play(audio);
    });
}

const AdventHouseItem* AdventStepBuilder::ItemShownBy(const SceneObject& picture) {
    const AdventHouseItem* item = picture.GetInParents<AdventHouseItem>();
    // Just the item's own visual counts, not something deeper in it, because the item's rest
    // values describe that object alone.
    return item && item->Visual() == &picture ? item : nullptr;
}

void AdventStepBuilder::AddPunch() {
    const float every = Amount(AdventReactionPlayer::PUNCH_DEFAULT);
    // A value wins over the amount: with no value and an amount of 0.3 the punch is (0.3, 0.3,
    // 0.3).
    Tween punch = Tween::PunchScale(_target, IsZero(_step.value) ? Vec3(every, every, every) : _step.value, _duration);
    // Starting from the rest scale keeps a punch that cuts into another motion from leaving the
    // thing at a size between.
    if (const AdventHouseItem* item = ItemShownByTarget()) punch.From(item->RestScale());
    Insert(punch);
}

void AdventStepBuilder::AddShake() {
    const float degrees = Amount(AdventReactionPlayer::SHAKE_DEFAULT_DEGREES);
    Tween shake = Tween::ShakeAngles(_target, {0, 0, degrees}, _duration);
    if (const AdventHouseItem* item = ItemShownByTarget()) shake.From(item->RestAngles());
    Insert(shake);
}

// The picture of a thing may still turn or wobble: it begins at its rest, so that it ends there.
void AdventStepBuilder::AddSpin() {
    const AdventHouseItem* item = ItemShownByTarget();
    const float rest = (item ? item->RestAngles() : _target->LocalAngles()).z;
    // A full turn ends where it looks the same: from a rest of 10 degrees it goes to -350.
    Insert(Tween::Angle(_target, rest - 360, _duration).From(rest).Ease(EaseOr(Ease::InOutSine)));
}

void AdventStepBuilder::AddScaleTo() {
    // The present scale may be out of date when the step plays. Take a target of scale 1 that goes
    // to 2 and later back to 1: measured from its present 1, the way back would be 0 and the step
    // would be dropped.
    const Vec3 way = _step.value - _scaleToStart.value_or(_target->LocalScale());
    if (Dot(way, way) > 1e-8f) Insert(Tween::Scale(_target, _step.value, _duration).Ease(EaseOr(Ease::OutQuad)));
}

void AdventStepBuilder::AddColourFill() {
    InsertSetActive(_step.target, true);
    Fade(*_target, true, EaseOr(Ease::OutSine));
}

void AdventStepBuilder::AddPopIn() {
    Vec3 size = IsZero(_step.value) ? _target->LocalScale() : _step.value;
    // A target that was stored at scale 0 would otherwise grow from nothing to nothing.
    if (IsZero(size)) size = Vec3::One;
    InsertSetActive(_step.target, true);
    Insert(Tween::Scale(_target, size, _duration).From(Vec3()).Ease(EaseOr(Ease::OutBack)));
}

void AdventStepBuilder::AddSwapStage() {
    const Ref<SceneObject> next = _step.path.empty() ? nullptr : _step.path[0];
    if (!next) {
        Log::Warning(_target, "[Advent] {0} has no path[0] to fade in: skipped", Place());
        return;
    }
    // Both fades start at the same time. The old picture stays active and just becomes
    // transparent.
    Fade(*_target, false, EaseOr(Ease::InOutSine));
    InsertSetActive(next, true);
    Fade(*next, true, EaseOr(Ease::InOutSine));
}

AdventMoveAlongPlan::Waypoints AdventStepBuilder::WaypointsOf(const AdventReactionStep& step) {
    AdventMoveAlongPlan::Waypoints points;
    for (const Ref<SceneObject>& point : step.path) {
        // The walker's own position changes during the walk, so it becomes an empty waypoint,
        // which the plan has to place. The target must be set here, or a missing point would pass
        // for the walker.
        if (point == step.target) {
            points.emplace_back();
        } else if (point) {
            points.emplace_back(Vec2(point->Position()));
        }
    }
    return points;
}

SceneObject* AdventStepBuilder::VisualOf(SceneObject& target) {
    const AdventHouseItem* item = target.Get<AdventHouseItem>();
    // An item can be its own visual; then the first child is taken, so that turning and hopping
    // leave the walking object alone. Without a child there is neither.
    if (item && item->Visual() && item->Visual() != &target) return item->Visual();
    return target.Children().empty() ? nullptr : target.Children()[0];
}

void AdventStepBuilder::AddMoveAlong() {
    const AdventMoveAlongPlan::Waypoints points = WaypointsOf(_step);
    if (points.empty()) {
        Log::Warning(_target, "[Advent] {0} has no waypoints: skipped", Place());
        return;
    }
    const Ref<SceneObject> visual = VisualOf(*_target);
    // The legs share the time evenly whatever their length: 0.5 s over 2 points is 0.25 s each.
    // The depth is kept, since waypoints have only x and y.
    const float depth = _target->Position().z, leg = _duration / float(points.size());
    float at = _at;
    std::optional<Vec2> from;  // where later legs begin: the target may still be on another walk, too
    for (const auto& [to, moves, turns] :
         AdventMoveAlongPlan::Legs(_moveAlongStart.value_or(Vec2(_target->Position())), points)) {
        if (turns && visual) {
            // Mirrors whatever scale the visual has at that moment, so a second turn puts it back.
            _sequence.InsertCall(at, Callback<>(visual.Get(), [visual] {
                                     visual->SetLocalScale(visual->LocalScale() * Vec3(-1, 1, 1));
                                 }));
        }
        if (moves) {
            Tween walk = Tween::Position(_target, Vec3(to, depth), leg).Ease(EaseOr(Ease::InOutSine));
            if (from) walk.From(Vec3(*from, depth));
            _sequence.Insert(at, walk);
        }
        from = to;
        // A leg that doesn't move still takes its time, which keeps the walk in step with the
        // hops.
        at += leg;
    }
    if (!visual || _step.amount <= 0 || leg <= 0) return;
    // It may still be in the air from a joke or from its last hop.
    const AdventHouseItem* item = ItemShownBy(*visual);
    const float ground = item ? item->RestY() : visual->LocalPosition().y;
    // One hop for each leg: with legs of 0.25 s it goes up for 0.125 s and down for 0.125 s.
    Tween hops = Tween::LocalY(visual.Get(), ground + _step.amount, leg / 2);
    if (item) hops.From(ground);
    Insert(hops.Ease(Ease::OutSine).ThereAndBack(int(points.size())));
}

void AdventStepBuilder::AddFrameFade() {
    bool fades = false;
    for (AdventTwoFrameFade* fade : AdventReactionPlayer::FadesOf(_target)) {
        const Tween tween = fade->OneShotTween(_duration);
        // A fade that has nothing to go to is passed over; the warning comes only if that is true
        // of all of them.
        if (!tween.IsAlive()) continue;
        fades = true;
        Insert(tween);
    }
    if (!fades) Log::Warning(_target, "[Advent] {0} finds no AdventTwoFrameFade with a frame B: skipped", Place());
}

void AdventStepBuilder::AddFrameRoom() {
    Tween move;
    if (_stage.frameRoom) {
        // Default and Custom both reach the camera as InOutSine.
        move = _stage.frameRoom(_duration, _step.ease == Ease::Custom ? Ease::InOutSine : EaseOr(Ease::InOutSine));
    } else {
        Log::Warning("[Advent] FrameRoom at {0:0.00} s has no house camera to move: its {1:0.00} s kept as a delay",
                     _at, _duration);
    }
    // Whether the camera function is missing or returns a dead tween, the time is kept, so the
    // reaction's length stays the same.
    if (move.IsAlive()) {
        Insert(move);
    } else {
        InsertPause(_duration);
    }
}

void AdventStepBuilder::AddParticles() {
    const Ref<SceneObject> root = _stage.effectsRoot;
    if (!_step.particles || !root) {
        Log::Warning("[Advent] Particles at {0:0.00} s {1}: skipped", _at,
                     _step.particles ? "have no effects root" : "have no prefab");
        return;
    }
    InsertEffect([root, anchor = _step.target, source = _step.particles, worldScale = _stage.worldScale] {
        if (!root) return;
        SceneObject& effect = SceneObject::Create(*source, root.Get());
        // The anchor may be unset or gone by now; then the burst is at the root. Depth is the
        // root's in either case, so the anchor sets just x and y.
        const Vec3 place = anchor ? anchor->Position() : root->Position();
        effect.SetPosition({place.x, place.y, root->Position().z});
        Particles* particles = effect.Get<Particles>();
        // A template without particles on its top object can't be played, so the copy is removed
        // at once.
        if (!particles) return Destroy(&effect);
        effect.SetLocalScale(
            AdventWorldScale::EffectScale(effect.LocalScale(), root->Scale(), worldScale, particles->scaling));
        // Nothing else keeps the effect, so it has to remove itself when it ends.
        particles->end = ParticleEnd::Destroy;
        for (Particles* each : effect.GetAllInChildren<Particles>(true)) {
            // Set before Play, on child systems too: a limit of 2000 becomes 500, one of 50 stays.
            each->limit = std::min(each->limit, AdventReactionPlayer::MAX_PARTICLES);
        }
        particles->Play();
    });
}

void AdventStepBuilder::AddFrameFadeLoop() {
    // Collected now but held as Refs, as some may be gone when the loop starts.
    std::vector<Ref<AdventTwoFrameFade>> fades;
    for (AdventTwoFrameFade* fade : AdventReactionPlayer::FadesOf(_target)) fades.emplace_back(fade);
    if (fades.empty()) {
        Log::Warning(_target, "[Advent] {0} finds no AdventTwoFrameFade: skipped", Place());
        return;
    }
    InsertCall([fades, loops = _stage.loops] {
        for (const Ref<AdventTwoFrameFade>& fade : fades) {
            if (fade && loops) loops->push_back(fade->PlayLoop());
        }
    });
}

void AdventStepBuilder::AddLoop(std::function<Tween(SceneObject&)> start) {
    InsertCall([start = std::move(start), target = _step.target, loops = _stage.loops] {
        // Called at the step's time, so a loop turns about the angle that its target has then. It
        // goes to the list and not into the sequence, which would never end with an endless tween
        // in it.
        if (target && loops) loops->push_back(start(*target));
    });
}

}  // namespace TC::World::Game::AdventCalendar
