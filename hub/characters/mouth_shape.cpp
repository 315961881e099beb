/*
 * Finds the mouth picture for a moment of a line by walking the clip's timed marks and looking up
 * the label of the deciding one in a fixed table. No state is kept, so moments can be asked for in
 * any order.
 */
#include "hub/characters/mouth_shape.h"

#include <algorithm>
#include <array>

namespace Hub {

namespace {

struct Shape {
    std::string_view picture;
    std::array<std::string_view, 6> sounds;
};
constexpr Shape shapes[] = {
    {"mouth/ai", {"aa", "ae", "ah", "ax", "ay", "aw"}},
    {"mouth/e", {"eh", "ey", "ih", "iy", "er"}},
    {"mouth/o", {"ao", "ow", "oy"}},
    {"mouth/u", {"uh", "uw"}},
    {"mouth/wq", {"w", "r"}},
    {"mouth/l", {"l", "th", "dh"}},
    {"mouth/fv", {"f", "v"}},
    {"mouth/mbp", {"m", "b", "p"}},
    {"mouth/rest", {"pau"}},
};

std::string_view ShapeOf(std::string_view sound) {
    for (const Shape& shape : shapes) {
        if (std::find(shape.sounds.begin(), shape.sounds.end(), sound) != shape.sounds.end()) return shape.picture;
    }
    return "mouth/etc";
}

}  // namespace

std::string_view MouthShapeAt(const Engine::SoundClip& line, double seconds) {
    std::string_view shape = "mouth/rest";
    for (const auto& mark : line.marks) {
        const bool isWord = mark.label.starts_with('=');
        // The last mark in the list that has started decides, so the marks have to be in order of
        // time. With "m" from 0 to 0.2 and "aa" from 0.3 to 0.5, 0.25 gives rest and 0.4
        // "mouth/ai".
        if (!isWord && mark.start <= seconds) shape = seconds < mark.end ? ShapeOf(mark.label) : "mouth/rest";
    }
    return shape;
}

}  // namespace Hub
