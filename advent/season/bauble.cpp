/*
 * Picks, orders and names the pictures that make up one bauble, coping with missing ones.
 */
#include "advent/season/bauble.h"

#include "advent/season/days/bauble_art.h"
#include "engine/scene/registered.h"
#include "engine/text/format.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventBaubleStyle> registered;

void AdventBaubleStyle::Describe(Fields& field) { FIELDS(field, _colour, _overlay); }

// The overlay comes first, then the colour disc, then the character; null when all three are
// missing.
Ref<Picture> AdventBaubleLayers::Shape() const {
    if (Overlay) return Overlay;
    return Colour ? Colour : Character;
}

std::array<AdventBaubleLayer, 3> AdventBaubleLayers::Layers() const {
    // Only the disc takes the tint. Missing pictures keep their place as null.
    return {{{COLOUR, Colour, Tint}, {CHARACTER, Character, Color::White}, {OVERLAY, Overlay, Color::White}}};
}

static std::string_view NameOf(const Ref<Picture>& picture) {
    if (!picture) return "-";
    const std::string_view key = picture->Key();
    // Without a slash, npos + 1 wraps to 0 and the whole key remains; "a/b/star" gives "star".
    return key.substr(key.rfind('/') + 1);
}

std::string AdventBaubleLayers::ToString() const {
    return Format("bauble {0} {1} + {2} + {3}", NameOf(Colour), AdventBaubleArt::HexOf(Tint), NameOf(Character),
                  NameOf(Overlay));
}

}  // namespace TC::World::Game::AdventCalendar
