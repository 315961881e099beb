#pragma once
#include <functional>
#include <map>

#include "advent/house/finished/day_request.h"
#include "advent/house/visit/house_entry.h"
#include "engine/data/loading.h"
#include "engine/math/box.h"
#include "engine/scene/component.h"
#include "engine/scene/template.h"

namespace TC::World::Core::Profiles {
class SOProfileAdventData;
}

namespace TC::World::Game::AdventCalendar {

class AdventFinishedScene;
class AdventHouse_Logic;

// Fills the regions of the days that the child has completed with their finished scenes. What would lie over the room
// that is played waits until the whole house opens. A scene that can't be shown is named in the log and costs no other.
class AdventFinishedSceneSet : public Engine::Component {
public:
    using Days = std::vector<int>;

    void BeginLoad(AdventHouse_Logic& logic, const AdventHouseEntry& entry);  // also anew
    // On the visit of a day nothing is shown before this is called, with or without pictures.
    void SetPlayedRoom(std::vector<Engine::Box> pictures);
    // Brings what the whole house shows and a day's visit doesn't: the day's own scene, too, when its room leaves.
    void RevealWholeHouse(int playedDay, bool roomLeaves);

    bool IsLoading() const { return _pending > 0; }
    float ReadyTimeoutSeconds() const { return _readyTimeoutSeconds; }
    float LoadSeconds() const { return _loadSeconds; }  // 0 until all have come
    const std::map<int, Engine::Ref<AdventFinishedScene>>& Scenes() const { return _scenes; }
    Days ShownDays() const;
    Days HiddenDays() const;

    static Days CompletedDays(const Core::Profiles::SOProfileAdventData* profile);

    void Describe(Engine::Fields& field) override { FIELDS(field, _readyTimeoutSeconds); }

private:
    struct Arrival {
        AdventDayRequest request;
        Engine::LoadHandle load;
    };

    void Clear();
    void Load(const AdventDayRequest& request, void (AdventFinishedSceneSet::*arrived)(const Arrival&));
    void Await(const Arrival& arrival, void (AdventFinishedSceneSet::*arrived)(const Arrival&));
    void Arrived(const Arrival& arrival);
    void Reveal(int day);
    void Revealed(const Arrival& arrival);

    void Spawn(const AdventDayRequest& request, const Engine::Template& source);
    void Guarded(const AdventDayRequest& request, Engine::SceneObject& scene, const std::function<void()>& make);
    void Make(const AdventDayRequest& request, Engine::SceneObject& made);
    void Show(const AdventDayRequest& request, AdventFinishedScene& scene);
    void DropSharedTree(int day, const Engine::SceneObject& scene) const;
    void DressTree(int day, AdventFinishedScene& scene) const;

    float _readyTimeoutSeconds = 3;

    Engine::Ref<AdventHouse_Logic> _logic;
    int _load = 0;  // what earlier ones still bring is ignored
    std::map<int, Engine::Ref<AdventFinishedScene>> _scenes, _hidden;
    Days _requested;
    int _playedDay = 0;
    std::vector<Arrival> _waiting;  // for the played room
    std::vector<Engine::Box> _playedRoom;
    bool _awaitsRoom = false;
    int _pending = 0;
    double _startedAt = 0;
    float _loadSeconds = 0;
};

}  // namespace TC::World::Game::AdventCalendar
