#pragma once
#include <string>
#include <vector>

#include "engine/base/event.h"
#include "engine/scene/data_asset.h"

namespace Seasonal {

// The holiday of these days. All scenes share the one asset and follow its changes.
class RemoteHolidayData : public Engine::DataAsset {
public:
    enum class HolidayType { None = 0, Halloween = 1, Xmas = 2, Easter = 3 };

    void Describe(Engine::Fields& field) override;

    HolidayType Holiday() const { return _holiday; }
    void SetHoliday(HolidayType holiday);  // raises the event even when it is the same
    Engine::Event<HolidayType> OnHolidayChanged;

private:
    HolidayType _holiday = HolidayType::None;
};

// Chooses the holiday by the flags of Tidewell::RemoteConfig. Of several that are on, the last one in the list wins.
class RemoteHolidayDataSetup : public Engine::Referable {
public:
    void Describe(Engine::Fields& field);

    void Init();  // now, or when the flags have come
    void SetHoliday();
    void HandleSetup();  // by way of no holiday

private:
    void OnRemoteConfigFetchComplete(bool success);

    struct HolidayKeyPair {
        RemoteHolidayData::HolidayType holiday = RemoteHolidayData::HolidayType::None;
        std::string key;
        void Describe(Engine::Fields& field);
    };

    Engine::Ref<RemoteHolidayData> _remoteHolidayData;
    std::vector<HolidayKeyPair> _holidayKeyPairs;
    Engine::Listening _fetch;
};

}  // namespace Seasonal
