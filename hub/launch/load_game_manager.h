#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/scene/singleton.h"
#include "hub/activity_config.h"

namespace Hub {

// Takes the child into a game and back to where it came from. The game finds here what it is to be about.
class LoadGameManager : public Engine::SceneSingleton<LoadGameManager> {
public:
    // False when there is no such scene: the child stays where it is, with everything as it was.
    bool LoadGame(ActivityConfig& config, HubGlobals::MenuType menuType);
    // A visit to a letter character: it opens no place of the pathway.
    bool LoadGameMeetTheLetterling(const std::string& nameOfScene, HubGlobals::MenuType menuType, int level,
                                   const std::string& character,
                                   std::optional<std::vector<std::string>> safeCharacters);

    void HasBeenWon();  // its feast begins: the next place of the pathway is the child's
    void Finished();    // left after that
    bool Exit();        // left before: the pathway goes on all the same. False when the child stays in the game
    bool GoBackToScene();
    bool IsVisit() const { return _isVisit; }  // what was launched last

    int Level = 0;
    std::string Character;  // the letter key of the game's main character
    std::optional<std::vector<std::string>> SafeCharacters;
    Engine::Ref<ActivityConfig> Config;  // none until the first launch

private:
    void TellEnd(bool isCompleted) const;

    bool _isVisit = false;
};

}  // namespace Hub
