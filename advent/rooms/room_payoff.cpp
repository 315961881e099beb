/*
 * Builds what plays after the solve and reports its times. Play() first quiets the room, then puts
 * the solved reaction and the lineup's part into one sequence; PlayFinale() is a separate call for
 * the celebration. Without a lineup, its times are zero and the reaction starts at once; with one,
 * the steps are moved back by SequenceStartSeconds(). The checks at the end read the authored
 * steps, so their times count from the reaction's start and not from the solve.
 */
#include "advent/rooms/room_payoff.h"

#include <algorithm>

#include "advent/presentation/two_frame_fade.h"
#include "advent/rooms/activity_room.h"
#include "advent/rooms/items/house_item.h"
#include "advent/rooms/lineup/lineup.h"
#include "advent/rooms/lineup/lineup_poses.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

void AdventRoomPayoff::Describe(Fields& field) { FIELDS(field, _solvedReaction, _successLineAtSeconds); }

// The order matters: the entry and any joke end and the bodies stop idling before new tweens take
// hold of the same things. A payoff that still runs is stopped before the next one is built.
Tween AdventRoomPayoff::Play() {
    AdventRoomReactions& reactions = _room.Reactions();
    reactions.EndEntry();
    for (const Ref<AdventActivityElement>& element : _room.Elements()) {
        if (element && element->Body()) element->Body()->SetIdle(false);
    }
    _sequence.Stop();

    const AdventLineup* lineup = Lineup();
    const Steps steps = SolvedReactionFromThePayoffsStart();
    // Either part is enough. With neither, the stored sequence is cleared, so no old tween is left
    // in it.
    if (steps.empty() && !lineup) return _sequence = {};
    Sequence payoff(&_room);
    reactions.AddTo(payoff, steps);
    if (lineup) {
        lineup->InsertMagic(payoff);
        // A pause from 0 sets a least length. With a start of 2 s and no steps, the payoff still
        // takes 2 s, so whoever waits for it doesn't go on too early.
        payoff.Insert(0, Sequence(&_room).AppendPause(SequenceStartSeconds()));  // it lasts at least until then
    }
    reactions.Keep(payoff);
    return _sequence = payoff;
}

Tween AdventRoomPayoff::PlayFinale() {
    const AdventLineup* lineup = Lineup();
    if (!lineup) return {};
    std::vector<AdventLineupPoses*> wrongAnswers = _room.Object().GetAllInChildren<AdventLineupPoses>(true);
    // Whoever has poses but doesn't stand in the lineup counts as a wrong answer here and is
    // handed to the finale.
    std::erase_if(wrongAnswers, [](const AdventLineupPoses* poses) { return poses->InLineup(); });
    const Tween finale = lineup->PlayFinale(wrongAnswers);
    _room.Reactions().Keep(finale);
    return finale;
}

AdventLineup* AdventRoomPayoff::Lineup() const {
    AdventLineup* lineup = _room.Get<AdventLineup>();
    // A lineup without members counts as none, which spares the callers that case.
    return lineup && !lineup->Members().empty() ? lineup : nullptr;
}

AdventRoomPayoff::Steps AdventRoomPayoff::SolvedReactionFromThePayoffsStart() const {
    Steps steps = _solvedReaction;
    const float start = SequenceStartSeconds();
    if (start <= 0) return steps;
    // Negative times are raised to 0 before the shift. With a start of 2 s, a step at 0.5 s moves
    // to 2.5 s and one at -1 s to 2 s. The steps are a copy, so calling this again doesn't shift
    // them twice.
    for (AdventReactionStep& step : steps) step.atSeconds = std::max(step.atSeconds, 0.f) + start;
    return steps;
}

float AdventRoomPayoff::SequenceStartSeconds() const { return Lineup() ? Lineup()->Timing().SequenceStart() : 0; }
float AdventRoomPayoff::ReactionSeconds() const { return AdventReactionPlayer::Seconds(_solvedReaction); }
// Counts from the reaction's start; a negative value is taken as 0.
float AdventRoomPayoff::AuthoredSuccessLineAtSeconds() const { return std::max(_successLineAtSeconds, 0.f); }
float AdventRoomPayoff::FinaleSeconds() const { return Lineup() ? Lineup()->Timing().FinaleSeconds() : 0; }
float AdventRoomPayoff::ExtraCapSeconds() const { return Lineup() ? Lineup()->Timing().ExtraSeconds() : 0; }

AdventRoomPayoff::Spans AdventRoomPayoff::PayoffFrameFades() const {
    Spans spans;
    for (const AdventReactionStep& step : _solvedReaction) {
        if (step.kind != AdventReactionKind::FrameFade) continue;
        // The time is passed on as authored, without the shift or the limit at 0 that Play() gets.
        spans.push_back({step.atSeconds, AdventReactionPlayer::DurationOf(step)});
    }
    return spans;
}

AdventRoomPayoff::Spans AdventRoomPayoff::PayoffFrameRooms() const {
    Spans spans;
    for (const AdventReactionStep& step : _solvedReaction) {
        if (step.FramesRoom()) spans.push_back({step.atSeconds, AdventReactionPlayer::DurationOf(step)});
    }
    return spans;
}

AdventRoomPayoff::FadesAtB AdventRoomPayoff::PayoffFadesAtB() const {
    std::vector<const AdventTwoFrameFade*> counted;
    FadesAtB fades;
    for (const AdventReactionStep& step : _solvedReaction) {
        if (step.kind != AdventReactionKind::FrameFade) continue;
        for (const AdventTwoFrameFade* fade : AdventReactionPlayer::FadesOf(step.target.Get())) {
            // Several steps can lead to the same fade, which counts once. Two steps on a target
            // with two fades, one of them at B, give All 2 and AtB 1.
            if (std::ranges::find(counted, fade) != counted.end()) continue;
            counted.push_back(fade);
            ++fades.All;
            // Adds 1 or 0. It reads the state at the time of the call, so the result differs
            // before and after the fades have played.
            fades.AtB += fade->State() == AdventTwoFrameFadeState::AtB;
        }
    }
    return fades;
}

bool AdventRoomPayoff::HasVo(const Steps& steps) {
    return std::ranges::any_of(steps, [](const auto& step) { return step.kind == AdventReactionKind::Vo; });
}

}  // namespace TC::World::Game::AdventCalendar
