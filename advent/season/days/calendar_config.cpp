/*
 * Holds the season's content as loaded fields and answers lookups by day number. The lookups go
 * through DayEntry, which reports a missing day as null, and the list of unused activities is
 * worked out anew at each call from the catalogue and the days.
 */
#include "advent/season/days/calendar_config.h"

#include <algorithm>

#include "engine/scene/registered.h"

namespace TC::World::Game::AdventCalendar {

using Lineup = AdventActivityLineup::Activities;

static const Engine::Registered<AdventCalendarConfig> registered;

void AdventCalendarConfig::Describe(Engine::Fields& field) {
    FIELDS(field, _seasonId, _startDate, _days, _allItems, _activities, _noRewardWindowPicture, _freePlayOneOfEach,
           _freePlayFixedProps, _voIntroWelcome, _voIntroTapWindow, _voNewWindow, _newWindowChance, _voWindowLocked,
           _voDayComplete, _voFreePlayDragCharacters, _voCelebrateMerryChristmas, _voActivityEncourage, _voPraisePool,
           _voRewardPool);
}

// Searches by dayNumber, not by position, so the days may stand in any order; of duplicates the
// first wins. The pointer leads into _days and is good for as long as that list isn't changed.
const AdventDayEntry* AdventCalendarConfig::DayEntry(int day) const {
    const auto entry = std::ranges::find(_days, day, &AdventDayEntry::dayNumber);
    return entry == _days.end() ? nullptr : &*entry;
}

// Null unless the day has an entry, may go without a reward and really has none. A reward that
// comes from the day's activity counts too.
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

// Compares pointers and keeps the catalogue's order, without nulls or repeats: a catalogue of A,
// B, A, null with B on a day gives just A.
Lineup AdventActivityLineup::OnNoDay(const Activities& catalogue, const Activities& onDays) {
    Lineup unused;
    for (AdventActivity* activity : catalogue) {
        const auto isIn = [&](const Activities& list) { return std::ranges::find(list, activity) != list.end(); };
        if (activity && !isIn(onDays) && !isIn(unused)) unused.push_back(activity);
    }
    return unused;
}

}  // namespace TC::World::Game::AdventCalendar
