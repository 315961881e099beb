/*
 * Turns a Drawing into a Picture: it reads size, pivot and border from the root svg, puts the
 * picture set's drawings in the place of each use that names one, renders the result and cuts the
 * image down to what can be seen. What is wrong goes to Drawing::Fail, which throws, so the lines
 * after such a check can rely on it. The Drawing itself isn't changed.
 */
#include <algorithm>
#include <array>
#include <cmath>
#include <stdexcept>

#include "tools/bake/pictures/drawing.h"
#include "tools/bake/pictures/picture_set.h"
#include "tools/bake/pictures/render.h"
#include "tools/bake/pictures/tag.h"

namespace Bake {
namespace {

std::string Write(const Tag::Attribute& attribute) { return " " + attribute.name + "=\"" + attribute.value + "\""; }

// What stands in the place of <use href="set:tulip" x="10" width="60" opacity=".5"/>: the set's drawing, with names
// (id) of its own. Only a group can be turned or transparent, only an <svg> has a place and a size.
std::string InPlaceOf(const Tag& use, const PictureSet::Entry& entry, int number) {
    // An inner svg cuts off what reaches over its edges unless its overflow is visible.
    std::string group = "<g", svg = "<svg overflow=\"visible\"";
    for (const Tag::Attribute& attribute : use.attributes) {
        if (attribute.name == "href") continue;
        const bool isPlace = std::ranges::count(std::array{"x", "y", "width", "height"}, attribute.name) > 0;
        (isPlace ? svg : group) += Write(attribute);
    }
    const std::vector<double> width = use.Numbers("width");
    // A width alone gets a height in the entry's proportions: 60 for an entry of 30 by 40 makes 60
    // * 40 / 30 = 80. Without it the height would count as 100%.
    if (width.size() == 1 && !use["height"]) {
        svg += Write({"height", std::to_string(width[0] * entry.height / entry.width)});
    }
    svg += Write({"viewBox", "0 0 " + std::to_string(entry.width) + " " + std::to_string(entry.height)});
    // The number keeps names apart, as "set1-" and "set2-", even when the same entry is used twice
    // in a drawing.
    return group + ">" + svg + ">" + WithOwnNames(entry.body, "set" + std::to_string(number) + "-") + "</svg></g>";
}

std::string DrawSetEntries(const Drawing& drawing) {
    std::string svg = drawing.svg;
    int count = 0;
    for (std::size_t next = 0; const auto use = Tag::Find(svg, "use", next);) {
        next = use->end;
        const std::string* href = (*use)["href"];
        if (!href || !href->starts_with("set:")) continue;
        const std::string name = href->substr(4);
        const auto entry = PictureSet::Find(name);
        if (!entry) drawing.Fail(LineAt(svg, use->begin), "the picture set has no \"" + name + "\"");
        const std::string drawn = InPlaceOf(*use, *entry, ++count);
        svg.replace(use->begin, use->end - use->begin, drawn);
        // Goes on behind what was put in, so a use within the entry isn't looked at again.
        next = use->begin + drawn.size();
    }
    return svg;
}

// Keeps only the part that holds all that can be seen; filters leave a veil around it that can't.
void Trim(Picture& picture, const Image& all) {
    constexpr int Veil = 2;
    // The edges start inside out, so that the first visible pixel sets all four; right and bottom
    // are one past the last. If columns 10 to 39 and rows 20 to 49 are visible in 100 by 80
    // pixels, left is 10, bottom is 80 - 50 = 30, and 30 by 30 pixels are visible.
    int left = all.width, top = all.height, right = 0, bottom = 0;
    for (int y = 0; y < all.height; ++y) {
        for (int x = 0; x < all.width; ++x) {
            if (all.At(x, y).alpha <= Veil) continue;
            left = std::min(left, x);
            right = std::max(right, x + 1);
            top = std::min(top, y);
            bottom = std::max(bottom, y + 1);
        }
    }
    picture.left = left;
    picture.bottom = all.height - bottom;
    picture.visibleWidth = right - left;
    picture.visibleHeight = bottom - top;
    // Nothing was visible. The image stays empty, which is how Draw notices.
    if (picture.visibleWidth <= 0) return;

    const int margin = picture.Margin();
    // The margin may reach over the edge: with left at 0 and a margin of 2, Part is asked to begin
    // at column -2.
    picture.image = all.Part(left - margin, top - margin, right - left + 2 * margin, bottom - top + 2 * margin);
}

}  // namespace

void Drawing::Fail(int line, const std::string& what) const {
    throw std::runtime_error(file + ":" + std::to_string(line) + ": " + what);
}

Picture Draw(const Drawing& drawing) {
    const auto root = Tag::Find(drawing.svg, "svg");
    if (!root) drawing.Fail(1, "has no <svg>");
    const int line = LineAt(drawing.svg, root->begin);
    const std::vector<double> width = root->Numbers("width"), height = root->Numbers("height");
    if (width.size() != 1 || height.size() != 1 || width[0] < 1 || height[0] < 1) {
        drawing.Fail(line, "<svg> wants width and height in pixels");
    }

    Picture picture;
    // A width of 99.2 needs 100 pixels, or the last column would be cut off.
    picture.width = int(std::ceil(width[0]));
    picture.height = int(std::ceil(height[0]));

    std::vector<double> box = root->Numbers("viewBox");
    if (box.size() != 4) box = {0, 0, width[0], height[0]};
    if (const std::string* text = (*root)["pivot"]) {
        const std::vector<double> pivot = root->Numbers("pivot");
        if (pivot.size() != 2) drawing.Fail(line, "pivot=\"" + *text + "\" is no point \"x y\"");
        // The pivot becomes a share of the viewBox, with y counted from below, while SVG counts
        // from above: "100 190" in the box "0 0 200 200" gives 0.5 and 1 - 0.95 = 0.05.
        picture.pivotX = (pivot[0] - box[0]) / box[2];
        picture.pivotY = 1 - (pivot[1] - box[1]) / box[3];
    }
    if (const std::string* text = (*root)["border"]) {
        const std::vector<double> border = root->Numbers("border");
        if (border.size() != 4) drawing.Fail(line, "border=\"" + *text + "\" is not \"left bottom right top\"");
        // These numbers are taken as written, while the pivot was converted from the viewBox's
        // units.
        std::ranges::copy(border, picture.border.begin());
    }

    Trim(picture, Render(drawing, DrawSetEntries(drawing), picture.width, picture.height));
    if (picture.image.pixels.empty()) drawing.Fail(line, "nothing can be seen in this drawing");
    return picture;
}

}  // namespace Bake
