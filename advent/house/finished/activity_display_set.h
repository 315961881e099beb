#pragma once
#include <deque>
#include <map>

#include "advent/house/finished/day_request.h"
#include "advent/house/visit/house_entry.h"
#include "engine/data/loading.h"
#include "engine/math/box.h"
#include "engine/scene/component.h"
#include "engine/scene/template.h"
#include "engine/tween/tween.h"

namespace Engine {
class Drawable;
}

namespace TC::World::Game::AdventCalendar {

class AdventHouse_Logic;

// Fills the regions of the days that are still to be played with displays of their rooms, three at a time, those next
// to the camera first. On the visit of a day only those come that can be seen beside its room.
class AdventActivityDisplaySet : public Engine::Component {
public:
    using Days = std::vector<int>;

    void BeginLoad(AdventHouse_Logic& logic, const AdventHouseEntry& entry, std::vector<Engine::Box> playedRoom,
                   Engine::Vec2 camera);
    bool FadeInArrivals = true;  // else they are there at once

    bool IsLoading() const { return !_queue.empty() || !_inFlight.empty(); }
    bool IsLoadingWithin(const Engine::Box& capture) const;
    float LoadSeconds() const { return _loadSeconds; }  // 0 until all have come
    const std::map<int, Engine::Ref<Engine::SceneObject>>& Displays() const { return _displays; }
    const Days& HiddenDays() const { return _hidden; }  // they would have covered the room that is played

    void OnDisabled() override { StopFades(); }

private:
    void Clear();
    void Pump();
    void Arrived(const AdventDayRequest& request, const Engine::LoadHandle& load);
    void Spawn(const AdventDayRequest& request, const Engine::Template& room);
    void FadeIn(const Engine::SceneObject& display);
    void StopFades();

    Engine::Ref<AdventHouse_Logic> _logic;
    std::vector<Engine::Box> _playedRoom;
    std::deque<AdventDayRequest> _queue;
    std::vector<AdventDayRequest> _inFlight;
    int _load = 0;  // what earlier ones still bring is let go
    std::map<int, Engine::Ref<Engine::SceneObject>> _displays;
    Days _hidden;
    std::vector<Engine::Tween> _fades;
    double _startedAt = 0;
    float _loadSeconds = 0;
};

}  // namespace TC::World::Game::AdventCalendar
