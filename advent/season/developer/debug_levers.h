#pragma once
#include "advent/season/unlock/unlock_service.h"

namespace TC::World::Game::AdventCalendar {

// Writes the progress that the developers' settings ask for when the calendar opens. In a build for the store they ask
// for none.
class AdventDebugLevers : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnCreated() override;

private:
    using GameEvent_Int = Tidewell::VorUziv::Core::GameEvents::GameEvent_Int;
    using GameEvent_String = Tidewell::VorUziv::Core::GameEvents::GameEvent_String;

    void CompleteDays(const AdventCalendarConfig& config);
    void WarnOfNewSeason(std::string seasonKey);

    Engine::Ref<AdventUnlockService> _unlockService;
    Engine::Ref<GameEvent_Int> _eventDoWindowOpened;
    Engine::Ref<GameEvent_String> _eventDoItemCollected;
    Engine::Ref<GameEvent_Int> _eventDoDayCompleted;
};

}  // namespace TC::World::Game::AdventCalendar
