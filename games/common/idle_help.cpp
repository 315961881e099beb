/*
 * Gives help with a pointing hand and a spoken line. Begin sets up the hand and speaks before
 * starting it, but only on the first call; the hand's own start and cancel events say and fade
 * lines. PointTo and ShowWay change what it points to, and ShowSoon shows it after a second, once
 * no voice plays and the input rests.
 */
#include "games/common/idle_help.h"

#include "core/audio/audio_manager.h"
#include "engine/input/input.h"
#include "engine/time/wait.h"

namespace Games {

using namespace Engine;
using Tidewell::Audio::AudioManager;

static const Registered<IdleHelp> registered;

void IdleHelp::Describe(Fields& field) { FIELDS(field, hand, line, size); }

void IdleHelp::OnEnabled() {
    Listen(hand->EventHelpStarted, &IdleHelp::SayLine);
    Listen(hand->EventHelpCanceled, &IdleHelp::FadeLine);
}

void IdleHelp::OnDisabled() { hand->StopHelp(); }

void IdleHelp::Begin(std::vector<Vec3> places, HelpController::AnimationStates gesture) {
    hand->Setup({.animation = gesture, .positions = std::move(places), .scale = size});
    if (std::exchange(_wasSaid, true)) hand->StartHelp();
    else Start(Introduce());
}

void IdleHelp::PointTo(std::vector<Vec3> places, AssetReference instead) {
    // Drops a showing that still waits from ShowSoon, so ShowSoon has to be called after PointTo
    // or ShowWay, not before.
    _showing.End();
    hand->Setup({.positions = std::move(places)});
    _instead = std::move(instead);
}

void IdleHelp::ShowWay(Vec3 from, Vec3 to) {
    PointTo({});
    hand->Setup({.positions = std::vector{from}, .goal = to});
}

void IdleHelp::ShowSoon() { _showing = Start(ShowInTurn()); }

Task<> IdleHelp::ShowInTurn() {
    co_await Seconds(1);
    co_await Until([] { return !AudioManager::Instance()->IsPlayingVO() && !Input::IsInUse(); });
    hand->ShowHelp();
}

Task<> IdleHelp::Introduce() {
    co_await AudioManager::Speak(NextLine());
    hand->StartHelp();
}

void IdleHelp::SayLine() {
    if (AudioManager::Instance()->IsVOTaken()) return;  // the hand is enough
    AudioManager::Instance()->PlayVO(NextLine(), 0, {this, [this] { Event_Said.Raise(); }});
}
void IdleHelp::FadeLine() { AudioManager::Instance()->FadeOut(_said.Key(), 0.5f); }

const AssetReference& IdleHelp::NextLine() {
    if (_instead.IsValid()) return _said = _instead;
    // The counter runs on and the remainder wraps it: three lines are taken as 0, 1, 2, 0. `_said`
    // keeps the choice for FadeLine.
    return _said = line.empty() ? AssetReference() : line[_next++ % line.size()];
}

}  // namespace Games
