/*
 * Runs one flight through the letters of a word. Play() connects the events of the player and the
 * power bar and starts the flight; from then on the handlers carry it. A caught letter moves
 * m_currentLetterID on, and NextLetter() follows after a delay, until FoundLetter() finds none
 * left and calls the spawner's Complete(). Voice lines are chained by callbacks that check
 * m_isComplete, since the word may be finished while a line is spoken. Crossing the finish stops
 * the power bar, but the change to the next state waits until the plane has stopped.
 */
#include "games/sidescrolling/play_state.h"

#include "core/audio/audio_manager.h"
#include "games/common/idle_help.h"
#include "games/sidescrolling/side_scrolling_activity.h"

namespace SideScrolling {

using namespace Engine;
using Tidewell::Audio::AudioManager;

static const Registered<SideScrollingStatePlay> registered;

void SideScrollingStatePlay::Describe(Fields& field) {
    FIELDS(field, m_nextLetterDelay, m_player, m_spawner, m_powerBar, m_wordMagicBar, m_voCollectFeedbackAssetReference,
           m_voFindNextLetterAssetReference, m_voDistractorFeedbackAssetReference,
           m_voCollectInstructionsAssetReference, m_voWatchOutObstaclesAssetReference, m_sfxObstacleHit,
           m_sfxDistractorHit, m_sfxCollectableHit, m_sfxBoostHit, m_sfxComplete);
}

Task<> SideScrollingStatePlay::Play() {
    Listen(m_player->Event_CollisionCollected, &SideScrollingStatePlay::HandlePlayerCollisionCollected);
    Listen(m_player->Event_CollisionDistractor, &SideScrollingStatePlay::HandlePlayerCollisionDistractor);
    Listen(m_player->Event_CollisionObsticle, &SideScrollingStatePlay::HandlePlayerCollisionObsticle);
    Listen(m_player->Event_Boost, &SideScrollingStatePlay::HandlePlayerBoost);
    Listen(m_player->Event_Complete, &SideScrollingStatePlay::HandlePlayerFinished);
    Listen(m_player->Event_Stopped, &SideScrollingStatePlay::HandlePlayerStopped);
    Listen(m_powerBar->Event_EnergyDepleted, &SideScrollingStatePlay::HandleEnergyDepleted);

    const auto& game = Game<SideScrollingActivity>();
    m_activityLetters = game.favouriteThingLetters();
    m_currentLetterID = 0;
    m_isComplete = false;
    // Set before Begin(), whose first burst of speed is a share of it. Straight after the
    // instructions the plane already flies, and Begin() does nothing.
    m_player->SetCruisingSpeed(game.playerSpeed());
    m_player->Begin();
    m_spawner->Init(m_activityLetters, game.distractorLetters());
    LookForLetter();
    SayLetter();
    m_wordMagicBar->Show();
    m_powerBar->Begin();
    Get<Games::IdleHelp>()->BeginAnew();
    co_return;
}

// Letter after letter

void SideScrollingStatePlay::LookForLetter() {
    // A vowel with a magic e is looked for as one thing, such as a_e.
    m_currentLetter = Game<SideScrollingActivity>().LetterAt(m_currentLetterID);
    m_spawner->Setup(m_currentLetterID, m_currentLetter);
}

void SideScrollingStatePlay::HandlePlayerCollisionCollected(SideScrollingSpawnObject* thing) {
    AudioManager::Sound(Game<SideScrollingActivity>().GetDuruzivovaZound(thing->letter()));
    // Comes before the praise, so that its callback already sees whether the word is complete.
    FoundLetter();
    AudioManager::Instance()->PlayVO(m_voCollectFeedbackAssetReference, 0.5f,
                                     {this, &SideScrollingStatePlay::PlayFindNextLetterVO});
    AudioManager::Sound(m_sfxCollectableHit);
}

// With c, a, k, e, where the magic e is at 3, catching a marks places 1 and 3. After k the index
// goes to 3, skips the e to 4 and finds the word complete.
void SideScrollingStatePlay::FoundLetter() {
    const auto& game = Game<SideScrollingActivity>();
    m_wordMagicBar->Found(m_currentLetterID);
    if (game.HasMagicE(m_currentLetterID)) m_wordMagicBar->Found(game.magicEIndex());
    m_player->Found();

    const auto isLeft = [this] { return m_currentLetterID < int(m_activityLetters.size()); };
    ++m_currentLetterID;
    // isLeft() guards the access, as the index may now be just past the end.
    if (isLeft() && game.IsMagicE(m_activityLetters[std::size_t(m_currentLetterID)])) ++m_currentLetterID;
    if (isLeft()) return CallLater(float(m_nextLetterDelay), &SideScrollingStatePlay::NextLetter);
    m_isComplete = true;
    Get<Games::IdleHelp>()->End();
    m_spawner->Complete();
}

void SideScrollingStatePlay::NextLetter() {
    LookForLetter();
    m_player->SetLetterling(Game<SideScrollingActivity>().GetLetterlingModel(m_currentLetter, true));
}

void SideScrollingStatePlay::PlayFindNextLetterVO() {
    if (m_isComplete) return;
    AudioManager::Instance()->PlayVO(m_voFindNextLetterAssetReference, 0, {this, &SideScrollingStatePlay::SayLetter});
}

// The next one, also when its kite is still to come.
void SideScrollingStatePlay::SayLetter() {
    // Past the last letter LetterAt() would throw.
    if (m_isComplete) return;
    const auto& game = Game<SideScrollingActivity>();
    // Taken by index, as m_currentLetter keeps the caught letter until NextLetter() runs.
    AudioManager::Say(game.GetDuruzivovaZound(game.LetterAt(m_currentLetterID)));
}

// What comes in between

void SideScrollingStatePlay::HandlePlayerCollisionDistractor() {
    m_player->SlowDown();
    // The feedback leads on to the instructions, and these to the sound of the letter being
    // sought.
    AudioManager::Instance()->PlayVO(m_voDistractorFeedbackAssetReference, 0,
                                     {this, &SideScrollingStatePlay::PlayInstructionsVO});
    AudioManager::Sound(m_sfxDistractorHit);
}

void SideScrollingStatePlay::PlayInstructionsVO() {
    if (m_isComplete) return;
    AudioManager::Instance()->PlayVO(m_voCollectInstructionsAssetReference, 0,
                                     {this, &SideScrollingStatePlay::SayLetter});
}

void SideScrollingStatePlay::HandlePlayerCollisionObsticle() {
    m_player->SlowDown();
    // Praise is heard out, and so is what to catch next.
    if (!AudioManager::Instance()->IsVOTaken()) AudioManager::Say(m_voWatchOutObstaclesAssetReference);
    AudioManager::Sound(m_sfxObstacleHit);
}

void SideScrollingStatePlay::HandlePlayerBoost() {
    AudioManager::Sound(m_sfxBoostHit);
    m_powerBar->Boost();
    m_player->Boost();
}

// Without power the plane rests for a moment. The new one lasts until the end of the flight.
void SideScrollingStatePlay::HandleEnergyDepleted() {
    // Stop() takes a second, so the refill comes about when the plane stands still, and the
    // restart a second later. If the finish is passed meanwhile, SpeedUp() does nothing.
    m_player->Stop();
    CallLater(1, &SideScrollingStatePlay::RefillPower);
    CallLater(2, &SideScrollingStatePlay::RestartPlayer);
}

// The end

void SideScrollingStatePlay::HandlePlayerFinished() {
    // The glide still lasts two seconds; HandlePlayerStopped() does the rest.
    m_powerBar->Stop();
    AudioManager::Sound(m_sfxComplete);
}

void SideScrollingStatePlay::HandlePlayerStopped() {
    m_player->RemoveLetterling();
    m_powerBar->Hide();
    GoTo("Complete");
}

}  // namespace SideScrolling
