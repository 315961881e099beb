/*
 * Turns the plan of the house front into scene objects when the component is created. The pieces
 * go under one exterior object whose sorting group orders them as a whole, while markers and
 * windows go under roots that the scene provides. Each slot from 1 to 24 takes its place from the
 * plan and its day from the door order. The box around all window spots grows along the way and
 * ends up as the size of the bounds collider.
 */
#include "advent/calendar/front/calendar_builder.h"

#include "advent/calendar/window/window_view.h"
#include "engine/base/log.h"
#include "engine/data/content.h"
#include "engine/draw/sorting_group.h"
#include "engine/draw/sprite.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventCalendarBuilder> registered;

void AdventCalendarBuilder::Describe(Fields& field) {
    FIELDS(field, _layout, _markersRoot, _windowsRoot, _windowPrefab, _bounds, _zoomHeightFactor);
}

void AdventCalendarBuilder::OnCreated() {
    BuildExterior();
    BuildReference();
    BuildWindows();
}

void AdventCalendarBuilder::BuildExterior() {
    SceneObject& exterior = SceneObject::Create(std::string(EXTERIOR), &World());
    exterior.Add<SortingGroup>().order = EXTERIOR_SORTING_ORDER;
    for (const AdventExteriorPiece& piece : _layout->Pieces()) {
        SceneObject& object = SceneObject::Create(piece.name, &exterior);
        const bool isOfHouse = piece.group == AdventExteriorLayout::HOUSE_GROUP;
        // Only pieces of the house group move by the plan's house offset. With an offset of (0,
        // 2), a house piece at (1, 3) lands at (1, 5), and a piece of another group stays at (1,
        // 3).
        object.SetLocalPosition(Vec3(piece.World() + (isOfHouse ? _layout->HouseOffset() : Vec2::Zero), 0));
        object.SetLocalScale(Vec3(piece.Scale(), 1));
        object.SetLocalAngle(piece.rotation);
        Sprite& sprite = object.Add<Sprite>();
        sprite.picture = Content::Find<Picture>(AdventExteriorLayout::AssetPathOf(piece.sprite));
        sprite.color = piece.Color();
        sprite.flipX = piece.flipX;
        sprite.order = piece.order;
        if (piece.Tiled()) sprite.mode = SpriteMode::Tiled;
        if (const auto size = piece.Size()) sprite.size = *size;
    }
}

// The whole front in one picture lies above it, switched off: to hold the pieces against it while they are drawn.
void AdventCalendarBuilder::BuildReference() {
    auto* picture = Content::Find<Picture>(AdventExteriorLayout::AssetPathOf(_layout->ReferenceSprite()));
    if (!picture) return;
    SceneObject& reference = SceneObject::Create(std::string(REFERENCE), &World());
    reference.SetActive(false);
    Sprite& sprite = reference.Add<Sprite>();
    sprite.picture = picture;
    sprite.order = REFERENCE_SORTING_ORDER;
}

// The windows measure themselves when they are created, so that comes last.
void AdventCalendarBuilder::BuildWindows() {
    Box all;
    const AdventDoorOrder::Days days = DoorOrder();
    for (int slot = 1; slot <= TOTAL_DAYS; ++slot) {
        const AdventExteriorSpot* spot = _layout->SpotFor(slot);
        if (!spot) {
            Log::Error(this, "The house front has no spot {0}: that day has no window", slot);
            continue;
        }
        // Slots count from 1, the list from 0. The plan is asked by slot and not by day, so a
        // different door order would move the days while the spots keep their looks.
        const int day = days[std::size_t(slot - 1)];
        const Vec3 place(spot->World(), 0);
        const std::string name = std::string(SLOT_PREFIX) + std::to_string(slot);
        SceneObject::Create(name, _markersRoot.Get()).SetLocalPosition(place);
        SceneObject& window = SceneObject::Create(*_windowPrefab, _windowsRoot.Get());
        window.Rename(std::to_string(day));
        window.SetLocalPosition(place);
        // Must happen while the windows' root is still off: the window needs its spot and day
        // before it starts.
        window.Get<AdventWindowView>()->Furnish(*spot, day, _zoomHeightFactor);
        all = all.Grown(Box::Around(spot->World(), spot->SpotSize()));
    }
    // The spare room counts on both sides, so the box gets 1 unit wider and 1.9 higher around the
    // same middle.
    _bounds->size = all.Size() + SPARE_ROOM * 2;
    _bounds->offset = all.Center();
    _windowsRoot->SetActive(true);
}

}  // namespace TC::World::Game::AdventCalendar
