#pragma once
#include "advent/season/speech.h"

namespace TC::World::Game::AdventCalendar {

class AdventPromptPlayer;

// What is said while a child plays a room. What things say of themselves gives way to the prompt and to lines that help,
// and no two lines begin in one frame.
class AdventTaskVoice {
public:
    AdventTaskVoice(Tidewell::VorUziv::Audio::AudioBus* bus, const AdventPromptPlayer& prompt);

    bool SayContent(const AdventAudioReference& line);  // false: it gave way, or there is nothing to say
    void SaySupport(const AdventAudioReference& line);  // helps, and gives way too
    void Encourage(const AdventAudioReference& line);   // helps, whoever speaks

    bool IsHelping() const { return _help.IsSpeaking(); }
    bool IsAnybodySpeaking() const;

private:
    bool CanSay(const AdventAudioReference& line) const;

    Engine::Ref<Tidewell::VorUziv::Audio::AudioBus> _bus;
    Engine::Ref<const AdventPromptPlayer> _prompt;
    AdventSpeech _help;
    long _lastFrame = -1;  // in which a line began
};

}  // namespace TC::World::Game::AdventCalendar
