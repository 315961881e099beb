/*
 * Delays answers while Hold is in force and runs them on Release, where an exception in one
 * doesn't stop the rest.
 */
#include "remoteconfig/host/remote_config_bus_queue.h"

#include "remoteconfig/exception_text.h"

namespace TC::World::RemoteConfig {

bool RemoteConfigBusQueue::Submit(const std::string& key, Answer answer) {
    // An empty answer is dropped; here false doesn't mean that something has run.
    if (!answer) return false;
    if (_isHolding) {
        _pending.emplace_back(key, std::move(answer));
        return true;
    }
    Run(key, answer);
    return false;
}

std::vector<std::string> RemoteConfigBusQueue::Release() {
    _isHolding = false;
    std::vector<std::string> keys;
    // The member is emptied before the first answer runs, so an answer that calls Hold and Submit
    // again can't change the list being walked.
    for (const auto& [key, answer] : std::exchange(_pending, {})) {
        Run(key, answer);
        keys.push_back(key);
    }
    return keys;
}

void RemoteConfigBusQueue::Run(const std::string& key, const Answer& answer) {
    try {
        answer();
    } catch (...) {
        Engine::Log::Warning(
            "[RemoteConfig] A queued RemoteConfigBus answer for '{0}' threw (the others are still answered): {1}", key,
            ExceptionText());
    }
}

}  // namespace TC::World::RemoteConfig
