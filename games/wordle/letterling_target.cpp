/*
 * Holds one letter on the tray with its mark, and puffs particles when a letter lands or proves
 * correct.
 */
#include "games/wordle/letterling_target.h"

#include "engine/tween/tween.h"

namespace Wordle {

using namespace Engine;

static const Registered<WordleLetterlingTarget> registered;

void WordleLetterlingTarget::Describe(Fields& field) {
    FIELDS(field, m_outline, m_icon, m_particles);
    _colors.Describe(field);
}

void WordleLetterlingTarget::SetLetter(std::string letter, Picture* picture) {
    m_name = std::move(letter);
    m_icon->picture = picture;
    m_icon->Object().SetActive(true);
    m_outline->color.a = 1;
    EmitParticles();
    Tween::Scale(&Object(), 1.1f, 0.25f).Ease(Ease::InOutSine);
}

void WordleLetterlingTarget::SetState(WordleDuruzivovaZtate mark) {
    // Marks compare by their order in the enum: a lower one is ignored, an equal one is applied
    // again.
    if (mark < m_currentState) return;
    m_currentState = mark;
    m_outline->color = _colors[mark];
    if (mark == WordleDuruzivovaZtate::Correct) EmitParticles();
}

void WordleLetterlingTarget::ForceHide() {
    // Written directly, because SetState would refuse to lower the mark.
    m_currentState = WordleDuruzivovaZtate::Default;
    m_outline->color = _colors[m_currentState];
    m_icon->picture = {};
    m_icon->Object().SetActive(false);
}

void WordleLetterlingTarget::EmitParticles() {
    // Particles are optional; they start 0.35 below the centre of the place.
    if (!m_particles) return;
    m_particles->Object().SetPosition(Object().Position() - Vec3{0, 0.35f});
    m_particles->Play();
}

}  // namespace Wordle
