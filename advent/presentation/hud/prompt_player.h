#pragma once
#include <string>

#include "advent/season/audio.h"
#include "advent/season/vo_line_gate.h"
#include "core/voruziv/audio/audio_types.h"
#include "engine/scene/component.h"

namespace TC::World::Game::AdventCalendar {

// Knows the line that tells the child what to do now, and says it. It interrupts every other voice.
class AdventPromptPlayer : public Engine::Component {
public:
    using Done = Engine::Callback<Tidewell::VorUziv::AudioStatus>;

    void SetPrompt(const AdventAudioReference& prompt);
    bool HasPrompt() const { return AdventAudio::IsSet(_prompt); }
    bool PlayPrompt(Done onDone = {});
    bool IsPlaying() const;

    Engine::Event<> PromptChanged;
    Engine::Event<> PromptFinished;  // it was heard to its end

    static std::string KeyOf(const AdventAudioReference& prompt);
    static std::string Describe(const AdventAudioReference& prompt) { return AdventAudio::LogName(prompt); }
    void Describe(Engine::Fields& field) override { field("_prompt", _prompt); }

private:
    void Finish(int request, Tidewell::VorUziv::AudioStatus status, const Done& onDone);

    AdventAudioReference _prompt;
    AdventVoLineGate _line = AdventVoLineGate::Idle();
};

}  // namespace TC::World::Game::AdventCalendar
