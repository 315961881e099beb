#pragma once
#include <string>

#include "engine/scene/component.h"

namespace TC::World::Game::AdventCalendar {

// Asks for the time when the app starts and the advent is on, and watches over the clock while the app sleeps. Stands
// beside the AdventRemoteConfigHost, for as long as the app runs.
class AdventServerClockBootstrap : public Engine::Component {
public:
    static constexpr double BOOT_CONFIG_WAIT_SECONDS = 10;  // for the remote values, which say whether it is on

    std::string ClockSource() const;
    std::string ServerUtcNow() const;
    void DebugFetchNow();

    void Describe(Engine::Fields& field) override;
    void OnFirstFrame() override { Start(Boot()); }
    void OnPause(bool isPaused) override { Note(isPaused, "pause"); }
    void OnFocus(bool hasFocus) override { Note(!hasFocus, "focus"); }

private:
    Engine::Task<> Boot();
    void WarnWithoutTime(bool isDevMode) const;
    static void Note(bool isAway, std::string_view reason);

    bool _verboseLogging = true;
};

}  // namespace TC::World::Game::AdventCalendar
