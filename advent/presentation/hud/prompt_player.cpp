/*
 * Keeps the current prompt and speaks it through AdventSpeech, with events for a changed prompt
 * and for one that was heard to its end. PlayPrompt first stops the VO group, then says the line.
 */
#include "advent/presentation/hud/prompt_player.h"

#include "advent/presentation/stage.h"
#include "engine/base/log.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;
using Tidewell::VorUziv::AudioGroup;
using Tidewell::VorUziv::AudioStatus;

static const Registered<AdventPromptPlayer> registered;

std::string AdventPromptPlayer::KeyOf(const AdventAudioReference& prompt) {
    return AdventAudio::IsSet(prompt) ? prompt.Key() : "";
}

void AdventPromptPlayer::SetPrompt(const AdventAudioReference& prompt) {
    const bool isOther = KeyOf(prompt) != KeyOf(_prompt);
    _prompt = prompt;
    // Raised after _prompt is stored, because AdventHelpButton asks HasPrompt in answer; setting
    // the same key again raises nothing.
    if (isOther) PromptChanged.Raise();
}

bool AdventPromptPlayer::PlayPrompt(Done onDone) {
    if (!HasPrompt()) {
        Log::Warning(this, "[Advent] PlayPrompt: no prompt set");
        onDone(AudioStatus::INVALID);
        return false;
    }
    const auto& bus = AdventStage::Of(*this).audioBus;
    if (bus) bus->DispatchStopAll(AudioGroup::VO);
    // A line that a newer one or somebody else has cut short was not heard.
    const auto finish = [this, onDone](AudioStatus status) {
        // Runs first, as it may start another line: IsPlaying is then true and PromptFinished is
        // not raised for this one.
        onDone(status);
        if (status == AudioStatus::COMPLETE && !IsPlaying()) PromptFinished.Raise();
    };
    return _speech.Say(bus.Get(), _prompt, {this, finish});
}

}  // namespace TC::World::Game::AdventCalendar
