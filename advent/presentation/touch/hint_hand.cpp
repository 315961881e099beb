/*
 * Plays a hint animation on the helping hand and repeats it until it is hidden. Show keeps what to
 * play and starts it, the callback of the hand marks the end, and Tick starts the next play once
 * the cycle says it is due. The cycle is an immutable value that is replaced at each step. Its
 * times are compared with one another, so the caller's `now` must come from the same unscaled
 * clock as the callback's.
 */
#include "advent/presentation/touch/hint_hand.h"

#include "engine/text/enum_name.h"
#include "engine/time/clock.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

// An end that comes twice, late or after hiding changes nothing, so it can't put off the next
// repeat.
AdventHintHandCycle AdventHintHandCycle::Ended(int play, double now) const {
    if (!IsShown || play != Play || EndedAt) return *this;
    return {true, Play, StartedAt, now};
}

bool AdventHintHandCycle::RepeatDue(double now, double gapSeconds, double stallSeconds) const {
    if (!IsShown) return false;
    // With the default times, a play that ended at 10 repeats from 12 on. One that began at 10 and
    // never told its end repeats from 15 on.
    return EndedAt ? now - *EndedAt >= gapSeconds : now - *StartedAt >= stallSeconds;
}

void AdventHintHand::Show(Animation animation, Vec3 position, float scale, double now) {
    _animation = animation;
    _position = position;
    _scale = scale;
    Play(now);
}

void AdventHintHand::Hide() {
    _cycle = _cycle.Hide();
    Stop();
}

void AdventHintHand::Tick(double now) {
    if (_cycle.RepeatDue(now)) Play(now);
}

void AdventHintHand::Play(double now) {
    if (!_hand) {
        // Without a hand the hint counts as hidden, so Tick doesn't try again in every frame.
        _cycle = _cycle.Hide();
        return;
    }
    Stop();
    _cycle = _cycle.Started(now);
    _hand->Setup({_animation, std::vector{_position}, _scale, false});
    // The callback takes the play number by value, after Started has raised it, and so can end
    // this play only.
    _hand->PlayState(_animation,
                     Callback<>(this, [this, play = _cycle.Play] { _cycle = _cycle.Ended(play, Clock::Unscaled()); }));
}

// What was asked for and not yet begun is forgotten too, and the hand is as at its start.
void AdventHintHand::Stop() {
    if (!_hand) return;
    _hand->StopHelp();
    auto animator = _hand->Get<Animator>();
    if (!animator || !animator->IsEnabled() || !animator->HasState("Default")) return;
    for (const Animation state : {Animation::hide, Animation::default_click, Animation::default_clickDragUp,
                                  Animation::default_clickDragRight}) {
        animator->ResetTrigger(EnumName(state));
    }
    animator->Play("Default");
    animator->Update(0);
}

}  // namespace TC::World::Game::AdventCalendar
