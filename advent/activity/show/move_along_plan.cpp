/*
 * Turns a list of optional points into one leg each, carrying the position and the last sideways
 * direction from leg to leg. EndOf finds where the same walk ends without building the legs.
 */
#include "advent/activity/show/move_along_plan.h"

#include <cmath>

#include "advent/tolerance.h"
#include "engine/text/format.h"

using Engine::Vec2;

namespace TC::World::Game::AdventCalendar::AdventMoveAlongPlan {

std::string Leg::Text() const {
    return Engine::Format("{0} ({1:0.###}, {2:0.###}){3}", Moves ? "to" : "stays at", To.x, To.y,
                          Turns ? ", turning" : "");
}

std::vector<Leg> Legs(Vec2 from, const Waypoints& waypoints) {
    std::vector<Leg> legs;
    float direction = 0;  // of the last leg that went to a side
    for (const std::optional<Vec2>& waypoint : waypoints) {
        const Vec2 to = waypoint.value_or(from);
        const Vec2 way = to - from;
        const bool goesSideways = std::abs(way.x) > TOLERANCE;
        // Stays and vertical legs keep the remembered direction: right, up, then left turns on the
        // third leg. The first sideways leg never turns, since no direction is known before it.
        const bool turns = goesSideways && direction != 0 && (way.x < 0) != (direction < 0);
        legs.push_back({to, Dot(way, way) > TOLERANCE * TOLERANCE, turns});
        from = to;
        if (goesSideways) direction = way.x;
    }
    return legs;
}

// When no point is set, the start comes back, even an empty one. Starts uses this to chain the
// walks of one mover.
std::optional<Vec2> EndOf(std::optional<Vec2> from, const Waypoints& waypoints) {
    for (const std::optional<Vec2>& waypoint : waypoints) {
        if (waypoint) from = waypoint;
    }
    return from;
}

}  // namespace TC::World::Game::AdventCalendar::AdventMoveAlongPlan
