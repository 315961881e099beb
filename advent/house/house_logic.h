#pragma once
#include <memory>
#include <vector>

#include "advent/house/house_letterbox.h"
#include "advent/house/day/day_store.h"
#include "advent/house/visit/house_entry.h"
#include "advent/presentation/frame/house_region.h"
#include "advent/presentation/stage.h"
#include "advent/season/progress/placed_decoration.h"
#include "advent/season/state_base.h"
#include "core/voruziv/events/game_events.h"
#include "engine/data/loading.h"
#include "engine/scene/state_machine.h"

namespace Engine {
class CameraRooms;
class Rect;
}  // namespace Engine

namespace TC::World::Game::AdventCalendar {

class AdventActivityDisplaySet;
class AdventActivityRoom;
class AdventBackToCalendarButton;
class AdventDecorateButton;
class AdventDecorateTray;
class AdventDecorationSet;
class AdventFinishedSceneSet;
class AdventGameData;
class AdventHelpButton;
class AdventHouseCameraSetup;
class AdventHouseRoomEntry;
class AdventHud;
class AdventPromptPlayer;
class AdventTappable;
class AdventWhiteFade;

// The advent house, from the moment that its scene is there until the calendar takes it away. It leads from state to
// state, knows what this visit is about, and stores what the child has reached. What all its parts share with other
// scenes of the advent is on the AdventStage beside it.
class AdventHouse_Logic : public Engine::Component, public IAdventLogic {
public:
    // The states. One is left before the next is entered, both within the call.
    void GoToIntro() { GoTo("Intro"); }
    void GoToTaskActivity() { GoTo("TaskActivity"); }
    void GoToReward() { GoTo("Reward"); }
    void GoToFinale() { GoTo("Finale"); }
    void GoToFreeRoam() { GoTo("FreeRoam"); }
    void GoToReturnToCalendar() { GoTo("ReturnToCalendar"); }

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
    float SuccessLineEndSeconds = 0;  // written at the end of a day's play, for its reward

    // The view that the child comes back to, and how much closer it may come.
    void SetView(float fitHalfHeight, float zoomMultiplier);
    void UseHouseView();
    float RefitHouse();
    void EnableUserControl();
    float ViewFitHalfHeight() const { return _viewFitHalfHeight; }

    void RaiseHouseReady();
    void RaiseHouseClosed();

    AdventStage& Stage() const { return AdventStage::Of(*this); }
    Tidewell::VorUziv::Audio::AudioBus* AudioBus() const override { return Stage().audioBus.Get(); }
    AdventHouseRoomEntry& RoomEntry() const { return *_roomEntry; }
    AdventHouseLetterbox& Letterbox() const { return *_letterbox; }
    bool IsHouseLoading() const;  // a part of it that can be seen around the room
    float WorldScale() const;
    float ContentScale() const;

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnUpdate() override;
    void OnDestroyed() override;

    // Set by the scene
    std::vector<Engine::Ref<AdventHouseRegion>> Regions;
    Engine::Ref<Engine::CameraRooms> Rooms;
    Engine::Ref<AdventHouseCameraSetup> CameraSetup;
    Engine::Ref<AdventWhiteFade> WhiteFade;
    Engine::Ref<AdventTappable> EmptyTappable;
    Engine::Ref<Engine::SceneObject> ItemsRoot, EffectsRoot;
    Engine::Ref<AdventFinishedSceneSet> FinishedScenes;
    Engine::Ref<AdventActivityDisplaySet> ActivityDisplays;
    Engine::Ref<AdventDecorationSet> DecorationSet;
    Engine::Ref<AdventHud> Hud;
    Engine::Ref<AdventPromptPlayer> PromptPlayer;
    Engine::Ref<AdventHelpButton> HelpButton;
    Engine::Ref<AdventBackToCalendarButton> BackToCalendarButton;
    Engine::Ref<Engine::Rect> FxLayer;
    Engine::Ref<AdventDecorateTray> DecorateTray;
    Engine::Ref<AdventDecorateButton> DoneButton;
    Engine::Ref<AdventGameData> GameData;

private:
    template <class T>
    using Channel = Engine::Ref<T>;

    void GoTo(std::string_view state) { _stateMachine->ChangeState(state); }

    Engine::Ref<Engine::StateMachine> _stateMachine;
    Channel<Tidewell::VorUziv::Core::GameEvents::GameEvent_String> _eventDoItemCollected;
    Channel<Tidewell::VorUziv::Core::GameEvents::GameEvent_Int> _eventDoDayCompleted;
    Channel<Tidewell::VorUziv::Core::GameEvents::GameEvent_Void> _eventHouseReady, _eventHouseClosed;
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
