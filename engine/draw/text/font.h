#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/asset.h"
#include "engine/draw/text/distance_field.h"

namespace Engine {

// A typeface. All its lengths are for letters of size 1.
class Font : public Asset {
public:
    static constexpr std::string_view Folder = "fonts";

    Font(std::string file, std::vector<std::string> features);  // such as "cv39", another shape of a letter
    ~Font() override;

    // The one with the key "default", or else the content's first; null when it has none.
    static Font* Usual();

    float Ascent() const;  // from the baseline to the top of a line
    float Descent() const;
    float LineHeight() const;

    // A letter in its place in a word. One may stand for several characters, and the other way round.
    struct Placed {
        std::uint32_t glyph;
        std::uint32_t at;  // the byte of the text that it begins with
        float advance;
        Vec2 offset;
    };
    void Shape(std::string_view text, std::vector<Placed>& letters) const;  // adds to `letters`

    int Number() const { return _number; }  // no two fonts of one run have the same

    // The outline of a letter around its pen, in pixels for letters of `size` pixels.
    std::vector<Edge> Outline(std::uint32_t glyph, float size) const;

private:
    struct Face;
    const Face& Opened() const;

    std::string _file;
    std::vector<std::string> _features;
    int _number;
    mutable std::unique_ptr<Face> _face;
};

}  // namespace Engine
