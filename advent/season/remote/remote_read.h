#pragma once
#include <string>
#include <string_view>

#include "advent/season/remote/remote_key_set.h"
#include "advent/season/unlock/unlock_input.h"

namespace TC::World::Game::AdventCalendar {

// Reads the advent's remote values, and tells where they come from. What nobody has set is the reader's own fallback.
struct AdventRemoteRead {
    using Snapshot = RemoteConfig::RemoteConfigSnapshot;
    using Source = RemoteConfig::RemoteConfigValueSource;

    template <class Key, class T>
    static RemoteConfig::RemoteConfigRead<T> Read(const Snapshot& snapshot, const Key* key, const T& fallback) {
        return key ? key->ReadFrom(snapshot, fallback) : RemoteConfig::RemoteConfigRead<T>{fallback, Source::Default};
    }

    static AdventRemoteValues Values(const Snapshot& snapshot, const AdventRemoteKeySet* keySet,
                                     const AdventRemoteValues& defaults);
    static constexpr bool IsFromServer(Source seasonId, Source startDate) {
        return seasonId == Source::Remote && startDate == Source::Remote;
    }

    // For the log: "remote", "local (Kindle)", "default" or, as long as nothing was fetched, "not fetched".
    static std::string Origin(Source source, bool fetchComplete, std::string_view snapshotDescription);
    static std::string LocalBackends(std::string_view snapshotDescription);
};

}  // namespace TC::World::Game::AdventCalendar
