#include "advent/season/item.h"

#include "engine/scene/registered.h"

namespace TC::World::Game::AdventCalendar {

static const Engine::Registered<AdventItem> registered;

void AdventItem::Describe(Engine::Fields& field) {
    field("_id", _id);
    field("_kind", _kind);
    field("_baubleStyle", _baubleStyle);
    field("_baubleCharacter", _baubleCharacter);
    field("_baubleTint", _baubleTint);
}

AdventBaubleLayers AdventItem::Bauble() const {
    const AdventBaubleStyle* style = BaubleStyle();
    return {style ? style->Colour() : nullptr, _baubleTint, _baubleCharacter, style ? style->Overlay() : nullptr};
}

}  // namespace TC::World::Game::AdventCalendar
