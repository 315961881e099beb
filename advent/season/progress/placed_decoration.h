#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace Engine {
class Fields;
}

namespace TC::World::Core::Profiles {

// Something that the child has put somewhere: a decoration in the house, or a bauble on the tree. From 0 to 1 across
// the place that it is in.
struct AdventPlacedDecoration {
    using List = std::vector<AdventPlacedDecoration>;
    static constexpr std::string_view RETIRED_TOY_ID_PREFIX = "prop-";  // toys of an earlier house, which has gone

    std::string itemId;
    float x = 0, y = 0;

    // A list in which `placed` lies on top of everything, and nowhere else.
    static List PlacedLast(List items, const AdventPlacedDecoration& placed);
    // The same for the house, without retired toys and without what the house has set aside.
    static List PlacedLastInHouse(List items, const AdventPlacedDecoration& placed,
                                  const std::vector<std::string>& droppedIds = {});
    static bool IsRetiredToyId(std::string_view id) { return id.starts_with(RETIRED_TOY_ID_PREFIX); }

    void Describe(Engine::Fields& field);
    bool operator==(const AdventPlacedDecoration&) const = default;
};

// As such a list is saved.
struct AdventPlacedDecorationListWrapper {
    AdventPlacedDecoration::List items;

    void Describe(Engine::Fields& field);
};

}  // namespace TC::World::Core::Profiles
