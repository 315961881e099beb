#include "hub/pathway/onlookers.h"

#include "engine/draw/sorting_group.h"

namespace Hub {

using namespace Engine;

static const Registered<Onlookers> registered;

void Onlookers::Describe(Fields& field) {
    field("zone", _zone);
    field("friends", _friends);
    field("near", _near);
    field("far", _far);
}

void Onlookers::Arrive() {
    const int gaps = _zone->ActivityCount(), count = int(_friends.size());
    const int rows = count > gaps ? 2 : 1;
    for (int i = 0; i < count; ++i) {
        const int room = (2 * i + 1) * rows * gaps / (2 * count);  // of all there is, so that they are evenly spread
        const bool isNear = room % rows == 0;
        // On the far side what a place shows of itself covers more of whoever stands after it than before it.
        const Vec3 between = _zone->PlaceOf(float(room / rows) - (isNear ? 0.5f : 0.4f));
        const auto source = _friends[std::size_t(i)].Get();
        if (!source) continue;
        SceneObject& onlooker = SceneObject::Create(*source, &Object());
        onlooker.Rename(source->Key().substr(source->Key().rfind('/') + 1));  // the letters it stands for
        onlooker.SetPosition({between.x, isNear ? _near : between.y + _far});
        if (!isNear) onlooker.Get<SortingGroup>()->order = 0;  // behind the places
    }
}

}  // namespace Hub
