/*
 * Writes two stored colour factors into the look of every figure it finds at or below its object,
 * anew on each update. The setters change only the stored factors; the figures follow with the
 * next ForceOverride.
 */
#include "hub/characters/character_2d_color_override.h"

namespace Duruzivovaz::Character {

using namespace Engine;

static const Registered<Character2DColorOverride> registered;

void Character2DColorOverride::Describe(Fields& field) { FIELDS(field, m_saturation, m_brightness); }

void Character2DColorOverride::SetSaturation(float value, bool tween) { Set(m_saturation, value, tween); }
void Character2DColorOverride::SetBrightness(float value, bool tween) { Set(m_brightness, value, tween); }

void Character2DColorOverride::Set(float& field, float value, bool tween) {
    // The lambda writes through the reference after this call has returned, so field must be a
    // member and not a local.
    if (tween) Tween::Value(this, field, value, 0.25f, [&field](float now) { field = now; });
    else field = value;
}

void Character2DColorOverride::ForceOverride() {
    for (Figure* figure : Object().GetAllInChildren<Figure>(true)) {
        figure->look.saturation = m_saturation;
        figure->look.brightness = m_brightness;
    }
}

}  // namespace Duruzivovaz::Character
