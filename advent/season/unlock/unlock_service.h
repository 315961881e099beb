#pragma once
#include <string>
#include <vector>

#include "advent/season/game_data.h"
#include "advent/season/unlock/unlock_input.h"

namespace TC::World::Game::AdventCalendar {

// Finds out for the calendar which days are open, saves what must not be forgotten of it, and tells everyone through
// the AdventGameData. It does so again whenever newer values or a server's time arrive, when the child comes back, and
// when a new day begins, while somebody looks at the calendar or the device sleeps.
class AdventUnlockService : public Engine::Component {
public:
    static constexpr float ValuesMaxAgeMinutes = 5;  // remote values that are younger count as fresh

    // Asks for the time and the remote values, and ends when the days are known for the first time: after some seconds
    // at the latest. `trigger` says in the log why this was asked for.
    Engine::Task<> RefreshAndResolve(std::string trigger);
    // At once, with what is known; throws what goes wrong.
    AdventUnlockResult Resolve(const std::string& trigger);

    AdventGameData* GameData() const { return _gameData.Get(); }
    Engine::Event<std::string> SeasonCleared;  // the progress of another season was wiped: the key of the new one

    void Describe(Engine::Fields& field) override;
    void OnEnabled() override { Start(FollowTheDay()); }
    void OnFocus(bool hasFocus) override;

private:
    using Refreshes = std::vector<Engine::Task<bool>>;

    AdventUnlockInput BuildInput() const;
    AdventRemoteValues ReadRemoteValues(const AdventRemoteValues& defaults) const;
    Engine::DateTime CurrentStartDate() const;
    void TryResolve(const std::string& trigger);
    Engine::Task<> FollowTheDay();
    Engine::Task<> ResolveOnFocus();
    Engine::Task<> ResolveAsEachEnds(std::string trigger, Refreshes pending);

    Engine::Ref<AdventGameData> _gameData;
    Engine::Ref<Tidewell::VorUziv::Core::GameEvents::GameEvent_Int> _eventDoHwmServer;
    float _anchorWaitSeconds = 3;
    bool _resolvedOnLoad = false;
};

}  // namespace TC::World::Game::AdventCalendar
