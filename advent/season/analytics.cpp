/*
 * Passes events to the one sink that the app has set and tells the caller whether it took them. A
 * sink that throws is logged and counts as a refusal, so the caller needn't catch anything from
 * it.
 */
#include "advent/season/analytics.h"

#include "engine/base/at_start.h"
#include "engine/base/log.h"

namespace TC::World::Game::AdventCalendar {

static AdventAnalytics::Sink sink;
static const Engine::AtStart reset([] { sink = nullptr; });

bool AdventAnalytics::HasSink() { return bool(sink); }
void AdventAnalytics::SetSink(Sink taker) { sink = std::move(taker); }

bool AdventAnalytics::LogEvent(const std::string& eventName, const std::string& parameterName,
                               const std::string& parameterValue) {
    // Without this test an empty sink would throw when called.
    if (!sink || eventName.empty()) return false;
    try {
        sink(eventName, parameterName, parameterValue);
        return true;
    } catch (...) {
        Engine::Log::Warning("[Advent] [Analytics] The app's sink failed on {0} | {1}", eventName,
                             Engine::Log::MessageOf(std::current_exception()));
        return false;
    }
}

}  // namespace TC::World::Game::AdventCalendar
