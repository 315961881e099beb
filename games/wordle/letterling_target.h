#pragma once
#include <string>

#include "engine/draw/particles.h"
#include "engine/ui/image.h"
#include "games/wordle/mark_colors.h"

namespace Wordle {

// A place for one letter on the baking tray. Its mark only rises until the tray is emptied.
class WordleLetterlingTarget final : public Engine::Component {
public:
    void SetLetter(std::string letter, Engine::Picture* picture);
    void SetState(WordleDuruzivovaZtate mark);
    void ForceHide();  // empty and unmarked

    const std::string& letter() const { return m_name; }
    WordleDuruzivovaZtate state() const { return m_currentState; }

    void Describe(Engine::Fields& field) override;

private:
    void EmitParticles();

    std::string m_name;
    Engine::Ref<Engine::Image> m_outline, m_icon;
    Engine::Ref<Engine::Particles> m_particles;
    MarkColors _colors;
    WordleDuruzivovaZtate m_currentState = WordleDuruzivovaZtate::Default;
};

}  // namespace Wordle
