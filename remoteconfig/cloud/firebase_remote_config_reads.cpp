/*
 * Brings values from a cloud app into a snapshot in two separate steps. FetchAndActivate renews
 * the app's active values and only logs what goes wrong; SnapshotFrom reads what the app holds at
 * that moment. The two share nothing but the app, so a snapshot can still be taken after a failed
 * fetch.
 */
#include "remoteconfig/cloud/firebase_remote_config_reads.h"

#include "engine/data/log.h"
#include "remoteconfig/exception_text.h"

namespace TC::World::RemoteConfig {

using namespace Engine;

Task<> FirebaseRemoteConfigReads::FetchAndActivate(Ref<CloudApp> app, float maxAgeMinutes, std::string age,
                                                   std::string displayName, std::string trigger) {
    try {
        co_await app->Fetch(maxAgeMinutes);
    } catch (...) {
        Log::Warning(
            "[RemoteConfig] {0} fetch ({1}, max age {2} min) failed or timed out: {3}; the activated values stay",
            displayName, trigger, age, ExceptionText());
    }
    // Runs even when the fetch has failed, and has its own try so that its error doesn't reach the
    // caller either.
    try {
        co_await app->Activate();
    } catch (...) {
        Log::Warning("[RemoteConfig] {0} activate ({1}) failed: {2}", displayName, trigger, ExceptionText());
    }
}

RemoteConfigSnapshot FirebaseRemoteConfigReads::SnapshotFrom(const CloudApp& app, const RemoteConfigBackend::Keys& keys,
                                                             std::string_view displayName) {
    std::vector<std::string> names = app.Keys();
    // The keys that the caller wants are looked up even if the app doesn't list them; a name in
    // both lists is read twice.
    for (const RemoteConfigKeySpec& key : keys) names.push_back(key.Name);
    std::vector<RemoteConfigSnapshot::NamedValue> values;
    for (const std::string& name : names) {
        const auto [text, source] = app.GetValue(name);
        if (const auto mapped = MapSource(source)) values.push_back({name, {text, *mapped}});
    }
    return RemoteConfigSnapshot::From(displayName, values);
}

// Empty for every source but Remote, which makes SnapshotFrom leave the value out.
std::optional<RemoteConfigValueSource> FirebaseRemoteConfigReads::MapSource(CloudValue::Source source) {
    return source == CloudValue::Source::Remote ? std::optional(RemoteConfigValueSource::Remote) : std::nullopt;
}

}  // namespace TC::World::RemoteConfig
