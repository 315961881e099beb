/*
 * Opens typefaces with FreeType and shapes text with HarfBuzz. MakeFont only keeps the path and
 * the features; the file is opened when a measure, a shaping or an outline is first asked for,
 * since all of these go through Opened. Shape turns text into glyph numbers with their places, and
 * Outline turns such a number into straight edges by way of Flattener. The face is set to one
 * large pixel size once, and results are scaled from there to letters of size 1 or to the size
 * asked for.
 */
#include "engine/draw/text/font.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H
#include <hb-ft.h>
#include <hb.h>

#include <algorithm>
#include <cmath>

#include "engine/base/log.h"
#include "engine/data/content.h"
#include "engine/data/json.h"

namespace Engine {
namespace {

constexpr float Unit = 64;  // FreeType counts in 64ths of a pixel
// Lengths from FreeType are divided by this and by Unit: 32000 / 64 / 1000 is 0.5 of a letter's
// size.
constexpr int UnitsPerSize = 1000;

FT_Library Library() {
    static const FT_Library library = [] {
        FT_Library made = nullptr;
        FT_Init_FreeType(&made);
        return made;
    }();
    return library;
}

// Turns an outline of curves into straight edges that nobody can tell from them.
struct Flattener {
    std::vector<Edge> edges;
    Vec2 pen;
    float scale;

    Vec2 Point(const FT_Vector* v) const { return Vec2(float(v->x), float(v->y)) * scale; }
    void LineTo(Vec2 to) {
        // FreeType closes a contour with a line back to its start, which has no length when the
        // pen is there already. Such edges are dropped.
        if (to != pen) edges.push_back({pen, to});
        pen = to;
    }
    template <class Curve>
    void CurveTo(float length, const Curve& curve) {
        // The length is that of the path over the control points, so the curve is no longer than
        // it: 16 pixels give 4 * 1.5 = 6 steps, and from 256 pixels on it stays at 24.
        const int steps = std::clamp(int(std::sqrt(length) * 1.5f), 2, 24);
        for (int i = 1; i <= steps; ++i) LineTo(curve(float(i) / float(steps)));
    }

    static Flattener& Of(void* user) { return *static_cast<Flattener*>(user); }
    static int Move(const FT_Vector* to, void* user) {
        Of(user).pen = Of(user).Point(to);
        // Any other value would make FreeType stop taking the outline apart.
        return 0;
    }
    static int Line(const FT_Vector* to, void* user) {
        Of(user).LineTo(Of(user).Point(to));
        return 0;
    }
    static int Quadratic(const FT_Vector* over, const FT_Vector* to, void* user) {
        Flattener& self = Of(user);
        // The start is a copy, because LineTo moves the pen while the curve is still being
        // followed from its old place.
        const Vec2 a = self.pen, b = self.Point(over), c = self.Point(to);
        self.CurveTo(Distance(a, b) + Distance(b, c), [&](float t) { return Lerp(Lerp(a, b, t), Lerp(b, c, t), t); });
        return 0;
    }
    static int Cubic(const FT_Vector* over, const FT_Vector* past, const FT_Vector* to, void* user) {
        Flattener& self = Of(user);
        const Vec2 a = self.pen, b = self.Point(over), c = self.Point(past), d = self.Point(to);
        self.CurveTo(Distance(a, b) + Distance(b, c) + Distance(c, d), [&](float t) {
            const Vec2 first = Lerp(Lerp(a, b, t), Lerp(b, c, t), t), second = Lerp(Lerp(b, c, t), Lerp(c, d, t), t);
            return Lerp(first, second, t);
        });
        return 0;
    }
};

// ["andika", "fonts/andika.ttf", "cv39"]
std::unique_ptr<Asset> MakeFont(const Json& source) {
    if (source.items.size() < 2) throw JsonError("index.json", source.line, "a font has a file");
    std::vector<std::string> features;
    for (std::size_t i = 2; i < source.items.size(); ++i) features.push_back(source.items[i].text);
    return std::make_unique<Font>(Content::Folder() + "/" + source.items[1].text, std::move(features));
}

// The comma makes the call part of a constant's initialisation, so the kind is registered without
// anyone calling for it.
[[maybe_unused]] const bool isKnown = (Content::AddKind(Font::Folder, MakeFont), true);

}  // namespace

// The shaper has its own reference to the FreeType face, so the face goes when both that and ours
// are released. For a file that can't be read, face and shaper stay null while the buffer exists.
struct Font::Face {
    FT_Face face = nullptr;
    hb_font_t* shaper = nullptr;
    hb_buffer_t* buffer = hb_buffer_create();
    std::vector<hb_feature_t> features;

    ~Face() {
        hb_buffer_destroy(buffer);
        if (shaper) hb_font_destroy(shaper);
        if (face) FT_Done_Face(face);
    }
};

Font::Font(std::string file, std::vector<std::string> features)
    : _file(std::move(file)), _features(std::move(features)) {
    // The sheets remember letters by this number. An address could come back with a later font,
    // which would then get the wrong letters.
    static int count = 0;
    _number = ++count;
}
Font::~Font() = default;

Font* Font::Usual() {
    if (Font* font = Content::Find<Font>("default")) return font;
    for (const std::string& key : Content::KeysIn(Folder)) {
        if (Font* font = Content::Find<Font>(key)) return font;
    }
    return nullptr;
}

const Font::Face& Font::Opened() const {
    if (_face) return *_face;
    // Set before the file is tried, so that a font that can't be read is tried and logged once.
    // Callers then find a null face or shaper.
    _face = std::make_unique<Face>();
    if (FT_New_Face(Library(), _file.c_str(), 0, &_face->face) != 0) {
        Log::Error(this, "The font {0} can't be read: its letters stay invisible", _file);
        return *_face;
    }
    FT_Set_Pixel_Sizes(_face->face, UnitsPerSize, UnitsPerSize);
    _face->shaper = hb_ft_font_create_referenced(_face->face);
    // The same flags as in Outline, so that the advances belong to the unhinted shapes that are
    // drawn.
    hb_ft_font_set_load_flags(_face->shaper, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP);
    for (const std::string& name : _features) {
        hb_feature_t feature;
        if (hb_feature_from_string(name.data(), int(name.size()), &feature)) _face->features.push_back(feature);
        else Log::Error("{0} is no feature of a font: {1} keeps its usual letters", name, Key());
    }
    return *_face;
}

float Font::Ascent() const {
    const FT_Face face = Opened().face;
    return face ? float(face->size->metrics.ascender) / Unit / UnitsPerSize : 1;
}
float Font::Descent() const {
    const FT_Face face = Opened().face;
    // FreeType's descender is negative below the baseline, so the sign is turned: -16000 becomes
    // 0.25.
    return face ? -float(face->size->metrics.descender) / Unit / UnitsPerSize : 0;
}
float Font::LineHeight() const {
    const FT_Face face = Opened().face;
    return face ? float(face->size->metrics.height) / Unit / UnitsPerSize : 1;
}

void Font::Shape(std::string_view text, std::vector<Placed>& letters) const {
    const Face& face = Opened();
    if (!face.shaper || text.empty()) return;
    // Also forgets the direction and script of the last text, which are then guessed anew for this
    // one.
    hb_buffer_clear_contents(face.buffer);
    hb_buffer_add_utf8(face.buffer, text.data(), int(text.size()), 0, int(text.size()));
    hb_buffer_guess_segment_properties(face.buffer);
    hb_shape(face.shaper, face.buffer, face.features.data(), unsigned(face.features.size()));

    unsigned count = 0;
    const hb_glyph_info_t* glyphs = hb_buffer_get_glyph_infos(face.buffer, &count);
    const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(face.buffer, &count);
    constexpr float Scale = 1 / Unit / UnitsPerSize;
    for (unsigned i = 0; i < count; ++i) {
        // After shaping, `codepoint` is the number of a glyph in the font and no longer a
        // character; `cluster` is a byte of the text.
        letters.push_back({glyphs[i].codepoint, glyphs[i].cluster, float(places[i].x_advance) * Scale,
                           Vec2(float(places[i].x_offset), float(places[i].y_offset)) * Scale});
    }
}

std::vector<Edge> Font::Outline(std::uint32_t glyph, float size) const {
    const FT_Face face = Opened().face;
    if (!face || FT_Load_Glyph(face, glyph, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0) return {};
    FT_Outline_Funcs calls{Flattener::Move, Flattener::Line, Flattener::Quadratic, Flattener::Cubic, 0, 0};
    Flattener flattener;
    flattener.scale = size / UnitsPerSize / Unit;
    FT_Outline_Decompose(&face->glyph->outline, &calls, &flattener);
    return std::move(flattener.edges);
}

}  // namespace Engine
