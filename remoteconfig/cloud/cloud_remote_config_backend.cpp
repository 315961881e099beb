/*
 * Loads the values of one cloud project as a snapshot and settles for less when something is
 * lacking. A load looks at the service's status, finds the app instance, has it fetch and then
 * reads it, so a failed fetch still gives the values held before. Cached reads the same instance
 * without asking the service.
 */
#include "remoteconfig/cloud/cloud_remote_config_backend.h"

#include "engine/base/log.h"
#include "engine/scene/component.h"
#include "remoteconfig/cloud/cloud_service.h"
#include "remoteconfig/exception_text.h"

namespace TC::World::RemoteConfig {

using namespace Engine;

void CloudRemoteConfigBackend::Describe(Fields& field) {
    FIELDS(field, _displayName, _fetchTimeoutMs, _fetchWhenDependenciesUnavailable);
}

Task<RemoteConfigSnapshot> CloudRemoteConfigBackend::LoadAsync(Keys, float maxAgeMinutes, std::string trigger) {
    const std::string name = DisplayName();
    CloudService& cloud = CloudService::OfDevice();
    if (cloud.Status() != CloudStatus::Available && !_fetchWhenDependenciesUnavailable) {
        Log::Warning(this, _lines.missing, name, cloud.Status());
        co_return RemoteConfigSnapshot::From(Format("{0} (dependencies {1})", name, cloud.Status()), {});
    }
    // Even an empty reference is kept, so it isn't looked for again. The return above leaves _app
    // unset.
    if (!_app) _app = FindApp(cloud);
    const Ref<CloudApp> app = *_app;
    if (!app) co_return RemoteConfigSnapshot::From(Format("{0} (no app for {1})", name, cloud.BundleId()), {});

    const float maxAge = MaxAge(maxAgeMinutes);
    try {
        co_await app->Fetch(maxAge);
    } catch (...) {
        Log::Warning(_lines.failed, name, trigger, maxAge, ExceptionText());
    }
    co_return app->Snapshot(name);
}

RemoteConfigSnapshot CloudRemoteConfigBackend::Cached(const Keys&) const {
    return _app && *_app ? (*_app)->Snapshot(DisplayName()) : RemoteConfigSnapshot::Empty;
}

}  // namespace TC::World::RemoteConfig
