/*
 * Launches games and brings the child back, keeping in its public members what the launched game
 * is about. Both launches ask for the change of scene first and set nothing if it is refused. A
 * game then reports its win with HasBeenWon and leaves by Finished, or leaves early by Exit; both
 * ways out pass through GoBackToScene. The launch sets _isVisit, which decides whether the pathway
 * hears of any of it.
 */
#include "hub/launch/load_game_manager.h"

#include "core/audio/audio_manager.h"
#include "core/loading/loading_screen.h"
#include "engine/base/log.h"
#include "hub/analytics_helper.h"
#include "hub/launch/ways.h"

namespace Hub {

using namespace Engine;

static const Registered<LoadGameManager> registered;

bool LoadGameManager::LoadGame(ActivityConfig& config, HubGlobals::MenuType menuType) {
    if (!LoadingScreen::ChangeTo(config.PathFull())) return false;
    config.SetViewed(true);
    Config = config;
    _isVisit = false;
    Level = config.Level();
    // Of several letters, say "sh" and "ch", the first one counts; with none the game is about
    // "a".
    Character = config.FeaturedLetters().empty() ? "a" : config.FeaturedLetters().front();
    Log::Info("LoadGame.character={0}", Character);
    HubGlobals::SetCurrentMenu(menuType);
    if (auto analytics = AnalyticsHelper::Instance())
        analytics->LogGameStarted(config.Name(), config.FeaturedLetters());
    return true;
}

bool LoadGameManager::LoadGameMeetTheLetterling(const std::string& nameOfScene, HubGlobals::MenuType menuType,
                                                int level, const std::string& character,
                                                std::optional<std::vector<std::string>> safeCharacters) {
    if (!LoadingScreen::ChangeTo(nameOfScene)) return false;
    Log::Info("LoadGameMeetTheLetterling.Character={0}", character);
    Character = character;
    _isVisit = true;
    Level = level;
    SafeCharacters = std::move(safeCharacters);
    HubGlobals::SetCurrentMenu(menuType);
    return true;
}

void LoadGameManager::HasBeenWon() {
    if (!_isVisit) HubGlobals::ForceProceedToNextActivity();
}

void LoadGameManager::Finished() {
    if (GoBackToScene() && !_isVisit) HubGlobals::ActivityCompleted();
    TellEnd(true);
}

bool LoadGameManager::Exit() {
    if (!GoBackToScene()) return false;
    TellEnd(false);
    return true;
}

bool LoadGameManager::GoBackToScene() {
    // A visit passes false and so leaves the proceed flag alone; any other game passes true, even
    // when it is left early.
    if (!HubGlobals::BackToMenu(!_isVisit)) return false;
    // Silenced only once the way back is open, so a game that the child stays in keeps its sound.
    Tidewell::Audio::AudioManager::Silence();
    return true;
}

void LoadGameManager::TellEnd(bool isCompleted) const {
    auto analytics = AnalyticsHelper::Instance();
    if (Config && analytics) analytics->LogGameFinished(Config->Name(), Config->FeaturedLetters(), isCompleted);
}

}  // namespace Hub
