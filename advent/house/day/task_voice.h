#pragma once
#include "advent/season/speech.h"

namespace TC::World::Game::AdventCalendar {

class AdventCalendarConfig;
class AdventPromptPlayer;
struct AdventActivityStep;

// What is said while a child plays a room. What things say of themselves gives way to the prompt and to lines that
// help, and no two lines begin in one frame.
class AdventTaskVoice {
public:
    using AudioBus = Tidewell::VorUziv::Audio::AudioBus;

    AdventTaskVoice(AudioBus* bus, const AdventPromptPlayer& prompt, const AdventCalendarConfig* config);

    bool SayContent(const AdventAudioReference& line);  // false: it gave way, or there is nothing to say
    void Support(const AdventAudioReference& line);     // gives way, too; not set: a kind word

    // Who misses again and again hears a kind word, whoever speaks.
    bool WillEncourage(const AdventActivityStep& step) const;
    void Encourage() { Help(EncourageLine()); }

    bool IsHelping() const { return _help.IsSpeaking(); }

private:
    bool IsAnybodySpeaking() const;
    bool CanSay(const AdventAudioReference& line) const;
    void Help(const AdventAudioReference& line);
    AdventAudioReference EncourageLine() const;

    Engine::Ref<AudioBus> _bus;
    Engine::Ref<const AdventPromptPlayer> _prompt;
    Engine::Ref<const AdventCalendarConfig> _config;
    AdventSpeech _help;
    long _lastFrame = -1;  // in which a line began
};

}  // namespace TC::World::Game::AdventCalendar
