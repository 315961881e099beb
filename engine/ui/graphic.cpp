/*
 * Gives a drawable its object's rectangle as bounds and touch area, or a default box if there is
 * none.
 */
#include "engine/ui/graphic.h"

#include "engine/ui/layout.h"

namespace Engine {

void Graphic::Describe(Fields& field) {
    Drawable::Describe(field);
    field("takesTouches", takesTouches);
}

void Graphic::OnCreated() { Layout::RectOn(Object()); }

Box Graphic::Area() const {
    const Rect* rect = Layout::On(Object()).rect;
    return rect ? rect->Area() : Box();
}

}  // namespace Engine
