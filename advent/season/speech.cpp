/*
 * Says a line over the audio bus and keeps a gate that tells from the time whether it is still
 * heard.
 */
#include "advent/season/speech.h"

#include "engine/time/clock.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;
using Tidewell::VorUziv::AudioStatus;

static float Now() { return float(Clock::Unscaled()); }

bool AdventSpeech::Say(Tidewell::VorUziv::Audio::AudioBus* bus, const AdventAudioReference& line, Done onDone,
                       float delay, Started onStarted) {
    if (!bus || !AdventAudio::IsSet(line)) {
        onDone(AudioStatus::INVALID);
        return false;
    }
    // The gate starts before its request is read and before the dispatch, so a completion that
    // comes at once finds it running. The request tells the gate which line has ended.
    _gate = _gate.Started(Now());
    const auto finish = [this, request = _gate.Request(), onDone](AudioStatus status) {
        _gate = _gate.Finished(request);
        onDone(status);
    };
    bus->DispatchPlay(line, delay, Done(this, finish), std::move(onStarted));
    return true;
}

bool AdventSpeech::IsSpeaking() const { return _gate.IsPlaying(Now()); }
bool AdventSpeech::CanSpeak(float cooldownSeconds) const { return _gate.CanPlay(Now(), cooldownSeconds); }

}  // namespace TC::World::Game::AdventCalendar
