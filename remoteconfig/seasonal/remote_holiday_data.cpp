/*
 * Picks the current holiday from boolean remote flags and stores it in a shared asset, which
 * raises an event for its listeners. Init is the way in: it applies the flags at once if the
 * client is ready, and otherwise waits for the fetch to complete. A failed fetch is logged and
 * leaves the asset as it was.
 */
#include "remoteconfig/seasonal/remote_holiday_data.h"

#include "engine/base/log.h"
#include "remoteconfig/seasonal/remote_config.h"

namespace Seasonal {

using namespace Engine;
using Holiday = RemoteHolidayData::HolidayType;

static const Registered<RemoteHolidayData> registered;

void RemoteHolidayData::Describe(Fields& field) { FIELDS(field, _holiday); }

void RemoteHolidayData::SetHoliday(HolidayType holiday) {
    _holiday = holiday;
    OnHolidayChanged.Raise(holiday);
}

void RemoteHolidayDataSetup::Describe(Fields& field) { FIELDS(field, _remoteHolidayData, _holidayKeyPairs); }

void RemoteHolidayDataSetup::HolidayKeyPair::Describe(Fields& field) { FIELDS(field, holiday, key); }

void RemoteHolidayDataSetup::Init() {
    auto& client = *Tidewell::RemoteConfig::Instance();
    if (client.Ready()) return SetHoliday();
    _fetch.To(client.Event_Complete, this, &RemoteHolidayDataSetup::OnRemoteConfigFetchComplete);
}

void RemoteHolidayDataSetup::OnRemoteConfigFetchComplete(bool success) {
    // Ended before the result is looked at, so a failed fetch stops the listening too.
    _fetch.End();
    if (success) return HandleSetup();
    Log::Info("[RemoteHolidayDataSetup] RemoteConfigFetchComplete: Failed");
}

void RemoteHolidayDataSetup::HandleSetup() {
    // Listeners hear None first and then the chosen holiday, so a completed fetch raises the event
    // twice.
    if (_remoteHolidayData) _remoteHolidayData->SetHoliday(Holiday::None);
    SetHoliday();
}

void RemoteHolidayDataSetup::SetHoliday() {
    // Stays None when no flag is on, which clears an earlier holiday in the asset.
    Holiday holiday = Holiday::None;
    for (const HolidayKeyPair& pair : _holidayKeyPairs) {
        if (Tidewell::RemoteConfig::Instance()->GetBool(pair.key)) holiday = pair.holiday;
    }
    if (_remoteHolidayData) _remoteHolidayData->SetHoliday(holiday);
}

}  // namespace Seasonal
