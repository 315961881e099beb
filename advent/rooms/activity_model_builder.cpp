/*
 * Walks a room's components once and sorts them into goals and elements for the rules, then adds
 * the room's touch settings and its share. Components of other kinds are passed over.
 */
#include "advent/rooms/activity_model_builder.h"

#include "advent/rooms/goals/share.h"
#include "advent/rooms/room.h"

using namespace Engine;

namespace TC::World::Game::AdventCalendar::AdventActivityModelBuilder {

AdventActivityModel Build(const AdventRoom& room) {
    std::vector<AdventGoalModel> goals;
    std::vector<AdventElementModel> elements;
    for (const Component* part : room.Object().GetAllInChildren<Component>(true)) {
        if (const auto* element = dynamic_cast<const AdventActivityElement*>(part)) {
            elements.push_back(element->ToModel());
        } else if (const auto* goal = dynamic_cast<const AdventRoomGoal*>(part)) {
            goals.push_back(goal->ToModel());
            // A goal with an element role stands in both lists under the same id, so a tap on it
            // can be looked up like one on an element.
            if (const auto role = goal->ElementRole()) elements.push_back({goal->Id(), *role});
        }
    }
    // A room without a share gets an empty optional, which TapThrough checks before it cuts.
    const AdventShare* share = room.Object().GetInChildren<AdventShare>(true);
    return {std::move(goals),
            std::move(elements),
            {.TapToMove = room.TapToMove(),
             .TapOrDrag = room.TapOrDrag(),
             .Share = share ? std::optional(share->ToModel()) : std::nullopt}};
}

}  // namespace TC::World::Game::AdventCalendar::AdventActivityModelBuilder
