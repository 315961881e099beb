/*
 * Lets pieces in a tap-and-move room be dragged as well as tapped. BodyRole chooses the input for
 * an element's body, StillPressMoves hands a press without a move back to the tap rules, and
 * Problems reports room options that clash with this mix.
 */
#include "advent/activity/rules/tap_or_drag_rules.h"

#include "advent/activity/rules/tap_move_rules.h"
#include "engine/text/format.h"

using Engine::Format;

namespace TC::World::Game::AdventCalendar::AdventTapOrDragRules {

AdventHouseItemRole BodyRole(AdventActivityFamily family, bool tapOrDrag, AdventElementRole role) {
    // Carried pieces are dragged in every family but TapMove, where they need tapOrDrag. A Dial is
    // draggable whatever the family and the flag.
    const bool isDragged = IsCarried(role) && (family != AdventActivityFamily::TapMove || tapOrDrag);
    return isDragged || role == AdventElementRole::Dial ? AdventHouseItemRole::Draggable
                                                        : AdventHouseItemRole::Tappable;
}

// Moves excludes tap goals and called tools, so a still press doesn't send those off either.
bool StillPressMoves(const AdventActivityModel& model, std::string_view elementId) {
    return model.TapOrDrag() && AdventTapMoveRules::Moves(model, elementId);
}

std::vector<std::string> Problems(const RoomOptions& room) {
    if (!room.TapOrDrag) return {};

    std::vector<std::string> problems;
    // With Tap To Move off the family isn't looked at, so the author gets one message and not two.
    if (!room.TapToMove) {
        problems.push_back(
            "Tap Or Drag is on, but Tap To Move is off: tap or drag adds the drag to a tap-and-move room");
    } else if (room.Family != AdventActivityFamily::TapMove) {
        problems.push_back(
            Format("Tap Or Drag is on in a {0} room: it needs a tap-and-move room, a slot and no dial", room.Family));
    }
    // BodyRole sees only the role and can't tell a called tool from another, so the clash has to
    // be found here.
    if (room.CallingSlots > 0) {
        problems.push_back(
            Format("Tap Or Drag is on with {0} slot(s) that call their tool: a called tool comes only "
                   "when its slot is tapped",
                   room.CallingSlots));
    }
    if (room.TintkinTouches > 0) {
        problems.push_back(
            Format("Tap Or Drag is on with {0} tintkin touch(es): a dropped tintkin would skip its touch",
                   room.TintkinTouches));
    }
    return problems;
}

}  // namespace TC::World::Game::AdventCalendar::AdventTapOrDragRules
