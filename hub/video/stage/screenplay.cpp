/*
 * Performs a film's cues in step with the clock. They are sorted once, and each update carries out
 * those that have come due, so _next only moves forward. A cue with a line to say adds a Speaker,
 * which stays in _speakers until its voice stops. Meanwhile it gets mouth shapes from its frames
 * or, without a mouth, its object is rocked. That rocking is taken out before the cues run and put
 * back in OnLateUpdate.
 */
#include "hub/video/stage/screenplay.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/figure/animator.h"
#include "engine/time/clock.h"
#include "engine/tween/tween.h"

namespace Hub {

using namespace Engine;
using namespace Tidewell::LipSync;

static const Registered<Screenplay> registered;

static constexpr float Lean = 4;  // degrees to each side

void Cue::Describe(Fields& field) {
    FIELDS(field, at, who, plays, loops, says, words, sound, music, isThere, to, scale, angle, beats, ease, looksAt);
}

void Screenplay::Describe(Fields& field) {
    field("beat", _beat);
    field("beats", _beats);
    field("subtitle", _subtitle);
    field("cues", _cues);
}

void Screenplay::OnFirstFrame() {
    _start = Clock::Now();
    // Stable, so cues of the same beat happen in the order in which they were listed.
    std::ranges::stable_sort(_cues, {}, &Cue::at);
}

void Screenplay::OnUpdate() {
    // Must come before MoveMouths drops the speakers that have ended, or their objects would keep
    // the last lean.
    for (Speaker& speaker : _speakers) speaker.LeanBy(0);
    // With a beat of 0.5 seconds, a cue at 8 is due after 4 seconds. A long frame catches up on
    // several cues at once.
    const double now = Clock::Now() - _start + Clock::Tolerance;
    while (_next < _cues.size() && _cues[_next].at * _beat <= now) Do(_cues[_next++]);
    MoveMouths();
}

// To one side and the other in about a second. It stands straight again as the line ends.
static float Rocking(const SoundSource& voice) {
    // A line of 2.3 seconds gets round(4.6) = 5 swings, and sin(5 pi) is 0 at its end. Only a
    // whole number ends upright.
    const float sides = std::max(1.f, std::round(2 * voice.Length()));
    return Lean * std::sin(std::numbers::pi_v<float> * sides * float(voice.Position()) / voice.Length());
}

// Its cues may turn it meanwhile: their tweens have moved on by now, and never see the rocking.
void Screenplay::OnLateUpdate() {
    for (Speaker& speaker : _speakers) {
        if (!speaker.mouth) speaker.LeanBy(Rocking(*speaker.voice));
    }
}

void Screenplay::Speaker::LeanBy(float degrees) {
    SceneObject& who = voice->Object();
    // Swaps the old lean for the new and keeps other turning: at 32 degrees with a lean of 2,
    // asking for 3 gives 33.
    who.SetLocalAngle(who.LocalAngles().z + degrees - lean);
    lean = degrees;
}

void Screenplay::Do(const Cue& cue) {
    if (cue.isThere) cue.who->SetActive(*cue.isThere);
    auto figure = cue.who->Get<Figure>();
    if (!cue.plays.empty()) {
        if (figure) {
            figure->Play(cue.plays, 0, cue.loops);
            if (!cue.loops) figure->Append("idle", 0, true);
        } else if (auto animator = cue.who->Get<Animator>()) {
            animator->Play(cue.plays);
        }
    }
    if (figure && cue.looksAt) figure->LookAt(cue.looksAt->Position() + Vec3(0, 1));
    Move(cue);
    if (cue.sound) Sound(cue, *cue.sound);
    if (cue.music) Sound(cue, *cue.music).isLooped = true;
    if (!cue.says) return;
    SoundSource& voice = Sound(cue, *cue.says);
    // This reference holds only until _speakers grows again, so it isn't kept beyond this call.
    Speaker& speaker = _speakers.emplace_back(voice);
    if (figure) {
        auto mouth = figure->Get<LipSyncFigureRenderer>();
        speaker.mouth = mouth ? *mouth : figure->Object().Add<LipSyncFigureRenderer>();
        speaker.frames = FramesOf(*cue.says);
    }
    if (_subtitle && !cue.words.empty()) _subtitle->Follow(voice, cue.words);
}

void Screenplay::Move(const Cue& cue) const {
    SceneObject* who = cue.who.Get();
    const float seconds = cue.beats * _beat;
    if (cue.to) {
        // Cues move things in the plane only; z stays as it is.
        const Vec3 to{cue.to->x, cue.to->y, who->LocalPosition().z};
        Tween::LocalPosition(who, to, seconds).Ease(cue.ease);
    }
    if (cue.scale) Tween::Scale(who, *cue.scale, seconds).Ease(cue.ease);
    if (cue.angle) Tween::Angle(who, *cue.angle, seconds).Ease(cue.ease);
}

SoundSource& Screenplay::Sound(const Cue& cue, SoundClip& clip) {
    SoundSource& source = cue.who->Add<SoundSource>();
    source.clip = clip;
    source.Play();
    return source;
}

void Screenplay::MoveMouths() {
    std::erase_if(_speakers, [](const Speaker& speaker) {
        // A voice that has stopped leaves the shape at Rest, which is set once more before the
        // speaker is dropped.
        LipSyncPhonetic shape = LipSyncPhonetic::Rest;
        const bool speaks = speaker.voice->IsPlaying();
        for (const LipSyncFrame& frame : speaker.frames) {
            if (speaks && frame.Contains(speaker.voice->Position())) shape = frame.phonetic;
        }
        if (speaker.mouth) speaker.mouth->SetFrame(shape);
        return !speaks;
    });
}

}  // namespace Hub
