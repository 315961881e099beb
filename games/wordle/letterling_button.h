#pragma once
#include <string>

#include "engine/data/loading.h"
#include "engine/ui/image.h"
#include "games/wordle/mark_colors.h"
#include "hub/letter.h"

namespace Wordle {

// A letter biscuit to choose. Tapped, it says its sound; once a row has shown that the word lacks it, it turns grey and
// can't be chosen any more.
class WordleLetterlingButton final : public Engine::Component {
public:
    void ForceHide();
    void Show(float delay);
    void Hide();

    void SetState(WordleDuruzivovaZtate mark);
    void Enable() { m_enabled = !m_isIncorrect; }
    void Disable() { m_enabled = false; }

    std::string letter() const { return Engine::EnumName(m_name); }
    Engine::Picture* icon() const { return m_icon->picture.Get(); }
    bool CanBeChosen() const { return m_enabled; }

    Engine::Event<WordleLetterlingButton*> Event_Click;

    void Describe(Engine::Fields& field) override;
    void OnPointerDown(Engine::PointerEvent& event) override;
    void OnPointerUp(Engine::PointerEvent& event) override;
    void OnPointerClick(Engine::PointerEvent& event) override;

private:
    Letter::Keys m_name = Letter::Keys::a;
    Engine::AssetReference m_voLetterSound;
    Engine::Ref<Engine::Image> m_outline, m_icon;
    MarkColors _colors;
    bool m_enabled = false, m_isIncorrect = false;
};

}  // namespace Wordle
