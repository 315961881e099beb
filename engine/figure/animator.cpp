/*
 * Plays the clips of a book on an object and those below it, one state at a time. IsReady binds
 * the book's channels to properties and gives the mixer their values at rest; Enter changes the
 * state and starts its clip in the mixer, with FollowOn as the way on to the next state. Each
 * Update enters the waiting triggers, advances the mixer and writes the channels it moved. A
 * channel, its property and its mixer value share one index, so the three lists must stay in step.
 */
#include "engine/figure/animator.h"

#include "engine/base/log.h"
#include "engine/time/clock.h"

namespace Engine {
namespace {

const Registered<Animator> registered;
constexpr std::string_view firstState = "Default";

}  // namespace

void Animator::Describe(Fields& field) {
    FIELDS(field, clips, speed);
    field("unscaled", isUnscaled);
}

void Animator::OnEnabled() {
    Join();
    if (HasState(firstState)) Play(firstState);
}

void Animator::OnDisabled() {
    Leave();
    // Before IsReady has found a book the mixer was given no clips, so there is nothing to stop.
    if (_known) _mixer.PlayFrom(0, nullptr, 0, 0, {});
    _state.clear();
}

// Finds out what its clips move, and where that is at first.
bool Animator::IsReady() {
    // Compares addresses: all is built anew only when `clips` points to another book, and without
    // a book the answer is false.
    if (_known == clips.Get()) return _known;
    _known = clips.Get();
    _properties.clear();
    if (!clips) return false;
    // Fills the channels, so it has to come before the loop over them.
    clips->Read();
    std::vector<Vec4> rest;
    for (const ClipSet::Channel& channel : clips->clips.channels) {
        // A property that isn't there keeps its place in the list, or the indices after it would
        // shift.
        const AnimatedProperty& property = _properties.emplace_back(Object(), channel.name);
        if (!property.Exists()) {
            Log::Error(this, "{0}: {1}/{2} moves \"{3}\", which isn't there: the rest moves without it",
                       Object().Path(), ClipBook::Folder, clips->Key(), channel.name);
        }
        const bool isWord = channel.kind == ClipSet::Channel::Kind::Words;
        // The -1 is no index into the words, and Update writes no word below 0.
        rest.push_back(isWord ? Vec4{-1} : property.Read());  // a word stays as it was set last
    }
    _mixer.Use(clips->clips, std::move(rest));
    return true;
}

bool Animator::HasState(std::string_view state) const {
    if (clips) clips->Read();
    return clips && clips->Find(state);
}

void Animator::SetTrigger(std::string_view state) {
    if (HasState(state)) {
        _triggers.emplace_back(state);
    } else {
        Log::Warning(this, "{0}: the animator has no state \"{1}\": it stays in \"{2}\"", Object().Path(), state,
                     _state);
    }
}

void Animator::ResetTrigger(std::string_view state) { std::erase(_triggers, state); }

void Animator::Play(std::string_view state, float startAt) { Enter(state, startAt, 0); }

void Animator::CrossFade(std::string_view state, float part, float startAt) {
    const Clip* present = _mixer.Playing(0);
    // A part of 0.25 while a clip of 2 seconds plays blends for 0.5 seconds; when nothing plays
    // the change is immediate.
    Enter(state, startAt, present ? part * present->seconds : 0);
}

// An empty `blend` means the usual one: that of the new clip, or of the present clip when the new
// state has none. An unknown state changes nothing but the log.
void Animator::Enter(std::string_view name, float startAt, std::optional<float> blend) {
    const ClipBook::State* state = IsReady() ? clips->Find(name) : nullptr;
    if (!state) {
        Log::Warning(this, "{0}: the animator has no state \"{1}\": it stays in \"{2}\"", Object().Path(), name,
                     _state);
        return;
    }
    _state = name;
    const Clip* clip = clips->clips.Find(state->clip);
    const Clip* present = _mixer.Playing(0);
    const float usual = clip ? clip->blend : present ? present->blend : 0;
    _mixer.PlayFrom(0, clip, clip ? startAt * clip->seconds : 0, blend.value_or(usual), {this, &Animator::FollowOn});
}

void Animator::FollowOn() {
    const ClipBook::State* state = clips->Find(_state);
    if (!state->then.empty()) Enter(std::string(state->then), 0, {});
}

// Takes the name of a clip, not of a state; empty when there is no book or no such clip.
std::optional<float> Animator::ClipLength(std::string_view clip) const {
    if (clips) clips->Read();
    const Clip* found = clips ? clips->clips.Find(clip) : nullptr;
    return found ? std::optional(found->seconds) : std::nullopt;
}

void Animator::Animate() { Update((isUnscaled ? Clock::UnscaledDelta() : Clock::Delta()) * speed); }

void Animator::Update(float seconds) {
    if (!IsReady()) return;
    // The list is emptied before the first is entered, so a trigger set meanwhile waits for the
    // next Update. With several waiting, the last one entered is the state that stays.
    for (const std::string& trigger : std::exchange(_triggers, {})) Enter(trigger, 0, {});
    _mixer.Advance(seconds, Object());
    for (std::size_t i = 0; i < _properties.size(); ++i) {
        if (!_mixer.IsMoved(int(i))) continue;
        const Vec4 value = _mixer[int(i)];
        if (_known->clips.channels[i].kind != ClipSet::Channel::Kind::Words) _properties[i].Write(value);
        else if (value.x >= 0) _properties[i].WriteWord(_known->clips.words[std::size_t(value.x)]);
    }
}

}  // namespace Engine
