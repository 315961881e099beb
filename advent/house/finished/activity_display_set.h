#pragma once
#include <deque>
#include <map>

#include "advent/house/visit/house_entry.h"
#include "advent/presentation/frame/house_region.h"
#include "engine/data/loading.h"
#include "engine/scene/template.h"
#include "engine/time/tween.h"

namespace TC::World::Game::AdventCalendar {

class AdventHouse_Logic;

// Fills the regions of the days that are still to be played with pictures of their rooms, three at a time, those next
// to the camera first.
class AdventActivityDisplaySet : public Engine::Component {
public:
    void BeginLoad(AdventHouse_Logic& logic, const AdventHouseEntry& entry, std::vector<Engine::Box> playedRoom,
                   Engine::Vec2 camera);
    bool FadeInArrivals = true;

    bool IsLoading() const { return !_queue.empty() || !_inFlight.empty(); }
    bool IsLoadingWithin(const Engine::Box& capture) const;
    const std::map<int, Engine::Ref<Engine::SceneObject>>& Displays() const { return _displays; }

    void OnDisabled() override;

private:
    void Pump();
    void Arrived(int day, Engine::LoadHandle load);
    void Show(int day, const Engine::Template& room);
    void FadeIn(Engine::SceneObject& display);

    Engine::Ref<AdventHouse_Logic> _logic;
    std::vector<Engine::Box> _playedRoom;
    std::deque<int> _queue;
    std::vector<int> _inFlight;
    std::map<int, Engine::Ref<Engine::SceneObject>> _displays;
    std::vector<Engine::Tween> _fades;
    int _load = 0;
};

}  // namespace TC::World::Game::AdventCalendar
