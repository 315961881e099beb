#include "hub/launch/load_game_manager.h"

#include "core/analytics_helper.h"
#include "core/audio/audio_manager.h"
#include "core/loading/loading_screen.h"
#include "engine/data/log.h"

namespace Hub {

using namespace Engine;

static const Registered<LoadGameManager> registered;

void LoadGameManager::LoadGame(ActivityConfig& config, HubGlobals::MenuType menuType) {
    if (!HubGlobals::CanOpen(config.PathFull())) return;
    config.SetViewed(true);
    Config = config;
    Level = config.Level();
    Character = config.FeaturedLetters().empty() ? "a" : config.FeaturedLetters().front();
    Log::Info("LoadGame.character={0}", Character);
    HubGlobals::SetCurrentMenu(menuType);
    LoadingScreen::ChangeTo(config.PathFull());
    if (auto* analytics = AnalyticsHelper::Instance())
        analytics->LogGameStarted(config.Name(), config.FeaturedLetters());
}

void LoadGameManager::LoadGameMeetTheLetterling(const std::string& nameOfScene, HubGlobals::MenuType menuType,
                                                int level, const std::string& character,
                                                std::optional<std::vector<std::string>> safeCharacters) {
    Log::Info("LoadGameMeetTheLetterling.Character={0}", character);
    Character = character;
    Level = level;
    SafeCharacters = std::move(safeCharacters);
    HubGlobals::SetCurrentMenu(menuType);
    LoadingScreen::ChangeTo(nameOfScene);
}

void LoadGameManager::Finished() {
    HubGlobals::ActivityCompleted();
    GoBackToScene();
    TellEnd(true);
}

void LoadGameManager::Exit() {
    GoBackToScene();
    TellEnd(false);
}

void LoadGameManager::GoBackToScene() {
    if (auto* audio = Tidewell::Audio::AudioManager::Instance()) audio->StopAll();
    HubGlobals::BackToMenu(true);
}

void LoadGameManager::TellEnd(bool isCompleted) const {
    auto* analytics = AnalyticsHelper::Instance();
    if (Config && analytics) analytics->LogGameFinished(Config->Name(), Config->FeaturedLetters(), isCompleted);
}

}  // namespace Hub
