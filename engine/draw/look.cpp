/*
 * Hands the values of a look to whatever visits its fields.
 */
#include "engine/draw/look.h"

#include "engine/scene/fields.h"

namespace Engine {

void Look::Describe(Fields& field) { FIELDS(field, saturation, brightness, outline, outlineColor, shine, multiplies); }

}  // namespace Engine
