/*
 * Turns a name made of words joined by dashes into an anchor, starting from the center; each word
 * sets one axis or both, later words win, and an unknown word gives nothing.
 */
#include "engine/ui/anchor.h"

namespace Engine {

std::optional<Anchor> Anchor::Named(std::string_view name) {
    Anchor anchor;
    while (!name.empty()) {
        const std::string_view word = name.substr(0, name.find('-'));
        // Takes the dash along, if one follows: "top-right" leaves "right".
        name.remove_prefix(word.size() < name.size() ? word.size() + 1 : word.size());
        if (word == "left") anchor.min.x = anchor.max.x = 0;
        else if (word == "right") anchor.min.x = anchor.max.x = 1;
        else if (word == "bottom") anchor.min.y = anchor.max.y = 0;
        else if (word == "top") anchor.min.y = anchor.max.y = 1;
        else if (word == "wide") anchor.min.x = 0, anchor.max.x = 1;
        else if (word == "tall") anchor.min.y = 0, anchor.max.y = 1;
        else if (word == "stretch") anchor = {{0, 0}, {1, 1}};
        else if (word != "center") return {};
    }
    return anchor;
}

}  // namespace Engine
