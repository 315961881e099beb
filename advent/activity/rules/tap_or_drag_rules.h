#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "advent/activity/model/activity_model.h"

namespace TC::World::Game::AdventCalendar {

// How the body of an element takes input.
enum class AdventHouseItemRole { Tappable, Draggable };

// Rooms where a piece can be tapped or dragged, as the child likes.
namespace AdventTapOrDragRules {

AdventHouseItemRole BodyRole(AdventActivityFamily family, bool tapOrDrag, AdventElementRole role);

// A piece that is pressed and let go without a move goes its way as if it had been tapped.
bool StillPressMoves(const AdventActivityModel& model, std::string_view elementId);

// What the author of a room has chosen, and a check of it.
struct RoomOptions {
    bool TapOrDrag = false;
    bool TapToMove = false;
    AdventActivityFamily Family = AdventActivityFamily::Tap;
    int CallingSlots = 0;
    int TintkinTouches = 0;
};
std::vector<std::string> Problems(const RoomOptions& room);

}  // namespace AdventTapOrDragRules
}  // namespace TC::World::Game::AdventCalendar
