/*
 * Opens the hub's menu scenes and builds the names of the pathway's scenes. BackToMenu chooses by
 * the stored current menu, which must therefore have been set when the activity was launched. The
 * saved flag and the sound are touched only after the change of scene has been accepted.
 */
#include "hub/launch/ways.h"

#include "core/audio/audio_manager.h"
#include "core/loading/loading_screen.h"
#include "core/player/player_manager.h"
#include "engine/base/log.h"
#include "engine/time/wait.h"
#include "hub/hub_globals.h"
#include "hub/launch/load_game_manager.h"

namespace Hub::HubGlobals {

using namespace Engine;
using Player::PlayerManager;
using Tidewell::Audio::AudioManager;

static bool OpenMenu(MenuType menu) {
    using enum MenuType;
    switch (menu) {
        case Pathway: {
            // Without a player there is no level to choose the scene by, so the way back counts as
            // failed.
            const PlayerManager* player = PlayerManager::Instance();
            return player && LoadPathwayMenu(player->PathwayLevel());
        }
        case NewContent: return false;
        case Stickerbook:
        case Painting:
        case Special: return LoadingScreen::ChangeTo(EnumName(SceneNames::hub_main_menu));
        default: return LoadingScreen::ChangeTo(EnumName(SceneNames::hub_filter_menu));
    }
}

bool BackToMenu(bool proceed) {
    if (!OpenMenu(CurrentMenu())) return false;
    // Even with proceed true nothing is saved unless the current menu is Pathway.
    if (proceed) ForceProceedToNextActivity();
    return true;
}

std::string PathwayScene(int level) {
    // Levels count from 0 but scenes from 01: level 0 gives "hub_pathway_menu_LW_01", level 11
    // ends in "_12".
    return Format("{0}{1}_{2:00}", SceneNames::hub_pathway_menu, GetSceneSuffix(), level + 1);
}

bool LoadPathwayMenu(int level) {
    if (!LoadingScreen::ChangeTo(PathwayScene(level))) return false;
    if (AudioManager* audio = AudioManager::Instance()) audio->FadeOutAll(0.3f);
    return true;
}

// The name is taken by value, since a reference might not outlive the wait.
Task<> LoadMeetTheDuruzivovazGame(std::string name) {
    co_await Seconds(0.3);
    const bool leaves =
        LoadGameManager::Instance()->LoadGameMeetTheLetterling("Game_MeetTheLw", MenuType::Pathway, 0, name, {});
    if (leaves) AudioManager::Silence();
}

}  // namespace Hub::HubGlobals
