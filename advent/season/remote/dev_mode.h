#pragma once
#include <string_view>

#include "engine/base/event.h"
#include "engine/math/color.h"

namespace TC::World::Game::AdventCalendar {

struct AdventDevModeRules {
    static constexpr std::string_view PREFERENCE_KEY = "advent_dev_mode";
    static constexpr Engine::Color SwitchOff{0.55f, 0.55f, 0.55f, 0.85f}, SwitchOn{1, 0.55f, 0.05f, 1};

    static constexpr bool FromStored(int stored) { return stored == 1; }
    static constexpr int ToStored(bool on) { return on ? 1 : 0; }
    static constexpr bool IsOn(bool switchPresent, bool stored) { return switchPresent && stored; }
    static constexpr bool RegisterRaisesChanged(bool stored) { return stored; }
    static constexpr std::string_view Describe(bool on) {
        return on ? "[Advent] DEV MODE on" : "[Advent] DEV MODE off";
    }
    static constexpr Engine::Color SwitchColor(bool on) { return on ? SwitchOn : SwitchOff; }

    template <class T>
    static constexpr T* Pick(bool devModeOn, T* live, T* development) {
        return devModeOn && development ? development : live;
    }
};

// Lets developers try the next season on a finished app: everyone then reads the developers' remote values. Only an app
// whose scenes have the switch for it can be in that mode.
class AdventDevMode {
public:
    static bool SwitchPresent();
    static bool Stored();
    static bool IsOn() { return AdventDevModeRules::IsOn(SwitchPresent(), Stored()); }
    static Engine::Event<>& Changed();

    static void Set(bool on);
    static void RegisterSwitch();
};

}  // namespace TC::World::Game::AdventCalendar
