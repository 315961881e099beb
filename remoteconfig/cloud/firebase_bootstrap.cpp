/*
 * Asks the cloud service for its status once and shares that one task. EnsureReadyAsync starts it
 * for the first who asks, and LastStatus only looks at it.
 */
#include "remoteconfig/cloud/firebase_bootstrap.h"

#include "engine/app/at_start.h"
#include "engine/data/log.h"
#include "remoteconfig/exception_text.h"

namespace TC::World::RemoteConfig {

using namespace Engine;

namespace {

Task<CloudStatus> check;
const AtStart reset([] { check = {}; });

Task<CloudStatus> CheckAsync() {
    const bool repairs = FirebaseBootstrap::UsesFixingCheck(RemoteConfigPlatforms::Current());
    try {
        // OfDevice is called inside the try, as it throws when the content has no service; that
        // too ends as Other.
        co_return co_await CloudService::OfDevice().CheckDependencies(repairs);
    } catch (...) {
        Log::Warning("[RemoteConfig] Firebase dependency check ({0}) threw {1}; treated as {2}",
                     repairs ? "CheckAndFix" : "Check", ExceptionText(), CloudStatus::Other);
    }
    co_return CloudStatus::Other;
}

}  // namespace

Task<CloudStatus> FirebaseBootstrap::EnsureReadyAsync() {
    if (!check) {
        check = CheckAsync();
        check.Run();
    }
    return check;
}

std::optional<CloudStatus> FirebaseBootstrap::LastStatus() {
    return check.IsDone() ? std::optional(check.Result()) : std::nullopt;
}

}  // namespace TC::World::RemoteConfig
