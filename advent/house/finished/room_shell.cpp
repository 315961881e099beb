/*
 * Fits a room's wall, side pieces and bands to one width, and can tell whether they still stand
 * that way. Layout clamps the width, takes places from AdventRoomShellLayout, adds the room's
 * centre and writes the results into the scene, where marks are made, reused or destroyed to suit
 * the number of tiles. IsLaidOut changes nothing: it works the numbers out afresh and compares
 * them with what it finds. A change to the sums in one has to be made in the other too, or a fresh
 * layout would be reported as wrong.
 */
#include "advent/house/finished/room_shell.h"

#include <algorithm>
#include <cmath>

#include "engine/text/format.h"
#include "engine/text/letters.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;
namespace Rules = AdventRoomShellLayout;

namespace {

const Registered<AdventRoomShell> registered;

// Used as a divisor, so a scale near zero is raised to 0.0001; a mirrored object counts by its
// magnitude.
float SafeScale(const SceneObject& object) { return std::max(std::abs(object.LocalScale().x), 0.0001f); }

// A missing sprite or picture is zero wide, which callers take as nothing to place. Just the
// object's own scale enters, so the width is in its parent's units.
float WidthOf(const Ref<Sprite>& sprite) {
    return sprite && sprite->picture
               ? sprite->picture->size.x / PixelsPerUnit * std::abs(sprite->Object().LocalScale().x)
               : 0;
}

void SetX(SceneObject& object, float x) {
    const Vec3 place = object.LocalPosition();
    object.SetLocalPosition({x, place.y, place.z});
}

// The object's scale multiplies the tiled size again, hence the division: a width of 10 at scale
// 0.5 needs a size of 20.
void Tile(Sprite& sprite, float x, float width) {
    SetX(sprite.Object(), x);
    sprite.mode = SpriteMode::Tiled;
    sprite.size.x = width / SafeScale(sprite.Object());
}

// Exact equality would fail on float rounding after the divisions by scale.
bool IsAt(float x, float wanted) { return std::abs(x - wanted) <= 0.0005f; }
bool IsAt(const SceneObject& object, float x) { return IsAt(object.LocalPosition().x, x); }
// Multiplies the scale back in, the reverse of Tile, so both widths are in the parent's units.
bool IsTiled(const Sprite& sprite, float x, float width) {
    return IsAt(sprite.Object(), x) && IsAt(sprite.size.x * SafeScale(sprite.Object()), width);
}

}  // namespace

// Marks

void AdventRoomShell::Mark::Describe(Fields& field) {
    field("_first", First);
    field("_phase", Phase);
    field("_alternateFlip", AlternateFlip);
}

// "bow-00" gives "bow"; a name without that ending is used whole, and no first mark gives an empty
// name.
std::string AdventRoomShell::Mark::BaseName() const {
    const std::string name = First ? First->Name() : "";
    return name.ends_with("-00") ? name.substr(0, name.size() - 3) : name;
}

std::string AdventRoomShell::Mark::CopyName(int index) const { return Format("{0}-{1:00}", BaseName(), index); }

// Exactly two digits must follow the dash: "bow-07" matches, "bow-7" and "bow-left" don't.
// PlaceMarks relies on this when it turns the last two characters into a number.
bool AdventRoomShell::Mark::IsCopyName(const std::string& name) const {
    const std::string start = BaseName() + "-";
    return name.size() == start.size() + 2 && name.starts_with(start) &&
           std::all_of(name.end() - 2, name.end(), IsDigit);
}

// Bands

void AdventRoomShell::Band::Describe(Fields& field) {
    field("_tiles", Tiles);
    field("_leftInset", Insets.Left);
    field("_rightInset", Insets.Right);
    field("_leftCap", LeftCap);
    field("_rightCap", RightCap);
    field("_along", Along);
    field("_wholeTiles", WholeTiles);
    field("_marks", Marks);
}

// The left cap's width serves for both ends, in the middle's width as well as in the place of the
// right cap.
float AdventRoomShell::Band::CapWidth() const { return WidthOf(LeftCap); }
float AdventRoomShell::Band::TileWidth() const { return WidthOf(Tiles); }

Rules::Middle AdventRoomShell::Band::Middle(float width) const {
    return Rules::BandMiddle(width, Insets, CapWidth(), WholeTiles ? TileWidth() : 0);
}

// Counts tiles that fit completely: a middle of 7.5 with tiles of 2 gives 3. The small addition
// keeps 3.99995 from being floored to 3, and a missing tile picture gives 0.
int AdventRoomShell::Band::MarkTiles(float width) const {
    const float tile = TileWidth(), tiles = tile > 0 ? Middle(width).Width / tile : 0;
    return std::isfinite(tiles) ? int(std::floor(tiles + 0.0001f)) : 0;
}

std::vector<SceneObject*> AdventRoomShell::Band::MarkCopies() const {
    std::vector<SceneObject*> copies;
    if (!Along) return copies;
    for (const Mark& mark : Marks) {
        for (SceneObject* child : Along->Children()) {
            // The first mark is matched by identity because its name need not end in "-00".
            if (mark.First && (child == mark.First.Get() || mark.IsCopyName(child->Name()))) copies.push_back(child);
        }
    }
    return copies;
}

// The shell

void AdventRoomShell::Describe(Fields& field) {
    FIELDS(field, _width, _height, _centreX, _wall, _sideLeft, _sideRight, _bands);
}

Box AdventRoomShell::WorldRect() const {
    const Vec3 scale = Object().Scale();
    return Rules::RoomRect(Vec2(Object().ToWorld({_centreX, 0, 0})), std::abs(scale.x) * _width,
                           std::abs(scale.y) * _height);
}

void AdventRoomShell::Layout() {
    const float width = Rules::ClampWidth(_width);
    if (_wall) Tile(*_wall, _centreX, width);
    for (const auto* side : {&_sideLeft, &_sideRight}) {
        if (WidthOf(*side) > 0) {
            SetX((*side)->Object(), _centreX + Rules::SideCentreX(width, WidthOf(*side), side == &_sideLeft));
        }
    }
    for (const Band& band : _bands) {
        // Without tiles the whole band is left alone, its caps and marks included.
        if (!band.Tiles) continue;
        const Rules::Middle middle = band.Middle(width);
        Tile(*band.Tiles, _centreX + middle.Centre, middle.Width);
        for (const auto* cap : {&band.LeftCap, &band.RightCap}) {
            const float x = Rules::CapCentreX(width, band.Insets, band.CapWidth(), cap == &band.LeftCap);
            if (*cap) SetX((*cap)->Object(), _centreX + x);
        }
        // With this object at the left end of the tiles, the marks below it can be placed from 0
        // upwards, whatever the room's width.
        if (band.Along) SetX(*band.Along, _centreX + middle.StartX());
        PlaceMarks(band, width);
    }
}

void AdventRoomShell::PlaceMarks(const Band& band, float width) const {
    if (!band.Along) return;
    for (const Mark& mark : band.Marks) {
        // The places are local to the band's object, so they would mean nothing for a mark with
        // another parent.
        if (!mark.First || mark.First->Parent() != band.Along.Get()) continue;
        // The parent's scale stretches the distances between its children, so it is divided out:
        // tiles of 2 under a scale of 0.5 need marks 4 apart.
        std::vector<float> xs =
            Rules::MarkXs(band.MarkTiles(width), band.TileWidth() / SafeScale(*band.Along), mark.Phase);
        // The first mark is the pattern for the others, so it stays, at the left end, even when no
        // tile fits.
        if (xs.empty()) xs.push_back(0);

        // Destroying a child changes the parent's list, so the loop runs over a copy of it.
        const std::vector<SceneObject*> children(band.Along->Children().begin(), band.Along->Children().end());
        for (SceneObject* child : children) {
            const bool isCopy = child != mark.First.Get() && mark.IsCopyName(child->Name());
            // With three places the valid numbers are 0 to 2, so "bow-03" and above go when the
            // room gets narrower.
            if (isCopy && std::stoi(child->Name().substr(child->Name().size() - 2)) >= std::ssize(xs))
                DestroyNow(child);
        }
        const Sprite* look = mark.First->Get<Sprite>();
        const bool isFlipped = look && look->flipX;
        for (int i = 0; i < std::ssize(xs); ++i) {
            // Copies are found by name and reused, so laying out twice makes no second set.
            SceneObject* copy = i ? band.Along->Child(mark.CopyName(i)) : mark.First.Get();
            if (!copy) copy = &SceneObject::Create(mark.CopyName(i), band.Along.Get());
            const Vec3 place = mark.First->LocalPosition();
            copy->SetLocalPosition({xs[std::size_t(i)], place.y, place.z});
            // The first mark is the source of the look and needs no copying. If it has no sprite,
            // the others get a place and nothing more.
            if (!i || !look) continue;
            copy->SetLocalAngles(mark.First->LocalAngles());
            copy->SetLocalScale(mark.First->LocalScale());
            Sprite* sprite = copy->Get<Sprite>();
            if (!sprite) sprite = &copy->Add<Sprite>();
            sprite->picture = look->picture;
            sprite->color = look->color;
            sprite->layer = look->layer;
            sprite->order = look->order;
            // Counted from the first mark's own flip: if that is flipped and flips alternate, mark
            // 1 is not flipped and mark 2 is.
            sprite->flipX = Rules::MarkFlipX(isFlipped, mark.AlternateFlip, i);
        }
    }
}

bool AdventRoomShell::IsLaidOut() const {
    const float width = Rules::ClampWidth(_width);
    if (_wall && !IsTiled(*_wall, _centreX, width)) return false;
    for (const auto* side : {&_sideLeft, &_sideRight}) {
        const float x = _centreX + Rules::SideCentreX(width, WidthOf(*side), side == &_sideLeft);
        if (WidthOf(*side) > 0 && !IsAt((*side)->Object(), x)) return false;
    }
    return std::ranges::all_of(_bands, [&](const Band& band) {
        if (!band.Tiles) return true;
        const Rules::Middle middle = band.Middle(width);
        if (!IsTiled(*band.Tiles, _centreX + middle.Centre, middle.Width)) return false;
        if (!band.Along) return true;
        if (!IsAt(*band.Along, _centreX + middle.StartX())) return false;
        return std::ranges::all_of(band.Marks, [&](const Mark& mark) {
            if (!mark.First) return true;
            const std::vector<float> xs =
                Rules::MarkXs(band.MarkTiles(width), band.TileWidth() / SafeScale(*band.Along), mark.Phase);
            const auto isCopy = [&](const SceneObject* child) {
                return child == mark.First.Get() || mark.IsCopyName(child->Name());
            };
            // Surplus copies make this fail as well as missing ones. One is the least, because
            // PlaceMarks keeps the first mark even without places.
            if (std::ranges::count_if(band.Along->Children(), isCopy) != std::max<std::ptrdiff_t>(1, std::ssize(xs)))
                return false;
            for (int i = 0; i < std::ssize(xs); ++i) {
                const SceneObject* copy = i ? band.Along->Child(mark.CopyName(i)) : mark.First.Get();
                if (!copy || !IsAt(*copy, xs[std::size_t(i)])) return false;
            }
            return true;
        });
    });
}

}  // namespace TC::World::Game::AdventCalendar
