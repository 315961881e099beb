/*
 * Readies the game and tells what is to be caught. The title voice must be over and the favourite
 * things and characters loaded before the game may start. Ready() holds WordGame back until the
 * flags of all three are set, so it may be called early and in any order.
 */
#include "games/sidescrolling/side_scrolling_activity.h"

#include "core/audio/audio_manager.h"
#include "engine/base/log.h"
#include "engine/text/parse.h"

namespace SideScrolling {

using namespace Engine;
using Tidewell::Audio::AudioManager;

static const Registered<SideScrollingActivity> registered;

void SideScrollingActivity::Describe(Fields& field) {
    WordGame::Describe(field);
    FIELDS(field, m_playerSpeed, m_favouriteThingBar, m_voGameTitleAssetReference);
}

void SideScrollingActivity::OnFirstFrame() {
    WordGame::OnFirstFrame();
    Start(PlayTitleVO());
}

// Over however it ends: a child who taps the letter in the plane meanwhile wants to fly, too.
Task<> SideScrollingActivity::PlayTitleVO() {
    co_await AudioManager::Speak(m_voGameTitleAssetReference);
    // Set before Ready(), which would otherwise just log and hold the start back.
    m_titleVOComplete = true;
    Ready();
}

void SideScrollingActivity::Setup() {
    WordGame::Setup();
    const auto letters = Split(m_activityConfig->SafeDistractorLetters(), ',');
    m_distractorLetters.assign(letters.begin(), letters.end());
}

void SideScrollingActivity::FavouriteThingsLoaded() {
    m_favouriteThingBar->Setup(m_favouriteThingAssets);
    WordGame::FavouriteThingsLoaded();
}

void SideScrollingActivity::Ready() {
    if (m_titleVOComplete && m_favoutiteThingsLoaded && m_characterAssetsLoaded) return WordGame::Ready();
    Log::Info("[SideScrollingActivity] Not everything is Complete - Title VO: {0} | Fav: {1} | Characters: {2}",
              m_titleVOComplete, m_favoutiteThingsLoaded, m_characterAssetsLoaded);
}

void SideScrollingActivity::StartLevel() {
    // For later favourites the base runs alone.
    if (m_currentFavourite == 0) GoTo(firstStateOfTurn);
    WordGame::StartLevel();
}

std::string SideScrollingActivity::LetterAt(int place) const {
    // With c, a, k, e and a magic e, the vowel at 1, place 1 gives a_e and place 0 gives c. A
    // place outside the word throws.
    return favouriteThingLetters().at(std::size_t(place)) + (HasMagicE(place) ? "_e" : "");
}

}  // namespace SideScrolling
