/*
 * Draws each letter once as a field of distances into textures that all fonts share, and remembers
 * where it stands. Find looks it up by font number and glyph; when it is new, Make takes the
 * outline from the font, reserves a place on the last sheet and writes it in all sizes. Close
 * drops everything and raises the version, which tells those who hold a glyph or its texture to
 * ask again.
 */
#include "engine/draw/text/glyph_sheet.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <memory>
#include <vector>

#include "engine/draw/render/texture.h"
#include "engine/draw/text/font.h"

namespace Engine {
namespace {

constexpr int Levels = 4;
// With 4 levels this is 8: widths, heights and places are multiples of it, so halving them three
// times leaves no remainder and no small pixel is shared by two letters.
constexpr int Step = 1 << (Levels - 1);  // letters begin and end at pixels of the smallest copy

// Letters stand in rows, each as high as its highest one.
struct Sheet {
    Texture texture;
    int x = 0, y = 0, rowHeight = 0;

    Sheet() {
        texture.Make(GlyphSheet::Size, GlyphSheet::Size, Texture::Format::Distance, Levels);
        // Zero is far outside of a shape, so the places between letters show nothing. The buffer
        // for the largest level is enough for the smaller ones.
        const std::vector<std::uint8_t> empty(std::size_t(GlyphSheet::Size) * GlyphSheet::Size);
        for (int level = 0, size = GlyphSheet::Size; level < Levels; ++level, size /= 2) {
            texture.Write(level, 0, 0, size, size, empty.data());
        }
    }

    // False when it is full.
    bool MakeRoom(int width, int height) {
        // Only a new row is begun here; Make moves x on after writing. At x = 1000 a letter 40
        // wide would end at 1040, so it goes to the next row.
        if (x + width > GlyphSheet::Size) {
            x = 0;
            y += rowHeight;
            rowHeight = 0;
        }
        if (y + height > GlyphSheet::Size) return false;
        rowHeight = std::max(rowHeight, height);
        return true;
    }
};

int version = 0;
// Glyphs point at the textures, so the sheets must stay where they are while the vector grows.
std::vector<std::unique_ptr<Sheet>> sheets;
// A map doesn't move its entries, so what Find returns stays valid until Close.
std::map<std::pair<int, std::uint32_t>, Glyph> glyphs;

std::vector<std::uint8_t> Halved(const std::vector<std::uint8_t>& from, int width, int height) {
    std::vector<std::uint8_t> half;
    half.reserve(from.size() / 4);
    for (int y = 0; y < height; y += 2) {
        for (int x = 0; x < width; x += 2) {
            const std::uint8_t* at = &from[std::size_t(y) * width + x];
            // The 2 rounds to the nearest: 0, 0, 255, 255 give 512 / 4 = 128. Width and height
            // must be even, as the next column and row are read unchecked.
            half.push_back(std::uint8_t((at[0] + at[1] + at[width] + at[width + 1] + 2) / 4));
        }
    }
    return half;
}

Glyph Make(const Font& font, std::uint32_t index) {
    constexpr float Scale = 1.f / GlyphSheet::LetterSize;
    std::vector<Edge> edges = font.Outline(index, GlyphSheet::LetterSize);
    Box shape;
    for (const Edge& edge : edges) shape = shape.Grown(edge.from);
    // A space has no edges. Its empty glyph is remembered too, so this is done once.
    if (shape.IsEmpty()) return {};

    // Whole pixels with room for the distances around the shape: from 3.4 to 50.2 the corner is 3
    // - 12 = -9, and the width 50.2 + 12 + 9 = 71.2 becomes 72.
    const Vec2 corner{std::floor(shape.min.x) - GlyphSheet::Range, std::floor(shape.min.y) - GlyphSheet::Range};
    const auto steps = [](float length) { return int(std::ceil(length / Step)) * Step; };
    const int width = steps(shape.max.x + GlyphSheet::Range - corner.x);
    const int height = steps(shape.max.y + GlyphSheet::Range - corner.y);
    for (Edge& edge : edges) edge = {edge.from - corner, edge.to - corner};

    if (sheets.empty() || !sheets.back()->MakeRoom(width, height)) {
        sheets.push_back(std::make_unique<Sheet>());
        sheets.back()->MakeRoom(width, height);
    }
    Sheet& sheet = *sheets.back();
    std::vector<std::uint8_t> distances = DistancesTo(edges, width, height, GlyphSheet::Range);
    for (int level = 0; level < Levels; ++level) {
        if (level > 0) distances = Halved(distances, width >> (level - 1), height >> (level - 1));
        sheet.texture.Write(level, sheet.x >> level, sheet.y >> level, width >> level, height >> level,
                            distances.data());
    }
    const Vec2 place{float(sheet.x), float(sheet.y)}, size{float(width), float(height)};
    sheet.x += width;
    return {&sheet.texture,
            {corner * Scale, (corner + size) * Scale},
            {place / GlyphSheet::Size, (place + size) / GlyphSheet::Size}};
}

}  // namespace

const Glyph& GlyphSheet::Find(const Font& font, std::uint32_t index) {
    const auto key = std::pair(font.Number(), index);
    const auto known = glyphs.find(key);
    return known != glyphs.end() ? known->second : glyphs.emplace(key, Make(font, index)).first->second;
}

int GlyphSheet::Version() { return version; }

void GlyphSheet::Close() {
    ++version;
    glyphs.clear();
    sheets.clear();
}

}  // namespace Engine
