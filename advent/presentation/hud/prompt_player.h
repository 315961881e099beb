#pragma once
#include <string>

#include "advent/season/speech.h"
#include "engine/scene/component.h"

namespace TC::World::Game::AdventCalendar {

// Knows the line that tells the child what to do now, and says it. It interrupts every other voice.
class AdventPromptPlayer : public Engine::Component {
public:
    using Done = AdventSpeech::Done;

    void SetPrompt(const AdventAudioReference& prompt);
    bool HasPrompt() const { return AdventAudio::IsSet(_prompt); }
    bool PlayPrompt(Done onDone = {});
    bool IsPlaying() const { return _speech.IsSpeaking(); }

    Engine::Event<> PromptChanged;
    Engine::Event<> PromptFinished;  // it was heard to its end

    static std::string KeyOf(const AdventAudioReference& prompt);
    static std::string Describe(const AdventAudioReference& prompt) { return AdventAudio::LogName(prompt); }
    void Describe(Engine::Fields& field) override { FIELDS(field, _prompt); }

private:
    AdventAudioReference _prompt;
    AdventSpeech _speech;
};

}  // namespace TC::World::Game::AdventCalendar
