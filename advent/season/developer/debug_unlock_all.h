#pragma once
#include <optional>
#include <string>

namespace TC::World::Game::AdventCalendar {

// The developers' lever that opens all windows, for one run of the app.
class AdventDebugUnlockAll {
public:
    static constexpr int ALL_DAYS = 24;
    static constexpr float MIN_TAP_TARGET_CM = 1.5f;

    static bool IsOn();  // and allowed
    static bool Toggle();
    static bool Toggle(bool allowed);

    static constexpr bool Toggled(bool lever, bool allowed) { return allowed && !lever; }
    static constexpr bool Effective(bool lever, bool allowed) { return lever && allowed; }
    static constexpr std::optional<int> DebugDay(std::optional<int> forcedDay, bool unlockAll) {
        return unlockAll ? ALL_DAYS : forcedDay;
    }
    static std::string LogLine(bool unlockAll, int unlockedDay);

    // How large a developer's button is on its canvas: as large as a finger, within limits.
    static float TapTargetUnits(float dpi, float canvasScale, float minCm, float minUnits, float maxUnits);
};

}  // namespace TC::World::Game::AdventCalendar
