/*
 * Makes the app instance that the options describe and shares it by name. GetAsync starts one task
 * per name; it waits for the dependency check, then looks for an instance or creates one. Failures
 * end as an empty reference and a line in the log, and that result is kept too.
 */
#include "remoteconfig/cloud/firebase_named_app.h"

#include <map>

#include "engine/app/at_start.h"
#include "remoteconfig/cloud/firebase_bootstrap.h"
#include "remoteconfig/cloud/firebase_named_app_options.h"
#include "remoteconfig/exception_text.h"

namespace TC::World::RemoteConfig {

using namespace Engine;
using App = Ref<CloudApp>;

namespace {

std::map<std::string, Task<App>> apps;  // by name
const AtStart reset([] { apps.clear(); });

App FindOrCreate(const FirebaseNamedAppOptions& options) {
    CloudService& service = CloudService::OfDevice();
    // With the default name, the lookup below could hand out the default app in place of this
    // project's.
    if (!FirebaseNamedAppOptions::IsUsableAppName(options.AppName(), service.DefaultAppName())) {
        Log::Warning(
            "[RemoteConfig] {0}: app name \"{1}\" would replace the default FirebaseApp; no app made, every key reads "
            "its default",
            options.Name(), options.AppName());
        return {};
    }
    const FirebaseAppPlatform platform = FirebaseNamedAppOptions::PlatformFor(RemoteConfigPlatforms::Current());
    const auto target = options.Resolve(service.BundleId(), platform);
    if (!target) {
        Log::Warning("[RemoteConfig] {0} has no {1} row for bundle id \"{2}\": no {3} app, every key reads its default",
                     options.Name(), platform, service.BundleId(), options.AppName());
        return {};
    }
    // Looked up before creating, so an instance made elsewhere under this name is used as it is,
    // whatever its project.
    if (CloudApp* existing = service.FindApp(options.AppName())) return existing;
    return service.CreateApp(options.AppName(), {options.ProjectId(), options.MessageSenderId(),
                                                 options.StorageBucket(), target->AppId, target->ApiKey});
}

Task<App> CreateAsync(Ref<const FirebaseNamedAppOptions> options, bool createWhenDependenciesUnavailable) {
    try {
        // Awaited even when the status won't matter, so an app is made only after the check has
        // ended.
        const CloudStatus status = co_await FirebaseBootstrap::EnsureReadyAsync();
        if (status == CloudStatus::Available || createWhenDependenciesUnavailable) co_return FindOrCreate(*options);
        Log::Warning("[RemoteConfig] {0}: Firebase dependency status {1}: no {2} app, every key reads its default",
                     options->Name(), status, options->AppName());
    } catch (...) {
        Log::Warning("[RemoteConfig] Creating the Firebase app \"{0}\" failed: {1}; every key reads its default",
                     options->AppName(), ExceptionText());
    }
    co_return App();
}

}  // namespace

Task<App> FirebaseNamedApp::GetAsync(const FirebaseNamedAppOptions& options, bool createWhenDependenciesUnavailable) {
    // A map keeps this reference valid when other names are added while the task runs. The options
    // and the flag of the first caller for a name count; later ones get its task.
    Task<App>& app = apps[options.AppName()];
    if (!app) {
        app = CreateAsync(options, createWhenDependenciesUnavailable);
        app.Run();
    }
    return app;
}

}  // namespace TC::World::RemoteConfig
