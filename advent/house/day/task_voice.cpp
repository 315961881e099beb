#include "advent/house/day/task_voice.h"

#include "advent/presentation/hud/prompt_player.h"
#include "engine/time/clock.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

AdventTaskVoice::AdventTaskVoice(Tidewell::VorUziv::Audio::AudioBus* bus, const AdventPromptPlayer& prompt)
    : _bus(bus), _prompt(prompt) {}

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

void AdventTaskVoice::SaySupport(const AdventAudioReference& line) {
    if (CanSay(line)) Encourage(line);
}

void AdventTaskVoice::Encourage(const AdventAudioReference& line) {
    _lastFrame = Clock::Frame();
    _help.Say(_bus.Get(), line);
}

}  // namespace TC::World::Game::AdventCalendar
