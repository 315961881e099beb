/*
 * Runs the day's room from its start to the reward, wiring the play, the tree and the house logic
 * together. OnEnabled subscribes and begins; once solved, the controls end and taps are blocked.
 * The day is then stored a frame later or in OnDisabled, whichever comes first.
 */
#include "advent/house/day/task_state.h"

#include "advent/house/day/task_activity.h"
#include "advent/house/tree/tree_decorate.h"
#include "advent/presentation/touch/tap_blocker.h"
#include "advent/rooms/activity_room.h"
#include "engine/data/log.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventHouse_TaskState> registered;

void AdventHouse_TaskState::Describe(Fields& field) {
    AdventHouse_StateBase::Describe(field);
    field("_play", _play);
    field("_tree", _tree);
}

void AdventHouse_TaskState::OnEnabled() {
    _isSolved = _isStored = false;
    AdventActivityRoom* room = _logic->CurrentActivity();
    if (!room) {
        Log::Warning(this,
                     "[Advent] House TaskActivity: day {0} has no activity room (LoadData spawned none), so it cannot "
                     "be played; free roam",
                     _logic->Entry().Day);
        // Leaves on the next frame, so that the state doesn't change while it is still being
        // enabled. Nothing is subscribed yet, but OnDisabled makes no exception for this case.
        AdventHouse_StateBase::NextFrame([this] { _logic->GoToFreeRoam(); });
        return;
    }
    // The listeners are added before Begin, so that nothing raised during it is missed.
    _play->Event_Solved.Add(this, &AdventHouse_TaskState::HandleSolved);
    _play->Event_Finished.Add(_logic.Get(), &AdventHouse_Logic::GoToReward);
    _tree->DonePressed.Add(this, &AdventHouse_TaskState::HandleDone);
    _play->Begin(*room, _logic->DayEntry()->activity.Get());
    ShowHud(AdventHouseStep::TaskActivity);
    BeginRegionControl(AdventHouseZoomRule::ActivityUserCamera(room->Family()));
    BeginBackToCalendar();
    _tree->Begin(*_logic);
}

// Subscribed only after a room was found, hence no check for null.
void AdventHouse_TaskState::HandleDone() { _logic->CurrentActivity()->Done(); }

void AdventHouse_TaskState::HandleSolved() {
    _isSolved = true;
    // Taken now, because the storing happens later and must still carry the moment of solving.
    _solvedAt = Now();
    _tree->Finish();
    EndBackToCalendar();
    EndRegionControl();
    _logic->Overlay().TapBlocker->SetBlocking(true);
    Start(StoreNextFrame());
}

Task<> AdventHouse_TaskState::StoreNextFrame() {
    co_await Engine::NextFrame();
    Store();
}

void AdventHouse_TaskState::Store() {
    // Sets the flag and tests its old value in one go: of the two callers, the second returns
    // here.
    if (std::exchange(_isStored, true)) return;
    _logic->StoreSolvedDay(_solvedAt);
    if (_tree->FinishedPlacements() && _logic->Entry().Day == 24)
        _logic->StoreTreeBaubles(*_tree->FinishedPlacements());
}

void AdventHouse_TaskState::OnScreenSizeChanged() { _play->RestartHints(); }

void AdventHouse_TaskState::OnDisabled() {
    // Comes before _tree->End(), because Store still reads the tree's placements.
    if (_isSolved) Store();
    _tree->End();
    _play->Event_Solved.Remove(this, &AdventHouse_TaskState::HandleSolved);
    _play->Event_Finished.Remove(_logic.Get(), &AdventHouse_Logic::GoToReward);
    _tree->DonePressed.Remove(this, &AdventHouse_TaskState::HandleDone);
    _play->End();
    _logic->Overlay().TapBlocker->SetBlocking(false);
    EndBackToCalendar();
    EndRegionControl();
    EndHouseEvents();
    StopVo();
}

}  // namespace TC::World::Game::AdventCalendar
