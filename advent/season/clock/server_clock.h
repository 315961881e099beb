#pragma once
#include <optional>
#include <string>

#include "advent/season/clock/clock_reading.h"
#include "engine/base/log.h"
#include "engine/time/task.h"

namespace TC::World::Game::AdventCalendar {

struct AdventTimeAnswer;

// The time that a server has told, going on by itself: changing the device's clock doesn't change it. When that clock
// has jumped while the app slept, nobody knows how long that was, and a server must be asked anew.
class AdventServerClock {
public:
    static constexpr double REFETCH_THROTTLE_SECONDS = 300;  // servers are asked no more often than that
    static constexpr double STALE_DRIFT_SECONDS = 300;       // such a jump counts

    static AdventClockSource Source();
    static bool HasAnchor() { return Source() != AdventClockSource::None; }
    static std::optional<Engine::DateTime> UtcNow();
    static AdventClockReading Reading();

    // True when there is a server's time in the end. Without a network nobody is asked, and the next call tries again.
    // `trigger` says in the log why this was asked for.
    static Engine::Task<bool> RefreshAsync(std::string trigger, bool ignoreThrottle = false);
    static bool IsRefreshing();

    static void NotePaused();
    static void NoteResumed(std::string_view reason);

    // Dates from a year before this one to two years after it are believed.
    static Engine::DateTime SanityStartDate();
    static void SetSanityStartDate(Engine::DateTime date);
    static bool IsSane(Engine::DateTime serverUtc, std::string& reason);

    static std::string Describe();
    static void Initialize(bool verbose);
    template <class... T>
    static void Log(std::string_view pattern, const T&... values) {
        if (IsVerbose()) Engine::Log::Info(pattern, values...);
    }

private:
    static bool IsVerbose();
    static Engine::Task<bool> RefreshInternalAsync(std::string trigger, bool afterPause);
    static void AnchorOn(const AdventTimeAnswer& answer, int pausesBefore);
};

}  // namespace TC::World::Game::AdventCalendar
