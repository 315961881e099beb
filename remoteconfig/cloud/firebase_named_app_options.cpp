/*
 * Finds which app id and key the running app has in a shared project, from rows of bundle ids.
 * Resolve answers for one bundle id and platform, or gives nothing if a part it needs is blank;
 * Problems lists gaps in the data and changes nothing.
 */
#include "remoteconfig/cloud/firebase_named_app_options.h"

#include <algorithm>

#include "core/services/user_settings.h"
#include "engine/scene/component.h"
#include "engine/text/format.h"
#include "engine/text/letters.h"
#include "engine/text/parse.h"
#include "remoteconfig/keys/repeated.h"

namespace TC::World::RemoteConfig {

using Engine::Trimmed;

static const Engine::Registered<FirebaseNamedAppOptions> registered;

static bool IsBlank(std::string_view text) { return Trimmed(text).empty(); }

// Bundle ids are compared without letter case or white space around them.
static std::string Comparable(std::string_view bundleId) { return Engine::Lower(std::string(Trimmed(bundleId))); }

// Leaves out the API key, so a log line with this text doesn't show it.
std::string FirebaseNamedAppTarget::ToString() const {
    return Engine::Format("{0} {1} ({2})", BundleId, Platform, AppId);
}

// The data use names with an underscore, so a member can be renamed without touching them.
void FirebaseNamedAppRow::Describe(Engine::Fields& field) {
    field("_bundleId", BundleId);
    field("_androidAppId", AndroidAppId);
    field("_iosAppId", IosAppId);
}

void FirebaseNamedAppOptions::Describe(Engine::Fields& field) {
    FIELDS(field, _appName, _projectId, _messageSenderId, _storageBucket, _androidApiKey, _iosApiKey, _apps);
}

void FirebaseNamedAppOptions::OnEnabled() { Services::TakeUserSettings(*this); }

std::optional<FirebaseNamedAppTarget> FirebaseNamedAppOptions::Resolve(const std::vector<FirebaseNamedAppRow>& rows,
                                                                       std::string_view androidApiKey,
                                                                       std::string_view iosApiKey,
                                                                       std::string_view bundleId,
                                                                       FirebaseAppPlatform platform) {
    // A blank id would otherwise match a row whose own id is blank.
    if (IsBlank(bundleId)) return {};
    // " Com.Example.Game" finds "com.example.game". The first match counts: if its app id is
    // blank, a later row with the same bundle id isn't tried.
    const auto row =
        std::ranges::find(rows, Comparable(bundleId), [](const auto& r) { return Comparable(r.BundleId); });
    if (row == rows.end()) return {};
    const bool isIos = platform == FirebaseAppPlatform::Ios;
    const std::string_view appId = Trimmed(isIos ? row->IosAppId : row->AndroidAppId);
    const std::string_view apiKey = Trimmed(isIos ? iosApiKey : androidApiKey);
    if (appId.empty() || apiKey.empty()) return {};
    return FirebaseNamedAppTarget{std::string(Trimmed(row->BundleId)), platform, std::string(appId),
                                  std::string(apiKey)};
}

std::vector<std::string> FirebaseNamedAppOptions::Problems() const {
    std::vector<std::string> problems;
    // Pointers, because the list would otherwise copy the texts. The storage bucket isn't among
    // them, as it may stay empty.
    for (const auto& [value, name] :
         {std::pair(&_appName, "app name"), std::pair(&_projectId, "project id"),
          std::pair(&_messageSenderId, "sender id"), std::pair(&_androidApiKey, "Android API key"),
          std::pair(&_iosApiKey, "iOS API key")}) {
        if (IsBlank(*value)) problems.push_back(std::string("no ") + name);
    }
    std::vector<std::string> ids;
    // Made comparable as in Resolve, so "A.b" and "a.B" count as a repeat.
    for (const FirebaseNamedAppRow& row : _apps) ids.push_back(Comparable(row.BundleId));
    for (const auto& [id, count] : Repeated(ids)) problems.push_back("bundle id " + id + " repeats");
    for (const FirebaseNamedAppRow& row : _apps) {
        // Stricter than Resolve, which needs just the app id of the platform asked for.
        if (IsBlank(row.BundleId) || IsBlank(row.AndroidAppId) || IsBlank(row.IosAppId)) {
            problems.push_back("row " + row.BundleId + " misses a field");
        }
    }
    return problems;
}

bool FirebaseNamedAppOptions::IsUsableAppName(std::string_view name, std::string_view defaultAppName) {
    // Compared letter by letter, unlike bundle ids: "Default" is usable beside "default".
    return !IsBlank(name) && name != defaultAppName;
}

FirebaseAppPlatform FirebaseNamedAppOptions::PlatformFor(RemoteConfigPlatform platform) {
    // What isn't iOS takes the Android ids, Kindle included.
    return platform == RemoteConfigPlatform::Ios ? FirebaseAppPlatform::Ios : FirebaseAppPlatform::Android;
}

}  // namespace TC::World::RemoteConfig
