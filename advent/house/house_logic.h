#pragma once
#include <memory>
#include <vector>

#include "advent/house/day/day_store.h"
#include "advent/house/day/solve/audio_warmup.h"
#include "advent/house/house_letterbox.h"
#include "advent/house/house_parts.h"
#include "advent/house/house_step.h"
#include "advent/house/visit/house_entry.h"
#include "advent/presentation/frame/house_region.h"
#include "advent/presentation/stage.h"
#include "advent/season/progress/placed_decoration.h"
#include "advent/season/state_base.h"
#include "core/voruziv/events/game_events.h"
#include "engine/data/loading.h"
#include "engine/scene/state_machine.h"

namespace TC::World::Game::AdventCalendar {

class AdventActivityRoom;
class AdventGameData;
class AdventHouseRoomEntry;

// The advent house, from the moment that its scene is there until the calendar takes it away. It leads from state to
// state, knows what this visit is about, and stores what the child has reached. The states find everything here: the
// parts of the house, what lies over it on the screen, and on the AdventStage what all scenes of the advent have.
class AdventHouse_Logic : public Engine::Component, public IAdventLogic {
public:
    // The states. One is left before the next is entered, both within the call.
    void GoToLoadData() { GoTo(AdventHouseStep::LoadData); }
    void GoToIntro() { GoTo(AdventHouseStep::Intro); }
    void GoToTaskActivity() { GoTo(AdventHouseStep::TaskActivity); }
    void GoToReward() { GoTo(AdventHouseStep::Reward); }
    void GoToFinale() { GoTo(AdventHouseStep::Finale); }
    void GoToFreeRoam() { GoTo(AdventHouseStep::FreeRoam); }
    void GoToReturnToCalendar() { GoTo(AdventHouseStep::ReturnToCalendar); }

    // This visit
    void SetEntry(const AdventHouseEntry& entry, std::optional<AdventDayEntry> day, AdventHouseRegion* region);
    void SetActivity(AdventActivityRoom* room);
    const AdventHouseEntry& Entry() const { return _entry; }
    const AdventDayEntry* DayEntry() const { return _dayEntry ? &*_dayEntry : nullptr; }
    AdventHouseRegion* CurrentRegion() const { return _currentRegion.Get(); }
    AdventActivityRoom* CurrentActivity() const { return _currentActivity.Get(); }
    AdventHouseRegion* RegionForDay(int day) const;
    // Keeps a template's pictures as long as the house stands.
    void TrackPrefabHandle(Engine::LoadHandle handle) { _prefabHandles.push_back(std::move(handle)); }

    // What is reached. A day is stored once in a visit, however often this is called.
    const AdventDayStore& StoreSolvedDay(float solvedAt);
    const AdventDayStore& LastStore() const { return _lastStore; }
    void StoreTreeBaubles(Core::Profiles::AdventPlacedDecoration::List baubles);
    // What a day's play leaves to its reward: when its praise has ended, and lines that are loaded already.
    float SuccessLineEndSeconds = 0;
    std::vector<std::unique_ptr<AdventAudioWarmup>> RewardLines;

    // The view that the child comes back to, and how much closer it may come.
    void SetView(float fitHalfHeight, float zoomMultiplier);
    void UseHouseView();
    void LeaveRoom();  // the camera's way out of it takes no time
    float RefitHouse();
    void EnableUserControl();
    float ViewFitHalfHeight() const { return _viewFitHalfHeight; }

    float FadeSeconds(float authored) const;  // of the white; developers may want it short

    void RaiseHouseReady();
    void RaiseHouseClosed();

    const AdventHouseBuilding& Building() const { return _building; }
    const AdventHouseOverlay& Overlay() const { return _overlay; }
    AdventStage& Stage() const { return AdventStage::Of(*this); }
    Engine::Found<Tidewell::VorUziv::Audio::AudioBus> AudioBus() const override { return Stage().AudioBus(); }
    AdventGameData& GameData() const { return *_gameData; }
    AdventHouseRoomEntry& RoomEntry() const { return *_roomEntry; }
    AdventHouseLetterbox& Letterbox() const { return *_letterbox; }
    bool IsHouseLoading() const;  // a part of it that can be seen around the room
    float WorldScale() const;
    float ContentScale() const;  // how large things are in the room that is played
    // Of the rooms that aren't played, as the whole house shows them. Around a room that is played they are blurred.
    Engine::Sharpness SharpnessOfRooms() const;

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnUpdate() override { _letterbox->Tick(); }
    void OnPause(bool isPaused) override;
    void OnFocus(bool hasFocus) override;
    void OnDestroyed() override;

private:
    void ReportUnrecorded() const;
    void GoTo(AdventHouseStep step) { _stateMachine->ChangeState(Engine::EnumName(step)); }

    Engine::Ref<Engine::StateMachine> _stateMachine;
    AdventHouseBuilding _building;
    AdventHouseOverlay _overlay;
    Engine::Ref<AdventGameData> _gameData;
    Engine::Ref<Tidewell::VorUziv::Core::GameEvents::GameEvent_String> _eventDoItemCollected;
    Engine::Ref<Tidewell::VorUziv::Core::GameEvents::GameEvent_Int> _eventDoDayCompleted;
    Engine::Ref<Tidewell::VorUziv::Core::GameEvents::GameEvent_Void> _eventHouseReady, _eventHouseClosed;
    AdventHouseLetterbox::Settings _letterboxSettings;
    float _roomEntryTimeoutSeconds = 2;

    std::unique_ptr<AdventHouseRoomEntry> _roomEntry;
    std::unique_ptr<AdventHouseLetterbox> _letterbox;
    std::vector<Engine::LoadHandle> _prefabHandles;

    AdventHouseEntry _entry;
    std::optional<AdventDayEntry> _dayEntry;
    Engine::Ref<AdventHouseRegion> _currentRegion;
    Engine::Ref<AdventActivityRoom> _currentActivity;
    AdventDayStore _lastStore;
    float _viewFitHalfHeight = 0;
    float _viewZoomMultiplier = 1;
};

}  // namespace TC::World::Game::AdventCalendar
