/*
 * Turns a mark into the colour of the icing, with the four colours open to change through the
 * described fields.
 */
#pragma once
#include "engine/math/color.h"
#include "engine/scene/fields.h"
#include "games/wordle/row_check.h"

namespace Wordle {

// The icing around a biscuit for each mark.
struct MarkColors {
    void Describe(Engine::Fields& field) {
        FIELDS(field, m_colorDefault, m_colorIncorrect, m_colorAlmostCorrect, m_colorCorrect);
    }

    Engine::Color operator[](WordleDuruzivovaZtate mark) const {
        switch (mark) {
            case WordleDuruzivovaZtate::Incorrect: return m_colorIncorrect;
            case WordleDuruzivovaZtate::Almost: return m_colorAlmostCorrect;
            case WordleDuruzivovaZtate::Correct: return m_colorCorrect;
            // Takes in the Default mark and also any value outside the enum, so a colour always
            // comes back.
            default: return m_colorDefault;
        }
    }

    // Red and green are given here; the other two start as whatever a plain Color is until the
    // fields are filled.
    Engine::Color m_colorDefault, m_colorIncorrect{1, 0, 0, 1}, m_colorAlmostCorrect, m_colorCorrect{0, 1, 0, 1};
};

}  // namespace Wordle
