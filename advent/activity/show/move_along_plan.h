#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/math/vec.h"

// How a character walks through a list of points: a leg for each point, and where it turns about. A point that isn't
// set lets it stay where it is for that leg.
namespace TC::World::Game::AdventCalendar::AdventMoveAlongPlan {

using Waypoints = std::vector<std::optional<Engine::Vec2>>;

struct Leg {
    Engine::Vec2 To;
    bool Moves = false;
    bool Turns = false;  // it turns about as this leg begins

    std::string Text() const;
    bool operator==(const Leg&) const = default;
};
std::vector<Leg> Legs(Engine::Vec2 from, const Waypoints& waypoints);

// Where such a walk ends: the last point that is set.
std::optional<Engine::Vec2> EndOf(std::optional<Engine::Vec2> from, const Waypoints& waypoints);

// Several walks in one reaction. Each begins where the earlier ones of the same mover have left it; nothing for a
// mover's first.
template <class Mover>
struct Move {
    Mover Target;
    AdventMoveAlongPlan::Waypoints Waypoints;
};
template <class Mover>
std::vector<std::optional<Engine::Vec2>> Starts(const std::vector<Move<Mover>>& moves) {
    std::vector<std::optional<Engine::Vec2>> starts;
    for (auto move = moves.begin(); move != moves.end(); ++move) {
        std::optional<Engine::Vec2> start;
        for (auto earlier = moves.begin(); earlier != move; ++earlier) {
            if (earlier->Target == move->Target) start = EndOf(start, earlier->Waypoints);
        }
        starts.push_back(start);
    }
    return starts;
}

}  // namespace TC::World::Game::AdventCalendar::AdventMoveAlongPlan
