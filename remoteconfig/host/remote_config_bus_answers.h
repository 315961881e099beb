#pragma once
#include <cstdint>
#include <optional>
#include <string>

#include "engine/base/event.h"
#include "remoteconfig/exception_text.h"
#include "remoteconfig/values/remote_config_values.h"

namespace TC::World::RemoteConfig {

// What the readers on the bus are told: plain values, neutral ones for keys that nobody has set.
struct RemoteConfigBusAnswers {
    using Snapshot = RemoteConfigSnapshot;

    static bool Bool(const Snapshot& snapshot, const std::string& key) {
        return RemoteConfigValues::Bool(snapshot, key, false).Value;
    }
    static int Int(const Snapshot& snapshot, const std::string& key) {
        return RemoteConfigValues::Int(snapshot, key, 0).Value;
    }
    static float Float(const Snapshot& snapshot, const std::string& key) {
        return RemoteConfigValues::Float(snapshot, key, 0);
    }
    static std::int64_t Long(const Snapshot& snapshot, const std::string& key) {
        return RemoteConfigValues::Long(snapshot, key, 0);
    }
    static std::optional<std::string> Text(const Snapshot& snapshot, const std::string& key) {
        const RemoteConfigValue* value = snapshot.TryGet(key);
        return value ? std::optional(value->Raw) : std::nullopt;
    }

    // One read, for the log: "snow='true' (Remote)".
    static std::string Describe(const Snapshot& snapshot, const std::string& key) {
        const RemoteConfigValue* value = snapshot.TryGet(key);
        return key + "=" + (value ? value->ToString() : "(missing: package default)");
    }

    // False when there was nobody to tell, or the reader threw.
    template <class T>
    static bool Answer(const Engine::Callback<T>& callback, T value, const std::string& key) {
        if (!callback) return false;
        try {
            callback(std::move(value));
            return true;
        } catch (...) {
            Engine::Log::Warning(
                "[RemoteConfig] A RemoteConfigBus reader of '{0}' threw (the other readers are still answered): {1}",
                key, ExceptionText());
            return false;
        }
    }
};

}  // namespace TC::World::RemoteConfig
