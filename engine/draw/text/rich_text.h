#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/color.h"
#include "engine/scene/data_asset.h"

namespace Engine {

class Font;
class Picture;

// A line and a glow around letters. Widths are parts of the letters' size, up to 0.12.
struct LetterLook {
    float outline = 0;
    Color outlineColor = Color::Black;
    float glow = 0;
    Color glowColor = Color::White;

    void Describe(Fields& field);
    bool operator==(const LetterLook&) const = default;
};

// A look that texts can name: { "TextStyle": { "outline": 0.08, "outlineColor": "#ffffff" } }.
class TextStyle : public DataAsset {
public:
    void Describe(Fields& field) override { look.Describe(field); }
    LetterLook look;
};

// A part of a text that looks the same throughout.
struct TextRun {
    std::string_view text;
    std::optional<Color> color;
    const Font* font = nullptr;        // null: that of the whole text
    const LetterLook* look = nullptr;  // null: that of the whole text
    Picture* picture = nullptr;        // stands in place of a letter
    float size = 1;                    // times that of the whole text
};

// Takes a text with tags apart:
//     <color=#ff8800>orange</color>   <size=1.5>large</size>
//     <font="fredoka">round</font>    <font="fredoka" material="outlined">: with a TextStyle
//     <sprite="letters" name="b">     the picture letters/b
// What is no tag stays as it is written. The runs point into `text`.
std::vector<TextRun> TakeApart(std::string_view text);

}  // namespace Engine
