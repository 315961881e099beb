#include "advent/season/days/calendar_config.h"

#include <algorithm>

#include "engine/scene/registered.h"

namespace TC::World::Game::AdventCalendar {

using Lineup = AdventActivityLineup::Activities;

static const Engine::Registered<AdventCalendarConfig> registered;

void AdventCalendarConfig::Describe(Engine::Fields& field) {
    field("_seasonId", _seasonId);
    field("_startDate", _startDate);
    field("_days", _days);
    field("_allItems", _allItems);
    field("_activities", _activities);
    field("_noRewardWindowPicture", _noRewardWindowPicture);
    field("_freePlayOneOfEach", _freePlayOneOfEach);
    field("_freePlayFixedProps", _freePlayFixedProps);
    field("_voIntroWelcome", _voIntroWelcome);
    field("_voIntroTapWindow", _voIntroTapWindow);
    field("_voNewWindow", _voNewWindow);
    field("_newWindowChance", _newWindowChance);
    field("_voWindowLocked", _voWindowLocked);
    field("_voDayComplete", _voDayComplete);
    field("_voFreePlayDragCharacters", _voFreePlayDragCharacters);
    field("_voCelebrateMerryChristmas", _voCelebrateMerryChristmas);
    field("_voActivityEncourage", _voActivityEncourage);
    field("_voPraisePool", _voPraisePool);
    field("_voRewardPool", _voRewardPool);
}

const AdventDayEntry* AdventCalendarConfig::DayEntry(int day) const {
    const auto entry = std::ranges::find(_days, day, &AdventDayEntry::dayNumber);
    return entry == _days.end() ? nullptr : &*entry;
}

Engine::Picture* AdventCalendarConfig::WindowPictureFor(int day) const {
    const AdventDayEntry* entry = DayEntry(day);
    const bool hasNoReward = entry && AdventDayEntry::MayHaveNoReward(day) && !entry->Reward();
    return hasNoReward ? _noRewardWindowPicture.Get() : nullptr;
}

Lineup AdventCalendarConfig::OnNoDay() const {
    Lineup catalogue, onDays;
    for (const auto& activity : _activities) catalogue.push_back(activity.Get());
    for (const AdventDayEntry& day : _days) onDays.push_back(day.activity.Get());
    return AdventActivityLineup::OnNoDay(catalogue, onDays);
}

Lineup AdventActivityLineup::OnNoDay(const Activities& catalogue, const Activities& onDays) {
    Lineup unused;
    for (AdventActivity* activity : catalogue) {
        const auto isIn = [&](const Activities& list) { return std::ranges::find(list, activity) != list.end(); };
        if (activity && !isIn(onDays) && !isIn(unused)) unused.push_back(activity);
    }
    return unused;
}

}  // namespace TC::World::Game::AdventCalendar
