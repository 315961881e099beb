#include <algorithm>

#include "advent/presentation/two_frame_fade.h"
#include "advent/rooms/activity_room.h"
#include "advent/rooms/items/house_item.h"
#include "advent/rooms/lineup/lineup.h"
#include "advent/rooms/lineup/lineup_poses.h"

// What a room plays: answers to the child, the payoff of a solve and the finale.

using namespace Engine;

namespace TC::World::Game::AdventCalendar {
namespace {

void StopAll(std::vector<Tween>& tweens) {
    for (const Tween& tween : std::exchange(tweens, {})) tween.Stop();
}

}  // namespace

void AdventActivityRoom::Reactions::Stop() {
    StopAll(loops);
    StopAll(sequences);
    AdventReactionPlayer::Restore(std::exchange(rests, {}));
}

AdventReactionStage AdventActivityRoom::ReactionStage(Reactions& reactions) {
    return {.owner = this,
            .effectsRoot = EffectsRoot(),
            .playVo = [this](const VoiceLine& line) { RequestContent(line); },
            .playSfx = [this](const VoiceLine& sound) { RequestSfx(sound); },
            .loops = &reactions.loops,
            .later = &reactions.sequences,
            .worldScale = ContentScale(),
            .frameRoom = _context.FrameRoom,
            .onlyWhatLasts = _context.OnlyWhatLasts};
}

// What is shaken already stands at an angle that is no rest: the first one that was recorded counts, in either list.
void AdventActivityRoom::Prepare(const Steps& steps, Reactions& reactions) {
    for (const AdventReactionPlayer::Rest& rest : AdventReactionPlayer::ShakeRests(steps)) {
        const auto isKnown = [&](const Reactions& list) {
            return std::ranges::any_of(list.rests, [&](const auto& known) { return known.Target == rest.Target; });
        };
        if (!isKnown(_entry) && !isKnown(_reactions)) reactions.rests.push_back(rest);
    }
    std::erase_if(reactions.sequences, [](const Tween& sequence) { return !sequence.IsAlive(); });
}

Tween AdventActivityRoom::PlayReaction(const Steps& steps, Reactions& reactions) {
    Prepare(steps, reactions);
    const Tween sequence = AdventReactionPlayer::Play(steps, ReactionStage(reactions));
    if (sequence.IsAlive()) reactions.sequences.push_back(sequence);
    return sequence;
}

// At once and in silence: what the joke has borrowed is back in its place.
void AdventActivityRoom::EndWrongReaction() {
    _isEndingJoke = true;
    _wrongReaction.Complete();
    _isEndingJoke = false;
}

void AdventActivityRoom::StopReactions() {
    EndWrongReaction();
    _tapMoves.Stop();
    _entry.Stop();
    _reactions.Stop();
    for (const Ref<AdventTwoFrameFade>& fade : _fades) {
        if (!fade) continue;
        fade->Stop();
        fade->Settle();
    }
}

// The payoff

Tween AdventActivityRoom::PlaySolved() {
    _entry.Stop();
    EndWrongReaction();
    for (const Ref<AdventTwoFrameFade>& fade : _fades) {
        if (fade) fade->Settle();
    }
    for (const Ref<AdventActivityElement>& element : _elements) {
        if (element && element->Body()) element->Body()->SetIdle(false);
    }
    _solvedSequence.Stop();

    AdventLineup* lineup = _payoff.Lineup();
    const Steps steps = _payoff.SolvedReactionFromThePayoffsStart();
    if (steps.empty() && !lineup) return _solvedSequence = {};
    Prepare(steps, _reactions);
    Sequence payoff(this);
    AdventReactionPlayer::AddAll(payoff, steps, ReactionStage(_reactions));
    if (lineup) {
        lineup->InsertMagic(payoff);
        payoff.Insert(0, Sequence(this).AppendPause(_payoff.SequenceStartSeconds()));  // it lasts at least until then
    }
    _reactions.sequences.push_back(payoff);
    return _solvedSequence = payoff;
}

Tween AdventActivityRoom::PlayFinale() {
    const AdventLineup* lineup = _payoff.Lineup();
    if (!lineup) return {};
    std::vector<AdventLineupPoses*> wrongAnswers;
    for (const Ref<AdventLineupPoses>& poses : _lineupPoses) {
        if (poses && !poses->InLineup()) wrongAnswers.push_back(poses.Get());
    }
    const Tween finale = lineup->PlayFinale(wrongAnswers);
    _reactions.sequences.push_back(finale);
    return finale;
}

}  // namespace TC::World::Game::AdventCalendar
