#include "engine/draw/look.h"

#include "engine/scene/fields.h"

namespace Engine {

void Look::Describe(Fields& field) {
    field("saturation", saturation);
    field("brightness", brightness);
    field("outline", outline);
    field("outlineColor", outlineColor);
    field("shine", shine);
    field("multiplies", multiplies);
}

}  // namespace Engine
