/*
 * Leads one game through its states, each of which plays its part and then names the next:
 * instructions, setup, interaction, hide, word magic, and on to StateComplete. Setup has to come
 * before the interaction, because the board's Show makes the buttons and rows that the interaction
 * uses. Within the interaction m_currentRow says which row is being filled, and m_showingTick
 * whether it is full and waits for the oven. A click on a letter fills the row, UE_Check judges
 * it, and TryAgain moves on to the next row or ends the game.
 */
#include "games/wordle/wordle_states.h"

#include <algorithm>

#include "core/audio/audio_manager.h"
#include "engine/base/log.h"
#include "engine/time/wait.h"
#include "games/common/idle_help.h"
#include "games/wordle/wordle_logic.h"

namespace Wordle {

using namespace Engine;
using Tidewell::Audio::AudioManager;

static const Registered<WordleStateInstructions, WordleStateSetup, WordleStateInteraction, WordleStateHide,
                        WordleStateWordMagic>
    registered;

// Instructions

Task<> WordleStateInstructions::Play() {
    // The flag is set when the popover has been completed, so instructions that were broken off
    // are shown again.
    if (m_showedInstructions) {
        Continue();
        co_return;
    }
    // Listens before the popover is shown, so that its completion can't be missed.
    Listen(m_popover->Event_Complete, &WordleStateInstructions::HandleComplete);
    m_popover->Show();
}

void WordleStateInstructions::HandleComplete() {
    m_showedInstructions = true;
    CallLater(0.5f, &WordleStateInstructions::Continue);
}

// Setup

void WordleStateSetup::Describe(Fields& field) { FIELDS(field, m_container, _cat); }

Task<> WordleStateSetup::Play() {
    const auto& game = Game<WordleLogic>();
    const AssetReference word = game.favouriteThingAsset()->Sound;
    _cat->DreamOf(*game.favouriteThingAsset());
    m_container->Show(game.favouriteThingAsset()->Name, game.activityConfig()->SafeDistractorLetters());
    // The board's buttons start to come one by one, the tenth at 0.9 s, so the word is not said
    // over their entry.
    co_await Seconds(1);
    co_await AudioManager::Speak(word);
    GoTo("StateInteraction");
}

// Interaction

void WordleStateInteraction::Describe(Fields& field) {
    FIELDS(field, m_container, _cat, m_voCorrect, m_voNearlyCorrect, m_voIncorrect, m_voNiceTry, m_voPressTick,
           m_voFailFeedback, m_sfxCorrect, m_sfxIncorrect);
    field.Method("UE_Check", this, &WordleStateInteraction::UE_Check);
}

Task<> WordleStateInteraction::Play() {
    // Both are set anew because the state object keeps its fields when it is played again.
    m_showingTick = false;
    m_currentRow = 0;
    for (const auto& button : m_container->buttons()) {
        Listen(button->Event_Click, &WordleStateInteraction::HandleClickLetter);
    }
    // CurrentRow looks the row up with at(), which throws if the board has no rows yet.
    CurrentRow().Focus();
    m_container->EnableLetters();
    Get<Games::IdleHelp>()->Begin({});
    ShowWhatComesNext();
    co_return;
}

void WordleStateInteraction::HandleClickLetter(WordleLetterlingButton* button) {
    Log::Info("[WordleStateInteraction] Click Letter: {0}", button->letter());
    CurrentRow().SetLetter(button->letter(), button->icon());
    m_showingTick = CurrentRow().isFull();
    if (m_showingTick) {
        // A full row would swallow more letters without a sign, so the buttons rest until the row
        // is judged.
        m_container->DisableLetters();
        m_container->ShowCheckButton(true);
        Start(AskToBake());
    }
    ShowWhatComesNext();
    Get<Games::IdleHelp>()->BeginAnew();
}

// The letter that has filled the row is heard first.
Task<> WordleStateInteraction::AskToBake() {
    co_await Quiet();
    // The child may have pressed the oven during the wait; then the tick is gone and the request
    // would come too late.
    if (m_showingTick) AudioManager::Say(m_voPressTick);
}

// The hand shows a letter that helps: any other would lead the child astray.
void WordleStateInteraction::ShowWhatComesNext() const {
    auto& help = *Get<Games::IdleHelp>();
    if (m_showingTick) return help.PointTo({m_container->checkButton().Position()}, m_voPressTick);
    const std::string& word = Game<WordleLogic>().favouriteThingAsset()->Name;
    // The number of letters in the row is the index of the next one, whether they are right or
    // not: for "cat", a row with "d" gives index 1 and so "a". The min keeps the index inside the
    // word when the row holds more letters than the word has.
    const std::string next = word.substr(std::min(CurrentRow().word().size(), word.size() - 1), 1);
    for (const auto& button : m_container->buttons()) {
        if (button->letter() == next) help.PointTo({button->Object().Position()});
    }
}

void WordleStateInteraction::UE_Check() {
    // Tests and clears the flag in one step: a second press while the button is still shrinking
    // does nothing, and the row is judged once.
    if (!std::exchange(m_showingTick, false)) return;
    m_container->ShowCheckButton(false);
    // Marks the targets as well, which DisableUsedLetters reads from this row in TryAgain.
    const WordleResult result = CurrentRow().CheckResult(Game<WordleLogic>().favouriteThingAsset()->Name);
    const bool isWord = result == WordleResult::Correct;
    AudioManager::Sound(isWord ? m_sfxCorrect : m_sfxIncorrect);
    _cat->Taste(result);
    if (!isWord) return TryAgain(result);
    CurrentRow().Celebrate();
    Start(EndWith(m_voCorrect));
}

void WordleStateInteraction::TryAgain(WordleResult result) {
    // Has to come before the count goes up, as CurrentRow would then be the next, empty row.
    m_container->DisableUsedLetters(CurrentRow());
    // With three rows the third miss makes this 3, and the game ends before CurrentRow asks for a
    // row that isn't there.
    if (++m_currentRow == m_container->rows().size()) {
        Start(EndWith(m_voNiceTry));
        return;
    }
    // The line about the tries left is hung on to the end of this one, while the next row can
    // already be filled.
    AudioManager::Instance()->PlayVO(result == WordleResult::ContainsCorrect ? m_voNearlyCorrect : m_voIncorrect, 0,
                                     {this, &WordleStateInteraction::PlayVOTryCount});
    CurrentRow().Focus();
    m_container->EnableLetters();
    ShowWhatComesNext();
    Get<Games::IdleHelp>()->BeginAnew();
    // True from the second miss on: the count starts at 0 and has just gone up.
    if (m_currentRow >= 2) Get<Games::IdleHelp>()->ShowSoon();
}

// Not when the child has cut the line before: it is busy with the next row.
void WordleStateInteraction::PlayVOTryCount() {
    // The count has already moved on, so after the first miss entry 1 is said. The test keeps the
    // index inside the list.
    if (m_currentRow >= m_voFailFeedback.size()) GoTo("StateHide");
    else AudioManager::Say(m_voFailFeedback[m_currentRow]);
}

// The line is taken by value, so the coroutine holds its own copy while it waits.
Task<> WordleStateInteraction::EndWith(AssetReference line) {
    // Ends the help first, or the hand could still point at letters while the last line is spoken.
    Get<Games::IdleHelp>()->End();
    co_await AudioManager::Speak(line);
    GoTo("StateHide");
}

// Hide

Task<> WordleStateHide::Play() {
    m_container->Hide();
    // Longer than the board's fade of 0.25 s; the board is switched off when this state is left.
    co_await Seconds(0.5);
    GoTo("StateWordMagic");
}

// Word magic

Task<> WordleStateWordMagic::Play() {
    const auto& game = Game<WordleLogic>();
    // From here on a touched cat keeps silent, so it doesn't speak into the spelling. TakeGift
    // lifts this, and so has to follow once the panel is done.
    _cat->WaitForGift();
    m_wordMagicPanel->Setup(*game.favouriteThingAsset(), game.favouriteThingLetters());
    co_await m_wordMagicPanel->Show();
    _cat->TakeGift();
    GoTo("StateComplete");
}

}  // namespace Wordle
