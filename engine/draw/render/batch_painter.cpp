/*
 * Translates pictures, meshes and letters into corners in the world, written straight into the
 * room that the batch gives. Begin sets the place, colour, look, mask and clip that hold for the
 * calls after it, so it comes before them. Pictures are cut into pieces, each a part in picture
 * pixels and its target; DrawPiece picks a texture for the size on screen, and AddQuad makes two
 * triangles of it. Meshes and letters skip the pieces and copy their vertices.
 */
#include "engine/draw/render/batch_painter.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/picture.h"
#include "engine/draw/render/texture.h"
#include "engine/draw/text/glyph_sheet.h"
#include "engine/time/clock.h"

namespace Engine {
namespace {

// What the distances on a sheet of letters change by, over the size of a letter.
constexpr float DistancePerSize = 255.f * GlyphSheet::LetterSize / (2 * GlyphSheet::Range);

// Adding a half before the cast rounds: 127.5 becomes 128. The clamp comes first, as a float out
// of range can't be cast safely to a byte.
std::uint8_t Byte(float value) { return std::uint8_t(std::clamp(value, 0.f, 255.f) + 0.5f); }
// The scale of a normalised 16 bit attribute: 1 becomes 65535.
std::uint16_t Part(float value) { return std::uint16_t(std::clamp(value, 0.f, 1.f) * 65535 + 0.5f); }

// Multiplied by its alpha. What shines covers less of what lies behind it than it adds.
std::uint32_t Packed(Color color, float shine) {
    // Shine lowers only the alpha that is stored: white at alpha 0.5 and shine 0.5 gives colour
    // bytes of 128 and an alpha of 64. At shine 1 the alpha is 0, and the colour is purely added
    // to what lies behind.
    const float alpha = Clamp01(color.a) * 255;
    return std::uint32_t(Byte(color.r * alpha)) | std::uint32_t(Byte(color.g * alpha)) << 8 |
           std::uint32_t(Byte(color.b * alpha)) << 16 | std::uint32_t(Byte(alpha * (1 - shine))) << 24;
}

// The part of a picture that is drawn. Where it ends within the picture, one more pixel lets its edge run out softly.
Box WithSoftEdge(const Picture& picture) {
    // A part from 10 to 50 in a picture 50 wide becomes 9 to 50: on the right there is no pixel
    // left to add.
    Box box = picture.drawn;
    if (box.min.x > 0) box.min.x -= 1;
    if (box.min.y > 0) box.min.y -= 1;
    if (box.max.x < picture.size.x) box.max.x += 1;
    if (box.max.y < picture.size.y) box.max.y += 1;
    return box;
}

// Where a sliced picture is cut along one direction, in it and in the area.
struct Cuts {
    // Matching positions: from[i] in pixels of the picture lands at to[i] in the area. Up to four
    // cuts make up to three pieces.
    float from[4], to[4];
    int count = 0;

    Cuts(float size, float firstBorder, float lastBorder, float drawnFrom, float drawnTo, float areaFrom, float areaTo,
         float scale) {
        const float borders = (firstBorder + lastBorder) * scale, room = areaTo - areaFrom;
        // Borders too large for the area shrink together until they just fit: 30 + 30 at scale 1
        // in a room of 40 get the scale 2/3, thus 20 each, and nothing is left for the middle.
        if (borders > room) scale *= std::max(room, 0.f) / borders;
        // Borders keep their scale and their distance to their own side; the middle stretches.
        // With a size of 100, borders of 20, scale 1 and an area from 0 to 200, 50 lands at 20 +
        // 30 / 60 * 160 = 100. The division is reached only between the borders, so it can't be by
        // zero.
        const auto place = [&](float at) {
            if (at <= firstBorder) return areaFrom + at * scale;
            if (at >= size - lastBorder) return areaTo - (size - at) * scale;
            const float start = areaFrom + firstBorder * scale, end = areaTo - lastBorder * scale;
            return start + (at - firstBorder) / (size - firstBorder - lastBorder) * (end - start);
        };
        // Cuts outside the drawn part, and those that don't lie beyond the one before, are
        // dropped, so no piece is empty. Drawn from 5 to 95 of 100 with borders 0 and 20, the cuts
        // are 5, 80 and 95.
        for (const float at : {drawnFrom, firstBorder, size - lastBorder, drawnTo}) {
            if (at < drawnFrom || at > drawnTo || (count > 0 && at <= from[count - 1])) continue;
            from[count] = at;
            to[count++] = place(at);
        }
    }
};

}  // namespace

void BatchPainter::Begin(const Frame& frame) {
    _frame = frame;
    // Through SetLook, so that `_plain` matches the new frame.
    SetLook(frame.look);
}

void BatchPainter::SetLook(const Look& look) {
    _frame.look = look;
    // A brightness of 1 becomes 128, the picture's own; from about 2 on it is capped at 255. The
    // last two stay 0 until letters or outlines set them.
    _plain.look = {Byte(look.saturation * 255), Byte(look.brightness * 128), 0, 0};
}

void BatchPainter::Draw(const Picture& picture, float scale, Color color) {
    const Box from = WithSoftEdge(picture);
    const Vec2 pivot = picture.pivot * picture.size;
    // The pivot lands at the origin of the drawable: 100 pixels with a pivot of 0.5 at scale 0.01
    // reach from -0.5 to 0.5.
    DrawPiece(picture, {from, {(from.min - pivot) * scale, (from.max - pivot) * scale}}, color);
}

void BatchPainter::DrawSliced(const Picture& picture, Box area, float scale, Color color) {
    if (area.IsEmpty()) return;
    const Box from = WithSoftEdge(picture);
    const Picture::Border& border = picture.border;
    const Cuts x(picture.size.x, border.left, border.right, from.min.x, from.max.x, area.min.x, area.max.x, scale);
    const Cuts y(picture.size.y, border.bottom, border.top, from.min.y, from.max.y, area.min.y, area.max.y, scale);
    // Neighbours share their cuts, so they meet without a gap. Fewer than two cuts in a direction
    // draw nothing.
    for (int row = 0; row + 1 < y.count; ++row) {
        for (int column = 0; column + 1 < x.count; ++column) {
            DrawPiece(picture,
                      {{{x.from[column], y.from[row]}, {x.from[column + 1], y.from[row + 1]}},
                       {{x.to[column], y.to[row]}, {x.to[column + 1], y.to[row + 1]}}},
                      color);
        }
    }
}

void BatchPainter::DrawTiled(const Picture& picture, Box area, float scale, Color color, Vec2 start) {
    constexpr float MostTiles = 4096;
    const Vec2 step = picture.size * scale;
    if (area.IsEmpty() || step.x <= 0 || step.y <= 0) return;
    // Moves the offset by whole tiles to where it is at most 0 but more than -length, so that the
    // first tile covers the area's corner: 3 with a length of 10 becomes -7, and 10 becomes 0.
    const auto before = [](float offset, float length) { return offset - std::ceil(offset / length) * length; };
    const Vec2 first = area.min + Vec2(before(start.x, step.x), before(start.y, step.y));
    // Enough tiles to reach the far side: from -7 in steps of 10 to 25 it takes ceil(3.2) = 4.
    const float columns = std::ceil((area.max.x - first.x) / step.x), rows = std::ceil((area.max.y - first.y) / step.y);
    // Tiles too small to be seen are as good as a stretched one.
    const bool isCountable = std::max(columns, 1.f) * std::max(rows, 1.f) <= MostTiles;
    // Decided while the counts are still floats, before the casts to int below could overflow.
    if (!isCountable) return DrawSliced(picture, area, scale, color);

    for (int row = 0; row < int(rows); ++row) {
        for (int column = 0; column < int(columns); ++column) {
            const Vec2 corner = first + step * Vec2(float(column), float(row));
            // The area in pixels of this tile, which trims the tiles at its rim: a tile starting
            // at 23 at scale 1, in an area up to 25, keeps the pixels from 0 to 2.
            const Vec2 low = (area.min - corner) / scale, high = (area.max - corner) / scale;
            const Box from{{std::max(picture.drawn.min.x, low.x), std::max(picture.drawn.min.y, low.y)},
                           {std::min(picture.drawn.max.x, high.x), std::min(picture.drawn.max.y, high.y)}};
            // The drawn part of this tile lies wholly outside the area.
            if (from.min.x >= from.max.x || from.min.y >= from.max.y) continue;
            DrawPiece(picture, {from, {corner + from.min * scale, corner + from.max * scale}}, color);
        }
    }
}

// What the screen can show of a picture's pixels. One that is stretched is meant to be soft, and needs no more of them
// than its neighbours.
Sharpness BatchPainter::SharpnessOf(const Piece& piece) const {
    const Vec2 from = piece.from.Size(), to = piece.to.Size();
    const Vec3 x = _frame.place.Direction({to.x / from.x, 0, 0}), y = _frame.place.Direction({0, to.y / from.y, 0});
    // World units that one pixel of the picture covers, in the direction where it covers more.
    const float unitsOfPixel = std::sqrt(std::max(Dot(x, x), Dot(y, y)));
    // Capped at the usual 0.01 units, so stretching doesn't ask for more. Times the target's
    // pixels per unit this gives target pixels per picture pixel: 0.01 * 50 = 0.5.
    return SharpnessAt(std::min(unitsOfPixel, 1 / PixelsPerUnit) * _frame.pixelsOfUnit);
}

void BatchPainter::DrawPiece(const Picture& picture, const Piece& piece, Color color) {
    if (!picture.texture) return;
    // Added first, since the batch draws in the order of adding.
    if (_frame.look.outline > 0) DrawOutline(picture, piece, color);
    const Texture::Part part = picture.texture->PartFor(SharpnessOf(piece));
    if (!part.texture) return;
    Corner like = _plain;
    like.color = Tint(color);
    AddQuad(Fill::Kind::Picture, part, picture, piece, like);
}

// The line lies beneath the picture: all that is within its width of something opaque, in the line's own colour.
void BatchPainter::DrawOutline(const Picture& picture, const Piece& piece, Color color) {
    const Texture::Part part = picture.texture->PartFor(Sharpness::Whole);
    if (part.texture != picture.texture) return;  // its width is counted in pixels of the whole picture
    const float reach = _frame.look.outline;
    const Vec2 scale = piece.to.Size() / piece.from.Size();
    // Only at the picture's own edge: the pieces of a sliced one lie side by side.
    const Box whole = WithSoftEdge(picture);
    // A side grows only where the piece touches the rim of the picture; a middle piece of a sliced
    // one doesn't grow at all.
    const Vec2 low{piece.from.min.x <= whole.min.x ? reach : 0, piece.from.min.y <= whole.min.y ? reach : 0};
    const Vec2 high{piece.from.max.x >= whole.max.x ? reach : 0, piece.from.max.y >= whole.max.y ? reach : 0};
    // Both boxes grow in step, so the picture stays where it was: a reach of 4 pixels at a scale
    // of 0.01 adds 0.04 units.
    const Piece grown{{piece.from.min - low, piece.from.max + high},
                      {piece.to.min - low * scale, piece.to.max + high * scale}};

    // Not a copy of `_plain`: saturation and brightness of the look leave the line alone.
    Corner like;
    const Color line = _frame.look.outlineColor;
    // Tint would mix in the drawable's colour; here only its alpha counts, so that the line fades
    // along with the picture.
    like.color = Packed(line.WithAlpha(line.a * color.a * _frame.color.a * _frame.alpha), 0);
    like.look[2] = Byte(reach);
    // The grown piece reaches beyond the picture's own part of the texture, so the corners carry
    // the bounds of that part. They are sorted, as y in the texture may run against y in the
    // picture.
    const Vec2 a = picture.UvAt(picture.drawn.min), b = picture.UvAt(picture.drawn.max);
    like.limits = {Part(std::min(a.x, b.x)), Part(std::min(a.y, b.y)), Part(std::max(a.x, b.x)),
                   Part(std::max(a.y, b.y))};
    AddQuad(Fill::Kind::Outline, part, picture, grown, like);
}

void BatchPainter::AddQuad(Fill::Kind kind, const Texture::Part& part, const Picture& picture, const Piece& piece,
                           const Corner& like) {
    const Batch::Room room = Add(kind, part.texture, 4, 6);
    // Picture pixels become a point of the whole texture, which `part` then turns into one of the
    // texture chosen.
    const Vec2 a = part.At(picture.UvAt(piece.from.min)), b = part.At(picture.UvAt(piece.from.max));
    const auto put = [&](int i, Vec2 at, Vec2 uv) {
        Corner& corner = room.corners[i] = like;
        corner.at = InWorld(at);
        corner.uv = uv;
    };
    put(0, piece.to.min, a);
    put(1, {piece.to.min.x, piece.to.max.y}, {a.x, b.y});
    put(2, piece.to.max, b);
    put(3, {piece.to.max.x, piece.to.min.y}, {b.x, a.y});
    // The corners go round from the lower left over the upper left, and both triangles share the
    // diagonal 0 to 2. With `first` 8 the indices are 8, 9, 10, 8, 10, 11.
    for (int i = 0; const std::uint32_t corner : {0, 1, 2, 0, 2, 3}) room.indices[i++] = room.first + corner;
}

void BatchPainter::DrawMesh(const Texture* texture, std::span<const Vertex> vertices,
                            std::span<const std::uint16_t> indices) {
    if (vertices.empty() || indices.empty()) return;
    const Texture::Part part = texture ? texture->PartFor(Sharpness::Whole) : Texture::Part();
    // A texture that has nothing to show leaves the mesh out, instead of filling it plainly.
    if (texture && !part.texture) return;
    const Fill::Kind kind = texture ? Fill::Kind::Picture : Fill::Kind::Plain;
    const Batch::Room room = Add(kind, part.texture, vertices.size(), indices.size());
    for (std::size_t i = 0; i < vertices.size(); ++i) {
        Corner& corner = room.corners[i] = _plain;
        corner.at = InWorld(vertices[i].at);
        corner.uv = part.At(vertices[i].uv);
        corner.color = Tint(vertices[i].color);
    }
    // The mesh counts from its own first vertex, the batch from its own: 3 becomes 103 if `first`
    // is 100.
    for (std::size_t i = 0; i < indices.size(); ++i) room.indices[i] = room.first + indices[i];
}

void BatchPainter::DrawLetters(const Texture& sheet, std::span<const Vertex> vertices, float reach, float softness) {
    if (vertices.empty() || !sheet.IsHere()) return;
    // Four vertices make a letter, in the same order round it as in AddQuad. An incomplete letter
    // at the end is dropped: 10 vertices give 2.
    const std::size_t count = vertices.size() / 4;
    const Batch::Room room = Add(Fill::Kind::Letter, &sheet, count * 4, count * 6);
    for (std::size_t i = 0; i < count * 4; ++i) {
        Corner& corner = room.corners[i] = _plain;
        corner.at = InWorld(vertices[i].at);
        corner.uv = vertices[i].uv;
        corner.color = Tint(vertices[i].color);
        // Both are given over the size of a letter and stored in steps of the sheet's distances,
        // capped at 255.
        corner.look[2] = Byte(reach * DistancePerSize);
        corner.look[3] = Byte(softness * DistancePerSize);
    }
    std::uint32_t* index = room.indices;
    for (std::uint32_t first = room.first; first < room.first + count * 4; first += 4) {
        for (const std::uint32_t corner : {0, 1, 2, 0, 2, 3}) *index++ = first + corner;
    }
}

Batch::Room BatchPainter::Add(Fill::Kind kind, const Texture* texture, std::size_t corners, std::size_t indices) {
    using enum Fill::Blend;
    // Erasing goes before multiplying. As mask, clip and blend are part of the fill, a change of
    // any of them starts a new call.
    const Fill::Blend blend = _frame.erases ? Erases : _frame.look.multiplies ? Multiplies : Covers;
    return _batch.Add({kind, texture, _frame.mask, _frame.clip, blend}, int(corners), int(indices));
}

Vec3 BatchPainter::InWorld(Vec3 point) const { return _frame.place.Direction(point) + _frame.place.Position(); }

std::uint32_t BatchPainter::Tint(Color color) const {
    const Color tinted = color * _frame.color;
    // The alphas of vertex, drawable and groups multiply: 0.5 * 0.8 * 0.5 = 0.2.
    return Packed(tinted.WithAlpha(tinted.a * _frame.alpha), _frame.look.shine);
}

}  // namespace Engine
