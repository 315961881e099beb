#pragma once
#include <functional>
#include <string>

namespace TC::World::Game::AdventCalendar {

// Tells the app of the child's way through the season. Nothing leaves the device: the app hasn't asked for it.
class AdventAnalytics {
public:
    using Sink = std::function<void(const std::string& event, const std::string& parameter, const std::string& value)>;

    static bool HasSink();
    static void SetSink(Sink sink);
    static bool LogEvent(const std::string& eventName, const std::string& parameterName,
                         const std::string& parameterValue);  // whether the sink has taken it
};

}  // namespace TC::World::Game::AdventCalendar
