#pragma once
#include <cstdint>
#include <span>

#include "engine/math/box.h"

namespace Engine {

class Font;
class Texture;

// The shape of one letter of a font. Its texture holds distances to the letter's edge, so that it stays sharp in every
// size and can have outlines.
struct Glyph {
    const Texture* sheet = nullptr;  // null: nothing to see, like a space
    Box area;                        // around the pen, for letters of size 1; with room for outlines
    Box uv;                          // its lower left and upper right corner
};

// The textures that all fonts put their letters on. A letter is drawn when it is first needed.
class GlyphSheet {
public:
    static constexpr int Size = 1024;
    static constexpr int LetterSize = 96;  // pixels for a size of 1
    static constexpr int Range = 12;       // the farthest distance that is kept, in pixels

    static const Glyph& Find(const Font& font, std::uint32_t index);
    static int Version();  // changes when all letters have gone
    static void Close();
};

}  // namespace Engine
