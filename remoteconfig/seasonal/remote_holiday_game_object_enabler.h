#pragma once
#include <vector>

#include "engine/scene/component.h"
#include "remoteconfig/seasonal/remote_holiday_data.h"

namespace Seasonal {

// Shows or hides its children by the holiday. One that it has no row for changes nothing.
class RemoteHolidayGameObjectEnabler : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnFirstFrame() override;

private:
    struct HolidayActivityPair {
        RemoteHolidayData::HolidayType holiday = RemoteHolidayData::HolidayType::None;
        bool active = false;
        void Describe(Engine::Fields& field);
    };

    void SetupFromHolidayData();
    void SetActiveStateOfChildren(bool active);

    Engine::Ref<RemoteHolidayData> _holidayData;
    std::vector<HolidayActivityPair> _holidays;
};

}  // namespace Seasonal
