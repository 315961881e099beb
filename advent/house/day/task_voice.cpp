/*
 * Decides whether a spoken line may begin while a room is played. Content lines and Support must
 * pass CanSay, while Encourage goes straight to Help. Whatever begins a line notes the frame in
 * _lastFrame, and CanSay turns down a second one in that frame.
 */
#include "advent/house/day/task_voice.h"

#include "advent/activity/rules/activity_feedback.h"
#include "advent/presentation/hud/prompt_player.h"
#include "advent/season/days/calendar_config.h"
#include "engine/base/log.h"
#include "engine/time/clock.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

AdventTaskVoice::AdventTaskVoice(AudioBus* bus, const AdventPromptPlayer& prompt, const AdventCalendarConfig* config)
    : _bus(bus), _prompt(prompt), _config(config) {}

// A content line doesn't count as speaking: it goes to the bus untracked, so it holds back help
// only within its own frame.
bool AdventTaskVoice::IsAnybodySpeaking() const { return _prompt->IsPlaying() || IsHelping(); }

bool AdventTaskVoice::CanSay(const AdventAudioReference& line) const {
    return _bus && AdventAudio::IsSet(line) && !IsAnybodySpeaking() && _lastFrame != Clock::Frame();
}

bool AdventTaskVoice::SayContent(const AdventAudioReference& line) {
    if (!CanSay(line)) return false;
    _lastFrame = Clock::Frame();
    _bus->DispatchPlay(line);
    return true;
}

void AdventTaskVoice::Support(const AdventAudioReference& line) {
    // If the encourage line is missing too, help is unset and CanSay turns it down, so nothing is
    // said.
    const AdventAudioReference help = AdventAudio::IsSet(line) ? line : EncourageLine();
    if (CanSay(help)) Help(help);
}

void AdventTaskVoice::Help(const AdventAudioReference& line) {
    _lastFrame = Clock::Frame();
    _help.Say(_bus.Get(), line);
}

bool AdventTaskVoice::WillEncourage(const AdventActivityStep& step) const {
    // EncourageLine logs a warning when the line is missing, so it is asked last, once a miss has
    // earned the word.
    return step.CountsAsMiss && AdventActivityFeedback::SpeaksEncourage(step.State.Misses, IsAnybodySpeaking()) &&
           AdventAudio::IsSet(EncourageLine());
}

AdventAudioReference AdventTaskVoice::EncourageLine() const {
    if (_config && AdventAudio::IsSet(_config->VoActivityEncourage())) return _config->VoActivityEncourage();
    Log::Warning(_config.Get(),
                 "[Advent] House TaskActivity: the encourage line (vo-advent-activity-encourage) is missing; the "
                 "content line plays instead");
    return {};
}

}  // namespace TC::World::Game::AdventCalendar
