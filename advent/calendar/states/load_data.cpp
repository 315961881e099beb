/*
 * Brings the calendar into a known closed state, then finds out which days are open and prepares
 * the view before anything is shown. The loading is one coroutine whose steps build on each other:
 * unlocked day, window states, start view, ready event. On the way it makes up for a house unlock
 * that is still owed.
 */
#include "advent/calendar/states/load_data.h"

#include "advent/calendar/states/intro.h"
#include "advent/calendar/window/window_view.h"
#include "advent/presentation/camera/camera_control.h"
#include "advent/presentation/white_fade.h"
#include "advent/season/analytics.h"
#include "advent/season/house_unlock.h"
#include "advent/season/log.h"
#include "engine/scene/scenes.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventCalendar_LoadData> registered;

void AdventCalendar_LoadData::Describe(Fields& field) {
    AdventCalendar_StateBase::Describe(field);
    FIELDS(field, _eventSceneReady, _intro, _eventDoHouseUnlocked);
}

void AdventCalendar_LoadData::OnEnabled() {
    _logic->BeginLoad();
    _logic->WhiteFade().SetClear();
    _logic->Hud().Hide(true);
    _logic->CameraControl().DisableUserControl();
    // The real states are known only after the unlock is resolved in Load.
    for (AdventWindowView* window : _logic->Windows()) window->ShowClosed();
    _logic->ApplyCameraFit();
    CheckCameraRoot();
    _logic->StartMusic();
    Start(Load());
}

// Walks up to the topmost parent and compares the names of the two scenes. It only warns and moves
// nothing.
void AdventCalendar_LoadData::CheckCameraRoot() const {
    const SceneObject* root = &_logic->CameraControl().GameCamera().Object();
    while (root->Parent()) root = root->Parent();
    const std::string &owner = root->GetScene().Name(), &own = Object().GetScene().Name();
    if (owner == own) return;
    Log::Warning(root, "[Advent] The camera's root {0} is in scene {1}, not {2}: it will not unload with the calendar",
                 root->Name(), owner, own);
}

Task<> AdventCalendar_LoadData::Load() {
    // The steps below all read the result of this, so none of them may move above it.
    co_await _logic->UnlockService().RefreshAndResolve(std::string(UNLOCK_TRIGGER));
    RepairHouseUnlock();
    _logic->RefreshWindowStates();
    if constexpr (AdventLog::InfoCompiled) {
        AdventLog::Info(this, "[Advent] Windows: {0}", DescribeWindowStates(_logic->Doors()));
    }
    // Needs the refreshed doors to pick the window to show, and must be done before the ready
    // event, or the camera would be seen to jump.
    _intro->PrepareStartView();
    _eventSceneReady->Raise();
    _logic->LoadDataDone();
}

// The app was closed between the last day and the finale, which doesn't come again.
void AdventCalendar_LoadData::RepairHouseUnlock() {
    const AdventGameData& data = _logic->GameData();
    const auto& progress = *data.Profile();
    const int days = progress.completedDayCount();
    // An unresolved unlock changes nothing here; the check is made again at the next load.
    if (!data.HasResolvedUnlock() || !AdventHouseFinalePlan::OwesHouseUnlock(days, progress.houseUnlocked())) return;
    // Raised before the log below, which reads the profile again and so tells whether the unlock
    // has arrived there.
    _eventDoHouseUnlocked->Raise();
    const AdventSeason season = AdventHouseFinalePlan::Season(progress.seasonKey(), data.Config()->SeasonId());
    AdventAnalytics::LogEvent(AdventHouseFinalePlan::EVENT_HOUSE_UNLOCKED, AdventHouseFinalePlan::PARAMETER_SEASON,
                              season.value);
    Log::Warning(this,
                 "[Advent] {0} days completed but the house was never unlocked (the app closed before the finale): "
                 "house unlocked now; the finale does not replay (DoHouseUnlocked, {1}/{2} '{3}' from the {4}; the "
                 "profile has it: {5})",
                 days, AdventHouseFinalePlan::EVENT_HOUSE_UNLOCKED, AdventHouseFinalePlan::PARAMETER_SEASON,
                 season.value, season.source, progress.houseUnlocked() ? "yes" : "NO");
}

}  // namespace TC::World::Game::AdventCalendar
