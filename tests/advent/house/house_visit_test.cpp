#include <chrono>
#include <fstream>
#include <map>

#include "advent/house/free_roam/scene_sticker.h"
#include "advent/rooms/activity_room.h"
#include "advent/rooms/items/house_item.h"
#include "advent/season/game_data.h"
#include "engine/camera/camera_rig.h"
#include "engine/draw/camera.h"
#include "engine/draw/particles.h"
#include "engine/math/random.h"
#include "tests/advent/house/house_visit.h"

namespace TC::World::Game::AdventCalendar {
namespace {

using namespace Engine;

TEST(House, IsVisitedForADay) {
    for (const int day : {1}) {
        HouseVisit visit(day);
        visit.RunUntil("TaskActivity", 20);
        visit.Solve();
        EXPECT_TRUE(visit.House().CurrentActivity()->IsSolved());
        visit.RunUntil("Reward", 20);
        EXPECT_TRUE(visit.Data().Profile()->HasCompletedDay(day));
        for (const float at : {0.5f, 1.f, 2.f, 3.f, 4.f}) {
            visit.Run(at == 0.5f ? 0.5f : at == 1 ? 0.5f : 1);
            const auto layer = visit.In("Fx/Layer").Children();
            std::cout << at << " " << visit.State() << " " << layer.size() << " "
                      << visit.House().LastStore().GivesReward() << " " << visit.House().LastStore().RewardId << " "
                      << visit.Sounds() << "\n";
            for (const auto* d : visit.In("Fx/Layer").GetAllInChildren<Drawable>(true)) {
                const Box b = d->WorldBounds();
                std::cout << "  " << d->Object().Path() << " a=" << d->color.a << " " << d->IsEnabled() << " "
                          << b.min.x << ".." << b.max.x << " " << b.min.y << ".." << b.max.y << "\n";
            }
        }
        visit.RunUntil("ReturnToCalendar", 20);
        visit.Run(1);
        EXPECT_TRUE(visit.HasClosed());
        EXPECT_EQ(visit.Data().LastCompletedDay, day);
        for (const Log::Line& line : visit.lines) {
            if (line.level != Log::Level::Info) ADD_FAILURE() << line.text;
        }
    }
}

long Megabytes(const char* what) {
    std::ifstream status("/proc/self/status");
    for (std::string line; std::getline(status, line);) {
        if (line.starts_with(what)) return std::stol(line.substr(line.find_first_of("0123456789"))) / 1024;
    }
    return 0;
}

double Now() { return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count(); }

TEST(House, ShowsWhatIsReached) {
    std::vector<int> all;
    for (int day = 1; day <= 24; ++day) all.push_back(day);
    const long before = Megabytes("VmRSS");
    const double start = Now();
    HouseVisit visit(0, all);
    visit.RunUntil("FreeRoam", 30);
    std::cout << "free roam after " << Now() - start << " s, memory " << before << " -> " << Megabytes("VmRSS")
              << " MB\n";
    visit.Run(1);
    const double run = Now();
    visit.frameTime = 1 / 60.f;
    for (int i = 0; i < 60; ++i) visit.Frame();
    std::cout << "frame " << 1000 * (Now() - run) / 60 << " ms drawn\n";
    int covered = 0, all2 = 0;
    for (float x = -39.5f; x < 40; x += 0.5f) {
        for (float y = -19.5f; y < 20; y += 0.5f) {
            ++all2;
            for (const Collider* collider : Collider::All()) {
                if (collider->Object().GetInParents<AdventSceneSticker>() && collider->Contains({x, y})) {
                    ++covered;
                    break;
                }
            }
        }
    }
    std::cout << "pressable part of the house: " << 100.0 * covered / all2 << " %\n";
    const double dry = Now();
    visit.Run(10);
    std::cout << "frame " << 1000 * (Now() - dry) / 600 << " ms undrawn\n";
}

// Whatever is under way when the calendar takes the house away ends without a word.
TEST(House, CanBeTakenAwayAtAnyMoment) {
    Hub::HubApp app;
    auto& data = *Content::Find<AdventGameData>("advent/so-advent-game-data");
    for (const int day : {2, 9, 17, 23}) data.Profile()->GE_SaveDayCompleted(day);
    for (int frames = 1; frames < 90; frames += 2) {
        data.SelectedDay = frames % 25;
        data.HouseEntryMode = data.SelectedDay ? AdventHouseEntryMode::Region : AdventHouseEntryMode::FreeRoam;
        const SceneLoad load = Scenes::Load("Game-AdventHouse", SceneMode::Additive);
        while (!load.Result()) app.Frame();
        app.Frame(frames);
        if (frames > 40) app.Press(Vec2(640, 360));
        app.Frame();
        Scenes::Unload(load);
        app.Run(0.5f);
        app.Release();
    }
    for (const Log::Line& line : app.lines) {
        if (line.level != Log::Level::Info) ADD_FAILURE() << line.text;
    }
}

// From the solve to the reward, and how long the bauble can be seen.
TEST(House, PacesTheReward) {
    for (int day = 1; day <= 23; ++day) {
        HouseVisit visit(day);
        visit.RunUntil("TaskActivity", 20);
        visit.Run(4);
        visit.Solve();
        const AdventActivityRoom& room = *visit.House().CurrentActivity();
        for (int wait = 0; visit.State() != "Reward" && wait < 2000; ++wait) visit.Frame();
        const double began = Clock::Unscaled();
        int seen = 0;
        const SceneObject& layer = visit.In("Fx/Layer");
        while (visit.State() == "Reward") {
            visit.Frame();
            const auto pop = layer.Children().empty() ? nullptr : (SceneObject*)layer.Children()[0]->Find("Pop");
            seen += pop && pop->LocalScale().x > 0.9f;
        }
        std::cout << day << ": solve to reward " << began - visit.House().LastStore().SolvedAt << " s (payoff "
                  << room.PayoffSeconds() << ", finale " << room.FinaleSeconds() << ", extra cap "
                  << room.ExtraCapSeconds() << "), bauble seen " << seen * 0.05 << " s, state "
                  << Clock::Unscaled() - began << " s\n";
    }
}

TEST(House, StandsWildTouches) {
    std::vector<int> most;
    for (int day = 1; day <= 23; ++day) most.push_back(day);
    HouseVisit visit(24, most);
    Random random(7);
    std::map<std::string, int> states;
    int visits = 0;
    for (int touch = 0; touch < 6000; ++touch) {
        const auto somewhere = [&] { return Vec2(random.Range(0.f, 1280.f), random.Range(0.f, 720.f)); };
        visit.Press(somewhere());
        for (int steps = random.Range(0, 6); steps > 0; --steps) visit.Move(somewhere());
        visit.Release();
        if (touch % 10 == 0) visit.Run(random.Range(0.f, 1.5f));
        ++states[visit.State()];
        if (!visit.HasClosed()) continue;
        ++visits;
        visit.Reopen(random.Range(0, 25));
    }
    std::cout << visits << " visits;";
    for (const auto& [state, count] : states) std::cout << " " << state << " " << count;
    std::cout << "; moves saved " << visit.Data().Profile()->houseMoves().size() << "\n";
    std::map<std::string, int> problems;
    for (const Log::Line& line : visit.lines) {
        if (line.level != Log::Level::Info) ++problems[line.text.substr(0, 300)];
    }
    for (const auto& [text, count] : problems) std::cout << count << "x " << text << "\n";
}

TEST(House, WhoReachesOut) {
    for (const int day : {13, 17, 23, 24}) {
        HouseVisit visit(day);
        visit.RunUntil("TaskActivity", 20);
        const Box view = visit.In("Camera").Get<CameraRig>()->View();
        for (const auto& element : visit.House().CurrentActivity()->Elements()) {
            if (!element->Body()) continue;
            const Box b = element->Body()->DrawnWorldRect();
            const float over =
                std::max({view.min.x - b.min.x, b.max.x - view.max.x, view.min.y - b.min.y, b.max.y - view.max.y});
            if (over > 0.001f) std::cout << day << " " << element->Id() << " " << over << "\n";
        }
    }
}

TEST(House, ListsWhatSticksOut) {
    std::vector<int> all;
    for (int day = 1; day <= 24; ++day) all.push_back(day);
    for (const bool isFinished : {false, true}) {
        HouseVisit visit(0, isFinished ? all : std::vector<int>());
        visit.RunUntil("FreeRoam", 30);
        visit.Run(3);
        std::cout << (isFinished ? "finished" : "unplayed") << "\n";
        for (const SceneObject* scene : visit.In(isFinished ? "House/Scenes" : "House/Displays").Children()) {
            Box block;
            int day = 0;
            for (const auto& region : visit.House().Building().Regions) {
                if (region->WorldRect().Contains(Vec2(scene->Position())))
                    block = region->WorldRect(), day = region->DayNumber();
            }
            std::cout << "  " << day << ":";
            for (const Drawable* d : scene->GetAllInChildren<Drawable>()) {
                if (dynamic_cast<const Particles*>(d) || d->color.a < 0.01f) continue;
                const Box b = d->WorldBounds();
                const float over = std::max(
                    {block.min.x - b.min.x, b.max.x - block.max.x, block.min.y - b.min.y, b.max.y - block.max.y});
                if (over < 0.3f || b.IsEmpty()) continue;
                std::string path = d->Object().Path();
                std::cout << " " << path.substr(path.find(scene->Name()) + scene->Name().size() + 1) << "("
                          << std::round(over * 10) / 10 << ")";
            }
            std::cout << "\n";
        }
    }
}

// What is hidden because it would lie over the room that is played.
TEST(House, HidesNeighbours) {
    std::vector<int> all;
    for (int day = 1; day <= 24; ++day) all.push_back(day);
    for (int day = 1; day <= 24; ++day) {
        HouseVisit visit(day, day % 2 ? all : std::vector<int>());
        visit.RunUntil("TaskActivity", 30);
        visit.Run(3);
        std::cout << day << ": ";
        std::vector<bool> shown(25);
        for (const SceneObject* root : {&visit.In("House/Scenes"), &visit.In("House/Displays")}) {
            for (const SceneObject* scene : root->Children()) {
                for (int other = 1; other <= 24; ++other) {
                    const auto* region = visit.House().RegionForDay(other);
                    if (scene->IsActive() && region->WorldRect().Contains(Vec2(scene->Position())))
                        shown[std::size_t(other)] = true;
                }
            }
        }
        for (int other = 1; other <= 24; ++other) {
            if (!shown[std::size_t(other)] && other != day) std::cout << other << " ";
        }
        std::cout << "\n";
    }
}

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
