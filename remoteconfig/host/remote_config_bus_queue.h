#pragma once
#include <functional>
#include <string>
#include <utility>
#include <vector>

namespace TC::World::RemoteConfig {

// Holds the answers to readers back until there is something to tell them.
class RemoteConfigBusQueue {
public:
    using Answer = std::function<void()>;

    void Hold() { _isHolding = true; }
    bool IsHolding() const { return _isHolding; }
    int PendingCount() const { return int(_pending.size()); }

    // True when the answer is held; else it has run.
    bool Submit(const std::string& key, Answer answer);
    // Runs what was held, in the order in which it came; returns the keys. What is submitted meanwhile runs at once.
    std::vector<std::string> Release();

private:
    static void Run(const std::string& key, const Answer& answer);

    std::vector<std::pair<std::string, Answer>> _pending;
    bool _isHolding = false;
};

}  // namespace TC::World::RemoteConfig
