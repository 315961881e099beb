/*
 * Leads through a word around the flight itself: the word is shown, its first letter flies in,
 * steering is explained, and after the flight the word is completed and the next one set up. Each
 * Play() is a sequence of steps that ends in GoTo() or CompleteLevel(). Steps with co_await hold
 * up the ones below them; the others run alongside what follows.
 */
#include "games/sidescrolling/side_scrolling_states.h"

#include "core/audio/audio_manager.h"
#include "games/sidescrolling/side_scrolling_activity.h"

namespace SideScrolling {

using namespace Engine;
using Tidewell::Audio::AudioManager;

static const Registered<SideScrollingStateWordMagic, SideScrollingStateIntro, SideScrollingStateInstructions,
                        SideScrollingStateComplete>
    registered;

// Word magic

void SideScrollingStateWordMagic::Describe(Fields& field) { FIELDS(field, m_player, m_wordMagicBar, m_wordMagicPanel); }

Task<> SideScrollingStateWordMagic::Play() {
    const auto& game = Game<SideScrollingActivity>();
    FavouriteThingAsset& thing = *game.favouriteThingAsset();
    m_wordMagicBar->Setup(thing, game.favouriteThingLetters());
    m_wordMagicPanel->Setup(thing, game.favouriteThingLetters());
    // Returns at once if no letterling is left from before.
    m_player->RemoveLetterling();
    co_await m_wordMagicPanel->Show();
    m_wordMagicBar->Show();
    game.favouriteThingBar().Show(0.5f);
    GoTo("Intro");
}

// Intro

void SideScrollingStateIntro::Describe(Fields& field) {
    FIELDS(field, m_player, m_powerBar, m_voIntroAssetReference, m_voReadySteadyGoAssetReference);
}

Task<> SideScrollingStateIntro::Play() {
    const auto& game = Game<SideScrollingActivity>();
    m_powerBar->Reset();
    m_powerBar->Show();
    m_player->SetLetterling(game.GetLetterlingModel(game.LetterAt(0), true));
    // Not awaited: the plane takes three seconds to fly in while the voice speaks.
    m_player->Show();
    co_await AudioManager::Speak(m_voIntroAssetReference);
    co_await AudioManager::Speak(game.favouriteThingAsset()->Sound);
    co_await AudioManager::Speak(m_voReadySteadyGoAssetReference);
    GoTo("Instructions");
}

// Instructions

void SideScrollingStateInstructions::Describe(Fields& field) {
    FIELDS(field, _hand, m_player, m_voInstructionUpAssetReference, m_voInstructionDownAssetReference);
}

Task<> SideScrollingStateInstructions::Play() {
    // Marked before the voice starts. Later words go straight to Play, which then begins the
    // flight itself.
    if (!std::exchange(m_playedInstruction, true)) {
        m_player->SetCruisingSpeed(Game<SideScrollingActivity>().playerSpeed());
        // canMove() is true from here on, during the speech too.
        m_player->Begin();
        _hand->ShowHelp();
        co_await AudioManager::Speak(m_voInstructionUpAssetReference);
        co_await AudioManager::Speak(m_voInstructionDownAssetReference);
    }
    GoTo("Play");
}

// Complete

void SideScrollingStateComplete::Describe(Fields& field) { FIELDS(field, m_wordMagicBar, m_voCompleteAssetReference); }

Task<> SideScrollingStateComplete::Play() {
    auto& game = Game<SideScrollingActivity>();
    co_await m_wordMagicBar->PlayWordMagic();
    co_await AudioManager::Speak(m_voCompleteAssetReference);
    // Found() gives the place that the word then flies to.
    const Vec3 target = game.favouriteThingBar().Found(game.favouriteThingAsset()->Name);
    co_await m_wordMagicBar->Hide(target);
    // Comes last, as it sets up the next favourite thing while the steps above still use this one.
    game.CompleteLevel();
}

}  // namespace SideScrolling
