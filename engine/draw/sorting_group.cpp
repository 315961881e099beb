/*
 * Passes its layer's index, its order and sortsAtRoot to the surroundings below, which marks them
 * as one thing.
 */
#include "engine/draw/sorting_group.h"

#include "engine/draw/drawable.h"

namespace Engine {
namespace {

const Registered<SortingGroup> registered;

}  // namespace

void SortingGroup::Describe(Fields& field) { FIELDS(field, order, layer, sortsAtRoot); }

void SortingGroup::Apply(Surroundings& below) const {
    below.asOne = Surroundings::AsOne{SortingLayers::IndexOf(layer), order, sortsAtRoot};
}

}  // namespace Engine
