#include "advent/presentation/hud/prompt_player.h"

#include "advent/presentation/stage.h"
#include "engine/data/log.h"
#include "engine/time/clock.h"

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
    if (isOther) PromptChanged.Raise();
}

bool AdventPromptPlayer::PlayPrompt(Done onDone) {
    if (!HasPrompt()) {
        Log::Warning(this, "[Advent] PlayPrompt: no prompt set");
        onDone(AudioStatus::INVALID);
        return false;
    }
    const auto& bus = AdventStage::Of(*this).audioBus;
    if (!bus) return false;
    bus->DispatchStopAll(AudioGroup::VO);
    _line = _line.Started(float(Clock::Unscaled()));
    const auto finish = [this, request = _line.Request(), onDone](AudioStatus status) {
        Finish(request, status, onDone);
    };
    bus->DispatchPlay(_prompt, 0, {this, finish});
    return true;
}

// One that a newer play or somebody else has cut short was not heard.
void AdventPromptPlayer::Finish(int request, AudioStatus status, const Done& onDone) {
    const bool isLatest = request == _line.Request();
    _line = _line.Finished(request);
    onDone(status);
    if (isLatest && status == AudioStatus::COMPLETE) PromptFinished.Raise();
}

bool AdventPromptPlayer::IsPlaying() const { return _line.IsPlaying(float(Clock::Unscaled())); }

}  // namespace TC::World::Game::AdventCalendar
