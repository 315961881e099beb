#include "advent/calendar/front/exterior_layout.h"

#include <algorithm>

#include "engine/scene/registered.h"

namespace TC::World::Game::AdventCalendar {

static const Engine::Registered<AdventExteriorLayout> registered;

void AdventWindowSpot::Describe(Engine::Fields& field) {
    field("day", day);
    field("world", world);
    field("closed", closed);
    field("open", open);
    field("pictureScale", pictureScale);
    field("openOffset", openOffset);
    field("shadow", shadow);
    field("shadowOffset", shadowOffset);
    field("numberOffset", numberOffset);
    field("spotSize", spotSize);
    field("opening", opening);
}

const AdventWindowSpot* AdventExteriorLayout::SpotFor(int day) const {
    const auto found = std::ranges::find(_spots, day, &AdventWindowSpot::day);
    return found == _spots.end() ? nullptr : &*found;
}

}  // namespace TC::World::Game::AdventCalendar
