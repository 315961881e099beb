/*
 * Turns one frame's view of the load into a stage, and a stage that has lasted too long into a way
 * out. Nothing is remembered here: the caller passes in how long the stage has lasted and whether
 * the host was already forced. The same snapshot can also be written out as one line of text.
 */
#include "advent/season/entry/load_monitor_rules.h"

#include "engine/text/format.h"

namespace TC::World::Game::AdventCalendar {

using Stage = AdventLoadStage;
using Recovery = AdventLoadRecovery;
using Engine::Format;
using Engine::LoadStatus;

// Looks from the far end backwards, so a scene that is loaded outweighs the handle: a handle
// released after the host scene came up isn't a failure.
Stage AdventLoadMonitorRules::StageOf(const AdventLoadSnapshot& snapshot) {
    if (snapshot.CalendarSceneLoaded) {
        const bool isCovered = snapshot.AppLoadingScreenShowing || snapshot.AdventCurtainShowing;
        return isCovered ? Stage::WaitingForCurtain : Stage::Done;
    }
    if (snapshot.HostSceneLoaded) return Stage::LoadingCalendar;
    if (!snapshot.HandleValid || snapshot.HandleStatus == LoadStatus::Failed) return Stage::Failed;
    return snapshot.HandleStatus == LoadStatus::Succeeded ? Stage::ActivatingHost : Stage::LoadingHost;
}

Recovery AdventLoadMonitorRules::RecoveryFor(Stage stage, const AdventLoadSnapshot& snapshot, double secondsInStage,
                                             bool hostActivationForced) {
    if (stage == Stage::Failed) return Recovery::ReturnToApp;
    // A failed load is answered at once, above; the other stages get their 25 seconds first.
    if (secondsInStage < STAGE_TIMEOUT_SECONDS) return Recovery::None;
    // Forcing is offered once. With hostActivationForced true, the same stage falls through to
    // ReturnToApp.
    if (stage == Stage::ActivatingHost && !hostActivationForced) return Recovery::ForceActivateHost;
    // With the Advent curtain up too, hiding the app's screen would still leave the calendar
    // covered, so that case ends in ReturnToApp.
    const bool isOnlyTheApps = snapshot.AppLoadingScreenShowing && !snapshot.AdventCurtainShowing;
    if (stage == Stage::WaitingForCurtain && isOnlyTheApps) return Recovery::HideAppLoadingScreen;
    return Recovery::ReturnToApp;
}

std::string AdventLoadMonitorRules::Describe(const AdventLoadSnapshot& snapshot) {
    const std::string handle = snapshot.HandleValid ? Format("handle {0} (valid, {1:F0}%)", snapshot.HandleStatus,
                                                             snapshot.HandlePercent * 100)
                                                    : "handle released";
    return Format("{0} | host loaded {1} | calendar loaded {2} | app loading screen {3} | Advent curtain {4}", handle,
                  YesNo(snapshot.HostSceneLoaded), YesNo(snapshot.CalendarSceneLoaded),
                  UpDown(snapshot.AppLoadingScreenShowing), UpDown(snapshot.AdventCurtainShowing));
}

}  // namespace TC::World::Game::AdventCalendar
