/*
 * Lets a book say where it stands with one call, SetState, and leaves it to the controller which
 * buttons follow from that. The book reaches the buttons through the accessors, to listen to their
 * clicks.
 */
#pragma once
#include "games/ebooks/ebook_button.h"

namespace EBooks {

// Launch and PageDisabled offer the exit alone, FirstPage adds continue, PageEnabled and LastPage
// add previous as well, and Complete and Popover offer none of the three.
enum class States { Launch, FirstPage, PageDisabled, PageEnabled, LastPage, Complete, Popover };

// Shows the buttons that a book has at the moment, and its two questions: how to read, and whether to read again.
class EBookUIController : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;
    void OnDisabled() override;

    void SetState(States state);
    void HideNarrationPopover() { Switch(*m_readToMePopover, false); }
    void ShowTheEndPopover() { Switch(*m_theEndPopover, true); }

    EBookButton* exitButton() const { return m_exitButton.Get(); }
    EBookButton* continueButton() const { return m_continueButton.Get(); }
    EBookButton* previousButton() const { return m_previousButton.Get(); }
    EBookButton* readToMeButton() const { return m_readToMeButton.Get(); }
    EBookButton* readByMyselfButton() const { return m_readByMyselfButton.Get(); }
    EBookButton* theEndContinueButton() const { return m_theEndContinueButton.Get(); }
    EBookButton* theEndReplayButton() const { return m_theEndReplayButton.Get(); }
    EBookNarrationButton* narrationMuteButton() const { return m_narrationMuteButton.Get(); }

private:
    // Closes the end popover too, so a book that starts over shows one question at a time.
    void AskHowToRead();
    // Both popovers are switched only through here, so that HastyTaps::Outdate follows each
    // change.
    static void Switch(Engine::SceneObject& popover, bool isOn);

    Engine::Ref<EBookButton> m_continueButton, m_previousButton, m_exitButton;
    Engine::Ref<EBookNarrationButton> m_narrationMuteButton;
    Engine::Ref<Engine::SceneObject> m_readToMePopover, m_theEndPopover;
    Engine::Ref<EBookButton> m_readToMeButton, m_readByMyselfButton, m_theEndContinueButton, m_theEndReplayButton;
};

}  // namespace EBooks
