/*
 * Searches a drawing's text for names that lead nowhere and notes each as a mistake instead of
 * throwing, so that one run tells them all.
 */
#include "tools/bake/pictures/check_drawing.h"

#include "tools/bake/bakery.h"
#include "tools/bake/pictures/tag.h"

namespace Bake {
namespace {

// Calls check(name, position) for each name that stands between two texts.
template <class Check>
void ForEachBetween(const std::string& svg, std::string_view before, char after, const Check& check) {
    for (std::size_t at = 0; (at = svg.find(before, at)) != svg.npos;) {
        at += before.size();
        // If `after` is missing, the rest of the text counts as the name.
        check(svg.substr(at, svg.find(after, at) - at), at);
    }
}

}  // namespace

void CheckDrawing(const std::string& svg, const std::string& file, Bakery& bakery) {
    const auto checkName = [&](const std::string& name, std::size_t at) {
        // This compares plain text, so an id in single quotes isn't found.
        if (svg.find("id=\"" + name + "\"") == svg.npos) {
            bakery.mistakes.Add(file, LineAt(svg, at), "nothing in this drawing is called \"" + name + "\"");
        }
    };
    ForEachBetween(svg, "url(#", ')', checkName);
    // References such as "set:tulip" have no # and pass by here; Draw fails if the set lacks them.
    ForEachBetween(svg, "href=\"#", '"', checkName);
    ForEachBetween(svg, "font-family=\"", '"', [&](const std::string& font, std::size_t at) {
        if (!bakery.fonts.names.contains(font)) {
            bakery.mistakes.Add(file, LineAt(svg, at), "fonts.json has no \"" + font + "\"");
        }
    });
}

}  // namespace Bake
