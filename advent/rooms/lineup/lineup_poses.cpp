/*
 * Keeps one character's phase and turns it into the two frames of its fade. A moment goes through
 * the rules to the next phase; that phase, the role and the poses that have pictures then decide
 * what is drawn. Show sets the result at once, while FadeTo gives a sequence that crossfades and
 * ends in Show. _shown holds the offset that the drawable already carries, so it must change
 * together with the drawable's shift.
 */
#include "advent/rooms/lineup/lineup_poses.h"

#include "advent/activity/show/two_frame_fade_math.h"
#include "advent/rooms/items/frame_shifts.h"
#include "engine/draw/sprite.h"
#include "engine/figure/figure.h"

using namespace Engine;

namespace TC::World::Game::AdventCalendar {
namespace {

const Registered<AdventLineupPoses> registered;

namespace Rules = AdventLineupPoseRules;

}  // namespace

void AdventLineupPosePicture::Describe(Fields& field) {
    field("sprite", picture);
    FIELDS(field, clip, offset);
}

void AdventLineupPoses::Describe(Fields& field) { FIELDS(field, _fade, _role, _idle, _magic, _celebrate); }

void AdventLineupPoses::OnCreated() {
    if (!_fade) _fade = Object().GetInChildren<AdventTwoFrameFade>(true);
    const auto* figure = _fade ? dynamic_cast<Figure*>(_fade->FrameA()) : nullptr;
    if (!figure) return;
    if (_idle.clip.empty()) _idle.clip = "idle";
    if (_magic.clip.empty()) {
        // With the skin "red" this tries "hold-hands-red", and falls back to "hold-hands" when the
        // figure has no length for that clip.
        const std::string itsOwn = "hold-hands-" + figure->Skin();
        _magic.clip = figure->ClipLength(itsOwn) ? itsOwn : "hold-hands";
    }
    if (_celebrate.clip.empty()) _celebrate.clip = "celebrate";
}

AdventLineupPoseArt AdventLineupPoses::Art() const {
    std::vector<AdventLineupPose> drawn;
    for (const AdventLineupPose pose : Rules::POSES) {
        if (PictureOf(pose).IsSet()) drawn.push_back(pose);
    }
    return Rules::ArtOf(drawn);
}

const AdventLineupPosePicture& AdventLineupPoses::PictureOf(AdventLineupPose pose) const {
    // Shared and empty, so that None gives a picture that is not set and callers need no null
    // check.
    static const AdventLineupPosePicture nothing;
    switch (pose) {
        case AdventLineupPose::Idle: return _idle;
        case AdventLineupPose::Magic: return _magic;
        case AdventLineupPose::Celebrate: return _celebrate;
        case AdventLineupPose::None: break;
    }
    return nothing;
}

AdventLineupPose AdventLineupPoses::PoseIn(AdventLineupPhase phase) const {
    return Rules::PoseFor(phase, _role, Art());
}

void AdventLineupPoses::Move(AdventLineupMoment moment) {
    const AdventLineupPhase next = Rules::PhaseAfter(_phase, _role, moment);
    if (next != _phase) Show(next);
}

void AdventLineupPoses::Show(AdventLineupPhase phase) {
    // Set before the early returns, so the phase moves on even when nothing can be drawn.
    _phase = phase;
    Drawable* drawable = _fade ? _fade->FrameA() : nullptr;
    if (!drawable) return;
    const Rules::FramePair frames = Rules::Frames(phase, _role, Art());
    const AdventLineupPosePicture &a = PictureOf(frames.A), &b = PictureOf(frames.B);
    if (!a.IsSet()) return;

    // Just the difference to the offset already applied: from (2, 0) to (5, 1) the shift is (3,
    // 1), with flipX (-3, 1), and at a local scale of 2 then (-6, 2).
    Vec2 shift = a.offset - _shown;
    if (!AdventTwoFrameFadeMath::IsFinite(shift)) shift = {};
    if (const Sprite* sprite = dynamic_cast<Sprite*>(drawable)) {
        shift = shift * Vec2(sprite->flipX ? -1.f : 1.f, sprite->flipY ? -1.f : 1.f);
    }
    AdventFrameShifts::Apply(drawable, shift * Vec2(drawable->Object().LocalScale()));
    _shown = a.offset;
    _pose = frames.A;
    _fade->SetFrames(a, b.IsSet() ? b : a, b.IsSet() ? b.offset - a.offset : Vec2());
}

Tween AdventLineupPoses::FadeTo(AdventLineupMoment moment, float seconds) {
    const AdventLineupPhase next = Rules::PhaseAfter(_phase, _role, moment);
    const AdventLineupPose target = PoseIn(next);
    // Bound as AdventFrame, so the comparison below leaves the offsets out.
    const AdventFrame &from = PictureOf(_pose), &to = PictureOf(target);
    if (!_fade || !_fade->FrameA() || !to.IsSet() || to == from) {
        _phase = next;
        return {};
    }
    Tween fade;
    if (from.IsSet()) {
        BeginFade(target);
        fade = _fade->OneShotTween(seconds);
    }
    if (!fade.IsAlive()) {
        Show(next);
        return {};
    }
    // It may begin much later, when the pictures have changed again.
    Sequence sequence(this);
    sequence.AppendCall(Callback<>(this, [this, target] { BeginFade(target); }));
    sequence.Append(fade);
    // On this path phase, pose and offset change here, at the end; until then Phase() gives the
    // old one.
    sequence.AppendCall(Callback<>(this, [this, next] { Show(next); }));
    return sequence;
}

void AdventLineupPoses::BeginFade(AdventLineupPose target) {
    const AdventLineupPosePicture &from = PictureOf(_pose), &to = PictureOf(target);
    // The second offset counts from the first frame: from (1, 0) to (3, 2) it is (2, 2).
    _fade->SetFrames(from, to, to.offset - from.offset);
}

}  // namespace TC::World::Game::AdventCalendar
