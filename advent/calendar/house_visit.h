#pragma once
#include <vector>

#include "core/voruziv/loading/scene_load_events.h"
#include "engine/ui/canvas.h"

namespace TC::World::Game::AdventCalendar {

class AdventCalendar_Logic;

// Opens the house above the calendar, which stays loaded and hides meanwhile, and closes it again. A house that doesn't
// get ready in time is sent away. After one that couldn't even be loaded, none is tried for a minute.
class AdventHouseVisit : public Engine::Component {
public:
    static constexpr float ABANDONED_HOUSE_RETRY_SECONDS = 60;

    // Behind the white
    void LoadHouse();  // or back to the calendar at once, when there is none to load
    void HouseLoadTimedOut();

    // Raised by the house
    void E_OnHouseReady();
    void E_OnHouseClosed();

    void Describe(Engine::Fields& field) override;

private:
    bool HasHouseScene() const { return _houseScene.IsValid(); }
    bool CanLoadHouse() const;
    bool IsVisiting() const;
    bool IsHouseOnItsWay() const;
    void ReturnWithoutHouse(std::string_view reason);
    void ReturnToCalendar(bool unloadsHouse);
    void UnloadHouse();
    void SetSceneShown(bool isShown);

    Engine::Ref<AdventCalendar_Logic> _logic;
    Tidewell::VorUziv::Core::Loading::AssetReferenceScene _houseScene;
    Engine::Ref<Tidewell::VorUziv::Core::Loading::GameEvents::GameEvent_SceneLoad> _eventSceneLoad;
    Engine::Ref<Tidewell::VorUziv::Core::Loading::GameEvents::GameEvent_SceneUnload> _eventSceneUnload;
    std::vector<Engine::Ref<Engine::SceneObject>> _worldRoots;
    std::vector<Engine::Ref<Engine::Canvas>> _sceneCanvases;

    bool _houseShown = false;
    bool _houseAbandoned = false;
    double _houseAbandonedAt = 0;  // unscaled seconds
    std::vector<Engine::Ref<Engine::SceneObject>> _rootsHiddenForHouse;
    std::vector<Engine::Ref<Engine::Canvas>> _canvasesHiddenForHouse;
};

}  // namespace TC::World::Game::AdventCalendar
