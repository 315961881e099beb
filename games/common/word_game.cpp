/*
 * Walks by index through the things of an activity and gathers stickers on the way. Once a word is
 * ready, its turn is started and the word is checked as a sticker. SetupNextFavourite leaves the
 * running state before it moves the index, then sets up the next word or goes to the final state.
 */
#include "games/common/word_game.h"

#include <algorithm>

#include "core/player/player_manager.h"

namespace Games {

using namespace Engine;

static const Registered<WordGame> registered;

void WordGame::Describe(Fields& field) {
    AssetLoader::Describe(field);
    field("m_voGameMusic", music);
}

// From word to word

void WordGame::FavouriteThingsLoaded() {
    m_currentFavourite = 0;
    SetFavouriteThing();
}

void WordGame::SetupNextFavourite() {
    Get<StateMachine>()->Exit();
    // With three things the index goes 0, 1, 2; the step to 3 finds none and ends the game.
    if (++m_currentFavourite < int(m_favouriteThingAssets.size())) SetFavouriteThing();
    else GoTo("StateComplete");
}

void WordGame::Ready() {
    m_loadComplete = true;
    StartLevel();
}

void WordGame::StartLevel() {
    // At index 0 no state is entered here, as the state machine begins with its launch state by
    // itself.
    if (m_currentFavourite > 0) GoTo(firstStateOfTurn);
    Reward_CheckUnlocked();
}

// The word is a sticker when one of its letters loves what it names.
void WordGame::Reward_CheckUnlocked() {
    const auto loves = [this](const Ref<CharacterGameAsset>& character) {
        return std::ranges::any_of(character->FavouriteThings,
                                   [this](const auto& thing) { return thing->Name == favouriteThingAsset()->Name; });
    };
    // The first character that loves the thing gives the sticker its letter, even if others love
    // it too.
    const auto owner = std::ranges::find_if(m_characterGameAssets, loves);
    if (owner == m_characterGameAssets.end()) return;
    const std::string& letter = (*owner)->Name;
    const bool isListed = std::ranges::any_of(*m_rewardFavThings, [&](const FavouriteThingAssetReference& sticker) {
        return sticker.letter == letter && sticker.favouriteThing == favouriteThingAsset();
    });
    // The list is kept from word to word, so a pair that is already in it must not be added again.
    if (isListed || Player::PlayerManager::Instance()->IsStickerUnlocked(letter, favouriteThingAsset()->Name)) return;
    m_rewardFavThings->push_back({letter, favouriteThingAsset()});
}

}  // namespace Games
