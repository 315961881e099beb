#include "advent/house/finished/finished_scene_set.h"
#include "advent/house/free_roam/decoration_set.h"
#include "advent/house/house_state.h"
#include "advent/presentation/camera/camera_control.h"
#include "advent/presentation/camera/camera_fit.h"
#include "advent/presentation/camera/camera_intro.h"
#include "advent/presentation/camera/house_camera_setup.h"
#include "advent/presentation/frame/room_frame.h"
#include "advent/presentation/hud/hud.h"
#include "advent/rooms/activity_room.h"
#include "advent/season/analytics.h"
#include "advent/season/game_data.h"
#include "engine/camera/camera_rooms.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;
using Tidewell::VorUziv::Core::GameEvents::GameEvent_Void;

// The last day is done: the camera leaves its room, until the whole house can be seen, and the house is the child's.
class AdventHouse_Finale : public AdventHouse_StateBase {
public:
    void Describe(Fields& field) override {
        AdventHouse_StateBase::Describe(field);
        field("_eventDoHouseUnlocked", _eventDoHouseUnlocked);
        field("_sfxHouseUnlock", _sfxHouseUnlock);
        field("_sfxFanfare", _sfxFanfare);
        field("_confettiPrefab", _confettiPrefab);
        field("_pullOutSeconds", _pullOutSeconds);
    }

    // The house is stored as open at once: whoever quits now finds it open again.
    void OnEnabled() override {
        _eventDoHouseUnlocked->Raise();
        AdventAnalytics::LogEvent("advent_house_unlocked", "season", _logic->GameData().Profile()->seasonKey());
        DisableUserControl();
        _logic->Overlay().Hud->Hide();
        Start(Play());
    }
    void OnDisabled() override {
        EndUserControl();
        EndHouseEvents();
        StopVo();
    }

private:
    Task<> Play() {
        co_await Engine::NextFrame();
        _logic->Letterbox().FadeOut(0.3f);
        AdventActivityRoom* room = _logic->CurrentActivity();
        const bool roomLeaves = room && room->LeavesWholeHouse();
        if (room) room->FadeOutOfWholeHouse(0.4f);
        _logic->Building().FinishedScenes->RevealWholeHouse(_logic->Entry().Day, roomLeaves);
        _logic->Building().DecorationSet->BeginFreePlay(_logic->GameData().Config());
        const Task<> pullOut = PullOut();
        co_await pullOut;
        BeginUserControl();
        if (_confettiPrefab) SpawnEffect(*_confettiPrefab, _logic->Stage().cameraControl->Rig().Center());
        PlaySfx(_sfxHouseUnlock, "sfx-advent-house-unlock");
        PlaySfx(_sfxFanfare, "sfx-fanfare");
        co_await UnscaledSeconds(2.5);
        _logic->GoToFreeRoam();
    }

    Task<> PullOut() {
        CameraRig& rig = _logic->Stage().cameraControl->Rig();
        const AdventHouseCameraSetup& house = *_logic->Building().CameraSetup;
        const Box from = rig.View(),
                  to = AdventRoomFrame::ViewRect(house.HouseBounds().Center(), house.HouseFitHalfHeight(),
                                                 rig.GetCamera().Aspect());
        AdventCameraFit::SetBoundaries(rig, AdventCameraIntro::Envelope(from, to));
        const float start = Now();
        while (Now() - start < _pullOutSeconds) {
            rig.Show(AdventCameraOutro::ViewAt(from, to, (Now() - start) / _pullOutSeconds, Ease::InOutSine));
            co_await Engine::NextFrame();
        }
        rig.Show(to);
        CameraRooms& rooms = *_logic->Building().Rooms;
        const float restoreSeconds = std::exchange(rooms.restoreSeconds, 0);
        rooms.Leave();
        rooms.restoreSeconds = restoreSeconds;
        _logic->UseHouseView();
    }

    Ref<GameEvent_Void> _eventDoHouseUnlocked;
    AdventAudioReference _sfxHouseUnlock, _sfxFanfare;
    Ref<Template> _confettiPrefab;
    float _pullOutSeconds = 3;
};

static const Registered<AdventHouse_Finale> registered;

}  // namespace TC::World::Game::AdventCalendar
