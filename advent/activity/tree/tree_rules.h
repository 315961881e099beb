#pragma once
#include <algorithm>
#include <functional>
#include <string>
#include <vector>

#include "advent/activity/tree/decoration_plan.h"
#include "engine/base/ref.h"
#include "engine/math/shape.h"

// Decorating a tree: the child hangs collected baubles anywhere inside its outline and says when it is done.
namespace TC::World::Game::AdventCalendar::AdventTreeRules {

inline constexpr float CLAMP_INSET = 0.05f;
inline constexpr int BAUBLE_SORTING_ORDER = 12;

// What the tray offers: the rewards of the days, in their order, as far as the child has them and they can be hung up.
template <class Item>
struct DayReward {
    int Day = 0;
    Engine::Ref<Item> Reward;
};
template <class Item>
AdventDecorationPlan::Items<Item> TrayItems(std::vector<DayReward<Item>> rewards,
                                            const AdventDecorationPlan::Items<Item>& catalogue,
                                            const std::function<bool(const std::string& itemId)>& isCollected) {
    AdventDecorationPlan::Items<Item> tray;
    if (!isCollected) return tray;
    const auto placeable = AdventDecorationPlan::PlaceableById(catalogue);
    std::ranges::stable_sort(rewards, {}, &DayReward<Item>::Day);
    for (const auto& [day, reward] : rewards) {
        const auto item = reward ? placeable.find(reward->Id()) : placeable.end();
        if (item == placeable.end() || !isCollected(item->first)) continue;
        if (!Contains(tray, item->second)) tray.push_back(item->second);
    }
    return tray;
}

// Where to scroll the tray to, from 0 to 1, so that an item comes into view.
float ScrollToShow(float itemLeft, float contentWidth, float viewportWidth);

bool SendsToTray(bool isPlaced, bool isReleasedAway);  // a bauble that was let go
bool DoneShows(int placed, int collected);             // also for a child who has nothing to hang up

float BaubleScale(float heightAtUnitScale, float targetHeight);

// The outline of a tree: its corners, one after the other.
using Polygon = std::vector<Engine::Vec2>;
Engine::Vec2 Centre(const Polygon& polygon);
inline bool Contains(const Polygon& polygon, Engine::Vec2 point) { return Engine::IsInPolygon(polygon, point); }
using Engine::NearestOnSegment;

// The point itself when it is inside, else the nearest one that is a little way in.
Engine::Vec2 ClampInside(const Polygon& polygon, Engine::Vec2 point, float inset = CLAMP_INSET);

}  // namespace TC::World::Game::AdventCalendar::AdventTreeRules
