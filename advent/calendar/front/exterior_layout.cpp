/*
 * Reads the plan of the house front and answers what its raw number lists and picture names mean.
 * Describe fills the fields, and the accessors then turn lists into points, boxes and colours,
 * with a fallback where a list is too short. Picture names become content keys through
 * AssetPathOf, which both the loading of the plan and the builder of the front use, so the two
 * agree on the keys.
 */
#include "advent/calendar/front/exterior_layout.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/data/content.h"
#include "engine/draw/picture.h"
#include "engine/scene/registered.h"
#include "engine/scene/text/json_fields.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventExteriorLayout> registered;

// What the plan says

void AdventNumbers::Describe(Fields& field) { field.Value(values); }

void AdventExteriorPiece::Describe(Fields& field) {
    FIELDS(field, name, sprite, px, world, scale, flipX, rotation, draw, group, order, method, size, color);
}

void AdventExteriorSpot::Describe(Fields& field) {
    FIELDS(field, day, room, kind, px, world, closed, open, pictureScale, openOffset, frame, frameOffset, frameScale,
           backing, backingOffset, backingScale, shadow, shadowOffset, numberOffset, numberHeight, spotSize, opening,
           method);
}

void AdventExteriorLayout::Composite::Describe(Fields& field) { FIELDS(field, sprite, px, ppu, worldSize); }

void AdventExteriorLayout::Describe(Fields& field) {
    field("composite", _composite);
    field("houseOffset", _houseOffset);
    field("pieces", _pieces);
    field("spots", _spots);
    field("fitBounds", _fitBounds);
    // Has to follow the pieces and spots above, because the paths are gathered from them. The
    // composite's picture isn't among them, so it isn't asked for here.
    for (const std::string& path : SpritePaths()) {
        if (Picture* picture = Content::Find<Picture>(path)) field.Needs(*picture);
    }
}

std::unique_ptr<AdventExteriorLayout> AdventExteriorLayout::Parse(std::string_view text) {
    auto layout = std::make_unique<AdventExteriorLayout>();
    // A JsonError stays in here, so the caller gets a layout in any case, never null.
    try {
        const Json json = Json::Parse(text, "exterior layout");
        if (json.kind == Json::Kind::Object) FromJson(json, *layout, "exterior layout");
    } catch (const JsonError&) {}
    return layout;
}

// What it means

Vec2 AdventNumbers::Point(Vec2 otherwise) const { return values.size() < 2 ? otherwise : Vec2{values[0], values[1]}; }

std::optional<Box> AdventNumbers::Rectangle() const {
    // The numbers are middle x, middle y, width, height: 1, 2, 4, 6 gives a box from (-1, -1) to
    // (3, 5).
    if (values.size() < 4) return {};
    return Box::Around({values[0], values[1]}, {values[2], values[3]});
}

std::optional<Vec2> AdventExteriorPiece::Size() const {
    return size.values.size() < 2 ? std::nullopt : std::optional(size.Point());
}

Color AdventExteriorPiece::Color() const {
    const std::vector<float>& tint = color.values;
    // Needs all four numbers; a tint of three counts as absent and gives white.
    return tint.size() < 4 ? Engine::Color::White : Engine::Color{tint[0], tint[1], tint[2], tint[3]};
}

// Without four numbers of its own, the opening is the whole spot, centred on the spot's place.
Box AdventExteriorSpot::Opening() const { return opening.Rectangle().value_or(Box::Around({}, SpotSize())); }

const AdventExteriorSpot* AdventExteriorLayout::SpotFor(int day) const {
    // If two spots name the same day, the first in the plan wins. The pointer leads into the
    // layout's own list and is good only while that stays unchanged.
    const auto found = std::ranges::find(_spots, day, &AdventExteriorSpot::day);
    return found == _spots.end() ? nullptr : &*found;
}

Box AdventExteriorLayout::FitBounds() const {
    // The explicit bounds come first, then the composite's size around the origin, and last an
    // empty box with an error logged.
    if (const auto bounds = _fitBounds.Rectangle()) return *bounds;
    if (_composite.worldSize.values.size() < 2) {
        Log::Error(this,
                   "The house front has neither 4 numbers of \"fitBounds\" nor 2 of \"worldSize\": it has no size");
        return Box::Around({}, {});
    }
    return Box::Around({}, _composite.worldSize.Point());
}

std::string AdventExteriorLayout::AssetPathOf(std::string_view picture) {
    // Three forms are told apart: "Assets/a.png" stays as it is, "Textures/a.png" goes under the
    // game folder, and a bare "a.png" under the outside folder.
    if (picture.starts_with("Assets/")) return std::string(picture);
    const std::string_view folder = picture.starts_with("Textures/") ? GAME_FOLDER : OUTSIDE_FOLDER;
    return std::string(folder) + "/" + std::string(picture);
}

std::vector<std::string> AdventExteriorLayout::SpritePaths() const {
    std::vector<std::string> paths;
    const auto add = [&paths](const std::string& picture) {
        if (picture.empty()) return;
        std::string path = AssetPathOf(picture);
        if (std::ranges::find(paths, path) == paths.end()) paths.push_back(std::move(path));
    };
    for (const AdventExteriorPiece& piece : _pieces) add(piece.sprite);
    for (const AdventExteriorSpot& spot : _spots) {
        add(spot.closed);
        add(spot.open);
        // A frame or backing whose scale is 0 is never shown, so its picture isn't listed either.
        if (spot.HasFrame()) add(spot.frame);
        if (spot.HasBacking()) add(spot.backing);
        add(spot.shadow);
    }
    return paths;
}

}  // namespace TC::World::Game::AdventCalendar
