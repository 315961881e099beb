#pragma once
#include <array>
#include <string>
#include <vector>

#include "engine/draw/text/font.h"
#include "engine/draw/text/rich_text.h"
#include "engine/math/box.h"

namespace Engine {

class Texture;

enum class TextAlign { Left, Center, Right };
enum class TextVertical { Top, Middle, Bottom };

// What decides how a text looks.
struct TextSettings {
    std::string text;
    Ref<Font> font;      // null: Font::Usual()
    float size = 40;     // of its letters, in pixels
    float smallest = 0;  // above 0: the letters shrink down to this size until everything fits
    TextAlign align = TextAlign::Center;
    TextVertical vertical = TextVertical::Middle;
    bool wraps = true;  // begins a new line where the area is too narrow
    bool hasTags = true;
    float lineSpacing = 1;    // times the font's own
    float letterSpacing = 0;  // more room after each letter, in parts of its size
    LetterLook letterLook;

    bool operator==(const TextSettings&) const = default;
};

// A letter, a space or a picture of a text, in its place.
struct TextLetter {
    std::array<Vec2, 4> corners;  // lower left, upper left, upper right, lower right
    std::optional<Color> color;   // none: that of the whole text
    float baseline = 0;
    float left = 0, right = 0;  // what it takes of its line
    int line = 0;
    int at = 0;  // the byte of the text, tags included, that it begins with
    bool isVisible = false;

    Box uv;
    const Texture* sheet = nullptr;    // of a letter
    Picture* picture = nullptr;        // of a picture
    const LetterLook* look = nullptr;  // null: that of the whole text
    float size = 0;
};

// Finds the place of each letter: takes a text apart, breaks its lines and aligns them in an area.
class TextLayout {
public:
    // In pixels. An area without a width is a point that the text is aligned to.
    void LayOut(const TextSettings& settings, const Box& area);

    std::vector<TextLetter> letters;
    Box bounds;  // of its lines; empty without any letter

private:
    struct Piece {
        int run;
        Font::Placed placed;
        bool isSpace, isNewLine;
    };
    struct Line {
        std::size_t from, to;
        float width;
    };

    void Shape(const TextSettings& settings);
    void ShapeRun(int run, std::size_t from, std::size_t to);
    void BreakLines(float width);
    float FittingSize(const TextSettings& settings, Vec2 room);
    void Place(const TextSettings& settings, const Box& area, float size);
    void PlacePiece(const Piece& piece, const TextSettings& settings, Vec2 pen, int line, float size);
    const Font& FontOf(const TextRun& run) const { return run.font ? *run.font : *_font; }

    const Font* _font = nullptr;
    std::vector<TextRun> _runs;
    std::vector<Piece> _pieces;  // lengths are for letters of size 1
    std::vector<Line> _lines;
    std::vector<Font::Placed> _shaped;
};

}  // namespace Engine
