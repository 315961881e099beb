/*
 * Ties an object to the body it acts through and checks a room's fixed things for unwanted
 * hopping. The check compares the list of allowed hoppers with the elements in both directions and
 * returns one text for each mismatch; an empty result means that both agree.
 */
#include "advent/rooms/activity_element.h"

#include <algorithm>

#include "advent/activity/lists.h"
#include "advent/presentation/two_frame_fade.h"
#include "advent/rooms/items/house_item.h"

using namespace Engine;

namespace TC::World::Game::AdventCalendar {

static const Registered<AdventActivityElement> registered;

void AdventActivityElement::Describe(Fields& field) {
    FIELDS(field, _id, _role, _tags, _contentLine, _body, _idleHop, _travelFade, _wrongReaction);
}

void AdventActivityElement::OnCreated() {
    // An authored body is kept; the search runs only when there is none.
    if (!_body) _body = Get<AdventHouseItem>();
}

AdventDraggable* AdventActivityElement::Draggable() const { return _body ? _body->Draggable() : nullptr; }

std::vector<std::string> AdventActivityElement::FixedHopProblems(std::string_view roomName,
                                                                 const std::vector<AdventActivityElement*>& elements) {
    std::vector<std::string> listed, hopping, problems;
    for (const auto& [room, id] : FIXED_HOPS) {
        if (room == roomName) listed.emplace_back(id);
    }
    for (const AdventActivityElement* element : elements) {
        if (element->Role() == AdventElementRole::Fixed && element->_idleHop) hopping.push_back(element->Id());
    }
    // With "cow" listed and both "cow" and "hen" hopping, only "hen" is reported here.
    for (const std::string& id : hopping) {
        if (Contains(listed, id)) continue;
        problems.push_back(id +
                           ": a fixed element that hops (Idle Hop on): turn Idle Hop off, or list it in "
                           "AdventActivityElement.FIXED_HOPS");
    }
    // The other direction finds stale entries: if "cow" is listed but is gone, no longer fixed or
    // no longer hopping, its entry is reported.
    for (const std::string& id : listed) {
        if (Contains(hopping, id)) continue;
        problems.push_back("the fixed-hop entry for " + id +
                           " names no hopping fixed element of this room (AdventActivityElement.FIXED_HOPS)");
    }
    return problems;
}

}  // namespace TC::World::Game::AdventCalendar
