#include "games/treasurehunt/round_states.h"
#include "games/treasurehunt/search_states.h"
#include "hub/launch/load_game_manager.h"
#include "tests/games/played_game.h"

using namespace Engine;

namespace TreasureHunt {

class TreasureBeach : public Games::PlayedGame {
protected:
    TreasureBeach() : PlayedGame("Game_TreasureHunt") {}

    TreasureHuntManager& Hunt() { return app.Get<TreasureHuntManager>("Game"); }
    void Tap(const ITreasureItem& item) {
        const std::string path = item.gameObject().Path();
        app.Tap(path.substr(path.find('/', 1) + 1));
    }
    void TapAll(Items items) {
        for (const auto& item : items) {
            Tap(*item);
            app.Run(1.5f);
        }
    }
    void OpenChest() {
        WaitFor("Meeting");
        app.Run(1);
        TapAll(Hunt().CharacterTreasureItems);
    }
    void FindThings() {
        WaitFor("Search");
        app.Run(2);
        TapAll(Hunt().CharacterTreasureItems);
    }
    void FindLetters() {
        WaitFor("Letters Found");
        TapAll(Hunt().CharacterTreasureItems);
    }
};

TEST_F(TreasureBeach, IsPlayedForEachLetterAndEndsWithAFeast) {
    for (const std::string letter : {"c", "p"}) {
        OpenChest();
        EXPECT_EQ(Hunt().Letter, letter);
        EXPECT_EQ(Hunt().CharacterAsset()->Name, letter);
        WaitFor("Search");
        app.Run(2);
        Tap(*Hunt().DistractorTreasureItems[0]);
        app.Run(1);
        EXPECT_FALSE(Hunt().DistractorTreasureItems[0]->gameObject().IsActive()) << "what was tapped is gone";
        FindThings();
        FindLetters();
    }
    app.Run(12);
    app.Tap("Well Done/Holder/Slots/1");
    app.Run(12);
    app.Tap("Well Done/Holder/Replay");
    app.Run(5);
    EXPECT_EQ(Hunt().Letter, "c") << "played again from the start";
}

}  // namespace TreasureHunt
