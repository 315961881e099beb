#pragma once
#include "games/common/word_game.h"
#include "games/sidescrolling/bars/favourite_thing_bar.h"

namespace SideScrolling {

// High over a toy town, in the wind. The child flies a letter in a plane and catches the letters of a word, in their
// order, from the kites that come towards it. Each word has a flight of its own.
class SideScrollingActivity final : public Games::WordGame {
public:
    SideScrollingActivity() { firstStateOfTurn = "WordMagic"; }

    float playerSpeed() const { return float(m_playerSpeed); }
    const std::vector<std::string>& distractorLetters() const { return m_distractorLetters; }
    SideScrollingUIFavouriteThingBar& favouriteThingBar() const { return *m_favouriteThingBar; }

    // What is to be caught at a place of the word: a vowel brings its magic e along.
    std::string LetterAt(int place) const;
    bool HasMagicE(int place) const { return usesMagicE() && place == vowelIndex(); }
    void CompleteLevel() { SetupNextFavourite(); }

    void Describe(Engine::Fields& field) override;
    void OnFirstFrame() override;
    void Setup() override;
    void FavouriteThingsLoaded() override;
    void Ready() override;

protected:
    void StartLevel() override;

private:
    Engine::Task<> PlayTitleVO();

    int m_playerSpeed = 1;
    Engine::Ref<SideScrollingUIFavouriteThingBar> m_favouriteThingBar;
    Engine::AssetReference m_voGameTitleAssetReference;
    std::vector<std::string> m_distractorLetters;
    bool m_titleVOComplete = false;
};

}  // namespace SideScrolling
