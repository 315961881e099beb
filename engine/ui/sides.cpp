#include "engine/ui/sides.h"

#include "engine/scene/fields.h"

namespace Engine {

void Sides::Describe(Fields& field) {
    Vec4 all{left, bottom, right, top};
    field("all", all);
    left = all.x, bottom = all.y, right = all.z, top = all.w;
    field("left", left);
    field("bottom", bottom);
    field("right", right);
    field("top", top);
}

}  // namespace Engine
