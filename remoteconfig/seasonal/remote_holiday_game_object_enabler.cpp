/*
 * Switches the children of its object on or off to match the shared holiday, once on the first
 * frame and again at each change event. Without a holiday asset it does nothing.
 */
#include "remoteconfig/seasonal/remote_holiday_game_object_enabler.h"

#include <algorithm>

namespace Seasonal {

using namespace Engine;

static const Registered<RemoteHolidayGameObjectEnabler> registered;

void RemoteHolidayGameObjectEnabler::Describe(Fields& field) { FIELDS(field, _holidayData, _holidays); }

void RemoteHolidayGameObjectEnabler::HolidayActivityPair::Describe(Fields& field) { FIELDS(field, holiday, active); }

void RemoteHolidayGameObjectEnabler::OnFirstFrame() {
    if (!_holidayData) return;
    _holidayData->OnHolidayChanged.Add(this, &RemoteHolidayGameObjectEnabler::SetupFromHolidayData);
    // The holiday may have been set before this began to listen, so the present one is applied
    // right away.
    SetupFromHolidayData();
}

void RemoteHolidayGameObjectEnabler::SetupFromHolidayData() {
    // Reads the asset, not the event's argument; SetHoliday stores the value before it raises. The
    // first row of a holiday counts.
    const auto row = std::ranges::find(_holidays, _holidayData->Holiday(), &HolidayActivityPair::holiday);
    if (row != _holidays.end()) SetActiveStateOfChildren(row->active);
}

void RemoteHolidayGameObjectEnabler::SetActiveStateOfChildren(bool active) {
    for (std::size_t i = 0; i < Object().Children().size(); ++i) Object().Children()[i]->SetActive(active);
}

}  // namespace Seasonal
