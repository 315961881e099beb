/*
 * Says the cues of a solve in order, from clips loaded ahead. The constructor starts a warm-up for
 * each cue, Start sets the time from which the cues count, and SendDueCue, called each frame,
 * sends the next one. Cues, warm-ups and played entries share one index; _sent is both the number
 * sent and the index of the next.
 */
#include "advent/house/day/solve/success_line.h"

#include <algorithm>

#include "advent/house/day/solve/audio_warmup.h"
#include "core/voruziv/audio/audio_channel.h"
#include "engine/text/format.h"
#include "engine/time/clock.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;
using Tidewell::VorUziv::Audio::AudioChannel;

static float Now() { return float(Clock::Unscaled()); }

AdventSuccessLine::AdventSuccessLine(AudioBus* bus, int day, std::vector<Cue> cues)
    : _bus(bus), _cues(std::move(cues)), _played(_cues.size()) {
    for (const Cue& cue : _cues) {
        const std::string name =
            Format("day {0}'s success cue {1} ({2})", day, _warmups.size() + 1, AdventAudio::LogName(cue.line));
        _warmups.push_back(AdventAudioWarmup::Start(cue.line, name));
    }
}

AdventSuccessLine::~AdventSuccessLine() = default;

void AdventSuccessLine::Start() {
    _hasStarted = true;
    _startedAt = Now();
    SendDueCue();
}

void AdventSuccessLine::SendDueCue() {
    std::vector<float> starts;
    for (const Cue& cue : _cues) starts.push_back(cue.atSeconds);
    const int due = AdventSuccessLinePlan::DueCount(starts, Now() - _startedAt);
    // One call sends at most one cue, so two that are due together go out in separate calls.
    if (AdventSuccessLinePlan::NextCueGoes(_sent, due, IsSpeaking())) Send(std::size_t(_sent++));
}

void AdventSuccessLine::Send(std::size_t index) {
    _played[index].At = Now() - _startedAt;
    const auto onStarted = [this, index](AudioChannel* channel) {
        if (channel) _played[index].Seconds = channel->length();
    };
    _speech.Say(_bus.Get(), _cues[index].line, {}, 0, {this, onStarted});
    // Given up only after the speech was asked for the line, so that the clip isn't let go before
    // its player has requested it.
    _warmups[index]->HandOver();
}

float AdventSuccessLine::PlayedSeconds() const {
    return AdventSuccessLinePlan::EndSeconds({_played.begin(), _played.begin() + _sent});
}

bool AdventSuccessLine::IsWarm() const {
    // Also true when there are no cues.
    return std::ranges::all_of(_warmups, [](const auto& warmup) { return warmup->IsReady(); });
}

std::string AdventSuccessLine::ToString() const {
    std::string text;
    for (const Cue& cue : _cues) {
        text += Format("{0}{1} at {2:F2} s", text.empty() ? "" : ", ", AdventAudio::LogName(cue.line), cue.atSeconds);
    }
    return text;
}

}  // namespace TC::World::Game::AdventCalendar
