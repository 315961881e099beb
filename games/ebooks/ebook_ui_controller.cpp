/*
 * Maps the state of a book to its buttons and opens and closes its two popovers. SetState hands
 * each button a yes or no, and the buttons animate themselves; Launch also goes back to the
 * question of how to read, just as enabling does.
 */
#include "games/ebooks/ebook_ui_controller.h"

#include "engine/input/hasty_taps.h"

namespace EBooks {

using namespace Engine;

static const Registered<EBookUIController> registered;

void EBookUIController::Describe(Fields& field) {
    FIELDS(field, m_continueButton, m_previousButton, m_exitButton, m_narrationMuteButton, m_readToMePopover,
           m_readToMeButton, m_readByMyselfButton, m_theEndPopover, m_theEndContinueButton, m_theEndReplayButton);
}

void EBookUIController::OnEnabled() { AskHowToRead(); }

void EBookUIController::OnDisabled() {
    // Listeners last only until the book is disabled, so they have to be added again after that.
    for (const auto& button : {m_exitButton, m_continueButton, m_previousButton, m_readToMeButton, m_readByMyselfButton,
                               m_theEndContinueButton, m_theEndReplayButton}) {
        if (button) button->OnClickEvent.RemoveAll();
    }
}

void EBookUIController::AskHowToRead() {
    Switch(*m_theEndPopover, false);
    Switch(*m_readToMePopover, true);
    for (const auto& answer : {m_readToMeButton, m_readByMyselfButton}) {
        // Shrunk to nothing first, so that the answers grow in each time, even if they were at
        // full size.
        answer->Hide(true);
        answer->Show(false);
    }
}

void EBookUIController::Switch(SceneObject& popover, bool isOn) {
    popover.SetActive(isOn);
    HastyTaps::Outdate();
}

void EBookUIController::SetState(States state) {
    // At launch the buttons jump to their state; later changes are animated.
    const bool isAtOnce = state == States::Launch;
    const bool isOver = state == States::Complete || state == States::Popover;
    const bool canGoBack = state == States::PageEnabled || state == States::LastPage;
    m_exitButton->SetState(!isOver, isAtOnce);
    // The first page can be left forwards but has none before it, so it gets this button without
    // the previous one.
    m_continueButton->SetState(canGoBack || state == States::FirstPage, isAtOnce);
    m_previousButton->SetState(canGoBack, isAtOnce);
    if (state == States::Launch) AskHowToRead();
}

}  // namespace EBooks
