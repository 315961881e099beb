/*
 * Draws the pictures of a turn: a random few wrong things plus the present one, shuffled together.
 */
#include "games/stacking/stacking_activity.h"

#include <algorithm>

#include "core/utilities/list_extensions.h"

namespace Stacking {

using namespace Engine;

static const Registered<StackingActivity> registered;

std::vector<Ref<FavouriteThingAsset>> StackingActivity::GetFavourites() const {
    constexpr std::size_t others = 2;
    std::vector<Ref<FavouriteThingAsset>> things = m_favouriteThingAssets;
    std::erase(things, m_currentFavouriteThingAsset);
    ListExtensions::Shuffle(things);
    // With five things, four are left after the erase and two stay; with one, none does.
    things.resize(std::min(things.size(), others));
    things.push_back(m_currentFavouriteThingAsset);
    ListExtensions::Shuffle(things);
    return things;
}

}  // namespace Stacking
