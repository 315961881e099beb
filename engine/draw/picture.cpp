/*
 * Builds pictures from entries of the content index and answers where their pixels lie.
 * MakePicture() is registered under the picture folder at startup and turns one entry into a piece
 * of a numbered page. Points are in pixels of the full, untrimmed picture, while `drawn` is the
 * part that the page really holds.
 */
#include "engine/draw/picture.h"

#include <sstream>

#include "engine/data/content.h"
#include "engine/data/json.h"
#include "engine/draw/render/page.h"
#include "engine/math/shape.h"

namespace Engine {
namespace {

// "34 60 97 8": one text is read sooner than many numbers.
std::vector<Vec2> PointsOf(const std::string& text) {
    std::vector<Vec2> points;
    std::istringstream numbers(text);
    // Stops at the first thing that isn't a number; a last x without its y is dropped.
    for (int x = 0, y = 0; numbers >> x >> y;) points.push_back({float(x), float(y)});
    return points;
}

// ["menu/sun", PAGE, X, Y, W, H, FULLW, FULLH, LEFT, BOTTOM, PIVOTX, PIVOTY, [l, b, r, t] or 0, "x0 y0 x1 y1 ..."]
std::unique_ptr<Asset> MakePicture(const Json& source) {
    if (source.items.size() < 14) throw JsonError("index.json", source.line, "a picture has 14 values");
    const auto number = [&](std::size_t i) { return float(source.items[i].real); };
    Page* page = Page::Numbered(std::size_t(source.items[1].integer));
    if (!page) throw JsonError("index.json", source.line, "there is no page of that number");

    auto picture = std::make_unique<Picture>();
    picture->texture = page;
    const Vec2 place{number(2), number(3)}, drawn{number(4), number(5)}, corner{number(8), number(9)};
    picture->size = {number(6), number(7)};
    picture->drawn = {corner, corner + drawn};
    const Vec2 pageSize{float(page->TextureWidth()), float(page->TextureHeight())};
    const Vec2 end = place + drawn;
    // A piece of 200 by 100 at 100, 50 on a page of 1000 by 1000 gets 0.1, 0.05 to 0.3, 0.15.
    picture->uv = {place / pageSize, end / pageSize};
    picture->pivot = {number(10), number(11)};
    if (const auto& border = source.items[12].items; border.size() == 4) {
        picture->border = {float(border[0].real), float(border[1].real), float(border[2].real), float(border[3].real)};
    }
    picture->outline = PointsOf(source.items[13].text);
    return picture;
}

[[maybe_unused]] const bool isKnown = (Content::AddKind(Picture::Folder, MakePicture), true);

}  // namespace

// Null when there is no texture or it is of another kind.
Resident* Picture::GetResident() { return dynamic_cast<Resident*>(texture); }

Vec2 Picture::UvAt(Vec2 point) const {
    const Vec2 extent = drawn.Size(), uvExtent = uv.Size();
    const float x = (point.x - drawn.min.x) / extent.x;
    // Points count upwards. In a texture stored from the top, the lowest drawn row therefore gets
    // `uv.max.y`. Points outside `drawn` aren't held back and land beyond the piece.
    const float y = texture && texture->isBottomUp ? (point.y - drawn.min.y) / extent.y  //
                                                   : (drawn.max.y - point.y) / extent.y;
    return {uv.min.x + x * uvExtent.x, uv.min.y + y * uvExtent.y};
}

Box Picture::BoundsAt(float scale) const {
    // The pivot is a part of the full size, so trimming doesn't shift the picture.
    const Vec2 origin = pivot * size;
    return {(drawn.min - origin) * scale, (drawn.max - origin) * scale};
}

bool Picture::IsHit(Vec2 point) const { return outline.empty() ? drawn.Contains(point) : IsInPolygon(outline, point); }

}  // namespace Engine
