#include "games/common/idle_help.h"

#include "core/audio/audio_manager.h"

namespace Games {

using namespace Engine;
using Tidewell::Audio::AudioManager;

static const Registered<IdleHelp> registered;

void IdleHelp::Describe(Fields& field) {
    field("hand", hand);
    field("line", line);
    field("size", size);
}

void IdleHelp::OnEnabled() {
    hand->EventHelpStarted.Add(this, &IdleHelp::SayLine);
    hand->EventHelpCanceled.Add(this, &IdleHelp::FadeLine);
}

void IdleHelp::OnDisabled() {
    hand->EventHelpStarted.Remove(this, &IdleHelp::SayLine);
    hand->EventHelpCanceled.Remove(this, &IdleHelp::FadeLine);
    hand->StopHelp();
}

void IdleHelp::Begin(std::vector<Vec3> places, HelpController::AnimationStates gesture) {
    hand->Setup({.animation = gesture, .positions = std::move(places), .scale = size});
    if (std::exchange(_wasSaid, true)) hand->StartHelp();
    else Start(Introduce());
}

Task<> IdleHelp::Introduce() {
    co_await AudioManager::Speak(line);
    hand->StartHelp();
}

void IdleHelp::SayLine() { AudioManager::Instance()->PlayVO(line); }
void IdleHelp::FadeLine() { AudioManager::Instance()->FadeOut(line.Key(), 0.5f); }

}  // namespace Games
