#pragma once
#include <span>
#include <string_view>

#include "engine/math/box.h"

// How large each day's room is shown, and where the middle of its block lies in the room's own units.
namespace TC::World::Game::AdventCalendar::AdventRoomOnScreen {

struct AnchorScale {
    int Day;
    std::string_view Activity;  // the key of its template
    float Scale;
    Engine::Vec2 Offset;
};

extern const std::span<const AnchorScale> ANCHOR_SCALES;

int DayOf(std::string_view activity);  // 0 for a room of no day
// What a length of the room's becomes on the screen, measured against a room that fills it.
float Factor(std::string_view activity, bool isFramedByFocus, float regionHeight);
Engine::Box BlockInRoom(std::string_view activity, float regionHeight);
float RoomLocal(float onScreen, float factor);

}  // namespace TC::World::Game::AdventCalendar::AdventRoomOnScreen
