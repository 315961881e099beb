#include "advent/rooms/room_reactions.h"

#include <algorithm>

#include "advent/presentation/touch/draggable.h"
#include "advent/presentation/two_frame_fade.h"
#include "advent/rooms/activity_room.h"
#include "advent/rooms/items/house_item.h"

using namespace Engine;

namespace TC::World::Game::AdventCalendar {

void AdventRoomReactions::Describe(Fields& field) {
    field("_entryReaction", _entryReaction);
    field("_effectsRoot", _effectsRoot);
}

void AdventRoomReactions::Running::Stop() {
    Tween::StopAll(loops);
    Tween::StopAll(sequences);
    AdventReactionPlayer::Restore(std::exchange(rests, {}));
}

void AdventRoomReactions::Enter(const AdventActivityContext& context) {
    _context = context;
    Play(_entryReaction, _entry);
}

Tween AdventRoomReactions::PlayReaction(const Steps& steps) { return Play(steps, _answers); }

Tween AdventRoomReactions::Play(const Steps& steps, Running& running) {
    Prepare(steps, running);
    const Tween sequence = AdventReactionPlayer::Play(steps, StageFor(running));
    if (sequence.IsAlive()) running.sequences.push_back(sequence);
    return sequence;
}

AdventReactionStage AdventRoomReactions::StageFor(Running& running) const {
    return {.owner = &_room,
            .effectsRoot = _effectsRoot ? _effectsRoot.Get() : _context.EffectsRoot.Get(),
            .playVo = [this](const Sound& line) { RequestContent(line); },
            .playSfx = [this](const Sound& sound) { RequestSfx(sound); },
            .loops = &running.loops,
            .later = &running.sequences,
            .worldScale = _room.ContentScale(),
            .frameRoom = _context.FrameRoom,
            .onlyWhatLasts = _context.OnlyWhatLasts};
}

// What is shaken already stands at an angle that is no rest: the first one that was recorded counts, in either list.
void AdventRoomReactions::Prepare(const Steps& steps, Running& running) {
    for (const AdventReactionPlayer::Rest& rest : AdventReactionPlayer::ShakeRests(steps)) {
        const auto isKnown = [&](const Running& list) {
            return std::ranges::any_of(list.rests, [&](const auto& known) { return known.Target == rest.Target; });
        };
        if (!isKnown(_entry) && !isKnown(_answers)) running.rests.push_back(rest);
    }
    std::erase_if(running.sequences, [](const Tween& sequence) { return !sequence.IsAlive(); });
}

void AdventRoomReactions::StopReactions() {
    EndJoke();
    _entry.Stop();
    _answers.Stop();
    for (AdventTwoFrameFade* fade : _room.Object().GetAllInChildren<AdventTwoFrameFade>(true)) {
        fade->Stop();
        fade->Settle();
    }
}

// Wrong answers

// One at a time: impatient taps must not move things further and further.
void AdventRoomReactions::AnswerWrong(const AdventActivityStep& step) {
    const bool leadsNowhere =
        step.Verdict == AdventActivityVerdict::Wrong || step.Verdict == AdventActivityVerdict::Ignored;
    if (!leadsNowhere || _room.IsSolved() || _joke.IsAlive()) return;
    const AdventActivityElement* element = _room.ElementNamed(step.ElementId);
    const AdventRoomGoal* goal = _room.GoalOf(step.ElementId);
    if (const auto own = goal ? goal->WrongReaction(step) : std::nullopt) _joke = PlayReaction(*own);
    else if (element) _joke = PlayReaction(element->WrongReaction());
    if (!_joke.IsAlive() || !element) return;

    // Its picture may be on a way of its own: until it is back, the thing neither hops nor can be dragged.
    if (AdventHouseItem* body = element->Body()) {
        body->SetIdle(false);
        const auto goOn = [this, body, hops = element->Hops()] { body->SetIdle(hops && !_room.IsSolved()); };
        _joke.Then(Callback<>(body, goOn));
    }
    AdventDraggable* item = element->Draggable();
    if (!item || !item->CanDrag) return;
    item->CanDrag = false;
    _joke.Then(Callback<>(item, [item] { item->CanDrag = true; }));
}

// At once and in silence: what the joke has borrowed is back in its place.
void AdventRoomReactions::EndJoke() {
    _isEndingJoke = true;
    _joke.Complete();
    _isEndingJoke = false;
}

void AdventRoomReactions::RequestContent(const Sound& line) const {
    if (line.IsValid() && !_isEndingJoke) _room.ContentRequested.Raise(line);
}

void AdventRoomReactions::RequestSfx(const Sound& sound) const {
    if (sound.IsValid() && !_isEndingJoke) _room.SfxRequested.Raise(sound);
}

// The payoff

void AdventRoomReactions::EndEntry() {
    _entry.Stop();
    EndJoke();
    for (AdventTwoFrameFade* fade : _room.Object().GetAllInChildren<AdventTwoFrameFade>(true)) fade->Settle();
}

void AdventRoomReactions::AddTo(Sequence& sequence, const Steps& steps) {
    Prepare(steps, _answers);
    AdventReactionPlayer::AddAll(sequence, steps, StageFor(_answers));
}

}  // namespace TC::World::Game::AdventCalendar
