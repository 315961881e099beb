#pragma once
#include <memory>
#include <string>
#include <vector>

#include "advent/activity/show/success_line_plan.h"
#include "advent/season/speech.h"

namespace TC::World::Game::AdventCalendar {

class AdventAudioWarmup;

// What is said when a room is solved: a few clips, one after the other. They are loaded while the child still plays, so
// that each begins on its beat.
class AdventSuccessLine : public Engine::Referable {
public:
    using AudioBus = Tidewell::VorUziv::Audio::AudioBus;
    using Cue = AdventSuccessLinePlan::Cue;

    AdventSuccessLine(AudioBus* bus, int day, std::vector<Cue> cues);
    ~AdventSuccessLine() override;

    void Start();
    void SendDueCue();  // in each frame from then on

    bool IsEmpty() const { return _cues.empty(); }
    bool HasStarted() const { return _hasStarted; }
    bool IsPending() const { return AdventSuccessLinePlan::IsPending(false, _sent, int(_cues.size())); }
    bool IsSpeaking() const { return _speech.IsSpeaking(); }
    bool IsLost() const { return _speech.IsLost(); }  // nobody has told the end of its last clip
    float PlayedSeconds() const;                      // until the end of what was said; not a number: unknown

    bool IsWarm() const;
    std::string ToString() const;

private:
    void Send(std::size_t index);

    Engine::Ref<AudioBus> _bus;
    std::vector<Cue> _cues;
    std::vector<std::unique_ptr<AdventAudioWarmup>> _warmups;  // one for each cue
    std::vector<AdventSuccessLinePlan::PlayedCue> _played;     // likewise; lengths are known once they are heard
    AdventSpeech _speech;
    int _sent = 0;
    float _startedAt = 0;
    bool _hasStarted = false;
};

}  // namespace TC::World::Game::AdventCalendar
