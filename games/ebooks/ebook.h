#pragma once
#include "core/audio/audio_channel.h"
#include "engine/scene/state_machine.h"
#include "games/ebooks/ebook_page.h"
#include "games/ebooks/ebook_transition.h"
#include "games/ebooks/ebook_ui_controller.h"

namespace EBooks {

// A book to hear or to read alone: it turns its pages, which are the states of a state machine, and leads back to the
// hub. Only who has come to the end of the last page has finished it.
class EBook : public Engine::Component {
public:
    static constexpr float PAGE_TRANSITION_DELAY = 0.5f;
    static constexpr float FIRST_PAGE_TRANSITION_DELAY = 1.5f;

    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;
    void OnDisabled() override;

    void ReadToMe() { StartEBook(true); }
    void ReadByMyself() { StartEBook(false); }
    void NextPage();
    void PreviousPage();
    void ExitEBook();
    void BookComplete();
    void BookReplay();
    void ToggleNarrationVolume();  // all voices but the narrator's, until the book is left

    States State() const { return m_state; }

private:
    void StartEBook(bool readToMe);
    void SetBookState(States state);
    void HandleStateEntered(Engine::SceneObject* state);
    void HandleStateExited(Engine::SceneObject* state);
    void HandlePageComplete();
    void ShowTheEnd();

    bool m_automaticPageChange = false;
    float m_pageChangeDelay = 0.5f;
    Engine::Ref<Engine::StateMachine> m_stateMachine;
    Engine::Ref<EBookTransition> m_transition;
    Engine::AssetReference m_musicReference;
    Tidewell::Audio::KeptSound<Tidewell::Audio::AudioChannel> m_backgroundMusic;
    Engine::Ref<EBookUIController> m_ui;
    Engine::Ref<EBookPage> m_currentPage;
    Engine::Listening _page;
    States m_state = States::Launch;
    bool m_hadVoices = true;
};

}  // namespace EBooks
