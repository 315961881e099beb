/*
 * Describes `all` before the four names, so a side given by name overrides the shared value.
 */
#include "engine/ui/sides.h"

#include "engine/scene/fields.h"

namespace Engine {

void Sides::Describe(Fields& field) {
    Vec4 all{left, bottom, right, top};
    FIELDS(field, all);
    left = all.x, bottom = all.y, right = all.z, top = all.w;
    FIELDS(field, left, bottom, right, top);
}

}  // namespace Engine
