#pragma once
#include "advent/calendar/calendar.h"

namespace TC::World::Game::AdventCalendar {

class AdventCalendar_Intro;

// Behind the curtain: finds out which days are open, and lets the curtain go when the calendar shows it.
class AdventCalendar_LoadData : public AdventCalendar_StateBase {
public:
    static constexpr std::string_view UNLOCK_TRIGGER = "calendar load";

    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;
    void OnDisabled() override { StopVo(); }

private:
    using GameEvent_Void = Tidewell::VorUziv::Core::GameEvents::GameEvent_Void;

    void CheckCameraRoot() const;
    Engine::Task<> Load();
    void RepairHouseUnlock();

    Engine::Ref<GameEvent_Void> _eventSceneReady;
    Engine::Ref<AdventCalendar_Intro> _intro;
    Engine::Ref<GameEvent_Void> _eventDoHouseUnlocked;
};

}  // namespace TC::World::Game::AdventCalendar
