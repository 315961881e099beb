/*
 * Runs a storybook by tying the buttons and the page state machine to handlers and keeping the
 * state of the UI in step. Enabling covers the book in its launch state; StartEBook prepares the
 * pages, enters the first and uncovers it. Entering a page subscribes to its completion, which
 * moves the UI on and may book the next turn, and leaving it ends the subscription. Going on from
 * the last page closes the cover and leads to the end screen.
 */
#include "games/ebooks/ebook.h"

#include "core/audio/audio_manager.h"
#include "hub/launch/load_story_manager.h"

namespace EBooks {

using namespace Engine;
using Tidewell::Audio::AudioManager;

static const Registered<EBook> registered;

void EBook::Describe(Fields& field) {
    FIELDS(field, m_automaticPageChange, m_pageChangeDelay, m_stateMachine, m_transition, m_musicReference, m_ui);
    field.Method("ToggleNarrationVolume", this, &EBook::ToggleNarrationVolume);
}

void EBook::OnEnabled() {
    Listen(m_stateMachine->Event_Entered, &EBook::HandleStateEntered);
    Listen(m_stateMachine->Event_Exited, &EBook::HandleStateExited);
    Listen(m_ui->exitButton()->OnClickEvent, &EBook::ExitEBook);
    Listen(m_ui->theEndContinueButton()->OnClickEvent, &EBook::BookComplete);
    Listen(m_ui->theEndReplayButton()->OnClickEvent, &EBook::BookReplay);
    Listen(m_ui->continueButton()->OnClickEvent, &EBook::NextPage);
    Listen(m_ui->previousButton()->OnClickEvent, &EBook::PreviousPage);
    Listen(m_ui->readToMeButton()->OnClickEvent, &EBook::ReadToMe);
    Listen(m_ui->readByMyselfButton()->OnClickEvent, &EBook::ReadByMyself);
    m_transition->ForceShow();
    if (auto audio = AudioManager::Instance()) {
        m_backgroundMusic = audio->PlayMusic(m_musicReference);
        // The buttons and pages may change this setting of the shared audio manager, so OnDisabled
        // compares with the kept value and toggles it back.
        m_hadVoices = audio->VoOn;
    }
    SetBookState(States::Launch);
}

void EBook::OnDisabled() {
    CancelCalls(&EBook::NextPage);
    m_backgroundMusic.FadeOut(0.5f);
    auto audio = AudioManager::Instance();
    if (audio && audio->VoOn != m_hadVoices) audio->ToggleVO();
}

void EBook::StartEBook(bool readToMe) {
    bool isFirst = true;
    for (EBookPage* page : m_stateMachine->Object().GetAllInChildren<EBookPage>(true)) {
        page->startDelay(isFirst ? FIRST_PAGE_TRANSITION_DELAY : PAGE_TRANSITION_DELAY);
        page->narrationEnabled(readToMe);
        isFirst = false;
    }
    // The pages need their delay and narration before this call, as it enters the first of them.
    m_stateMachine->ChangeState(0);
    m_ui->HideNarrationPopover();
    m_transition->Hide(0.5f);
}

void EBook::SetBookState(States state) {
    m_state = state;
    m_ui->SetState(state);
}

void EBook::HandleStateEntered(SceneObject* state) {
    // A turn that was booked on the former page would otherwise carry the child past this one.
    CancelCalls(&EBook::NextPage);
    m_currentPage = state->Get<EBookPage>();
    _page.To(m_currentPage->OnPageComplete, this, &EBook::HandlePageComplete);
    // The book stays in this state until the page reports that it is complete.
    SetBookState(States::PageDisabled);
}

void EBook::HandleStateExited(SceneObject*) {
    _page.End();
    m_currentPage = nullptr;
}

void EBook::HandlePageComplete() {
    // Tested before IsFirst, since the single page of a short book is both and has to end as the
    // last. No automatic turn is booked here, so the end waits for the child.
    if (m_stateMachine->IsLast()) {
        if (auto stories = Hub::LoadStoryManager::Instance()) stories->HasBeenRead();
        return SetBookState(States::LastPage);
    }
    if (m_automaticPageChange) CallLater(m_pageChangeDelay, &EBook::NextPage);
    SetBookState(m_stateMachine->IsFirst() ? States::FirstPage : States::PageEnabled);
}

void EBook::NextPage() {
    // Both the button and the timer lead here; dropping the booked call keeps one page from being
    // turned twice.
    CancelCalls(&EBook::NextPage);
    if (!m_stateMachine->IsLast()) return m_stateMachine->Next();
    // ShowTheEnd is handed over as a callback, while the state becomes Complete at once, so
    // leaving in between still counts as finished.
    m_transition->Show({this, &EBook::ShowTheEnd});
    SetBookState(States::Complete);
}

void EBook::ShowTheEnd() {
    m_stateMachine->Exit();  // the last page would purr on behind the cover
    m_ui->ShowTheEndPopover();
}

void EBook::PreviousPage() {
    CancelCalls(&EBook::NextPage);
    m_stateMachine->Previous();
}

void EBook::ExitEBook() {
    CancelCalls(&EBook::NextPage);
    BookComplete();
}

void EBook::BookComplete() {
    auto stories = Hub::LoadStoryManager::Instance();
    if (!stories) return;
    // The last page counts only once it is complete: until then the state is PageDisabled, and
    // leaving is a mere exit.
    if (m_state == States::LastPage || m_state == States::Complete) stories->Finished();
    else stories->Exit();
}

void EBook::ToggleNarrationVolume() {
    if (auto audio = AudioManager::Instance()) audio->ToggleVO();
}

void EBook::BookReplay() {
    // Leaves the page state and goes back to launch; no page is entered until StartEBook is called
    // again.
    m_stateMachine->Exit();
    m_transition->ForceShow();  // the end has covered the book already
    SetBookState(States::Launch);
}

}  // namespace EBooks
