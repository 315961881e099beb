#pragma once
#include "advent/house/house_state.h"

namespace TC::World::Game::AdventCalendar {

// Builds the house behind the white: the room of the day, or the whole house, with all that the child has reached.
class AdventHouse_LoadData : public AdventHouse_StateBase {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;
    void OnDisabled() override { StopVo(); }

private:
    void SyncRooms();
    void CheckRoomsFit();
    AdventHouseEntry ResolveEntry();
    AdventHouseEntry DeveloperEntry() const;
    AdventDayEntry WithOverride(const AdventDayEntry& day) const;
    Engine::Task<> BuildRegion();
    Engine::Task<> BuildWholeHouse();
    Engine::Task<> SpawnActivity();
    void MakeRoom(const Engine::Template& source);
    Engine::Task<> WaitForFinishedScenes();
    void RestoreHouse();
    void RaiseReady();

    Engine::Ref<Tidewell::VorUziv::Core::GameEvents::GameEvent_Void> _eventSceneReady;
    // By somebody who makes its room: without the calendar the house begins there.
    Engine::Ref<AdventActivity> _openedFor;
};

}  // namespace TC::World::Game::AdventCalendar
