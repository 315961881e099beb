/*
 * Starts a game's music and passes the wishes of its screens on: a change of state goes to the
 * StateMachine on the same object, leaving goes to LoadGameManager, and a replay loads the active
 * scene anew.
 */
#include "hub/launch/game_root.h"

#include "core/audio/audio_manager.h"
#include "core/loading/loading_screen.h"
#include "engine/scene/scenes.h"
#include "engine/scene/state_machine.h"
#include "hub/launch/load_game_manager.h"

namespace Hub {

using namespace Engine;
using Tidewell::Audio::AudioManager;

void GameRoot::Describe(Fields& field) { field.Method("BackToMenu", this, &GameRoot::BackToMenu); }

void GameRoot::OnFirstFrame() { AudioManager::Music(music); }

void GameRoot::GoTo(std::string_view state) const { Get<StateMachine>()->ChangeState(state); }

void GameRoot::BackToMenu() {
    // When the menu can't be opened the game has to run on, so its routines and state are ended
    // only after Exit has succeeded.
    if (!LoadGameManager::Instance()->Exit()) return;
    StopRoutines();
    Get<StateMachine>()->Exit();
}

void GameRoot::Replay() { LoadingScreen::ChangeTo(Scenes::Active()->Name()); }
void GameRoot::Continue() { LoadGameManager::Instance()->Finished(); }

}  // namespace Hub
