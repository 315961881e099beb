/*
 * Shows a laid out text in its object's space. LayOut does its work only when the settings, the
 * area or the version of the glyph sheets have changed; it keeps a copy of the settings, lets
 * TextLayout place the letters in pixels and scales them. Letters, TextBounds and Draw go through
 * it first, so changes made to single letters last until then. Draw goes over the letters once for
 * each pass and puts the pictures on top.
 */
#include "engine/draw/text/text.h"

#include <algorithm>

#include "engine/draw/painter.h"
#include "engine/draw/picture.h"
#include "engine/draw/text/glyph_sheet.h"

namespace Engine {
namespace {

const Registered<Text> registered;

// What is drawn of each letter, from below: first the glow and the outline of all letters, so that none covers another.
enum class Pass { Glow, Outline, Letters };

struct Stroke {
    float reach, softness;
    Color color;
};

Stroke StrokeOf(const TextLetter& letter, const Text& text, Pass pass) {
    const LetterLook& look = letter.look ? *letter.look : text.letterLook;
    // A glow of 0.1 gives a reach of 0.05 and a softness of 0.1.
    if (pass == Pass::Glow) return {look.glow / 2, look.glow, look.glowColor};
    if (pass == Pass::Outline) return {look.outline, 0, look.outlineColor};
    // The alpha is 1 because Draw gives that of the text to the painter.
    return {0, 0, letter.color.value_or(text.color.WithAlpha(1))};
}

// The corners go from the lower left to the upper left, upper right and lower right. The indices
// in DrawPictures count on this order.
void AddCorners(const TextLetter& letter, Color color, std::vector<Vertex>& vertices) {
    const Box& uv = letter.uv;
    vertices.push_back({letter.corners[0], uv.min, color});
    vertices.push_back({letter.corners[1], {uv.min.x, uv.max.y}, color});
    vertices.push_back({letter.corners[2], uv.max, color});
    vertices.push_back({letter.corners[3], {uv.max.x, uv.min.y}, color});
}

// Neighbours that are drawn alike go together.
void DrawLetters(Painter& painter, const std::vector<TextLetter>& letters, const Text& text, Pass pass) {
    // Static to keep its memory between calls; `draw` leaves it empty each time.
    static std::vector<Vertex> vertices;
    const Texture* sheet = nullptr;
    Stroke stroke{};
    const auto draw = [&] {
        if (!vertices.empty()) painter.DrawLetters(*sheet, vertices, stroke.reach, stroke.softness);
        vertices.clear();
    };
    for (const TextLetter& letter : letters) {
        if (!letter.isVisible || !letter.sheet) continue;
        const Stroke own = StrokeOf(letter, text, pass);
        // Letters themselves have a reach of 0, so this test is only for the other passes.
        if (pass != Pass::Letters && own.reach <= 0) continue;
        // What was gathered must be drawn before sheet and stroke change, since `draw` reads both.
        // For the first letter nothing is gathered, so the null sheet isn't used. Colours are kept
        // in each corner and don't part the letters.
        if (letter.sheet != sheet || own.reach != stroke.reach || own.softness != stroke.softness) draw();
        sheet = letter.sheet;
        stroke = own;
        AddCorners(letter, own.color, vertices);
    }
    draw();
}

void DrawPictures(Painter& painter, const std::vector<TextLetter>& letters) {
    static constexpr std::uint16_t indices[] = {0, 1, 2, 0, 2, 3};
    static std::vector<Vertex> vertices;
    for (const TextLetter& letter : letters) {
        if (!letter.isVisible || !letter.picture) continue;
        vertices.clear();
        AddCorners(letter, letter.color.value_or(Color::White), vertices);
        painter.DrawMesh(letter.picture->texture, vertices, indices);
    }
}

}  // namespace

void Text::Describe(Fields& field) {
    FIELDS(field, text, font, size, smallest, align, vertical, wraps, hasTags, lineSpacing, letterSpacing, letterLook,
           area);
    Drawable::Describe(field);
}

float Text::PixelSize() const { return 1 / PixelsPerUnit; }

bool Text::IsChanged() const {
    // The version begins at -1 and that of the sheets at 0, so the first call lays out. Later a
    // difference means that the letters' textures are gone.
    return _version != GlyphSheet::Version() || _shownArea != Area() ||
           _shown != static_cast<const TextSettings&>(*this);
}

void Text::LayOut() const {
    if (!IsChanged()) return;
    // The layout reads the copy, not the text itself: its runs point into that string, which stays
    // as it is until the next layout.
    _shown = *this;
    _shownArea = Area();
    _layout.LayOut(_shown, _shownArea);
    _version = GlyphSheet::Version();

    const float scale = PixelSize();
    // The letters' sizes and the layout's bounds stay in pixels; TextBounds scales the latter
    // itself.
    for (TextLetter& letter : _layout.letters) {
        for (Vec2& corner : letter.corners) corner *= scale;
        letter.baseline *= scale;
        letter.left *= scale;
        letter.right *= scale;
    }
}

std::vector<TextLetter>& Text::Letters() {
    LayOut();
    return _layout.letters;
}

Box Text::TextBounds() const {
    LayOut();
    const Box& bounds = _layout.bounds;
    return bounds.IsEmpty() ? bounds : Box{bounds.min * PixelSize(), bounds.max * PixelSize()};
}

// Letters may be bent out of their lines, and have outlines.
Box Text::LocalBounds() const {
    // TextBounds also lays out, so it has to come before the letters are read.
    Box bounds = TextBounds();
    for (const TextLetter& letter : _layout.letters) {
        if (!letter.isVisible) continue;
        for (const Vec2 corner : letter.corners) bounds = bounds.Grown(corner);
    }
    return bounds;
}

Vec2 Text::PreferredSize(float width) const {
    // A layout of its own, so that the letters on show, and what code has done to them, stay
    // untouched.
    TextLayout layout;
    layout.LayOut(*this, Box::Around({}, {width, 0}));
    return layout.bounds.Size();
}

void Text::Draw(Painter& painter) {
    LayOut();
    painter.SetColor(Color::White.WithAlpha(color.a));  // outlines and tags have colours of their own
    for (const Pass pass : {Pass::Glow, Pass::Outline, Pass::Letters})
        DrawLetters(painter, _layout.letters, *this, pass);
    DrawPictures(painter, _layout.letters);
}

}  // namespace Engine
