/*
 * Names an item's fields for the engine and puts together the layers of its bauble from a shared
 * style and the item's own character and tint.
 */
#include "advent/season/item.h"

#include "engine/scene/registered.h"

namespace TC::World::Game::AdventCalendar {

static const Engine::Registered<AdventItem> registered;

void AdventItem::Describe(Engine::Fields& field) {
    FIELDS(field, _id, _kind, _baubleStyle, _baubleCharacter, _baubleTint);
}

AdventBaubleLayers AdventItem::Bauble() const {
    const AdventBaubleStyle* style = BaubleStyle();
    // Without a style, colour and overlay are null; tint and character are still given.
    return {style ? style->Colour() : nullptr, _baubleTint, _baubleCharacter, style ? style->Overlay() : nullptr};
}

}  // namespace TC::World::Game::AdventCalendar
