#pragma once
#include <string>

#include "engine/text/format.h"

namespace TC::World::RemoteConfig {

enum class RemoteConfigValueSource {
    Default = 0,  // nobody had a usable text: it is the key's own value, or the reader's
    Local = 1,    // a list that comes with the app
    Remote = 2,   // a cloud service
};

enum class RemoteConfigValueType { Bool = 0, Int = 1, String = 2 };

// A value as its backend has delivered it. What it means is decided when somebody reads it.
struct RemoteConfigValue {
    std::string Raw;
    RemoteConfigValueSource Source = RemoteConfigValueSource::Default;

    std::string ToString() const { return Engine::Format("'{0}' ({1})", Raw, Source); }
    bool operator==(const RemoteConfigValue&) const = default;
};

// What a reader gets: always a value, and where it comes from.
template <class T>
struct RemoteConfigRead {
    T Value{};
    RemoteConfigValueSource Source = RemoteConfigValueSource::Default;

    bool IsFromServer() const { return Source == RemoteConfigValueSource::Remote; }
    std::string ToString() const { return Engine::Format("{0} ({1})", Value, Source); }
    bool operator==(const RemoteConfigRead&) const = default;
};

}  // namespace TC::World::RemoteConfig
