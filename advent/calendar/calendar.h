#pragma once
#include <string>
#include <vector>

#include "advent/calendar/rules/door.h"
#include "advent/presentation/hud/hud.h"
#include "advent/season/state_base.h"
#include "advent/season/unlock/unlock_service.h"
#include "core/voruziv/audio/audio_channel.h"
#include "engine/physics/collider.h"
#include "engine/scene/state_machine.h"

namespace TC::World::Game::AdventCalendar {

class AdventCameraControl;
class AdventHouseVisit;
class AdventInteractionSettings;
class AdventPromptPlayer;
class AdventVisitHouseButton;
class AdventWhiteFade;
class AdventWindowView;

// The advent calendar: a house front with 24 windows. It holds what its states share and leads from one to the next;
// the states do what can be seen:
//     LoadData -> Intro -> UserControl -> WindowTransitionOut (all of the visit to the house) -> ReturnFromHouse ->
//     UserControl
class AdventCalendar_Logic : public Engine::Component, public IAdventLogic {
public:
    static constexpr float MUSIC_FADE_OUT_SECONDS = 0.5f;

    // The states
    void GoToIntro();
    void GoToUserControl();
    void GoToWindowTransitionOut(AdventWindowView* window);  // null: to the whole house
    void GoToReturnFromHouse() { _stateMachine->ChangeState("ReturnFromHouse"); }
    bool IsInState(std::string_view name) const;
    bool IsCalendarIdle() const { return IsInState("Intro") || IsInState("UserControl"); }

    // LoadData is left when the curtain has gone and all is loaded, whichever comes first.
    void BeginLoad();
    void LoadDataDone();
    void E_OnSceneLoadReady();

    // The windows
    std::vector<AdventWindowView*> Windows() const;
    AdventWindowView* WindowForDay(int day) const;
    std::vector<AdventDoor> Doors() const;
    void RefreshWindowStates();
    Engine::Ref<AdventWindowView> SelectedWindow;  // that the child goes through; empty on a visit of the whole house

    // The camera
    float ApplyCameraFit();   // shows the whole calendar; returns the half height of that view
    bool IsFitStale() const;  // the screen has changed since
    float FitHalfHeight() const { return _fitHalfHeight; }
    Engine::Box CalendarBounds() const;

    void StartMusic();
    void StopMusic();

    // What the scene has
    AdventCameraControl& CameraControl() const;
    const AdventInteractionSettings& Settings() const;
    Engine::Found<Tidewell::VorUziv::Audio::AudioBus> AudioBus() const override;
    AdventGameData& GameData() const { return *_unlockService->GameData(); }
    AdventUnlockService& UnlockService() const { return *_unlockService; }
    AdventHouseVisit& House() const { return *_house; }
    AdventWhiteFade& WhiteFade() const { return *_whiteFade; }
    AdventHud& Hud() const { return *_hud; }
    AdventPromptPlayer& PromptPlayer() const { return *_promptPlayer; }

    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void TryLeaveLoadData();
    void ApplyTapTargets();
    void HandleUnlockChanged();
    void HandleMusicStarted(Tidewell::VorUziv::Audio::AudioChannel* channel);

    Engine::Ref<Engine::StateMachine> _stateMachine;
    Engine::Ref<AdventUnlockService> _unlockService;
    Engine::Ref<AdventHouseVisit> _house;
    Engine::Ref<Engine::SceneObject> _windowsRoot;
    Engine::Ref<Engine::BoxCollider> _calendarBounds;
    Engine::Ref<AdventWhiteFade> _whiteFade;
    Engine::Ref<AdventHud> _hud;
    Engine::Ref<AdventPromptPlayer> _promptPlayer;
    AdventAudioReference _music;

    float _fitHalfHeight = 0;
    Engine::Vec2 _fittedPixelSize;
    bool _curtainUp = false;  // it has gone
    bool _loadDataDone = false;
    bool _windowStatesStale = false;
    Tidewell::Audio::KeptSound<Tidewell::VorUziv::Audio::AudioChannel> _musicChannel;
};

using AdventCalendar_StateBase = AdventStateBase<AdventCalendar_Logic>;

}  // namespace TC::World::Game::AdventCalendar
