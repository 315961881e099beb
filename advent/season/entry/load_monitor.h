#pragma once
#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "advent/season/entry/load_monitor_rules.h"
#include "core/voruziv/events/game_events.h"
#include "engine/scene/scenes.h"

namespace TC::World::Game::AdventCalendar {

// Goes with the child on its way into the advent, across all changes of scene, and writes down how far they have come.
// It helps where a load is known to get stuck, and takes the child back to the app when nothing has moved for 25
// seconds. Only one watches at a time.
class AdventLoadMonitor : public Engine::Component {
public:
    static constexpr std::string_view CALENDAR_SCENE = "Game-AdventCalendar";
    static constexpr std::string_view EVENT_PREFIX = "Event_Scene";
    static constexpr std::size_t MAX_ERRORS_KEPT = 5;

    static void Watch(Engine::SceneLoad hostHandle, std::string appScene);

    void OnUpdate() override;
    void OnDestroyed() override;

private:
    using GameEvent_Void = Tidewell::VorUziv::Core::GameEvents::GameEvent_Void;
    struct EventTap;

    void Begin(Engine::SceneLoad hostHandle, std::string appScene);
    void End(std::string_view reason);

    AdventLoadSnapshot TakeSnapshot() const;
    std::string DescribeNow(const AdventLoadSnapshot& snapshot) const;
    void NoteProgress(AdventLoadStage stage, const AdventLoadSnapshot& snapshot);
    void Recover(AdventLoadRecovery recovery, const AdventLoadSnapshot& snapshot);
    void ReturnToApp(const AdventLoadSnapshot& snapshot);

    void OnHostLoaded(Engine::SceneLoad load);
    void OnLogged(const Engine::Log::Line& line);
    std::string ErrorReport() const;
    void ScanEvents();
    double SecondsSinceTap() const;
    double SecondsInStage() const;

    std::map<int, std::unique_ptr<EventTap>> _taps;  // by the channel's id
    std::vector<std::string> _errors;
    std::set<std::string> _reportedDuplicates;
    Engine::Listening _log;
    Engine::SceneLoad _hostHandle;
    std::string _appScene;
    AdventLoadStage _stage = AdventLoadStage::LoadingHost;
    double _startTime = 0, _stageStartTime = 0, _nextHeartbeat = 0, _nextEventScan = 0;  // real time
    bool _hostActivationForced = false;
    bool _ended = false;
};

}  // namespace TC::World::Game::AdventCalendar
