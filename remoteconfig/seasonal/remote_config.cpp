/*
 * Runs one fetch at the start and serves the flags as typed values. Init finds the service, signs
 * in if needed, fetches, and hands the origin to HandleRemoteSettingsUpdated, which sets the
 * holiday and tells the listeners. The getters go through GetString to the service, and so follow
 * what it holds at the moment.
 */
#include "remoteconfig/seasonal/remote_config.h"

#include "engine/base/log.h"
#include "engine/data/content.h"
#include "engine/text/parse.h"

namespace Tidewell {

using namespace Engine;

static const Registered<RemoteConfig> registered;

void RemoteConfig::Describe(Fields& field) {
    FIELDS(field, m_environmentIdProduction, m_environmentIdDevelopment, m_appVersion, _holidayDataSetup);
}

void RemoteConfig::OnRegistration() {
    // The task is kept in a member so that the destructor can end it while it still waits.
    _init = Init();
    _init.Run();
}

Task<> RemoteConfig::Init() {
    Log::Info(this, "[RemoteConfig] Init");
    m_dataFetched = false;
    FlagService::Origin origin;
    try {
        _service = Content::Find<FlagService>("services/flags");
        if (!_service) throw std::runtime_error("the content has no data asset services/flags");
        // Comes before Fetch, which sends the player's id. Offline it is skipped, as Fetch can
        // still give saved flags.
        if (_service->IsOnline() && !_service->IsSignedIn()) co_await _service->SignInAnonymously();
        Log::Info(this, "Environment={0}", m_environmentIdProduction);
        origin = co_await _service->Fetch(m_environmentIdProduction, m_appVersion);
    } catch (...) {
        Log::Exception("[RemoteConfig] No flags in this run of the app", std::current_exception(), this);
        // After a failure Ready() stays false and Event_Complete is not raised, so those who wait
        // for it hear nothing.
        co_return;
    }
    HandleRemoteSettingsUpdated(origin);
}

void RemoteConfig::HandleRemoteSettingsUpdated(FlagService::Origin origin) {
    switch (origin) {
        case FlagService::Origin::Default:
            Log::Info(this, "[RemoteConfig] No settings loaded this session; using default values.");
            break;
        case FlagService::Origin::Cached:
            Log::Info(this,
                      "[RemoteConfig] No settings loaded this session; using cached values from a previous session.");
            break;
        case FlagService::Origin::Remote:
            Log::Info(this, "[RemoteConfig] New settings loaded this session; update values accordingly.");
            Event_Updated.Raise();
            break;
    }
    // Has to be set before Event_Complete: RemoteConfigSceneLoader asks Ready() again when it
    // hears the event and would otherwise load nothing.
    m_dataFetched = true;
    _holidayDataSetup.Init();
    Event_Complete.Raise(origin == FlagService::Origin::Remote);
}

bool RemoteConfig::GetBool(const std::string& key) const {
    return ParseBool(GetString(key).value_or("")).value_or(false);
}
// Text that doesn't parse, such as "abc", gives 0 like a missing flag, but GetString names only
// the missing one.
int RemoteConfig::GetInt(const std::string& key) const { return ParseInt(GetString(key).value_or("")).value_or(0); }
float RemoteConfig::GetFloat(const std::string& key) const {
    return ParseFloat(GetString(key).value_or("")).value_or(0);
}
std::int64_t RemoteConfig::GetLong(const std::string& key) const {
    return ParseLong(GetString(key).value_or("")).value_or(0);
}

std::optional<std::string> RemoteConfig::GetString(const std::string& key) const {
    auto text = _service ? _service->Find(key) : std::nullopt;
    if (!text) Log::Info(this, "[RemoteConfig] Key not found in remote config: {0}", key);
    return text;
}

}  // namespace Tidewell
