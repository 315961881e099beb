#include "advent/rooms/room_reactions.h"

#include <algorithm>

#include "advent/presentation/stage.h"
#include "advent/presentation/touch/draggable.h"
#include "advent/presentation/touch/interaction_settings.h"
#include "advent/presentation/two_frame_fade.h"
#include "advent/rooms/activity_room.h"
#include "advent/rooms/items/house_item.h"

using namespace Engine;

namespace TC::World::Game::AdventCalendar {

void AdventRoomReactions::Describe(Fields& field) { FIELDS(field, _entryReaction, _effectsRoot); }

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
            .isSkipped = [this] { return _isEndingJoke; },
            .onlyWhatLasts = _context.OnlyWhatLasts};
}

// What is shaken already stands at an angle that is no rest: the first one that was recorded counts, in any list.
void AdventRoomReactions::Prepare(const Steps& steps, Running& running) {
    for (const AdventReactionPlayer::Rest& rest : AdventReactionPlayer::ShakeRests(steps)) {
        const auto isKnown = [&](const Running& list) {
            return std::ranges::any_of(list.rests, [&](const auto& known) { return known.Target == rest.Target; });
        };
        if (!isKnown(_entry) && !isKnown(_answers) && !isKnown(_jokes)) running.rests.push_back(rest);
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

// One joke at a time. Whoever is tapped again and again goes on with its own; whoever else is wrong has the next one.
void AdventRoomReactions::AnswerWrong(const AdventActivityStep& step) {
    const bool leadsNowhere =
        step.Verdict == AdventActivityVerdict::Wrong || step.Verdict == AdventActivityVerdict::Ignored;
    if (!leadsNowhere || _room.IsSolved()) return;
    const AdventActivityElement* element = _room.ElementNamed(step.ElementId);
    const AdventRoomGoal* goal = _room.GoalOf(step.ElementId);
    const auto own = goal ? goal->WrongReaction(step) : std::nullopt;
    const Steps steps = own ? *own : element ? element->WrongReaction() : Steps();
    const Joker joker{step.ElementId, step.Stage};
    if (steps.empty() || (_joke.IsAlive() && joker == _joker)) return;
    BreakOffJoke();
    _joke = Play(steps, _jokes);
    _joker = joker;

    // Its picture may be on a way of its own: until it is back, the thing doesn't hop.
    AdventHouseItem* body = element ? element->Body() : nullptr;
    if (!body) return;
    body->SetIdle(false);
    _joke.Then(Callback<>(body, [this, body, hops = element->Hops()] { body->SetIdle(hops && !_room.IsSolved()); }));
}

AdventHouseItem* AdventRoomReactions::BodyOfJoker() const {
    AdventHouseItem* body = _joke.IsAlive() ? _room.BodyOf(_joker.ElementId) : nullptr;
    return body && body->Visual() ? body : nullptr;
}

// The ways of a joke lead to where its piece rests, and the piece may still be flying there itself.
static void PutHome(AdventDraggable& item) {
    Tween::StopAll(&item.Object());
    item.Object().SetPosition(item.HomePosition());
}

// Caught in the middle of its joke, a piece stays in the hand.
void AdventRoomReactions::HandOver(AdventDraggable& item) {
    const AdventHouseItem* body = BodyOfJoker();
    if (!body || body->Draggable() != &item) return;
    const Vec3 caught = body->Visual()->Position();
    PutHome(item);
    EndJoke();
    item.Object().SetPosition(item.HomePosition() + caught - body->Visual()->Position());
}

// Whoever was away comes home from there.
void AdventRoomReactions::BreakOffJoke() {
    const AdventHouseItem* body = BodyOfJoker();
    if (!body) return EndJoke();
    SceneObject& picture = *body->Visual();
    const Vec3 away = picture.Position();
    AdventDraggable* item = body->Draggable();
    if (item && item->CanDrag) PutHome(*item);
    EndJoke();
    const Vec3 home = picture.LocalPosition();
    picture.SetPosition(away);
    Tween::LocalPosition(&picture, home, AdventStage::Of(_room).Settings().ReturnHomeSeconds).Ease(Ease::OutQuad);
}

// At once: what the joke has borrowed is back in its place. What appeared on the way arrives first, to be hidden then.
void AdventRoomReactions::EndJoke() {
    _isEndingJoke = true;
    const std::vector<Tween> parts = _jokes.sequences;
    for (auto part = parts.rbegin(); part != parts.rend(); ++part) part->Complete();
    _isEndingJoke = false;
    _jokes.Stop();
}

void AdventRoomReactions::RequestContent(const Sound& line) const {
    if (line.IsValid()) _room.ContentRequested.Raise(line);
}

void AdventRoomReactions::RequestSfx(const Sound& sound) const {
    if (sound.IsValid()) _room.SfxRequested.Raise(sound);
}

// The payoff

void AdventRoomReactions::EndEntry() {
    _entry.Stop();
    BreakOffJoke();
    for (AdventTwoFrameFade* fade : _room.Object().GetAllInChildren<AdventTwoFrameFade>(true)) fade->Settle();
}

void AdventRoomReactions::AddTo(Sequence& sequence, const Steps& steps) {
    Prepare(steps, _answers);
    AdventReactionPlayer::AddAll(sequence, steps, StageFor(_answers));
}

}  // namespace TC::World::Game::AdventCalendar
