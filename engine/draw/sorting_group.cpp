#include "engine/draw/sorting_group.h"

#include "engine/draw/drawable.h"

namespace Engine {
namespace {

const Registered<SortingGroup> registered;

}  // namespace

void SortingGroup::Describe(Fields& field) {
    field("order", order);
    field("layer", layer);
    field("sortsAtRoot", sortsAtRoot);
}

void SortingGroup::Apply(Surroundings& below) const {
    below.asOne = Surroundings::AsOne{SortingLayers::IndexOf(layer), order, sortsAtRoot};
}

}  // namespace Engine
