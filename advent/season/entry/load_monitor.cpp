/*
 * Watches one load of the advent from the tap until the calendar shows, and steps in when it gets
 * stuck. Each update takes a snapshot, derives a stage from it, notes a change of stage and then
 * carries out the recovery that the rules choose for that stage and the time spent in it.
 * Meanwhile it gathers logged errors and listens to the scene loader's channels, so that its
 * closing line can tell what happened. All ways out pass through End, which may be called more
 * than once.
 */
#include "advent/season/entry/load_monitor.h"

#include "advent/season/entry/app_navigation.h"
#include "advent/season/entry/host_launcher.h"
#include "advent/season/log.h"
#include "core/loading/loading_screen.h"
#include "core/voruziv/loading/loading_animation.h"
#include "engine/base/app_settings.h"
#include "engine/base/at_start.h"
#include "engine/data/content.h"
#include "engine/device/device.h"
#include "engine/net/network.h"
#include "engine/text/joined.h"
#include "engine/text/parse.h"
#include "engine/time/clock.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;
using Rules = AdventLoadMonitorRules;
using Tidewell::VorUziv::Core::GameEvents::IGameEventListener;
using Tidewell::VorUziv::Core::GameEvents::VoidEventValue;
using Tidewell::VorUziv::Core::Loading::LoadingAnimation;

static const Registered<AdventLoadMonitor> registered;

// The one monitor at work. Watch ends the previous one before it puts a new one here.
static Ref<AdventLoadMonitor> current;
static const AtStart reset([] { current = nullptr; });

// Writes down when a channel of the scene loader is raised.
struct AdventLoadMonitor::EventTap : IGameEventListener<VoidEventValue> {
    // Listening lasts exactly as long as the tap: the constructor registers and the destructor
    // unregisters. The monitor owns its taps, so the context outlives them.
    EventTap(GameEvent_Void& gameEvent, const AdventLoadMonitor& context) : _gameEvent(gameEvent), _context(context) {
        gameEvent.RegisterListener(this);
    }
    ~EventTap() override {
        // The channel may be gone before the tap is, so the reference is tested first.
        if (_gameEvent) _gameEvent->UnregisterListener(this);
    }
    void OnEventRaised(VoidEventValue) override {
        AdventLog::Load(&_context, "Event {0} (instance {1}) raised at {2:F1} s", _gameEvent->Name(), _gameEvent->Id(),
                        _context.SecondsSinceTap());
    }

    Ref<GameEvent_Void> _gameEvent;
    const AdventLoadMonitor& _context;
};

void AdventLoadMonitor::Watch(SceneLoad hostHandle, std::string appScene) {
    if (current) current->End("replaced by a new load");
    SceneObject& object = SceneObject::Create("[AdventLoadMonitor]");
    // The host scene is loaded as the single scene, so the monitor must outlast the scene in which
    // it was made.
    Scenes::Keep(object);
    current = object.Add<AdventLoadMonitor>();
    current->Begin(std::move(hostHandle), std::move(appScene));
}

void AdventLoadMonitor::Begin(SceneLoad hostHandle, std::string appScene) {
    _hostHandle = std::move(hostHandle);
    _appScene = std::move(appScene);
    // Both clocks start together, so the first stage is measured from the start of the watch.
    _startTime = _stageStartTime = Clock::Real();
    _nextHeartbeat = _startTime + Rules::HEARTBEAT_SECONDS;
    _hostHandle.Then({this, &AdventLoadMonitor::OnHostLoaded});
    _log.To(Log::Event_Written(), this, &AdventLoadMonitor::OnLogged);
    AdventLog::Load(this,
                    "Watching the load (back to \"{0}\" after {1:F0} s without progress) | {2} | {3} {4}, app {5}, "
                    "{6} MB RAM, reachability {7}",
                    _appScene, Rules::STAGE_TIMEOUT_SECONDS, DescribeNow(TakeSnapshot()), Device::Platform(),
                    Device::Model(), AppSettings::Current().version, Device::MemoryMegabytes(), Network::Reach());
}

void AdventLoadMonitor::End(std::string_view reason) {
    // A second call does nothing. The flag also silences OnUpdate and OnHostLoaded should they
    // still be called before the object is gone.
    if (std::exchange(_ended, true)) return;
    if (!reason.empty()) AdventLog::Load(this, "Stopped watching: {0}", reason);
    // Taps and log are let go here, without waiting for the object's destruction.
    _taps.clear();
    _log.End();
    Destroy(&Object());
}

void AdventLoadMonitor::OnDestroyed() {
    // Needed as well as in End, for an object that is destroyed without End having been called.
    _taps.clear();
    // By now Watch may have put a newer monitor in place, which must not be cleared.
    if (current == this) current = nullptr;
}

void AdventLoadMonitor::OnUpdate() {
    if (_ended) return;
    if (Clock::Real() >= _nextEventScan) ScanEvents();
    const AdventLoadSnapshot snapshot = TakeSnapshot();
    // Must come before the lines below: it updates _stage and the start of the stage, on which
    // both the test for Done and the choice of recovery rest.
    NoteProgress(Rules::StageOf(snapshot), snapshot);
    if (_stage == AdventLoadStage::Done) {
        AdventLog::Load(this, "The calendar is showing, {0:F1} s after the tap{1}", SecondsSinceTap(), ErrorReport());
        return End({});
    }
    Recover(Rules::RecoveryFor(_stage, snapshot, SecondsInStage(), _hostActivationForced), snapshot);
}

// What is seen

AdventLoadSnapshot AdventLoadMonitor::TakeSnapshot() const {
    AdventLoadSnapshot snapshot;
    // Status and progress are asked only of a valid handle. Otherwise the snapshot keeps its
    // initial values for them.
    snapshot.HandleValid = _hostHandle.IsValid();
    if (snapshot.HandleValid) {
        snapshot.HandleStatus = _hostHandle.HasFailed() ? LoadStatus::Failed
                                : _hostHandle.IsDone()  ? LoadStatus::Succeeded
                                                        : LoadStatus::None;
        snapshot.HandlePercent = _hostHandle.Progress();
    }
    // Either sign will do: the handle's result, or a launcher found in the scenes, which still
    // tells when the handle yields nothing.
    snapshot.HostSceneLoaded = _hostHandle.Result() || Scenes::FindFirst<AdventHostLauncher>(true);
    snapshot.CalendarSceneLoaded = Scenes::Find(CALENDAR_SCENE);
    snapshot.AppLoadingScreenShowing = LoadingScreen::IsShown();
    for (const LoadingAnimation* curtain : Scenes::FindAll<LoadingAnimation>(true)) {
        // An animation counts as a showing curtain only if a canvas is found beneath it.
        if (curtain->Object().GetInChildren<Canvas>()) snapshot.AdventCurtainShowing = true;
    }
    return snapshot;
}

std::string AdventLoadMonitor::DescribeNow(const AdventLoadSnapshot& snapshot) const {
    return Format("{0} | active scene \"{1}\" | timeScale {2:F2}", Rules::Describe(snapshot), Scenes::Active()->Name(),
                  Clock::Scale());
}

// Writes a line when the stage changes, or when nothing has been written for the length of a
// heartbeat. In between it returns early.
void AdventLoadMonitor::NoteProgress(AdventLoadStage stage, const AdventLoadSnapshot& snapshot) {
    const double now = Clock::Real();
    if (stage != _stage) {
        // Written before _stage and _stageStartTime change, since it reports the old stage and how
        // long that took.
        AdventLog::Load(this, "{0} -> {1} at {2:F1} s (the last stage took {3:F1} s) | {4}", _stage, stage,
                        SecondsSinceTap(), SecondsInStage(), DescribeNow(snapshot));
        _stage = stage;
        _stageStartTime = now;
    } else if (now >= _nextHeartbeat) {
        AdventLog::Load(this, "still {0} after {1:F1} s | {2}", stage, SecondsInStage(), DescribeNow(snapshot));
    } else {
        return;
    }
    // A change of stage also puts off the next heartbeat, so the two don't follow closely on each
    // other.
    _nextHeartbeat = now + Rules::HEARTBEAT_SECONDS;
}

double AdventLoadMonitor::SecondsSinceTap() const { return Clock::Real() - _startTime; }
double AdventLoadMonitor::SecondsInStage() const { return Clock::Real() - _stageStartTime; }

// Only writes the outcome down. What to do about a failure is decided in OnUpdate, from the
// snapshot's status.
void AdventLoadMonitor::OnHostLoaded(SceneLoad load) {
    if (_ended) return;
    if (load.HasFailed()) {
        Log::Error(this, "{0} The host scene failed to load: {1}", AdventLog::LOAD_PREFIX, load.Problem());
    } else {
        AdventLog::Load(this, "Host scene loaded (waiting to be activated) at {0:F1} s", SecondsSinceTap());
    }
}

// What is done about it

void AdventLoadMonitor::Recover(AdventLoadRecovery recovery, const AdventLoadSnapshot& snapshot) {
    switch (recovery) {
        case AdventLoadRecovery::None: break;
        case AdventLoadRecovery::ForceActivateHost:
            // Handed to RecoveryFor from the next update on, so that the rules can tell that
            // activation has already been tried.
            _hostActivationForced = true;
            // Gives the activated scene a fresh span of time before it can count as stalled. From
            // here on the stage's logged seconds count from this moment too.
            _stageStartTime = Clock::Real();
            Log::Warning(this, "{0} The host scene loaded but was never activated: activating it now | {1}",
                         AdventLog::LOAD_PREFIX, DescribeNow(snapshot));
            _hostHandle.SetActivation(SceneActivation::AtOnce);
            break;
        case AdventLoadRecovery::HideAppLoadingScreen:
            Log::Warning(this, "{0} The calendar is ready but Duruzivovaz' LoadingScreen is still up: hiding it | {1}",
                         AdventLog::LOAD_PREFIX, DescribeNow(snapshot));
            LoadingScreen::Instance->Hide();
            break;
        case AdventLoadRecovery::ReturnToApp: ReturnToApp(snapshot); break;
    }
}

void AdventLoadMonitor::ReturnToApp(const AdventLoadSnapshot& snapshot) {
    // After a forced activation the seconds given here are those since the activation, not since
    // the stage began.
    const std::string reason = _stage == AdventLoadStage::Failed
                                   ? "the load failed"
                                   : Format("stalled in {0} for {1:F0} s", _stage, SecondsInStage());
    // Must be written before End, while the stage, the clocks and the gathered errors still belong
    // to a live monitor.
    Log::Error(this, "{0} The Advent did not open ({1}, {2:F1} s after the tap): going back to \"{3}\" | {4}{5}",
               AdventLog::LOAD_PREFIX, reason, SecondsSinceTap(), _appScene, DescribeNow(snapshot), ErrorReport());
    // A copy, because End destroys the object that holds _appScene. After End only this local is
    // used.
    const std::string appScene = _appScene;
    End({});
    // If the navigation refuses, for instance because there is no loading screen, the scene is
    // loaded directly without one.
    if (!AdventAppNavigation::ReturnToApp(appScene)) Scenes::Load(appScene);
}

// What is written down

void AdventLoadMonitor::OnLogged(const Log::Line& line) {
    // Keeps the first errors up to the limit and drops later ones, so the earliest problems stay
    // in the report.
    if (line.level != Log::Level::Error || _errors.size() >= MAX_ERRORS_KEPT) return;
    // The monitor's own errors start with this prefix and would otherwise turn up in its own
    // report.
    if (line.text.starts_with(AdventLog::LOAD_PREFIX)) return;
    const std::vector<std::string_view> stack = Split(line.stack, '\n');
    // Only the first line of the stack is added, to keep the report short.
    _errors.push_back(Format("{0}: {1}", line.level, line.text) +
                      (stack.empty() ? "" : Format(" ({0})", stack.front())));
}

std::string AdventLoadMonitor::ErrorReport() const {
    if (_errors.empty()) return " | no errors logged during the load";
    // The number is that of the errors kept, so it stops at MAX_ERRORS_KEPT even if more were
    // logged.
    return Format(" | errors logged during the load ({0}): {1}", _errors.size(), Joined(_errors, " || "));
}

// Repeated every half second, because channels can come into memory while scenes load. It taps the
// new ones and warns of channels that exist twice under one name.
void AdventLoadMonitor::ScanEvents() {
    constexpr double interval = 0.5;
    _nextEventScan = Clock::Real() + interval;
    std::map<std::string, std::vector<std::string>> instances;  // by the channel's name
    for (GameEvent_Void* gameEvent : Content::FindMade<GameEvent_Void>()) {
        if (!gameEvent->Name().starts_with(EVENT_PREFIX)) continue;
        instances[std::string(gameEvent->Name())].push_back(std::to_string(gameEvent->Id()));
        // Keyed by instance, not by name: two instances of one channel get a tap each, and an
        // instance seen in an earlier scan keeps the tap it has.
        auto& tap = _taps[gameEvent->Id()];
        if (!tap) tap = std::make_unique<EventTap>(*gameEvent, *this);
    }
    for (const auto& [name, ids] : instances) {
        // The name is inserted only once there are two instances, as the first test cuts the
        // second short. So a channel seen alone at first is still reported later, and then just
        // once: instances 12 and 40 give one warning, and a third one gives no other.
        if (ids.size() < 2 || !_reportedDuplicates.insert(name).second) continue;
        Log::Warning(this,
                     "{0} {1} is loaded more than once (instances {2}): a raise on one never reaches the listeners of "
                     "another",
                     AdventLog::LOAD_PREFIX, name, Joined(ids));
    }
}

}  // namespace TC::World::Game::AdventCalendar
