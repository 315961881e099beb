#pragma once
#include <string>
#include <vector>

#include "games/common/game_state.h"
#include "games/halloween/letter_panel.h"
#include "games/halloween/pumpkin_item.h"
#include "hub/help_controller.h"

namespace HalloweenLW {

// Pumpkins with letters peep out here and there. The child taps those letters that are missing in a word, until it has
// all of them.
class HalloweenHunt final : public Games::GameState {
public:
    void Describe(Engine::Fields& field) override;

protected:
    Engine::Task<> Play() override;

private:
    Engine::Task<> ShowItem(bool isFirst);
    std::string SelectLetter();
    PumpkinItem& SelectItem();
    void OnItemHidden(PumpkinItem& item, const std::string& letter);
    void OnItemSelected(PumpkinItem& item, const std::string& letter);
    void Praise();
    void AimHand();
    Engine::Task<> ChangeToWordMagicState();

    Engine::AssetReference _instructionsVO, _voWelldone;
    std::vector<std::string> _letters;  // one for each place on the panel
    std::vector<Engine::Ref<PumpkinItem>> _itemLocations;
    int _activeThreads = 3;                                       // pumpkins in play at one time
    Engine::Vec2 _showDuration{2, 4}, _hideDuration{0.5f, 1.5f};  // seconds, the shortest and the longest
    Engine::Ref<HalloweenUIPanelDuruzivovaz> _uiPanel;
    Engine::Ref<HelpController> _hand;
    float _wordmagicDelay = 1;  // after the last find

    std::vector<std::string> _tempLetters;  // that no pumpkin holds; empty ones come from pumpkins without a letter
    std::vector<std::string> _selectedLetters;
    std::vector<Engine::Ref<PumpkinItem>> _tempItemLocations;  // that are free
};

}  // namespace HalloweenLW
