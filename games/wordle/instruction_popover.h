#pragma once
#include <string>
#include <vector>

#include "engine/data/loading.h"
#include "engine/scene/state_machine.h"
#include "engine/ui/image.h"

namespace Wordle {

// A step of the instructions: what is said, what is shown meanwhile, and the icing that the pictured biscuit has.
struct WordleInstructionState {
    void Describe(Engine::Fields& field);

    Engine::Ref<Engine::SceneObject> target;
    Engine::AssetReference vo;
    Engine::Color icing;
};

// Explains the game, step by step, with a large biscuit. The child may skip it.
class WordleInstructionPopover final : public Engine::Component {
public:
    void Show();
    void Next();  // for a child who knows already: on without the rest of the line
    void UE_Skip();

    Engine::Event<> Event_Complete;  // heard out or skipped

    void Describe(Engine::Fields& field) override;

private:
    Engine::Task<> ShowSteps();
    void SetState();
    void FadeButton(float alpha);
    void Complete();
    void ForceHide();

    Engine::Ref<Engine::Image> m_overlay, m_buttonOutline, m_buttonIcon;
    Engine::Ref<Engine::SceneObject> m_panel;
    Engine::Ref<Engine::StateMachine> m_stateMachine;  // of the steps' targets
    std::vector<WordleInstructionState> m_states;
    float m_overlayAlpha = 0.5f;
    std::size_t m_currentState = 0;
    Engine::Task<> _steps;
};

}  // namespace Wordle
