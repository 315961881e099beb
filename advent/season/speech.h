#pragma once
#include "advent/season/audio.h"
#include "advent/season/vo_line_gate.h"
#include "core/voruziv/audio/audio_bus.h"

namespace TC::World::Game::AdventCalendar {

// Somebody who says one line after the other, and knows whether one is still heard, also when its end is never told.
//     if (_praise.CanSpeak(3)) _praise.Say(bus, config.VoPraise());
class AdventSpeech : public Engine::Referable {
public:
    using Done = Tidewell::VorUziv::Audio::AudioBus::Completion;
    using Started = Tidewell::VorUziv::Audio::AudioBus::Started;

    // False when nothing can be said: then it is over at once, with INVALID.
    bool Say(Tidewell::VorUziv::Audio::AudioBus* bus, const AdventAudioReference& line, Done onDone = {},
             float delay = 0, Started onStarted = {});
    bool IsSpeaking() const;
    bool IsLost() const { return _gate.InFlight() && !IsSpeaking(); }  // nobody has told the end of the last line
    bool CanSpeak(float cooldownSeconds) const;                        // which count from the start of the last line
    void Forget() { _gate = AdventVoLineGate::Idle(); }

private:
    AdventVoLineGate _gate = AdventVoLineGate::Idle();
};

}  // namespace TC::World::Game::AdventCalendar
