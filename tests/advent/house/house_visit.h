#pragma once
#include <string>
#include <vector>

#include "advent/house/house_logic.h"
#include "advent/season/progress/profile_data.h"
#include "tests/hub/hub_app.h"

namespace TC::World::Game::AdventCalendar {

// A visit of the house, as the calendar begins it, and a finger that does what the hints show.
//
//     HouseVisit visit(5, HouseVisit::Days(4));
//     visit.RunUntil("TaskActivity");
//     visit.Solve();
//     visit.RunUntil("ReturnToCalendar");
//     EXPECT_EQ(visit.Problems(), "");
class HouseVisit : public Hub::HubApp {
public:
    static constexpr int WholeHouse = 0;
    static std::vector<int> Days(int last);  // 1, 2, ... last

    // `completed` days were played before, with their rewards.
    explicit HouseVisit(int day, const std::vector<int>& completed = {});
    void Reopen();         // another visit, as the first one began
    void Reopen(int day);  // in another room

    AdventHouse_Logic& House() { return *_house->Get<AdventHouse_Logic>(); }
    AdventActivityRoom& Room();  // that is played
    AdventGameData& Data() { return House().GameData(); }
    Core::Profiles::SOProfileAdventData& Progress();
    Engine::SceneObject& In(std::string_view path);  // "House/Scenes"
    std::string State();
    using TestApp::RunUntil;
    void RunUntil(std::string_view state, float longest = 30);
    bool HasClosed() const { return _closed.count > 0; }  // and the calendar may take it away

    void FollowHint();
    void Solve();                                    // to the last piece, or the press of Done
    void Carry(Engine::Vec2 from, Engine::Vec2 to);  // from here to there in the world
    void TapOn(std::string_view path);
    Engine::Vec2 OnScreen(Engine::Vec2 world);

    std::string Problems() const;  // all warnings and errors since the start, a line each

private:
    struct Counter
        : Tidewell::VorUziv::Core::GameEvents::IGameEventListener<Tidewell::VorUziv::Core::GameEvents::VoidEventValue> {
        void OnEventRaised(Tidewell::VorUziv::Core::GameEvents::VoidEventValue) override { ++count; }
        int count = 0;
    };

    Engine::SceneLoad _load;
    Engine::Ref<Engine::SceneObject> _house;
    Counter _closed;
};

// The same finger, for a house that was opened in another way.
void FollowHint(Engine::TestApp& app, AdventHouse_Logic& house);
void Solve(Engine::TestApp& app, AdventHouse_Logic& house);
void Carry(Engine::TestApp& app, const AdventHouse_Logic& house, Engine::Vec2 from, Engine::Vec2 to);

}  // namespace TC::World::Game::AdventCalendar
