#pragma once
#include <map>

#include "advent/house/visit/house_entry.h"
#include "engine/data/loading.h"
#include "engine/math/box.h"
#include "engine/scene/component.h"
#include "engine/scene/template.h"

namespace TC::World::Game::AdventCalendar {

class AdventFinishedScene;
class AdventHouse_Logic;

// Fills the regions of the days that the child has completed with their finished scenes. What would lie over the room
// that is played waits until the whole house opens.
class AdventFinishedSceneSet : public Engine::Component {
public:
    void BeginLoad(AdventHouse_Logic& logic, const AdventHouseEntry& entry);
    void SetPlayedRoom(std::vector<Engine::Box> pictures);  // until then nothing is shown in a region's visit
    void RevealWholeHouse(int playedDay, bool roomLeaves);

    bool IsLoading() const { return _pending > 0; }
    float ReadyTimeoutSeconds() const { return _readyTimeoutSeconds; }
    const std::map<int, Engine::Ref<AdventFinishedScene>>& Scenes() const { return _scenes; }

    void Describe(Engine::Fields& field) override { field("_readyTimeoutSeconds", _readyTimeoutSeconds); }

private:
    void Request(int day);
    void Arrived(int day, const Engine::LoadHandle& load);
    void Spawn(int day, const Engine::Template& source);
    void Show(int day, AdventFinishedScene& scene);
    void DressTree(AdventFinishedScene& scene);
    std::vector<int> CompletedDays() const;

    float _readyTimeoutSeconds = 3;
    Engine::Ref<AdventHouse_Logic> _logic;
    std::map<int, Engine::Ref<AdventFinishedScene>> _scenes, _hidden;
    std::vector<std::pair<int, Engine::LoadHandle>> _waiting;
    std::vector<Engine::Box> _playedRoom;
    bool _awaitsRoom = false;
    int _pending = 0;
};

}  // namespace TC::World::Game::AdventCalendar
