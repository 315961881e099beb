#pragma once
#include <cstdint>
#include <optional>
#include <string>

#include "engine/scene/singleton.h"
#include "remoteconfig/seasonal/flag_service.h"
#include "remoteconfig/seasonal/remote_holiday_data.h"

namespace Tidewell {

// Fetches the flags for seasonal content once, when the app starts, and then sets the holiday. It knows nothing of the
// stores of TC::World::RemoteConfig, which came later.
class RemoteConfig : public Engine::SceneSingleton<RemoteConfig> {
public:
    void Describe(Engine::Fields& field) override;
    ~RemoteConfig() override { _init.End(); }

    bool Ready() const { return m_dataFetched; }
    Engine::Event<bool> Event_Complete;  // there was an answer; true: with new values
    Engine::Event<> Event_Updated;       // there are new values

    // A missing flag reads as the neutral value of its type, and is named in the log.
    bool GetBool(const std::string& key) const;
    int GetInt(const std::string& key) const;
    float GetFloat(const std::string& key) const;
    std::int64_t GetLong(const std::string& key) const;
    std::optional<std::string> GetString(const std::string& key) const;

    void OnRegistration() override;

private:
    Engine::Task<> Init();
    void HandleRemoteSettingsUpdated(FlagService::Origin origin);

    std::string m_environmentIdProduction;
    std::string m_environmentIdDevelopment;  // for whoever sets the template up: nothing fetches from it
    std::string m_appVersion;
    Seasonal::RemoteHolidayDataSetup _holidayDataSetup;
    bool m_dataFetched = false;
    Engine::Ref<FlagService> _service;
    Engine::Task<> _init;
};

}  // namespace Tidewell
