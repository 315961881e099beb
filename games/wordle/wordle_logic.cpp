#include "games/wordle/wordle_logic.h"

namespace Wordle {

using namespace Engine;

static const Registered<WordleLogic> registered;

void WordleLogic::Describe(Fields& field) {
    WordGame::Describe(field);
    FIELDS(field, m_isChristmasEdition, m_christmasActivityConfig);
}

void WordleLogic::GetActivity() {
    WordGame::GetActivity();
    if (m_isChristmasEdition) m_activityConfig = m_christmasActivityConfig;
}

// Each letter is baked by itself, also those that speak together in the word. The word's own list stands again when the
// load is under way: it says where a magic e has its place.
void WordleLogic::SetFavouriteThing() {
    m_currentFavouriteThingAsset = m_favouriteThingAssets.at(std::size_t(m_currentFavourite));
    m_favouriteThingLetters.clear();
    for (const char letter : m_currentFavouriteThingAsset->Name) m_favouriteThingLetters.emplace_back(1, letter);
    const std::vector<std::string> letters = favouriteThingLetters();
    m_favouriteThingLetters.insert(m_favouriteThingLetters.end(), letters.begin(), letters.end());
    LoadFavouriteThingCharacterAsset();
    m_favouriteThingLetters = letters;
}

}  // namespace Wordle
