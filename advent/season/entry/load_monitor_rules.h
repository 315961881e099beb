#pragma once
#include <string>
#include <string_view>

#include "engine/data/loading.h"

namespace TC::World::Game::AdventCalendar {

// How far the way into the advent has come.
enum class AdventLoadStage {
    LoadingHost = 0,
    ActivatingHost = 1,
    LoadingCalendar = 2,
    WaitingForCurtain = 3,
    Done = 4,
    Failed = 5,
};

enum class AdventLoadRecovery { None = 0, ForceActivateHost = 1, HideAppLoadingScreen = 2, ReturnToApp = 3 };

// What can be seen of the load in one frame.
struct AdventLoadSnapshot {
    bool HandleValid = false;  // of the host scene's load
    Engine::LoadStatus HandleStatus = Engine::LoadStatus::None;
    bool HostSceneLoaded = false;
    bool CalendarSceneLoaded = false;
    bool AppLoadingScreenShowing = false;
    bool AdventCurtainShowing = false;
    float HandlePercent = 0;  // from 0 to 1
};

struct AdventLoadMonitorRules {
    static constexpr double STAGE_TIMEOUT_SECONDS = 25;
    static constexpr double HEARTBEAT_SECONDS = 2;

    static AdventLoadStage StageOf(const AdventLoadSnapshot& snapshot);
    static AdventLoadRecovery RecoveryFor(AdventLoadStage stage, const AdventLoadSnapshot& snapshot,
                                          double secondsInStage, bool hostActivationForced);
    static std::string Describe(const AdventLoadSnapshot& snapshot);

    static constexpr std::string_view YesNo(bool value) { return value ? "yes" : "no"; }
    static constexpr std::string_view UpDown(bool value) { return value ? "up" : "down"; }
};

}  // namespace TC::World::Game::AdventCalendar
