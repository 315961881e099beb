/*
 * Turns a text into placed letters in pixels. Shape cuts it into runs and these into pieces, whose
 * lengths are for letters of size 1; BreakLines groups the pieces into lines; Place gives each
 * piece its position in the area. When the text may shrink, FittingSize breaks the lines anew for
 * every size it tries, without shaping again. The steps share `_runs`, `_pieces` and `_lines`, so
 * they must run in this order.
 */
#include "engine/draw/text/text_layout.h"

#include <algorithm>
#include <limits>

#include "engine/draw/picture.h"
#include "engine/draw/text/glyph_sheet.h"

namespace Engine {

void TextLayout::LayOut(const TextSettings& settings, const Box& area) {
    letters.clear();
    bounds = {};
    _font = settings.font ? settings.font.Get() : Font::Usual();
    if (!_font || settings.text.empty()) return;

    Shape(settings);
    const Vec2 room = area.Size();
    const float size = settings.smallest > 0 && room.x > 0 ? FittingSize(settings, room) : settings.size;
    // Pieces are measured for size 1, so the room is too: 300 pixels at size 50 are 6. This is
    // also needed after FittingSize, whose last attempt may have been a size that didn't fit.
    BreakLines(settings.wraps && room.x > 0 ? room.x / size : std::numeric_limits<float>::max());
    Place(settings, area, size);
}

void TextLayout::Shape(const TextSettings& settings) {
    _pieces.clear();
    if (settings.hasTags) {
        _runs = TakeApart(settings.text);
    } else {
        _runs.assign(1, {});
        _runs[0].text = settings.text;
    }
    for (int run = 0; run < int(_runs.size()); ++run) {
        const std::string_view text = _runs[run].text;
        if (_runs[run].picture) {
            // As high as a line of letters.
            const Vec2 size = _runs[run].picture->size;
            const float height = FontOf(_runs[run]).Ascent() + FontOf(_runs[run]).Descent();
            _pieces.push_back({run, {0, 0, size.y > 0 ? size.x / size.y * height : 0, {}}, false, false});
            continue;
        }
        for (std::size_t from = 0; from < text.size();) {
            const std::size_t end = std::min(text.find('\n', from), text.size());
            ShapeRun(run, from, end);
            // A line break is a piece of its own, so "a\n" makes two lines, the second one empty.
            if (end < text.size()) _pieces.push_back({run, {0, std::uint32_t(end), 0, {}}, true, true});
            from = end + 1;
        }
    }
    for (Piece& piece : _pieces) {
        // From here on the advance includes the run's size: (0.5 + 0.1) * 2 = 1.2. The offset
        // doesn't, so PlacePiece multiplies it by the letter's full size.
        piece.placed.advance = (piece.placed.advance + settings.letterSpacing) * _runs[piece.run].size;
    }
}

void TextLayout::ShapeRun(int run, std::size_t from, std::size_t to) {
    const std::string_view text = _runs[run].text;
    _shaped.clear();
    FontOf(_runs[run]).Shape(text.substr(from, to - from), _shaped);
    for (Font::Placed& placed : _shaped) {
        // The font counts bytes from the beginning of the part it was given; from here on they
        // count from that of the run.
        placed.at += std::uint32_t(from);
        _pieces.push_back({run, placed, text[placed.at] == ' ', false});
    }
}

// Lines end at spaces, which hang over the edge. A word that is too long stays whole.
void TextLayout::BreakLines(float width) {
    // With a width of 5 and advances of 1, "aaa bbb" passes the edge at the second b, where x is
    // 6. The first line gets the pieces 0 to 3 and the width 3, without its space; x becomes 6 - 4
    // = 2 and goes on from there.
    _lines.clear();
    std::size_t start = 0, afterSpace = 0;
    float x = 0, widthBeforeSpace = 0, xAfterSpace = 0, visible = 0;
    for (std::size_t i = 0; i < _pieces.size(); ++i) {
        const Piece& piece = _pieces[i];
        if (piece.isNewLine) {
            _lines.push_back({start, i + 1, visible});
            start = afterSpace = i + 1;
            x = visible = 0;
            continue;
        }
        if (piece.isSpace) {
            widthBeforeSpace = visible;
            x += piece.placed.advance;
            afterSpace = i + 1;
            xAfterSpace = x;
            continue;
        }
        x += piece.placed.advance;
        visible = x;
        // Without a space since the line began, afterSpace isn't beyond start and the word goes on
        // over the edge.
        if (x > width && afterSpace > start) {
            _lines.push_back({start, afterSpace, widthBeforeSpace});
            start = afterSpace;
            x -= xAfterSpace;
            visible = x;
        }
    }
    // Added even when no piece is left, so there is at least one line and `_lines.size() - 1`
    // can't wrap around.
    _lines.push_back({start, _pieces.size(), visible});
}

float TextLayout::FittingSize(const TextSettings& settings, Vec2 room) {
    const auto fits = [&](float size) {
        BreakLines(settings.wraps ? room.x / size : std::numeric_limits<float>::max());
        const float height =
            _font->Ascent() + _font->Descent() + float(_lines.size() - 1) * _font->LineHeight() * settings.lineSpacing;
        const auto isTooWide = [&](const Line& line) { return line.width * size > room.x; };
        return height * size <= room.y && std::none_of(_lines.begin(), _lines.end(), isTooWide);
    };
    if (fits(settings.size)) return settings.size;
    // Ten halvings bring the two ends within a 1024th of their distance: from 20 to 80 that is
    // about 0.06. `low` is the largest size found to fit, or the smallest allowed one when none
    // did, which itself isn't tried.
    float low = std::min(settings.smallest, settings.size), high = settings.size;
    for (int step = 0; step < 10; ++step) {
        const float middle = (low + high) / 2;
        (fits(middle) ? low : high) = middle;
    }
    return low;
}

void TextLayout::Place(const TextSettings& settings, const Box& area, float size) {
    const float ascent = _font->Ascent() * size, descent = _font->Descent() * size;
    const float step = _font->LineHeight() * settings.lineSpacing * size;
    const float height = ascent + descent + float(_lines.size() - 1) * step;
    // y grows upwards. In the middle of an area from -50 to 50, a text 60 high has its top at 30,
    // and its first baseline lies one ascent below.
    const float top = settings.vertical == TextVertical::Top      ? area.max.y
                      : settings.vertical == TextVertical::Bottom ? area.min.y + height
                                                                  : area.Center().y + height / 2;
    for (int number = 0; number < int(_lines.size()); ++number) {
        const Line& line = _lines[number];
        const float width = line.width * size;
        Vec2 pen{settings.align == TextAlign::Left    ? area.min.x
                 : settings.align == TextAlign::Right ? area.max.x - width
                                                      : area.Center().x - width / 2,
                 top - ascent - float(number) * step};
        // The line's width leaves out the spaces at its end, so they neither shift the line nor
        // widen the bounds.
        bounds = bounds.Grown({{pen.x, pen.y - descent}, {pen.x + width, pen.y + ascent}});
        for (std::size_t i = line.from; i < line.to; ++i) {
            PlacePiece(_pieces[i], settings, pen, number, size);
            pen.x += _pieces[i].placed.advance * size;
        }
    }
}

void TextLayout::PlacePiece(const Piece& piece, const TextSettings& settings, Vec2 pen, int line, float size) {
    const TextRun& run = _runs[piece.run];
    // Spaces and line breaks get a letter too, with a place but nothing to draw, so there is one
    // letter for each piece.
    TextLetter& letter = letters.emplace_back();
    letter.size = size * run.size;
    letter.color = run.color;
    letter.baseline = pen.y;
    letter.left = pen.x;
    // Only the text's size is needed here, as the advance already includes the run's.
    letter.right = pen.x + piece.placed.advance * size;
    letter.line = line;
    // The byte in the whole text, tags included: in "<size=2>ab" the run begins at 8, so b is at 8
    // + 1 = 9. This needs runs that point into settings.text. A picture's run has no text and
    // gives 0.
    letter.at = int(run.text.data() ? run.text.data() - settings.text.data() : 0) + int(piece.placed.at);
    letter.look = run.look;

    Box box;
    if (run.picture) {
        letter.picture = run.picture;
        // Pictures stand on the lower edge of the line, not on the baseline, to match the height
        // they were given in Shape.
        const float bottom = pen.y - FontOf(run).Descent() * letter.size;
        const Vec2 drawn = run.picture->size;
        const float scale = drawn.x > 0 ? (letter.right - letter.left) / drawn.x : 0;
        const Vec2 corner{pen.x, bottom};
        box = {corner + run.picture->drawn.min * scale, corner + run.picture->drawn.max * scale};
        letter.uv = {run.picture->UvAt(run.picture->drawn.min), run.picture->UvAt(run.picture->drawn.max)};
    } else if (!piece.isSpace) {
        const Glyph& glyph = GlyphSheet::Find(FontOf(run), piece.placed.glyph);
        if (!glyph.sheet) return;
        letter.sheet = glyph.sheet;
        const Vec2 origin = pen + piece.placed.offset * letter.size;
        box = {origin + glyph.area.min * letter.size, origin + glyph.area.max * letter.size};
        letter.uv = glyph.uv;
    } else {
        return;
    }
    // Reached only with something to draw; the returns above leave the letter's default.
    letter.isVisible = true;
    letter.corners = box.Corners();
}

}  // namespace Engine
