#include "advent/season/item.h"

#include "engine/scene/registered.h"

namespace TC::World::Game::AdventCalendar {

static const Engine::Registered<AdventItem> registered;

void AdventItem::Describe(Engine::Fields& field) {
    field("_id", _id);
    field("_kind", _kind);
}

}  // namespace TC::World::Game::AdventCalendar
