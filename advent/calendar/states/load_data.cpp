#include "advent/calendar/states/load_data.h"

#include "advent/calendar/states/intro.h"
#include "advent/calendar/window/window_view.h"
#include "advent/presentation/camera/camera_control.h"
#include "advent/presentation/white_fade.h"
#include "engine/data/log.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventCalendar_LoadData> registered;

void AdventCalendar_LoadData::Describe(Fields& field) {
    AdventStateBase::Describe(field);
    field("_eventSceneReady", _eventSceneReady);
    field("_eventDoHouseUnlocked", _eventDoHouseUnlocked);
    field("_intro", _intro);
}

void AdventCalendar_LoadData::OnEnabled() {
    _logic->BeginLoad();
    _logic->WhiteFade().SetClear();
    _logic->Hud().Hide(true);
    _logic->CameraControl().DisableUserControl();
    for (AdventWindowView* window : _logic->Windows()) window->ShowClosed();
    _logic->ApplyCameraFit();
    _logic->StartMusic();
    Start(Load());
}

Task<> AdventCalendar_LoadData::Load() {
    const Task<> resolving = _logic->UnlockService().RefreshAndResolve(std::string(UNLOCK_TRIGGER));
    co_await resolving;
    RepairHouseUnlock();
    _logic->RefreshWindowStates();
    _intro->PrepareStartView();
    _eventSceneReady->Raise();
    _logic->LoadDataDone();
}

// The app was closed between the last day and the finale.
void AdventCalendar_LoadData::RepairHouseUnlock() {
    const auto& progress = *_logic->GameData().Profile();
    if (!_logic->GameData().HasResolvedUnlock() || progress.completedDayCount() <= 23 || progress.houseUnlocked()) return;
    _eventDoHouseUnlocked->Raise();
    Log::Warning(this, "[Advent] {0} days completed but the house was never unlocked: house unlocked now",
                 progress.completedDayCount());
}

}  // namespace TC::World::Game::AdventCalendar
