/*
 * Declares the state that steers a flight from the first letter to standstill. Play() sets up and
 * returns, and the handlers for player and power bar events do the rest, sharing the letter index
 * and the complete flag. The references and the delay are listed in Describe(); the progress
 * through the word is set anew by each Play().
 */
#pragma once
#include "games/common/game_state.h"
#include "games/sidescrolling/bars/power_bar.h"
#include "games/sidescrolling/bars/word_magic_bar.h"
#include "games/sidescrolling/sky/spawner.h"

namespace SideScrolling {

// The flight: the child catches letter after letter, then the finish comes, and the plane glides to rest behind it.
class SideScrollingStatePlay final : public Games::GameState {
public:
    const std::string& currentLetter() const { return m_currentLetter; }  // that the child is looking for

    void Describe(Engine::Fields& field) override;

protected:
    Engine::Task<> Play() override;

private:
    void HandlePlayerCollisionCollected(SideScrollingSpawnObject* thing);
    void HandlePlayerCollisionDistractor();
    void HandlePlayerCollisionObsticle();
    void HandlePlayerBoost();
    void HandleEnergyDepleted();
    void HandlePlayerFinished();
    void HandlePlayerStopped();

    void FoundLetter();
    void NextLetter();
    void LookForLetter();
    void PlayFindNextLetterVO();
    void PlayInstructionsVO();
    void SayLetter();
    // Has no effect once the player has finished.
    void RestartPlayer() { m_player->SpeedUp(); }
    void RefillPower() { m_powerBar->Reset(); }

    // Whole seconds from a catch to the next letter.
    int m_nextLetterDelay = 2;
    Engine::Ref<SideScrollingPlayer> m_player;
    Engine::Ref<SideScrollingSpawner> m_spawner;
    Engine::Ref<SideScrollingUIPowerBar> m_powerBar;
    Engine::Ref<SideScrollingUIWordMagicBar> m_wordMagicBar;
    Engine::AssetReference m_voCollectFeedbackAssetReference, m_voFindNextLetterAssetReference;
    Engine::AssetReference m_voDistractorFeedbackAssetReference, m_voCollectInstructionsAssetReference;
    Engine::AssetReference m_voWatchOutObstaclesAssetReference;
    Engine::AssetReference m_sfxObstacleHit, m_sfxDistractorHit, m_sfxCollectableHit, m_sfxBoostHit, m_sfxComplete;

    // In the order of the word, with a magic e at its own place.
    std::vector<std::string> m_activityLetters;
    // Changes in LookForLetter(), so it lags behind m_currentLetterID after a catch.
    std::string m_currentLetter;
    // Equals the number of letters once none is left.
    int m_currentLetterID = 0;
    bool m_isComplete = false;  // the last letter has been caught
};

}  // namespace SideScrolling
